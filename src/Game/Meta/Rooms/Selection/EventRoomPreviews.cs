using DataManagement;
using Engine;
using Game.Ui;
using Rewards;

namespace Meta.Rooms;

/// <summary>The weekly event's card in the choice of rooms.</summary>
public class EventRoomPreview : SpecialRoomCard, IRewardsCollectionPreviewUI
{
    public Sprite m_ButtonProgressSprite, m_ButtonCompletedSprite;

    /// <summary>Shown while the event runs; the other countdown before it begins.</summary>
    public Rectangle m_TimerProgressBack;

    public Text m_TimerProgressText;

    /// <summary>Says that it is the time that is left to begin the room.</summary>
    public SceneObject m_BeginWithin;

    public SceneObject m_ComingSoonObject;
    public Sprite m_CompletedSprite, m_WastedSprite;
    public RoomInfoProgressBar m_ProgressSlider;
    public Text m_ProgressText;

    readonly ITimeViewHandler m_TimeViewHandler = new VelmTimeViewHandler();

    public override void InitializePreviewPanel(
        Sprite icon, Sprite apartmentOwner, string labelText, string descriptionText, string shortDescriptionText, Material grayscale, PreviewState buttonStatement,
        RoomRewardsCollection reward, ClickCallback onPreviewButtonClick, int? index, bool startEventRoom, string previousRoomName, int productCount, int buyedProductCount)
    {
        base.InitializePreviewPanel(icon, apartmentOwner, labelText, buttonStatement == PreviewState.Completed ? shortDescriptionText : descriptionText, shortDescriptionText,
            grayscale, buttonStatement, reward, onPreviewButtonClick, index, startEventRoom, previousRoomName, productCount, buyedProductCount);

        // Also for a room that isn't begun: its bar is shown as soon as the event runs.
        m_ProgressSlider.InitBar(buyedProductCount, productCount, reward, Profile.InterimRewardsEnable);
        m_ProgressText.Content = $"{buyedProductCount}/{productCount}";
    }

    public override void Timer_OnTimerTick(float remainingDuration) =>
        m_TimerText.Content = m_TimerProgressText.Content = m_TimeViewHandler.Handle(float.Max(remainingDuration, 0));

    public void ClearUI() { }

    protected override void ShowStatus()
    {
        base.ShowStatus();
        var isAnnounced = Status == EventStatus.Cooldown;
        var runs = Status == EventStatus.InProgress;
        var isLoading = State == PreviewState.Loading;
        m_ComingSoonObject.Active = m_TimerBack.SceneObject.Active = isAnnounced;
        m_TimerProgressBack.SceneObject.Active = m_ProgressSlider.SceneObject.Active = runs;
        m_BeginWithin.Active = runs && !Events.GetEvent<SpecialRoomEventData>().IsBegun;
        m_DescriptionObject.Active = !isAnnounced && !isLoading && Status != EventStatus.Wasted;
        m_StatusImage.Sprite = Status == EventStatus.Wasted ? m_WastedSprite : m_CompletedSprite;
        m_Button.Get<Image>().Sprite = IsOver ? m_ButtonCompletedSprite : m_ButtonProgressSprite;
    }
}

/// <summary>A plainer card of the weekly event, for rooms that bring their own.</summary>
public class EventRoomPreviewPanel : SpecialRoomCard
{
    public Color m_CompletedColor, m_WastedColor;

    protected override void ShowStatus()
    {
        base.ShowStatus();
        m_TimerBack.SceneObject.Active = !IsOver;
        m_StatusImage.Color = Status == EventStatus.Wasted ? m_WastedColor : m_CompletedColor;
        m_LockObject.IfAlive()?.Active = Status is EventStatus.Wasted or EventStatus.Cooldown;
    }
}

/// <summary>The card of a holiday's room. It keeps the picture that it was made with.</summary>
public class HolidayRoomPreviewPanel : EventRoomCard
{
    public Color m_CompletedColor, m_ExpiredColor;
    public SceneObject m_ProgressBlock;
    public Text m_ProgressText;

    /// <summary>Shows the tooltip.</summary>
    public Button m_ButtonReward;

    public ShowHiddenUI m_Tooltip;
    public RoomInfoProgressBar m_ProgressBar;
    public SceneObject m_ComingSoonPanel;

    /// <summary>Takes the place of all other words when the holiday has ended before the room was finished.</summary>
    public SceneObject m_TimeIsUp;

    public override float Scale => 0.9f;

