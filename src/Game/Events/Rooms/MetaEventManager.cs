using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Game.Delivery;
using Game.Shop;
using Game.Ui;
using Meta.Core;
using Meta.Rooms;
using Meta.Story;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using RorirIzido;
using static Game.Ui.WindowManager;

namespace Game.Events;

public class StatementPreviewWindow : Dictionary<EventStatement, IContentLoader>;

/// <summary>A room's event in the home: its button and countdown, the window that announces it and the one that leads in.</summary>
public abstract class MetaEventManager : Component
{
    /// <summary>Seconds. A countdown ends a little early, and its date must have passed then.</summary>
    const float TimerMargin = 1;

    public FurnitureShopsManager m_FurnitureShopsManager;
    public RoomEventButton m_InterfacePart;

    /// <summary>Lets the button beat while there are coins to spend.</summary>
    public LoopedScaleView m_ButtonView;

    public RoomType m_RoomType;
    public StatementPreviewWindow _previewWindows = [];
    public Rectangle m_PopupContainer;

    /// <summary>With a place for the time, each.</summary>
    public LocalizedString m_StartsIn, m_EndsIn;

    /// <summary>Before the time that is left to begin the room.</summary>
    public LocalizedString m_BeginWithin;

    public GameMovieAssetCollection m_Tutorial;
    public InterfaceTypeCollection m_TutorialInterfaces = new();

    readonly Dictionary<EventStatement, Window> m_CachedWindows = [];
    RoomEventConfigHandler _roomEventConfigHandler;
    ITimer _timer;
    Text m_EventTimerText;
    bool m_AddStartIn = true;
    Action m_OnEventEnter, m_OnEventButtonClick, onCancel;

    /// <summary>The event has begun or ended, or there is something new to show of it.</summary>
    public event Action OnStatementChanged;

    public TimerHolder TimerHolder { get; private set; }
    public IEventInfoHandler EventInfoHandler { get; private set; }

    /// <summary>As the last <see cref="Initialize"/> found it.</summary>
    public EventStatement EventStatement { get; private set; }

    public bool PreviewInitializationCompleted { get; private set; }

    protected bool IsInEventRoom => Progress.GetCurrentRoomType() == m_RoomType;

    /// <summary>The event's room while it is announced or runs.</summary>
    protected BundleContainerInfo Room { get; private set; }

    public abstract Currency GetCurrency();
    public virtual EventStatement GetEventStatement() => EventInfoHandler.GetEventStatement();
    public int GetActiveRoomIndex() => EventInfoHandler.Index;
    public virtual void Activate() { }

    protected abstract IEventInfoHandler CreateEventInfoHandler();

    /// <summary>Its card wears it once the event is over.</summary>
    protected virtual Material Grayscale => null;

    /// <summary>Hours before its start from which the event is announced.</summary>
    protected abstract int CooldownShowDelay();

    protected abstract bool NeedShowTutorial();
    protected abstract bool NeedShowPreview(EventStatement statement);

    // Both save.
    protected abstract void SetTutorialIsShown();
    protected abstract void SetPreviewIsShown(EventStatement statement);

    /// <summary>Those that the windows and the button need.</summary>
    protected abstract IEnumerable<BundleInfo> GetBundlesToLoad();

    /// <summary>What the button does while they can't be had.</summary>
    protected abstract void OnClickWithoutBundles();

    /// <summary>Once the event runs, its button leads straight into the room.</summary>
    bool ValidateBundles() => IsOnDevice(Room.PreviewBundle()) && (EventStatement != EventStatement.InProgress || IsOnDevice(Room.RoomBundle()));

    protected virtual void OnBundlesLoaded() { }

    // ---- the state

    protected override void OnCreated()
    {
        TimerHolder = new();
        EventInfoHandler = CreateEventInfoHandler();
        _roomEventConfigHandler = new();
        TimerHolder.TimerListeners.Add(m_InterfacePart);
        // Before the scene loads a room.
        FollowCalendar();
    }

    /// <summary>Ends an event whose time is over, and leads out of its room. Asking for the state does the same.</summary>
    void FollowCalendar() => GetEventStatement();

    protected override void OnDestroyed()
    {
        _timer?.Destory(false);
        _roomEventConfigHandler.Dispose();
    }

    public virtual void Initialize()
    {
        InitializeNotAvailableStatement();
        EventStatement = GetEventStatement();
        if (Globals.SendBuildLogs)
            EngineLog.Info($"m_EventStatement on [{this}] after initialization: [{EventStatement}];");
        InitializeByEventStatement(EventStatement, EventInfoHandler.StartDate, EventInfoHandler.EndDate);
    }

