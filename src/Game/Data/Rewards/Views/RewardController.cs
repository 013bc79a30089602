using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Game.Foundation;
using Game.Ui;
using Interfaces.Meta;
using RorirIzido;
using RorirIzido.Extentions;

namespace Rewards;

/// <summary>
/// The window of a level's rewards. They are the player's as soon as it is filled, so that the caller can save before anything
/// shows; only the counters wait, until the rewards have flown to them.
/// </summary>
public class RewardController : WindowManager.Window
{
    const int SHIFT_REWARD = 500;
    const int MAX_GIFT_COUNT = 3;
    const string CrystalKey = "Cristal";
    const float CrowdedScale = 0.9f;

    /// <summary>Seconds until the first of the rewards have reached their counters, and from then until the last have.</summary>
    const float FirstArrival = 0.5f, LastArrival = 0.6f;

    /// <summary>Seconds for which all is shown before a click closes the window, and the hint says so. The second click of a double one, of which the first ended the show, comes earlier.</summary>
    const float LookTime = 0.5f;

    /// <summary>Seconds between one reward's showing and the next one's.</summary>
    const float RevealPace = 0.25f;

    public CanvasGroup m_LabelPanel;
    public CurvedText m_LabelText;
    public CanvasGroup m_GiftGroup;

    /// <summary>Both come from the left to the left one's place: the right one stands in a mirrored parent.</summary>
    public CanvasGroup m_LeftGirl, m_RightGirl;
    public Text m_TapInfo;
    public FlyCurrency m_FlyCurrency = new();
    public Button m_CloseButton;
    public SceneObject m_GoldModelPrefab;

    /// <summary>One for each row, from the top.</summary>
    public List<RewardViewFactory> m_RewardViewFactories = [];

    /// <summary>How large the rewards are in one row, in two, and so on.</summary>
    public float[] m_ScalesByRows = [1];
    public int m_FlyRewardSortingOrder = 101;

    readonly List<RewardGroup> _gifts = [];
    string[] _keysInterface = [];
    Vector3 m_AnchorLabelPanel, m_AnchorGiftPlace, m_AnchorFinishGirl;
    InterfaceController m_InterfaceController;
    RewardCollection m_RewardCollection;
    CTween _tween, _closeEventTween;
    bool _bonusCrystalsEnabled;
    float _crystalsModifier = 1;
    bool isClosing;
    Guid hintFade;

    public IReadOnlyList<RewardGroup> Gifts => _gifts;

    Vector3 GirlAside => m_AnchorFinishGirl - SHIFT_REWARD * Vector3.UnitX;

    public static CTween ViewCanvasGroupAlpha(CanvasGroup group, bool view, float duration) => group.DOFade(view ? 0 : 1, view ? 1 : 0, duration);

    public static CTween ViewTextAlpha(Graphic graphic, bool view, float duration) => CTween.Do(view ? 0 : 1, view ? 1 : 0, duration, graphic.SetAlpha);

    public override void Initialize()
    {
        m_TapInfo.SetAlpha(0);
        m_LeftGirl.Alpha = m_RightGirl.Alpha = m_LabelPanel.Alpha = m_GiftGroup.Alpha = 0;
        m_AnchorLabelPanel = m_LabelPanel.Transform.LocalPosition;
        m_AnchorGiftPlace = m_GiftGroup.Transform.LocalPosition;
        m_AnchorFinishGirl = m_LeftGirl.Transform.LocalPosition;
        m_CloseButton.OnClick.RemoveAll();
    }

    /// <summary>Offers to multiply the crystals for an advert. Comes before <see cref="SetGifts"/>.</summary>
    public void SetupBonusCrystals(float crystalsModifier) => (_bonusCrystalsEnabled, _crystalsModifier) = (true, crystalsModifier);

