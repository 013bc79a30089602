using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Game.Foundation;
using Game.Ui;
using Interfaces.Meta;
using Meta.Story;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using Rewards;
using RorirIzido;
using RorirIzido.Extentions;
using static Rewards.RewardController;

namespace Game.Events;

/// <summary>A prize, with all that its window says of it.</summary>
public readonly record struct ContentInfo(
    string Title, string Subtitle, RewardCollection Rewards, CurrencyEarnArgs CurrencyEarnArgs,
    DialogCharacterWizard.Settings LeftCharacter = null, DialogCharacterWizard.Settings RightCharacter = null);

/// <summary>The window of the contest's prizes. They are the player's as soon as it is filled; its caller saves, and plays it step by step.</summary>
public class LeaderboardRewardController : WindowManager.Window
{
    const int SHIFT_REWARD = 500;
    const int Crowd = 3;
    const float CrowdedScale = 0.9f, CharacterWay = 1000;

    /// <summary>Seconds for which all is shown before the caller lets a click go on.</summary>
    const float LookTime = 0.3f;

    const string Signature = "[Leaderboard Reward Controller]: ";

    /// <summary>A character who slides in from their side.</summary>
    sealed class CharacterTempInfo(DialogCharacterWizard wizard, float offset)
    {
        const float Time = 0.3f;

        readonly Vector2 start = wizard.Rectangle.AnchoredPosition;

        public DialogCharacterWizard Wizard => wizard;

        Vector2 Aside => start + new Vector2(offset, 0);

        public void HideImmediately() => wizard.Rectangle.AnchoredPosition = Aside;
        public CTween ShowTween() => wizard.Rectangle.DOAnchoredMove(start, Time).SetEase(CTweenEase.EaseOutQuad);
        public CTween HideTween() => wizard.Rectangle.DOAnchoredMove(Aside, Time).SetEase(CTweenEase.EaseInQuad);
    }

    public Text m_LabelText, m_SubtitleText, m_TapToContinue;
    public FlyCurrency m_FlyCurrency = new();
    public CanvasGroup m_LabelPanel, m_GiftGroup;
    public RewardViewFactory m_RewardViewFactory;
    public int m_FlyRewardSortingOrder = 101;
    public Button m_OverlapButton;
    public DialogCharacterWizard m_LeftCharacter, m_RightCharacter;

    readonly List<(Reward Reward, RewardGroup View)> _gifts = [];
    RewardCollection _rewards;
    InterfaceController _interfaceController;
    Vector3 _labelAnchor, _giftAnchor;
    CharacterTempInfo _left, _right;
    bool _isButtonClicked;
    Guid hintFade;

    public override void Initialize()
    {
        (_labelAnchor, _giftAnchor) = (m_LabelPanel.Transform.LocalPosition, m_GiftGroup.Transform.LocalPosition);
        (_left, _right) = (new(m_LeftCharacter, -CharacterWay), new(m_RightCharacter, CharacterWay));
        m_OverlapButton.OnClick.Add(() =>
        {
            _isButtonClicked = true;
            EngineLog.Info(Signature + "Button clicked!");
        });
        EngineLog.Info(Signature + "Initialized!");
    }

    public bool IsButtonClicked() => _isButtonClicked;

    /// <summary>Gives the rewards to the player; the counters wait until they have flown.</summary>
    public void UpdateContentInfo(ContentInfo contentInfo, InterfaceController interfaceController)
    {
        StartInitialization();
        _rewards = contentInfo.Rewards;
        _interfaceController = interfaceController;
        _isButtonClicked = false;
        (m_LabelText.Content, m_SubtitleText.Content) = (contentInfo.Title, contentInfo.Subtitle);
        _gifts.ForEach(gift => gift.View.SceneObject.DestroyNow());
        _gifts.Clear();
        foreach (var reward in _rewards.Where(reward => reward is not null))
        {
            reward.EarnWithoutUpdate(contentInfo.CurrencyEarnArgs);
            var view = m_RewardViewFactory.Create();
            view.Transform.SetScale(_rewards.Count < Crowd ? 1 : CrowdedScale);
            view.InitReward(reward);
            _gifts.Add((reward, view));
        }
        InitializeCharacter(0, _left, contentInfo.LeftCharacter);
        InitializeCharacter(1, _right, contentInfo.RightCharacter);
        m_TapToContinue.SetAlpha(0);
        m_SubtitleText.SetAlpha(0);
        m_LabelPanel.Alpha = m_GiftGroup.Alpha = 0;
    }