    protected override float Duration => Events.GetEvent<HolidayEventData>().GetData(out var holiday) && holiday.GetDates(out _, out var end)
        ? (float)TimeHelper.TimeUntil(end).TotalSeconds
        : UsualDuration;

    public override void InitializePreviewPanel(
        Sprite icon, Sprite apartmentOwner, string labelText, string descriptionText, string shortDescriptionText, Material grayscale, PreviewState buttonStatement,
        RoomRewardsCollection reward, ClickCallback onPreviewButtonClick, int? index, bool startEventRoom, string previousRoomName, int productCount, int boughtProductCount)
    {
        base.InitializePreviewPanel(m_Icon.IfAlive()?.Sprite, apartmentOwner, labelText, descriptionText, shortDescriptionText, null,
            buttonStatement, reward, onPreviewButtonClick, index, startEventRoom, previousRoomName, productCount, boughtProductCount);
        if (State != PreviewState.Active)
            return;
        m_ProgressBar.SceneObject.Active = true;
        m_ProgressBar.InitBar(boughtProductCount, productCount, reward, Profile.InterimRewardsEnable);
        m_ProgressText.Content = $"{boughtProductCount}/{productCount}";
    }

    protected override void ShowStatus()
    {
        m_ProgressBlock.IfAlive()?.Active = Status == EventStatus.InProgress;
        m_ComingSoonPanel.IfAlive()?.Active = Status == EventStatus.Cooldown;
        m_TimerBack.SceneObject.Active = !IsOver;
        m_StatusText.Content = StatusWords;
        var isWasted = Status == EventStatus.Wasted;
        m_StatusImage.Color = isWasted ? m_ExpiredColor : m_CompletedColor;
        m_StatusText.SceneObject.Parent.Active = !isWasted;
        m_DescriptionObject.IfAlive()?.Active &= !isWasted;
        m_TimeIsUp.IfAlive()?.Active = isWasted;
        m_Button.OnClick = new();
        m_Button.OnClick.Add(OnButtonClick);
        if (IsOver || m_ButtonReward == null)
            return;
        m_ButtonReward.OnClick = new();
        m_ButtonReward.OnClick.Add(m_Tooltip.Show);
        m_ButtonReward.OnClick.Add(m_Tooltip.UpdateLayout);
    }

    protected override void NotePreviewAsShown() => Events.GetEvent<HolidayEventData>().SetPreviewIsShown(HolidayEventData.EventStatement.InProgress);
    protected override void OnCreated() => Transform.LocalScale = new(Scale);
}

/// <summary>The card in a window that announces an event. Whoever shows it writes the countdown.</summary>
public class EventRoomPreviewAnnouncement : BaseRoomPreviewPanel
{
    public Text m_TimerText;

    /// <summary>Whether words go before the countdown.</summary>
    public bool m_AddStartIn;

    public Image m_StatusImage;

    public Text TimerText => m_TimerText;
    public bool AddStartIn => m_AddStartIn;

    public override void InitializePreviewPanel(
        Sprite icon, Sprite apartmentOwner, string labelText, string descriptionText, string shortDescriptionText, Material grayscale, PreviewState buttonStatement,
        RoomRewardsCollection reward, ClickCallback onPreviewButtonClick, int? index, bool startEventRoom, string previousRoomName, int productCount, int boughtProductCount)
    {
        base.InitializePreviewPanel(icon != null ? icon : m_Icon.IfAlive()?.Sprite, apartmentOwner, labelText, descriptionText, shortDescriptionText, grayscale,
            buttonStatement, reward, onPreviewButtonClick, index, startEventRoom, previousRoomName, productCount, boughtProductCount);
        m_DescriptionText.Raise(descriptionText);

        // Closing the window counts as a press.
        if (onPreviewButtonClick is null || Get<WindowManager.Window>() is not { } window)
            return;
        window.RemoveListener(WindowManager.Window.CallbackType.OnClose, OnButtonClick);
        window.AddListener(WindowManager.Window.CallbackType.OnClose, OnButtonClick);
    }

    public void SetStatusAndTimer(EventStatus status, float duration)
    {
        EngineLog.Info($"panel: [{SceneObject}]; status: [{status}]; duration: [{duration}]");
        if (status > EventStatus.Wasted)
            return;
        var isWasted = status == EventStatus.Wasted;
        m_Icon.Material = isWasted ? m_Grayscale : null;
        m_Icon.Color = Color.White;
        ButtonStatement = !isWasted;
        m_StatusImage.IfAlive()?.SceneObject.Find<Outline>(inactiveToo: true)?.Enabled = isWasted;
    }
}