    /// <summary>Gives the rewards to the player; the caller saves.</summary>
    public void SetGifts(RewardCollection rewardCollection, string label, InterfaceController interfaceController, CurrencyEarnArgs currencyEarnArgs)
    {
        (m_RewardCollection, m_InterfaceController) = (rewardCollection, interfaceController);
        StartInitialization();
        DestroyGifts();
        foreach (var reward in InRows(rewardCollection))
        {
            reward.EarnWithoutUpdate(currencyEarnArgs);
            AddGift(reward);
        }
        m_GiftGroup.Transform.SetScale(m_ScalesByRows[int.Min((_gifts.Count - 1) / MAX_GIFT_COUNT, m_ScalesByRows.Length - 1)]);
        _keysInterface = [.. _gifts.Select(gift => gift.KeyInterface)];
        m_InterfaceController.SetActiveInterfaces(_keysInterface);
        m_LabelText.Text = label ?? "";
    }

    /// <summary>Plays once the rewards have shown.</summary>
    public void AddRewardTween(CTween tween) => _tween = tween;

    /// <summary>Plays once the rewards have flown.</summary>
    public void AddCloseEventTween(CTween tween) => _closeEventTween = tween;

    public override string[] GetInterfacesKeys() => _keysInterface;

    public void CloseOnFadeEnable()
    {
        AnswerClick(CloseWindow);
        FadeHint(1, 0.2f);
    }

    public void CloseOnFadeDisable() => m_CloseButton.Enabled = false;

    /// <summary>Lets the rewards fly, and leaves the stack only after that.</summary>
    public override void CloseWindow()
    {
        if (isClosing || !IsActive)
            return;
        isClosing = true;
        m_CloseButton.OnClick.RemoveAll();
        m_CloseButton.Interactable = false;
        _gifts.ForEach(gift => gift.WithdrawAdvert());

        CTween.Queue()
            .AppendCallback(CloseOnFadeDisable)
            .AppendCallback(() => _gifts.ForEach(gift => Departure(gift).Play()))
            .AppendCallback(() => FadeHint(0, FirstArrival))
            .Append(CTween.Group(_gifts.Select(gift => ViewTextAlpha(gift.TextObj, false, FirstArrival))))
            .AppendCallback(UpdateCounters)
            .AppendInterval(_gifts.Exists(gift => CounterOf(gift) != null) ? LastArrival : 0)
            .Append(_closeEventTween)
            .Append(CTween.Group(
                GirlLeaves(m_LeftGirl), GirlLeaves(m_RightGirl),
                ViewCanvasGroupAlpha(m_LabelPanel, false, 0.2f), ViewCanvasGroupAlpha(m_GiftGroup, false, 0.3f),
                // Not before the rest, so that it can be read what they have come to.
                CTween.DelayCall(0.2f, HideCounters)))
            .AppendCallback(() => TryCloseWindow())
            .Play();
    }

    protected override CTween OnOpenEffects()
    {
        isClosing = false;
        return CTween.Queue(
            ViewInfoAnimations(),
            CTween.Action(() => AnswerClick(FinishChange)),
            ViewRewardAnimations(),
            _tween);
    }

    protected override void OnOpened()
    {
        CloseOnFadeDisable();
        Tween.After(LookTime, CloseOnFadeEnable).Of(this);
    }

    protected override CTween OnCloseEffects() => CTween.Queue();

    // Back from under another window it is as it was.
    protected override CTween OnShowEffects() => CTween.Queue();

    protected override void OnDestroyed() => DestroyGifts();

    void FadeHint(float alpha, float time) => Tweening.Replace(ref hintFade, () => m_TapInfo.DoFade(alpha, time), finishes: false);

    void AnswerClick(Action answer)
    {
        m_CloseButton.OnClick.RemoveAll();
        m_CloseButton.OnClick.Add(answer);
        m_CloseButton.BeginAnew();
        m_CloseButton.Enabled = m_CloseButton.Interactable = true;
    }

    /// <summary>The crystals stand in the middle of the last row: nothing may lie on the button that hangs below them.</summary>
    static List<Reward> InRows(IEnumerable<Reward> rewards)
    {
        var ordered = rewards.Where(reward => reward is not null).OrderBy(reward => reward.Key == CrystalKey).ToList();
        if (ordered is not [.. var others, { Key: CrystalKey } crystals])
            return ordered;
        others.Insert(others.Count - others.Count % MAX_GIFT_COUNT / 2, crystals);
        return others;
    }

