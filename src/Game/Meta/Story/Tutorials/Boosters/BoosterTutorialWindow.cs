/*
 * Builds the animation in which a toolbox jumps, opens and lets its boosters fly out along curves,
 * and fades the window's texts around it. GetTutorialTween composes the sequence from Jump, Emerge
 * and Leave and leaves playing it to the caller. Text fades run beside that sequence as tweens of
 * their own, and their ids are kept so that HideAllTexts can stop them before it starts new ones.
 * Boosters, places and control points belong together by index.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Game.Delivery;
using Game.Ui;
using RorirIzido;
using RorirIzido.Extentions;
using static RorirIzido.CTweenEase;

namespace Meta.Story;

/// <summary>A toolbox that jumps open and lets its boosters out.</summary>
public class BoosterTutorialWindow : DirectionWindow
{
    const float Beat = 0.25f;

    public Text m_TopText, m_TopText2, m_BottomText;
    public LocalizedString m_TapToCollect = new();
    public BoosterTutorialObject[] m_Boosters = [];

    /// <summary>The open box lies within the closed one's object, and holds the boosters behind its front.</summary>
    public Image m_ClosedToolBox, m_OpenToolbox, m_OpenToolboxFront, m_Shine;

    /// <summary>Where each booster comes to rest, and what bends its way there.</summary>
    public Transform[] boosterPlaces = [], controlPoints = [];

    public CTweenMoveFromTo m_MoveLocalView;

    readonly List<Guid> tweenIds = [];

    public BoosterTutorialObject[] GetBoosters() => m_Boosters;

    /// <summary>
    /// Both transform arrays need an entry for each booster, or the indexing throws. Booster i
    /// starts 0.15 * i seconds into the group: the third starts at 0.3 and ends its 0.6 second
    /// flight at 0.9, just before the box leaves at 0.95. A fade begun in a callback isn't waited
    /// for, so the texts overlap.
    /// </summary>
    public CTween GetTutorialTween() => CTween.Queue(Jump())
        .AppendInterval(0.05f)
        .Append(CTween.Group(m_Boosters.Select((booster, i) => Emerge(booster, boosterPlaces[i], controlPoints[i]).SetDelay(0.15f * i)))
            .Join(Leave().SetDelay(0.95f)))
        .AppendCallback(() => Fade(m_TopText, 1, 1))
        .AppendInterval(0.2f)
        .AppendCallback(() => Fade(m_TopText2, 1, 1))
        .AppendInterval(0.2f)
        .AppendCallback(() => Fade(m_BottomText.Translate(m_TapToCollect), 1, 1));

    public void HideAllTexts(float time)
    {
        // A fade-in that is still running would pull the same alpha the other way.
        StopFades();
        foreach (var text in (Text[])[m_TopText, m_TopText2, m_BottomText])
            Fade(text, 0, time);
    }

    protected override void OnOpened()
    {
        m_MoveLocalView.IfAlive()?.Play();
        Fade(m_BottomText, 1, 1);
    }

    void Fade(Text text, float alpha, float time)
    {
        var fade = text.DOFade(alpha, time);
        tweenIds.Add(fade.ID);
        fade.Play();
    }

    void StopFades()
    {
        // Ids pile up until the next call, so those of finished fades are among them.
        tweenIds.ForEach(id => CTween.Destroy(id, false));
        tweenIds.Clear();
    }

    /// <summary>
    /// Six beats of 0.25 seconds. The boxes are swapped after the fourth, at 1 second, which is
    /// also when the texts have faded out.
    /// </summary>
    CTween Jump()
    {
        // The swap disables just the closed box's image, not its object, so this transform goes on
        // carrying the open box inside it through the last two beats.
        var box = m_ClosedToolBox.Transform;
        CTween Move(float y, CTweenEase ease = CTweenEase.Linear) => box.DOLocalMove(new Vector3(0, y, 0), Beat).SetEase(ease);
        CTween Squash(float x, float y, CTweenEase ease = CTweenEase.Linear) => box.DOScale(new Vector3(x, y, 1), Beat).SetEase(ease);
        return CTween.Queue()
            .AppendCallback(() =>
            {
                m_MoveLocalView.IfAlive()?.Pause();
                HideAllTexts(1);
            })
            .Append(CTween.Group(Squash(1.1f, 0.9f, EaseInSine), Move(-20)))
            .Append(CTween.Group(Move(150, EaseOutBack), Squash(0.8f, 1.2f, EaseOutSine)))
            .Append(Move(0, EaseInCubic))
            .Append(CTween.Group(Squash(1.1f, 0.9f, EaseOutSine), Move(-20)))
            .AppendCallback(() => (m_ClosedToolBox.Enabled, m_OpenToolbox.SceneObject.Active) = (false, true))
            .Append(CTween.Group(Move(10), Squash(1.05f, 0.95f)))
            .Append(CTween.Group(Move(0), Squash(1, 1)));
    }

    /// <summary>
    /// By now the boosters must have been moved out of the box, which Emerge does, or they would
    /// sink with it.
    /// </summary>
    CTween Leave() => CTween.Group(new[] { m_OpenToolbox, m_OpenToolboxFront, m_Shine }.Select(part => part.DOFade(0, 0.5f)))
        .Join(m_OpenToolbox.Transform.DOLocalMove(new Vector3(0, -500, 0), 0.5f).SetEase(EaseInBack));

    CTween Emerge(BoosterTutorialObject booster, Transform place, Transform control)
    {
        // Read when the flight begins and not when the tween is built, because the box moves in
        // between.
        var start = Vector3.Zero;
        // At 0 this gives the start and at 1 the place. It sets the position afresh at each step,
        // so the change of parent 0.15 seconds into the flight doesn't divert the booster.
        void Fly(float way) => booster.Transform.Position = CTweenBezier3.CalculateBezierPoint(way, start, control.Position, place.Position);
        return CTween.Queue()
            .AppendCallback(() => start = booster.Transform.Position)
            .Append(CTween.Group(
                CTween.DelayCall(0.15f, () => booster.SceneObject.SetParent(place.SceneObject)),
                CTween.DoValue(0.6f, Fly).SetEase(EaseOutQuad)))
            .AppendCallback(booster.EnableLocalView)
            .Append(CTween.Group(booster.SetShine(true, 0.5f), booster.SetText(true, 1)));
    }
}

/// <summary>One booster in the toolbox.</summary>
public class BoosterTutorialObject : Component
{
    public Image m_Shine, m_Booster;
    public Text m_BoosterName;
    public CTweenMoveFromTo m_MoveLocalView;

    public void EnableLocalView() => m_MoveLocalView.IfAlive()?.Play();

    public Image GetImage() => m_Booster;

    public CTween SetShine(bool show, float time) => m_Shine.DOFade(show ? 1 : 0, time);

    /// <summary>
    /// Animates the whole colour and not just the alpha, so the name turns white whatever colour it
    /// had.
    /// </summary>
    public CTween SetText(bool show, float time) => m_BoosterName.DOColor(Color.White.WithAlpha(show ? 1 : 0), time);
}
