/*
 * Plays a chest's opening and the collecting of its rewards. SetReward comes first and makes a
 * hidden view and a layout place for each reward; StartAnimation then swaps the standing chest for
 * BoxViewController's, flies it to the middle, opens it and sends the views to their places. Only
 * at the end does the collect button listen. ShowCollectReward flies the views to the HUD and
 * calls the owner back. Rewards, views and places share one index.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.Shop;
using Game.Ui;
using Meta.Hud;
using Rewards;
using RorirIzido;
using RorirIzido.Extentions;

namespace Velmora.TowerOfChampions.AnimationReward;

/// <summary>A chest flies in and spills its rewards, which leave for the HUD when they are collected. It only shows: they are the player's already.</summary>
public class AnimationRewardFromBox : Component
{
    /// <summary>
    /// In seconds. Rewards leave 0.3 s apart, so the third starts at 0.6 s and lands at 1.6 s.
    /// </summary>
    const float FlightTime = 1, FlightStep = 0.3f;

    /// <summary>The size of the chest that stands there, as a part of the one that opens.</summary>
    const float SmallBox = 0.4f;

    public SceneObject m_AnimationPanel;

    /// <summary>Come when the chest is open.</summary>
    public SceneObject[] m_ShowWaitItems = [];

    /// <inheritdoc cref="m_ShowWaitItems"/>
    public CanvasGroup[] m_AppearWaitItems = [];

    /// <summary>Go with the rewards.</summary>
    public CanvasGroup[] m_HideItems = [];
    public CanvasGroup m_BlackoutImage;

    /// <summary>Lays out where the rewards gather.</summary>
    public Rectangle m_RewardViewRoot;
    public Transform m_RewardSpawnRoot;
    public BoxViewController m_BoxView;

    /// <summary>The chest as it stood until now: the one that flies takes its place.</summary>
    public Transform m_BoxOriginalView;
    public BonusRewardView m_RewardSample;
    public CTweenEase m_BoxShowEasy, m_RewardShowEasy;
    public Button m_ButtonCollect;

    /// <summary>Where rewards fly to that have no counter on the HUD.</summary>
    public Transform m_RightBottom;

    /// <summary>The counters of the HUD that come with the chest.</summary>
    public string[] m_CounterKeys = [];

    public SoundClip m_ArrivalSound;

    List<Reward> _rewards = [];
    Transform[] _rewardObjectArray, _rewardObjectPlaceArray;
    Action _endAnimationCallback;

    public void SetReward(List<Reward> rewards, Action callback)
    {
        _rewards = rewards;
        _endAnimationCallback = callback;
        _rewardObjectPlaceArray = TweenHelper.MakePlaces(m_RewardViewRoot, rewards.Select(reward => reward.RewardName));
        _rewardObjectArray = [.. rewards.Select(MakeView)];
    }

    public void StartAnimation()
    {
        m_AnimationPanel.Active = true;
        // Settles the places in their row before the flight out of the chest reads their
        // positions.
        Layouts.Rebuild(m_RewardViewRoot);
        // Hides both pictures until TakeOverBox, so the flying chest is not seen beside the
        // standing one.
        m_BoxView.Enable(false);
        m_BlackoutImage.Alpha = 0;
        Array.ForEach(m_AppearWaitItems, item => (item.Alpha, item.BlocksPointer) = (0, false));
        Array.ForEach(m_ShowWaitItems, item => item.Active = false);
        // The views wait where the chest will open, as their flight starts from wherever they are.
        Array.ForEach(_rewardObjectArray, view => view.Position = m_RewardViewRoot.Position);

        var box = m_BoxView.Transform;
        // The rewards' flight is built inside a callback, because it reads both of its ends when
        // built. The collect button is hooked in the closing steps, so a click before then
        // collects nothing.
        CTween.Sequence()
            .AppendCallback(TakeOverBox)
            .Join(m_BlackoutImage.DoFade(1, 0.5f))
            .AppendCallback(() => World.Find<InterfaceController>()?.SetActiveInterfaces(m_CounterKeys))
            .Join(TweenHelper.GetTweenBezier(box, m_BoxOriginalView.Position, m_RewardViewRoot.Position, -1, 1, m_BoxShowEasy))
            .Join(box.DoScale(SmallBox, 1, 1))
            .Append(m_BoxView.AnimatePrepareOpen())
            .Append(m_BoxView.AnimateOpenBox())
            .JoinCallback(() => TweenHelper.FlyObjectsToTransforms(_rewardObjectPlaceArray, _rewardObjectArray, 1, 0.5f, m_RewardShowEasy).Play())
            .Append(m_BoxView.AnimateHide())
            .Join(m_AppearWaitItems.Select(item => item.DOFade(0, 1, 1)))
            .JoinCallback(() => Array.ForEach(m_ShowWaitItems, item => item.Active = true))
            .AppendCallback(() => Array.ForEach(m_AppearWaitItems, item => item.BlocksPointer = true))
            .JoinCallback(() => m_ButtonCollect.OnClick.Add(ShowCollectReward))
            .SetDelay(0.5f)
            .Play();
    }

    public void ShowCollectReward()
    {
        // Unhooked before anything else, so a second click cannot fly the rewards again or repeat
        // the owner's callback.
        m_ButtonCollect.OnClick.Remove(ShowCollectReward);
        CTween.Sequence()
            .Append(CTween.Group(_rewards.Select((reward, i) => Flight(reward, _rewardObjectArray[i]).SetDelay(i * FlightStep))))
            .Join(m_HideItems.Select(item => item.DOFade(1, 0, 1)))
            .AppendCallback(() => m_AnimationPanel.Active = false)
            .AppendCallback(_endAnimationCallback)
            .Play();
    }

    /// <summary>
    /// Position, size and closed picture are taken over in the same step that hides the standing
    /// chest, so the player sees one chest throughout.
    /// </summary>
    void TakeOverBox()
    {
        m_BoxView.Transform.Position = m_BoxOriginalView.Position;
        m_BoxView.Transform.LocalScale = new(SmallBox);
        m_BoxView.OpenedBox(false);
        m_BoxOriginalView.SceneObject.Active = false;
    }

    Transform MakeView(Reward reward)
    {
        var view = m_RewardSample.SceneObject.Clone(m_RewardSpawnRoot.SceneObject);
        view.Name = reward.Key;
        // Stays hidden until its turn to leave the chest, when FlyObjectsToTransforms turns it on.
        view.Active = false;
        view.Get<BonusRewardView>().SetReward(reward.Icon, reward.Count, reward.GetCountLabel());
        return view.Transform;
    }

    CTween Flight(Reward reward, Transform view)
    {
        // A reward without a counter has no place of its own and goes to m_RightBottom.
        var place = Gifts.PlaceOf(reward) is { } counter ? counter.Transform : m_RightBottom;
        return CTween.Sequence()
            .Append(TweenHelper.GetTweenBezier(view, view.Position, place.Position, -2, FlightTime, CTweenEase.EaseInOutQuad))
            .Join(view.DoScale(1, 0.2f, FlightTime))
            .AppendCallback(() =>
            {
                view.SceneObject.Active = false;
                // Waits for the landing, so that the count shown changes as the reward arrives,
                // not when it leaves.
                reward.UpdateViewCount();
                InterfaceSounds.Play(m_ArrivalSound);
            });
    }
}

/// <summary>
/// Shows the chest as two pictures, closed and open, and builds the tweens between them. The
/// methods that return a CTween play nothing themselves: the caller puts them in its sequence, in
/// the order prepare, open, hide.
/// </summary>
public class BoxViewController : Component
{
    const float Crouch = 0.8f, StepTime = 0.5f;

    public Image m_ClosedBoxImage, m_OpenedBoxImage;
    public Particles m_Particle;
    public SoundClip m_OpenSound;

    /// <summary>
    /// Presses the closed picture down to 0.8 of its height. AnimateOpenBox starts the open one at
    /// the same 0.8, so the change of pictures shows no jump.
    /// </summary>
    public CTween AnimatePrepareOpen() => Stretch(m_ClosedBoxImage, 1, Crouch, CTweenEase.EaseInQuart);

    public CTween AnimateOpenBox() => CTween.Queue()
        .AppendCallback(() =>
        {
            OpenedBox(true);
            m_Particle.Play();
            InterfaceSounds.Play(m_OpenSound);
        })
        .Append(Stretch(m_OpenedBoxImage, Crouch, 1, CTweenEase.EaseOutBack));

    /// <summary>
    /// Shrinks to half size and fades at once, both within half a second, and then turns both
    /// pictures off.
    /// </summary>
    public CTween AnimateHide() => CTween
        .Queue(CTween.Group(Transform.DoScale(1, 0.5f, StepTime), Get<CanvasGroup>().DoFade(0, StepTime)))
        .AppendCallback(() => Enable(false));

    /// <summary>
    /// Exactly one picture is on afterwards, whereas Enable sets both alike.
    /// </summary>
    public void OpenedBox(bool opened) => (m_ClosedBoxImage.SceneObject.Active, m_OpenedBoxImage.SceneObject.Active) = (!opened, opened);
    public void Enable(bool show) => m_ClosedBoxImage.SceneObject.Active = m_OpenedBoxImage.SceneObject.Active = show;

    /// <summary>
    /// Changes the height alone, from and to being parts of full size; the width stays 1.
    /// </summary>
    static CTween Stretch(Image picture, float from, float to, CTweenEase ease) =>
        CTween.Do(from, to, StepTime, (float height) => picture.Transform.LocalScale = new(1, height, 1)).SetEase(ease);
}
