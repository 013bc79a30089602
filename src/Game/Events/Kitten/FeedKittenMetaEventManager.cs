using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using DataManagement;
using Engine;
using Game.Delivery;
using Game.Ui;
using MatchAudio;
using Meta.Core;
using Rewards;
using RorirIzido;
using static Game.Ui.WindowManager.Window;

namespace Game.Events;

/// <summary>The kitten at home: its button with the time that is left today, the window with its bowl, and its thanks for a full one.</summary>
public sealed class FeedKittenMetaEventManager : MetaGameEventManager
{
    const string TimeOver = "00:00";

    /// <summary>Seconds. When a countdown is over, its date must have come.</summary>
    const int TimerMargin = 1;

    public Text m_EventTimerText, m_InfoWindowText;

    /// <summary>Asks for food, for as long as the kitten is up.</summary>
    public Text m_RulesText;
    public WindowManager.Window m_EventInfoWindow, m_EventCompleteWindow;
    public Button m_InfoButton;
    public Image m_ProgressBackground, m_ProgressForeground;
    public Text m_ProgressText;
    public SceneObject m_EventIcon;
    public Image m_BannerImage, m_BannerFinishImage;

    // One for each gift.
    public Image[] m_FoodImages = [];
    public Sprite[] m_GiftSprites = [];
    public List<RewardCollection> m_RewardsList = [];

    public Skeleton m_CatSpine;
    public string m_DataAssetPath, m_BannerPath, m_BannerFinishPath;
    public string[] m_IdleKeys = [];

    /// <summary>Its animation when the day is over.</summary>
    public string m_AsleepKey;
    public FeedCatGiftPreview m_GiftTemplate;
    public Vector2 m_GiftOffset;
    public string m_MeowEventString;
    public SoundController m_MeowSoundController;
    public List<Image> m_ImagesToUnload = [];

    CTween.RealTimer m_Timer;
    List<FeedCatGiftPreview> m_Gifts = [];
    bool m_IsFinished;

    static FeedKittenEventData Kitten => DataManager<EventDataManager>.Data.GetEvent<FeedKittenEventData>();

    public override void Initialize()
    {
        m_EventIcon.Active = false;
        if (!Kitten.PeekEventData(out var info) || TimeOfDay.Read(info.time_of_day, info.timespan_format) is not { } timeOfDay)
            return;
        m_ImagesToUnload.AddRange(m_FoodImages);
        m_InfoButton.OnClick.Add(m_EventInfoWindow.OpenWindow);
        m_CatSpine.Happened += Meow;
        FollowDay(timeOfDay, info.duration_in_hours);
    }

    public override bool NeedToShowCompleteWindow() => m_IsFinished;

    public override void ShowCompleteWindow(Action onComplete)
    {
        var opens = m_IsFinished && m_EventCompleteWindow.TryOpenWindow();
        m_IsFinished = false;
        m_EventCompleteWindow.RemoveAllListeners(CallbackType.OnClosed);
        if (opens)
            m_EventCompleteWindow.AddListener(CallbackType.OnClosed, () => onComplete?.Invoke());
        else
            onComplete?.Invoke();
    }

    // The pictures share their textures with others, so they are only let go of.
    public override void Deactivate() => m_ImagesToUnload.ForEach(image => image?.Sprite = null);

    protected override void OnDestroyed() => m_Timer?.Destroy(false);

    /// <summary>Shows today's bowl, or waits for the next: the home may stay open for days.</summary>
    void FollowDay(TimeSpan timeOfDay, int duration)
    {
        var state = State(out var start);
        if (state == EventStatement.Completed && Kitten.IsFinished)
        {
            PrepareThanks();
            // Of a player who comes back later, today's has begun.
            state = State(out start);
        }
        if (state == EventStatement.InProgress)
        {
            ShowToday();
            CountDown(Kitten.CompleteEventDate, seconds => WriteTime(TimeHelper.FormateSeconds(seconds)), EndToday);
        }
        else if (state != EventStatement.NotAvailable)
            // Where its hours have ended before midnight, the record still tells of today's.
            CountDown(state == EventStatement.Completed ? start.AddDays(1) : start, null, () => FollowDay(timeOfDay, duration));
        else
            Deactivate();

        EventStatement State(out DateTime start) => Kitten.ValidateEventStatement(timeOfDay, duration, out start, out _, complete: true);

        // No level counts any more, so the button leaves; a window that is open says so.
        void EndToday()
        {
            WriteTime(TimeOver);
            m_InfoWindowText.Content = Texts.UiGeneral.Common.TimeOver.Text;
            m_RulesText.Translate(Texts.UiRooms.Card.Over);
            m_CatSpine.Play(m_AsleepKey, loops: true);
            m_EventIcon.Active = false;
            FollowDay(timeOfDay, duration);
        }
    }

    void CountDown(DateTime date, TimerTickCallback onTick, Action onOver)
    {
        m_Timer = new CTween.RealTimer((float)TimeHelper.TimeUntil(date).TotalSeconds + TimerMargin, 1) { OnComplete = onOver };
        m_Timer.OnTimerTick += onTick;
        m_Timer.Play();
    }

    void PrepareThanks()
    {
        m_BannerFinishImage.Sprite = World.Resources.Load<Sprite>(m_BannerFinishPath);

        // Left in the record, it would thank again a player who stays away for the whole next day.
        m_IsFinished = true;
        Kitten.IsFinished = false;
        DataManager<EventDataManager>.Save();
    }

    void ShowToday()
    {
        m_EventIcon.Active = true;
        m_RulesText.Translate(Texts.UiEvents.Kitten.Rules);
        m_ProgressForeground.FillAmount = (float)Kitten.EventProgress / Kitten.GetEventMaxValue();
        m_ProgressText.Content = $"{Kitten.EventProgress}/{Kitten.GetEventMaxValue()}";
        m_Gifts.ForEach(gift => gift.SceneObject.Destroy());
        m_Gifts = m_GiftTemplate.LineUp(m_ProgressForeground, m_ProgressBackground.Rectangle.Width, m_GiftOffset, m_GiftSprites, m_RewardsList);
        foreach (var (wins, food) in Kitten.GetGifts().Zip(m_FoodImages))
            food.SceneObject.Active = Kitten.EventProgress >= wins;

        m_CatSpine.Data = World.Resources.Load<SkeletonData>(m_DataAssetPath);
        m_CatSpine.Play(m_IdleKeys[World.Random.Range(0, m_IdleKeys.Length)], loops: true);
        m_BannerImage.Sprite = World.Resources.Load<Sprite>(m_BannerPath);
    }

    void WriteTime(string time)
    {
        m_EventTimerText.Content = time;
        m_InfoWindowText.Content = Texts.UiEvents.Kitten.EmptiesIn.Format(time);
    }

    void Meow(SkeletonEvent happening)
    {
        if (happening.Name == m_MeowEventString)
            m_MeowSoundController.PlayIfAny();
    }
}
