using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using DataManagement;
using Engine;
using Game.Services;
using Game.Ui;
using GameCore;
using MatchAudio;
using Rewards;
using RorirIzido;

namespace Game.Events;

/// <summary>A won level puts food into the kitten's bowl, which the reward window shows; some wins bring a gift.</summary>
public sealed class FeedKittenGameEventController : GameEventController, IABTestImpl
{
    const float FillTime = 0.3f, BubbleTime = 0.3f;

    /// <summary>Seconds in which the bowl fills and the kitten eats; then it thanks.</summary>
    const float MealTime = 1.8f;

    public PopupPanel m_EventWindow;
    public Transform m_RootTransform;
    public List<RewardCollection> m_RewardsList = [];
    public Image m_ProgressBackground, m_ProgressForeground, m_Floor;
    public Text m_ProgressText;
    public Sprite[] m_GiftSprites = [];
    public Skeleton m_CatSpine, m_FoodSpine;

    /// <summary>The kitten's figure, then the bowl's.</summary>
    public string[] m_SpinePaths = [];

    /// <summary>Two animations: one that plays once, and the loop after it.</summary>
    public string[] m_CatIdleKeys = [], m_CatHappyKeys = [];

    /// <summary>The bowl as it fills at each gift, and at rest by the number of gifts reached.</summary>
    public string[] m_FoodActiveKeys = [], m_FoodStaticKeys = [];

    public FeedCatGiftPreview m_GiftTemplate;
    public Vector2 m_GiftOffset;
    public string m_MeowEventString;
    public SoundController m_MeowSoundController;
    public AnalyticsEvent m_AnalyticsEvent = new();

    ABCohort moduleCohort;
    bool isActive, isInitialized;
    List<FeedCatGiftPreview> gifts = [];

    /// <summary>How many gifts were reached when the level began.</summary>
    int m_FoodIdx;

    public override RewardCollection Rewards { get; set; }
    public override bool EventIsActive => isActive;
    public string ABTestKey => "winstreak";

    /// <summary>While the two are tested against each other, one group has the win streak instead.</summary>
    public bool winStrikeIsActive => moduleCohort == ABCohort.B;

    static FeedKittenEventData Kitten => DataManager<EventDataManager>.Data.GetEvent<FeedKittenEventData>();
    static float Fill => (float)Kitten.EventProgress / Kitten.GetEventMaxValue();

    /// <summary>The gift that the progress stands on.</summary>
    int? Stage => Array.IndexOf(Kitten.GetGifts(), Kitten.EventProgress) is >= 0 and var stage && stage < gifts.Count ? stage : null;

    public void SetDefaultStatement() => SetABTestCohort(ABCohort.A1);

    public void SetABTestCohort(ABCohort cohort)
    {
        moduleCohort = cohort;

        // Asking the record again could begin a new day in the midst of the level.
        if (!isInitialized)
            Initialize(Kitten.EventInProgress() && !winStrikeIsActive);
    }

    public override void Initialize(ImagineTable table, List<Module> modules) { }

    public void Initialize(bool active)
    {
        if (isInitialized)
            return;
        (isInitialized, isActive) = (true, active);
        if (!active)
        {
            m_RootTransform.SceneObject.Destroy();
            return;
        }
        m_ProgressForeground.FillAmount = Fill;
        WriteProgress();
        gifts = m_GiftTemplate.LineUp(m_ProgressForeground, m_ProgressBackground.Rectangle.Width, m_GiftOffset, m_GiftSprites, m_RewardsList);
        m_FoodIdx = Kitten.GetGifts().Take(gifts.Count).Count(wins => wins <= Kitten.EventProgress);
    }

    public override void AppendEventProgress(int progress) => Kitten.AppendProgress(progress);

    public override RewardCollection GetCollection()
    {
        if (Stage is not { } stage)
            return null;
        Profile.AnaliticsConteiner.PushFeedCatStageEvent(stage, m_AnalyticsEvent);
        return Rewards = RewardCollection.Create(m_RewardsList[stage]);
    }

    public override CTween EarnRewardQueueTween()
    {
        m_CatSpine.Data = World.Resources.Load<SkeletonData>(m_SpinePaths[0]);
        m_CatSpine.Happened += Meow;
        m_FoodSpine.Data = World.Resources.Load<SkeletonData>(m_SpinePaths[1]);
        m_FoodSpine.Play(m_FoodStaticKeys[m_FoodIdx]);
        EngineLog.Info($"m_FoodIdx = {m_FoodIdx}");

        var queue = CTween.Queue(
            m_EventWindow.ActivationTween(true),
            CTween.Do(m_ProgressForeground.FillAmount, Fill, FillTime, fill => m_ProgressForeground.FillAmount = fill),
            CTween.Action(WriteProgress));
        if (Stage is not { } stage)
            return queue.AppendCallback(() => PlayCat(m_CatIdleKeys));
        return queue
            .AppendCallback(() => PlayCat(m_CatHappyKeys))
            .AppendCallback(() => m_FoodSpine.Queue(m_FoodActiveKeys[stage]))
            .AppendInterval(MealTime)
            .AppendCallback(() => gifts[stage].ScaleGifts(1, BubbleTime))
            .AppendInterval(BubbleTime);
    }

    public override CTween CloseEventTween() => CTween.Action(m_EventWindow.ClosePanel);

    protected override void OnCreated() => ABTestPresenter.RegisterImpl(this, updateCohort: true);
    protected override void OnDestroyed() => ABTestPresenter.UnregisterImpl(this);

    void WriteProgress() => m_ProgressText.Content = $"{Kitten.EventProgress}/{Kitten.GetEventMaxValue()}";

    void PlayCat(string[] keys)
    {
        m_CatSpine.Play(keys[0]);
        m_CatSpine.Queue(keys[1], loops: true);
    }

    void Meow(SkeletonEvent happening)
    {
        if (happening.Name == m_MeowEventString)
            m_MeowSoundController.PlayIfAny();
    }
}
