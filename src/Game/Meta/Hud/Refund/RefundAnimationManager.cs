/*
 * Plays the refund of leftover coins in two steps, each ended by a click, and later the flight of
 * the rewards to the HUD. SetInfo has to come before StartAnimation, and m_RootRewards needs a
 * place for each reward before the second step. That step clones a preview for each reward and
 * keeps the pairs in a list, from which ClaimAnimation takes what flies and from where.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Engine;
using Game.Ui;
using Meta.Hud;
using Rewards;
using RorirIzido;
using RorirIzido.Extentions;

namespace Velmora.RefundSpecialCurrency;

/// <summary>The coins that were left fly into a box, which closes, shakes and gives rewards for them.</summary>
public class RefundAnimationManager : Component
{
    public CanvasGroup m_BackImageCanvas, m_BoxOpenedCanvas, m_BoxClosedCanvas;
    public Transform m_BoxCap, m_BoxCapClosedTransform, m_BoxCapOpenedTransform;

    /// <summary>Asks for the claim.</summary>
    public CanvasGroup m_TapViewCanvas;

    public ShowBlocker m_Blocker;

    /// <summary>Holds the places of the rewards, and nothing else.</summary>
    public Transform m_RootRewards;

    public SimpleRewardPreview m_RewardSample;
    public SceneObject m_CurrencyView, m_CurrencyFlyPoint;
    public CanvasGroup m_CurrencyCanvas;
    public Text m_CurrencyText;
    public FlyCurrency m_FlyCurrency;
    public Sprite m_CurrencyRefund;

    /// <summary>Seconds from the first reward's start to the last one's landing, and for one of them.</summary>
    public float m_SpeedFlyTime = 1, m_FlyTime = 0.75f;

    public float m_RaduisShake = 0.3f;
    public int m_CountShake = 30;
    public float m_TimeShake = 0.7f;

    /// <summary>
    /// Filled when the rewards leave the box; until then ClaimAnimation finds nothing to fly.
    /// </summary>
    readonly List<(Reward Reward, SimpleRewardPreview View)> _rewardsView = [];
    IRefundSpecialCurrencyInfoHandler _infoHandler;

    public void SetInfo(IRefundSpecialCurrencyInfoHandler handler) => _infoHandler = handler;

    /// <summary>A click goes on to the rewards, and the next one to the claim.</summary>
    public void StartAnimation()
    {
        // The claim prompt stays invisible until the rewards fly, when it fades in.
        m_TapViewCanvas.Alpha = 0;
        ShowBox(isClosed: false);
        m_Blocker.Block(true);
        // CTween.Later puts off building the second step until its turn, so the rewards are read
        // and cloned only after the first click. The blocker is lifted as the last step of the
        // queue.
        CTween.Queue()
            .Append(m_Blocker.UntilClick(CurrencyTurnsIntoRewards(_infoHandler.EventData.NotRefundCurrency)))
            .Append(m_Blocker.UntilClick(CTween.Later(() => RewardsFlyToTheirPlace(_infoHandler.GetRefundRewards())), ShowBlocker.RestOfPrize))
            .AppendCallback(() => m_Blocker.Block(false))
            .Play();
    }

    /// <summary>The rewards leave the window, which closes, for their places on the HUD.</summary>
    public CTween ClaimAnimation() => Gifts.Flight(m_FlyCurrency, _rewardsView.Select(shown => (shown.Reward, shown.View.m_IconImage)));

    CTween CurrencyTurnsIntoRewards(int amount)
    {
        ShowAmount(amount);
        // The coins land before the cap comes down, and the closed box replaces the open one only
        // for the shake. Swapping them earlier would show a closed box while its cap is still on
        // the way.
        return CTween.Queue()
            .Append(CTween.Group(CanvasAlphaEffect(m_BackImageCanvas, 0, 1, 1), CanvasAlphaEffect(m_CurrencyCanvas, 0, 1, 1)))
            .Append(CTween.Later(() => CurrencyFly(amount)))
            .AppendCallback(() => m_CurrencyCanvas.Alpha = 0)
            .Append(GetTweenBezier(m_BoxCap, () => m_BoxCapOpenedTransform.Position, () => m_BoxCapClosedTransform.Position, 1))
            .AppendCallback(() => ShowBox(isClosed: true))
            .Append(ShakeObject(m_BoxClosedCanvas.Transform))
            .AppendCallback(() => ShowBox(isClosed: false))
            .Append(GetTweenBezier(m_BoxCap, () => m_BoxCapClosedTransform.Position, () => m_BoxCapOpenedTransform.Position, 1));
    }

    CTween CurrencyFly(int amount)
    {
        // Works on a copy, since ClaimAnimation uses m_FlyCurrency again for the rewards.
        var flight = m_FlyCurrency.Copy().Push(m_CurrencyView, m_CurrencyFlyPoint, m_CurrencyRefund, amount, 101);
        // The counter falls to 0 in the time the flight takes: for 200 coins, an eased part of
        // 0.25 shows 0.75 * 200 = 150.
        return CTween.Group(flight, CTween.DoValue(flight.Duration(), part => ShowAmount((1 - part) * amount)).SetEase(CTweenEase.EaseInQuad));
    }

    /// <summary>To and fro about its parent's place.</summary>
    CTween ShakeObject(Transform target)
    {
        var (rest, from, shake) = (target.Parent, Vector3.Zero, CTween.Queue());
        for (var i = 0; i < m_CountShake; i++)
        {
            // The step keeps its own start because the functions below run later, when the shared
            // variable has moved on; capturing that one would start each step from the last point.
            var (start, end) = (from, new Vector3(World.Random.InsideUnitCircle * m_RaduisShake, 0));
            // With the defaults a step takes 0.7 / 30, about 0.023 seconds.
            shake.Append(GetTweenBezier(target, () => rest.Position + start, () => rest.Position + end, m_TimeShake / m_CountShake));
            from = end;
        }
        // Without this last step the box would stay at its last random offset. It adds 0.1 seconds
        // to m_TimeShake, and is all that remains if m_CountShake is 0.
        return shake.Append(GetTweenBezier(target, () => rest.Position + from, () => rest.Position, 0.1f));
    }

    CTween RewardsFlyToTheirPlace(List<Reward> rewards)
    {
        // With the default times and three rewards the gap is 0.25 / 2 = 0.125, so they start at
        // 0, 0.125 and 0.25 and the last lands at 0.25 + 0.75 = 1. A single reward has no gap, and
        // dividing by Count - 1 would divide by zero.
        var stagger = rewards.Count > 1 ? Math.Abs(m_FlyTime - m_SpeedFlyTime) / (rewards.Count - 1) : 0;
        // The previews go beside the open box's canvas, not under it, because that canvas fades
        // out while they fly.
        var box = m_BoxOpenedCanvas.SceneObject.Parent;
        var flights = CTween.Group(CanvasAlphaEffect(m_BoxOpenedCanvas, 1, 0, stagger), CanvasAlphaEffect(m_TapViewCanvas, 0, 1, m_FlyTime));
        foreach (var (i, reward) in rewards.Index())
        {
            var view = m_RewardSample.SceneObject.Clone(box).Get<SimpleRewardPreview>();
            view.UpdateUI(reward);
            _rewardsView.Add((reward, view));
            // Places are matched by index, so there must be at least as many as rewards, in the
            // same order.
            var place = m_RootRewards.SceneObject.Children[i].Transform;
            flights.Join(GetTweenBezier(view.Transform, () => box.Transform.Position, () => place.Position, m_FlyTime).SetDelay(i * stagger));
        }
        return flights;
    }

    void ShowAmount(float amount) => m_CurrencyText.Content = amount.ToString("F0", CultureInfo.InvariantCulture);

    /// <summary>
    /// Exactly one of the two box pictures is active after each call.
    /// </summary>
    void ShowBox(bool isClosed) => (m_BoxClosedCanvas.SceneObject.Active, m_BoxOpenedCanvas.SceneObject.Active) = (isClosed, !isClosed);

    /// <summary>
    /// The fade takes only 0.7 of the time given, so a group with a movement of the same time sees
    /// it finish first.
    /// </summary>
    static CTween CanvasAlphaEffect(CanvasGroup canvas, float from, float to, float time) => canvas.DOFade(from, to, 0.7f * time);

    /// <summary>First up or down, then sideways. Both ends may move meanwhile, with the window.</summary>
    static CTween GetTweenBezier(Transform target, Func<Vector3> start, Func<Vector3> end, float time) => CTween
        .DoValue(time, part => target.Position = CTweenBezier3.CalculateBezierPoint(part, start(), start() with { Y = end().Y }, end()))
        .SetEase(CTweenEase.EaseInOutQuad);
}
