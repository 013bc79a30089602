using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Game.Delivery;
using Meta.Story;
using Rewards;
using RorirIzido;

namespace Meta.Rooms;

public enum EventStatus { Completed = 0, Cooldown = 1, InProgress = 2, Wasted = 3 }

public class StatusStringDictionary : Dictionary<EventStatus, LocalizedString>;

/// <summary>The card of an event's room. It counts down to the event's start, then to its end, and moves on by itself.</summary>
public abstract class EventRoomCard : BaseRoomPreviewPanel
{
    /// <summary>For an event that doesn't say how long it runs.</summary>
    protected const float UsualDuration = 48 * 3600;

    public Rectangle m_TimerBack;
    public Text m_TimerText;
    public Text m_StatusText;

    /// <summary>The sign of an event that is over.</summary>
    public Image m_StatusImage;

    public StatusStringDictionary m_StatusStringDictionary = [];

    CTween.RealTimer m_Timer;

    public EventStatus Status { get; private set; }

    protected bool IsOver => Status is EventStatus.Completed or EventStatus.Wasted;
    protected string StatusWords => m_StatusStringDictionary.TryGetValue(Status, out var words) ? $"{(string)words} " : "";
    protected static EventDataManager Events => DataManager<EventDataManager>.Data;

    /// <summary>Seconds that the event runs, when it has just begun.</summary>
    protected abstract float Duration { get; }

    /// <param name="status">What the card shows from now on.</param>
    /// <param name="duration">Seconds until an announced event begins, or a running one ends.</param>
    public void SetStatusAndTimer(EventStatus status, float duration)
    {
        EngineLog.Info($"panel: [{SceneObject}]; status: [{status}]; duration: [{duration}]");
        Rest();
        Status = status;
        ButtonStatement = State != PreviewState.Loading && status is EventStatus.Completed or EventStatus.InProgress;
        m_StatusImage.SceneObject.Active = IsOver;
        m_StatusImage.SceneObject.Find<Outline>(inactiveToo: true)?.Enabled = status == EventStatus.Wasted;
        ShowStatus();
        if (IsOver)
            return;
        m_Timer = new CTween.RealTimer(duration, 1) { OnComplete = () => OnTimerEndsHandleAction(status) };
        m_Timer.OnTimerTick += Timer_OnTimerTick;
        m_Timer.Play();
    }

    public void OnTimerEndsHandleAction(EventStatus status)
    {
        if (status == EventStatus.InProgress)
            SetStatusAndTimer(EventStatus.Wasted, 0);
        if (status != EventStatus.Cooldown)
            return;
        SetStatusAndTimer(EventStatus.InProgress, Duration);
        m_Button.OnClick.Add(() =>
        {
            NotePreviewAsShown();
            DataManager<EventDataManager>.Save();
        });
    }

    public virtual void Timer_OnTimerTick(float remainingDuration)
    {
        TimeHelper.ToTimeFromSeconds((int)float.Max(float.Round(remainingDuration), 0), out var seconds, out var minutes, out var hours, out var days);
        m_TimerText.Content = days > 0 ? $" {days}{TimeHelper.daysString} {hours:00}{TimeHelper.hoursString}"
            : hours > 0 ? $" {hours:00}{TimeHelper.hoursString} {minutes:00}{TimeHelper.minString}"
            : $" {minutes:00}:{seconds:00}";
    }

    public override void Rest()
    {
        m_Timer?.Destroy(false);
        m_Timer = null;
    }

    protected abstract void ShowStatus();
    protected abstract void NotePreviewAsShown();

    protected override void OnDestroyed() => Rest();
}

/// <summary>What the two cards of the weekly event share.</summary>
public abstract class SpecialRoomCard : EventRoomCard
{
    public Text m_BigResultText;

    /// <summary>Each shows a face of a character.</summary>
    public Image[] m_Girls = [];

    public CharacterInfoAsset[] m_GirlsAssets = [];
    public int[] m_GirlsEmotions = [];

    protected override float Duration => Events.GetEvent<SpecialRoomEventData>() is { m_RoomEventData: not null } record
        ? (float)TimeHelper.TimeUntil(record.ClosingDate).TotalSeconds
        : UsualDuration;

    public override void InitializePreviewPanel(
        Sprite icon, Sprite apartmentOwner, string labelText, string descriptionText, string shortDescriptionText, Material grayscale, PreviewState buttonStatement,
        RoomRewardsCollection reward, ClickCallback onPreviewButtonClick, int? index, bool startEventRoom, string previousRoomName, int productCount, int boughtProductCount)
    {
        base.InitializePreviewPanel(icon != null ? icon : m_Icon.Sprite, apartmentOwner, labelText, descriptionText, shortDescriptionText, grayscale,
            buttonStatement, reward, onPreviewButtonClick, index, startEventRoom, previousRoomName, productCount, boughtProductCount);
        m_DescriptionText.Raise(descriptionText);
        foreach (var (image, who, emotion) in m_Girls.Zip(m_GirlsAssets, m_GirlsEmotions))
            if (image != null && who != null && who.GetEmotion(emotion, out var face))
                face.WhenLoaded(picture =>
                {
                    if (image != null)
                        image.Sprite = picture;
                });
    }

    protected override void ShowStatus()
    {
        m_BigResultText.SceneObject.Active = IsOver;
        (IsOver ? m_BigResultText : m_StatusText).Content = StatusWords;
        var grey = Status == EventStatus.Wasted ? m_Grayscale : null;
        (m_Icon.Material, m_Icon.Color) = (grey, Color.White);
        foreach (var image in m_Girls.Where(Alive.Is))
            (image.Material, image.Color) = (grey, grey is null ? Color.White : new(0, 1, 1));
    }

    protected override void NotePreviewAsShown() => Events.GetEvent<SpecialRoomEventData>().SetPreviewIsShown(SpecialRoomEventData.EventStatement.InProgress);
}