    public CTween ViewRewardAnimations() => CTween.Queue()
        .AppendCallback(() => m_GiftGroup.Transform.LocalPosition = _giftAnchor)
        .Append(CTween.Group(
            ViewCanvasGroupAlpha(m_GiftGroup, true, 0.3f),
            CTween.Queue(_gifts.Select(gift => CTween.Queue(gift.View.RevealTween(), gift.View.SubAnimation())))))
        .AppendInterval(LookTime);

    /// <summary>Says that a click goes on, as the caller lets it by now.</summary>
    public void AskForClick() => FadeHint(1);

    public CTween ReceiveRewardsTween()
    {
        const float pace = 0.1f;
        string[] keys = [.. _gifts.Select(gift => gift.View.KeyInterface).Where(key => key != "")];
        return CTween.Queue()
            .AppendCallback(() => _interfaceController.SetActiveInterfaces(keys))
            .AppendCallback(() => FadeHint(0))
            // The counters come in while the gifts are on their way.
            .Append(CTween.Group(_gifts.Select((gift, i) => CTween.DelayCall(pace * i, () => Depart(gift.Reward, gift.View))))
                .Join(CTween.Interval(pace * _gifts.Count + m_FlyCurrency.m_SpeedFlyTime)))
            .AppendCallback(UpdateCurrenciesLabel)
            .AppendCallback(_interfaceController.HideAll);
    }

    public void UpdateCurrenciesLabel() => _gifts.ForEach(gift => gift.Reward.UpdateViewCount());

    protected override void OnOpen() => SceneObject.SiblingIndex = SceneObject.Parent.Children.Count - 1;

    protected override CTween OnOpenEffects() => CTween.Queue(
        CTween.Group(
            CTween.Do(_labelAnchor + SHIFT_REWARD * Vector3.UnitY, _labelAnchor, 0.5f, place => m_LabelPanel.Transform.LocalPosition = place).SetEase(CTweenEase.EaseOutQuad),
            ViewCanvasGroupAlpha(m_LabelPanel, true, 0.3f)),
        CTween.Interval(0.1f),
        ViewTextAlpha(m_SubtitleText, true, 0.3f),
        CTween.Group(_left.ShowTween(), _right.ShowTween()));

    protected override CTween OnCloseEffects() =>
        CTween.Group(ViewCanvasGroupAlpha(m_LabelPanel, false, 0.2f), ViewCanvasGroupAlpha(m_GiftGroup, false, 0.3f), _left.HideTween(), _right.HideTween());

    // Under another window, and back from there, it stays as it is.
    protected override CTween OnHideEffects() => CTween.Empty;
    protected override CTween OnShowEffects() => CTween.Empty;

    void FadeHint(float alpha) => Tweening.Replace(ref hintFade, () => m_TapToContinue.DoFade(alpha, 0.25f), finishes: false);

    static void InitializeCharacter(int side, CharacterTempInfo character, DialogCharacterWizard.Settings settings)
    {
        character.HideImmediately();
        character.Wizard.SceneObject.Active = settings is not null;
        if (settings is null)
            return;
        character.Wizard.InitializeManager(side, settings.CharacterAsset);
        character.Wizard.Manager.SetEmotion(settings.Emotion, float.Epsilon);
    }

    // One whose counter the home doesn't have fades where it is.
    void Depart(Reward reward, RewardGroup view)
    {
        view.Hide();
        var leaving = _interfaceController.TryGetInterfaceElement(view.KeyInterface, out IHasBodyInterface counter)
            ? m_FlyCurrency.Copy().Push(view.IconObj.SceneObject, counter.GetBody(), view.IconSprite, view.Count, m_FlyRewardSortingOrder, reward.UpdateViewCount)
            : ViewTextAlpha(view.IconObj, false, 0.5f);
        CTween.Group(leaving, ViewTextAlpha(view.TextObj, false, 0.5f)).Play();
    }
}

/// <summary>Makes the window when it is first asked for.</summary>
public class LeaderboardRewardControllerPopup : Component
{
    public ContentLoader m_Loader;

    LeaderboardRewardController _rewardController;

    public LeaderboardRewardController RewardController => _rewardController = _rewardController.IfAlive() ?? new BehaviourFactory<LeaderboardRewardController>(m_Loader, Transform).Create();
}
