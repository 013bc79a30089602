using System;
using System.Collections;
using Engine;
using Game.Ui;
using Meta.Hud;
using RorirIzido;
using static Game.Ui.WindowManager.Window;

namespace Game.Events;

/// <summary>The contest's table, with its introduction and the panel that covers it while the result is fetched.</summary>
public partial class LeaderboardUIController : LeaderboardTimerView
{
    const float AnimatedOpenTime = 0.6f, LeastAspectForHost = 4 / 3f;

    public WindowManager.Window m_MainWindow, m_WindowInfo;
    public PopupPanel m_BackgroundPanel, m_CloseButton, m_LoaderPanel;

    /// <summary>Shows where to click when the introduction has stood for a while.</summary>
    public Particles m_CloseInfoButtonTutorialParticle;

    /// <summary>The gem that counts, in the introduction.</summary>
    public Image m_InfoTargetImage;

    public SceneObject m_HostImage;
    public Button m_LeagueButton;
    public Image m_LeagueIcon;
    public Text m_LeagueName;

    /// <summary>Lies over the window while it takes no click.</summary>
    public SceneObject m_InputLock;

    bool _initialized, isOver, keepsBackground, isLoaderWanted;
    float loaderDuration = 1;

    public event Action OnLeagueClick;

    public bool IsOpened => m_MainWindow.IsActive;
    public bool IsOnTop => IsOpened && m_MainWindow is { IsVisible: true, IsLeaving: false };
    public bool IsLoaderPanelLocked { get; private set; }

    public void Initialize()
    {
        if (_initialized)
            return;
        _initialized = true;
        m_ScrollRect.OnScrolled.Add(_ => OnLeaderboardScroll());
        UserProfileController.OnProfileUpdate += UpdatePlayerInfo;
        m_BackgroundPanel.SceneObject.GetOrAdd<EventTrigger>().Add(PointerEventKind.Click, PopWindow);
        m_LeagueButton.OnClick.Add(() => OnLeagueClick?.Invoke());
        m_MainWindow.AddListener(CallbackType.OnShow, () => m_HostImage.Active = World.ScreenSize.X / World.ScreenSize.Y >= LeastAspectForHost);
        m_MainWindow.AddListener(CallbackType.OnHide, CloseBubble);
        m_MainWindow.AddListener(CallbackType.OnClose, () =>
        {
            m_CloseButton.ClosePanel();
            if (!keepsBackground)
                m_BackgroundPanel.ClosePanel();
            keepsBackground = false;
        });
    }

    public void SetLeague(Sprite icon, string name) => (m_LeagueIcon.Sprite, m_LeagueName.Content) = (icon, name);

    public override void Tick(float secondsLeft)
    {
        if (!isOver)
            base.Tick(secondsLeft);
    }

    /// <summary>It stays until another table is shown.</summary>
    public override void SetCompletedText(string completedText)
    {
        isOver = true;
        base.SetCompletedText(completedText);
    }

    protected override void OnDestroyed() => UserProfileController.OnProfileUpdate -= UpdatePlayerInfo;

    // ---- opening and closing

    public void Open() => OpenTween(true).Play();
    public CTween OpenAndUpdateTween(LeaderboardRoomInfo newRoomInfo) => CTween.Queue(OpenTween(true), UpdatePlayerPositionTween(newRoomInfo));

    public CTween OpenTween(bool showCloseButton) => OpenTween(showCloseButton, null);
    public CTween OpenWithAnimationTween(bool showCloseButton) => OpenTween(showCloseButton, AnimatedOpenTime);

    public CTween OpenFirstTween()
    {
        var hint = CTween.DelayCall(3, m_CloseInfoButtonTutorialParticle.Play);
        return CTween.Queue()
            .AppendCallback(OpenInformationWindow)
            .Append(ActivateBackgroundTween(true))
            .Append(CTween.WaitWhile(() => m_WindowInfo.IsActive).Merge(hint))
            .AppendCallback(() =>
            {
                hint.Destroy(false);
                m_CloseInfoButtonTutorialParticle.Stop();
            })
            .Append(CTween.Group(Opening(null), CloseButtonTween(true)));
    }

    public CTween CloseTween(bool closeBackgroundPanel) => CTween.Queue()
        .AppendCallback(() =>
        {
            keepsBackground = !closeBackgroundPanel;
            m_MainWindow.CloseWindow();
        })
        .Append(CTween.WaitWhile(() => m_MainWindow.IsChanging));

    /// <summary>For the prize or the new league, in a room that stays dark.</summary>
    public CTween MakeWayTween() => CTween.Queue(CTween.Action(m_MainWindow.MakeWay), CTween.WaitWhile(() => m_MainWindow.IsChanging));

    public void Close()
    {
        if (m_WindowInfo.IsActive)
            CloseInformationWindow();
        else
            CloseTween(true).Play();
    }

    public void PopWindow(PointerEvent eventData)
    {
        if (m_WindowInfo.IsActive || IsOnTop && m_CloseButton.IsActive)
            Close();
    }

    public CTween ActivateBackgroundTween(bool activate) => m_BackgroundPanel.ActivationTween(activate);

    [Operation] public void OpenInformationWindow() => m_WindowInfo.OpenWindow();
    public void CloseInformationWindow() => m_WindowInfo.CloseWindow();

    // All at once: the room stays dark from a window that closes in this moment.
    CTween OpenTween(bool showCloseButton, float? seconds) => CTween.Group(ActivateBackgroundTween(true), Opening(seconds), CloseButtonTween(showCloseButton));

    CTween CloseButtonTween(bool isShown) => isShown ? m_CloseButton.ActivationTween(true) : null;

    CTween Opening(float? seconds) => CTween.Queue()
        .AppendCallback(() =>
        {
            if (seconds is { } slow && m_MainWindow is GenericTweenWindow tweened)
                tweened.Open(slow);
            else
                m_MainWindow.OpenWindow();
            SetScrollTo(scrollPosition);
        })
        .Append(CTween.WaitWhile(() => m_MainWindow.IsChanging));

    // ---- the loader

    public void SetLoaderPanelActiveDuration(float duration) => loaderDuration = duration;

    public void OpenLoaderPanel()
    {
        isLoaderWanted = true;
        if (!IsLoaderPanelLocked)
            StartRoutine(HoldLoaderPanel());
    }

    /// <summary>Not before it has stood for its time.</summary>
    public void CloseLoaderPanel()
    {
        isLoaderWanted = false;
        if (!IsLoaderPanelLocked && m_LoaderPanel.IsActive)
            m_LoaderPanel.ClosePanel();
    }

    IEnumerator HoldLoaderPanel()
    {
        IsLoaderPanelLocked = true;
        m_LoaderPanel.OpenPanel();
        yield return Wait.Seconds(loaderDuration);
        IsLoaderPanelLocked = false;
        if (!isLoaderWanted)
            CloseLoaderPanel();
    }
}