    void InitializeByEventStatement(EventStatement statement, DateTime startDate, DateTime endDate)
    {
        if (statement == EventStatement.InProgress && (Progress.RoomIsStarted(m_RoomType, GetActiveRoomIndex()) || _roomEventConfigHandler.RoomIsAvailable()))
            CountDown(endDate);
        else if (statement == EventStatement.InCooldown && TimeHelper.TimeUntil(startDate).TotalHours < CooldownShowDelay()
            && _roomEventConfigHandler.AnnouncementIsAvailable())
            CountDown(startDate);
        else
            WaitForNextDate(startDate);
    }

    /// <summary>Nothing is shown now, but the home may stay open for days.</summary>
    void WaitForNextDate(DateTime startDate)
    {
        var toStart = TimeHelper.TimeUntil(startDate);
        TimeSpan[] waits = [toStart - TimeSpan.FromHours(CooldownShowDelay()), toStart, TimeHelper.TimeUntil(EventInfoHandler.CompleteDate)];
        var next = waits.Where(wait => wait > TimeSpan.Zero).DefaultIfEmpty().Min();
        if (next == TimeSpan.Zero)
            return;
        _timer = new CTween.RealTimer((float)next.TotalSeconds + TimerMargin, tickInterval: 1);
        _timer.SetOnComplete(CompleteStatement);
        _timer.Play();
    }

    void CountDown(DateTime until)
    {
        _timer = TimerHolder.CreateTimer((float)TimeHelper.TimeUntil(until).TotalSeconds + TimerMargin);
        _timer.OnTimerTick += OnTimerTick;
        _timer.SetOnComplete(CompleteStatement);
        _timer.Play();
        m_FurnitureShopsManager.GetRoomCollection(m_RoomType, (collection, result) =>
        {
            Room = result && collection.TryGetRoomInfo(GetActiveRoomIndex(), out var room) ? room as BundleContainerInfo : null;
            if (Room is not null)
                StartRoutine(InitializePreview());
        });
    }

    /// <summary>Takes away all that is shown of the event.</summary>
    void InitializeNotAvailableStatement()
    {
        StopAllRoutines();
        _timer?.Destory(false);
        _timer = null;
        m_EventTimerText = null;
        PreviewInitializationCompleted = false;
        m_InterfacePart.ActivateButton(false, null);
        CloseCurrentPreviewWindow();
    }

    /// <summary>The date has come that was waited for.</summary>
    void CompleteStatement()
    {
        // To ask for the state would take the room away under a player who is in it.
        if (IsInEventRoom)
        {
            InitializeNotAvailableStatement();
            return;
        }
        Initialize();
        OnStatementChanged?.Invoke();
    }

    IEnumerator LoadBundles()
    {
        foreach (var info in GetBundlesToLoad())
        {
            if (IsOnDevice(info) || !World.IsOnline)
                continue;
            var download = new RemoteBundleLoadingOperation(AssetBundleManager.Instance, info);
            download.Run();
            yield return Wait.Until(() => download.IsDone);
        }
        yield return Room.LoadPreviewFromDevice();
    }

    IEnumerator InitializePreview()
    {
        yield return LoadBundles();
        var isReady = ValidateBundles();
        var runs = EventStatement == EventStatement.InProgress;
        if (isReady)
            OnBundlesLoaded();
        var isActive = !runs || !IsInEventRoom && !Progress.RoomIsCompleted(Room);
        m_InterfacePart.ActivateButton(isActive, !isReady ? OnClickWithoutBundles : runs ? OnEventButtonClick : OnEventCooldownButtonClick);
        m_InterfacePart.ActiveComingSoonLabel(!runs);
        m_InterfacePart.m_BeginWithin.IfAlive()?.Active = runs && EventInfoHandler.IsToBeBegun;
        InitButtonView(isActive && runs, GetCurrency(), Progress.GetCurrentRoomType());
        PreviewInitializationCompleted = isReady;
        if (NeedShowPreview() || InitializeAndNeedToShowTutorial())
            OnStatementChanged?.Invoke();
    }

    // A download that finds the game's own copy good opens that, and caches nothing.
    protected static bool IsOnDevice(BundleInfo info) =>
        info.LoadingType == BundleLoadingType.Streaming || AssetBundleManager.BundleIsLoaded(info.Name) || AssetBundleManager.Instance.ActualBundleIsInCache(info.Name);

    // ---- the button

    public void SubscribeOnRoomEnter(Action onEventRoomEnter, Action onCancel, Action onEventButtonClick)
    {
        m_OnEventEnter = onEventRoomEnter;
        this.onCancel = onCancel;
        m_OnEventButtonClick = onEventButtonClick;
    }

