using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using DataManagement;
using Engine;
using Game.Delivery;
using Game.Ui;
using MatchAudio;
using Rewards;
using RorirIzido;
using static Game.Ui.WindowManager.Window;

namespace Game.Events;

/// <summary>The kitten at home: its button with the time that is left today, the window with its bowl, and its thanks for a full one.</summary>
public sealed class FeedKittenMetaEventManager : MetaGameEventManager
{
    const string TimeOver = "00:00";

    public Text m_EventTimerText, m_InfoWindowText;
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
    public FeedCatGiftPreview m_GiftTemplate;
    public Vector2 m_GiftOffset;
    public string m_MeowEventString;
    public SoundController m_MeowSoundController;
    public List<Image> m_ImagesToUnload = [];

    CTween.RealTimer m_Timer;
    bool m_IsFinished;

    static FeedKittenEventData Kitten => DataManager<EventDataManager>.Data.GetEvent<FeedKittenEventData>();

    public override void Initialize()
    {
        m_EventIcon.Active = false;
        if (!Kitten.PeekEventData(out var info) || TimeOfDay.Read(info.time_of_day, info.timespan_format) is not { } timeOfDay)
            return;
        m_ImagesToUnload.AddRange(m_FoodImages);
        m_InfoButton.OnClick.Add(m_EventInfoWindow.OpenWindow);

        EventStatement State() => Kitten.ValidateEventStatement(timeOfDay, info.duration_in_hours, out _, out _, complete: true);
        var state = State();
        if (state == EventStatement.Completed && Kitten.IsFinished)
        {
            PrepareThanks();
            // Of a player who comes back later, today's has begun.
            state = State();
        }
        if (state == EventStatement.InProgress)
            ShowToday();
        else
            Deactivate();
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
        m_Timer = new CTween.RealTimer((float)TimeHelper.TimeUntil(Kitten.CompleteEventDate).TotalSeconds, 1) { OnComplete = EndToday };
        m_Timer.OnTimerTick += seconds => WriteTime(TimeHelper.FormateSeconds(seconds));
        m_Timer.Play();

        m_EventIcon.Active = true;
        m_ProgressForeground.FillAmount = (float)Kitten.EventProgress / Kitten.GetEventMaxValue();
        m_ProgressText.Content = $"{Kitten.EventProgress}/{Kitten.GetEventMaxValue()}";
        m_GiftTemplate.LineUp(m_ProgressForeground, m_ProgressBackground.Rectangle.Width, m_GiftOffset, m_GiftSprites, m_RewardsList);
        foreach (var (wins, food) in Kitten.GetGifts().Zip(m_FoodImages))
            food.SceneObject.Active = Kitten.EventProgress >= wins;

        m_CatSpine.Data = World.Resources.Load<SkeletonData>(m_DataAssetPath);
        m_CatSpine.Play(m_IdleKeys[World.Random.Range(0, m_IdleKeys.Length)], loops: true);
        m_CatSpine.Happened += Meow;
        m_BannerImage.Sprite = World.Resources.Load<Sprite>(m_BannerPath);
    }

    /// <summary>No level counts any more, so the button leaves; a window that is open stays.</summary>
    void EndToday()
    {
        WriteTime(TimeOver);
        m_EventIcon.Active = false;
    }

    void WriteTime(string time) => m_EventTimerText.Content = m_InfoWindowText.Content = time;

    void Meow(SkeletonEvent happening)
    {
        if (happening.Name == m_MeowEventString)
            m_MeowSoundController.PlayIfAny();
    }
}