    void AddGift(Reward reward)
    {
        var row = m_RewardViewFactories[int.Min(_gifts.Count / MAX_GIFT_COUNT, m_RewardViewFactories.Count - 1)];
        row.SetActiveParent(true);
        var gift = row.Create();
        if (m_RewardCollection.Count >= MAX_GIFT_COUNT)
            gift.Transform.LocalScale *= CrowdedScale;
        gift.InitReward(reward);
        if (_bonusCrystalsEnabled && reward.Key == CrystalKey)
            gift.SetupRewardAds(_crystalsModifier);
        _gifts.Add(gift);
    }

    void DestroyGifts()
    {
        foreach (var gift in _gifts.Where(gift => gift != null))
            gift.SceneObject.Destroy();
        _gifts.Clear();
    }

    CTween ViewInfoAnimations()
    {
        m_LabelPanel.Transform.LocalPosition = m_AnchorLabelPanel + SHIFT_REWARD * Vector3.UnitY;
        m_LeftGirl.Transform.LocalPosition = m_RightGirl.Transform.LocalPosition = GirlAside;
        return CTween.Group(
            ViewCanvasGroupAlpha(m_LabelPanel, true, 0.3f),
            // The gifts are still to show: it is the light behind them that comes up.
            ViewCanvasGroupAlpha(m_GiftGroup, true, 0.3f),
            m_LabelPanel.Transform.DOLocalMove(m_AnchorLabelPanel, 0.5f).SetEase(CTweenEase.EaseOutQuad),
            GirlComes(m_RightGirl, 0.45f), GirlComes(m_LeftGirl, 0.3f).SetDelay(0.2f));
    }

    CTween GirlComes(CanvasGroup girl, float time) =>
        CTween.Group(ViewCanvasGroupAlpha(girl, true, 0.3f), girl.Transform.DOLocalMove(m_AnchorFinishGirl, time).SetEase(CTweenEase.EaseOutCubic));

    CTween GirlLeaves(CanvasGroup girl) => CTween.Group(ViewCanvasGroupAlpha(girl, false, 0.4f), girl.Transform.DOLocalMove(GirlAside, 0.4f));

    CTween ViewRewardAnimations()
    {
        m_GiftGroup.Transform.LocalPosition = m_AnchorGiftPlace;
        return CTween.Group(_gifts.Select((gift, i) => CTween.Queue(
            CTween.Interval(i * RevealPace),
            gift.RevealTween(),
            gift.SubAnimation(),
            gift.RewardAdsButtonTween())));
    }

    CurrencyInterfacePanel CounterOf(RewardGroup gift) =>
        m_InterfaceController.TryGetInterfaceElement(gift.KeyInterface, out CurrencyInterfacePanel counter) ? counter : null;

    CTween Departure(RewardGroup gift)
    {
        gift.Hide();
        if (CounterOf(gift) is not { } counter)
            return ViewTextAlpha(gift.IconObj, false, 0.8f);

        var start = gift.IconObj.SceneObject;
        var target = counter.GetRewardIcon();
        var flight = m_FlyCurrency.Copy();
        return gift.RewardType == TypeReward.Gold
            ? flight.PushModel(start, target, m_GoldModelPrefab, gift.Count, true)
            : flight.Push(start, target, gift.IconSprite, gift.Count, m_FlyRewardSortingOrder);
    }

    void UpdateCounters()
    {
        foreach (var reward in m_RewardCollection)
            reward?.UpdateViewCount();
    }

    void HideCounters()
    {
        if (_keysInterface.FirstOrDefault(key => key != "") is { } first)
            m_InterfaceController.HideInterfaceParts(first);
    }
}

/// <summary>Makes the widgets of one row of rewards.</summary>
[Stored]
public class RewardViewFactory
{
    public Transform m_Parent;
    public RewardGroup m_Sample;

    public RewardGroup Create() => m_Sample.SceneObject.Clone(m_Parent.SceneObject).Get<RewardGroup>();

    public void SetActiveParent(bool active) => m_Parent.SceneObject.Active = active;
}