    public void OnEventButtonClick() => m_OnEventButtonClick?.Invoke();
    public void OnEventCooldownButtonClick() => TryGetPreviewWindow(EventStatement)?.OpenWindow();

    public void InitButtonView(bool roomActive, Currency currency, RoomType roomType)
    {
        if (m_ButtonView == null || !roomActive || roomType != RoomType.Story)
            return;
        if (currency.Count < 1)
            m_ButtonView.Stop();
        else
            m_ButtonView.Play();
    }

    // ---- the tutorial and the windows

    public bool InitializeAndNeedToShowTutorial() =>
        EventStatement == EventStatement.InProgress && PreviewInitializationCompleted && !IsInEventRoom
        && _roomEventConfigHandler.RoomIsAvailable() && NeedShowTutorial();

    public bool NeedShowTutorial(out GameMovieAssetCollection frames, out Type[] interfaces)
    {
        var isDue = m_Tutorial != null && InitializeAndNeedToShowTutorial();
        (frames, interfaces) = isDue ? (m_Tutorial, m_TutorialInterfaces.GetInterfaces()) : (null, []);
        return isDue;
    }

    public bool NeedShowPreview() =>
        PreviewInitializationCompleted && !IsInEventRoom
        && _roomEventConfigHandler.AnnouncementIsAvailable() && NeedShowPreview(EventStatement);

    /// <summary>Calls back when the window has closed, or at once when there is none to show.</summary>
    public void ShowEventPreview(Action onComplete)
    {
        var statement = EventStatement;
        if (!PreviewInitializationCompleted || !NeedShowPreview(statement) || TryGetPreviewWindow(statement) is not { } window || !window.TryOpenWindow())
        {
            onComplete?.Invoke();
            return;
        }
        SetPreviewIsShown(statement);
        window.AddListener(Window.CallbackType.OnClosed, Closed);

        void Closed()
        {
            window.RemoveListener(Window.CallbackType.OnClosed, Closed);
            onComplete?.Invoke();
        }
    }

    /// <summary>The tutorial's last step.</summary>
    [Operation]
    public void FinishTutorial()
    {
        SetTutorialIsShown();
        ShowEventPreview(null);
    }

    public void AddPreviewWindow(EventStatement statement, Window window) => m_CachedWindows[statement] = window;

    /// <summary>Filled with the room as it is now; null for a state that has none.</summary>
    public Window TryGetPreviewWindow(EventStatement statement)
    {
        if (!m_CachedWindows.ContainsKey(statement) && _previewWindows.TryGetValue(statement, out var loader))
            AddPreviewWindow(statement, new BehaviourFactory<Window>(loader, m_PopupContainer).Create());
        var window = m_CachedWindows.GetValueOrDefault(statement);
        if (window?.SceneObject.Find<EventRoomPreviewAnnouncement>(inactiveToo: true) is { } card)
            Fill(card);
        return window;
    }

    public void CloseCurrentPreviewWindow() => m_CachedWindows.GetValueOrDefault(EventStatement)?.CloseWindow();

    public void SetTimerText(Text text, bool addStartIn) => (m_EventTimerText, m_AddStartIn) = (text, addStartIn);

    public void HandleClickCallback(BaseRoomPreviewPanel panel)
    {
        var runs = EventStatement == EventStatement.InProgress;
        if (m_CachedWindows.GetValueOrDefault(EventStatement)?.TryCloseWindow() != true)
            return;
        SetPreviewIsShown(EventStatement);
        (runs ? m_OnEventEnter : onCancel)?.Invoke();
    }

    void Fill(EventRoomPreviewAnnouncement card)
    {
        SetTimerText(card.TimerText, card.AddStartIn);
        OnTimerTick(_timer?.TimeLeft ?? 0);
        StartRoutine(Room.GetRoomInfo((_, background, owner, name, text, _, pieces, bought) => card.InitializePreviewPanel(
            background, owner, name, text, text, Grayscale, PreviewState.Active, Room.RewardsCollection, HandleClickCallback,
            index: null, startEventRoom: false, previousRoomName: null, pieces, bought)));
    }

    void OnTimerTick(float remaining)
    {
        if (m_EventTimerText == null)
            return;
        var time = TimeHelper.FormateSeconds(Math.Max(remaining, 0)).Trim();
        m_EventTimerText.Content = !m_AddStartIn ? time
            : EventStatement == EventStatement.InCooldown ? m_StartsIn.Format(time)
            : EventInfoHandler.IsToBeBegun ? $"{m_BeginWithin} {time}"
            : m_EndsIn.Format(time);
    }
}
