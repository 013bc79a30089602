/*
 * Turns the orders of the start screen's states into changes of buttons, texts, door and
 * characters, and passes clicks to the mediator. Initialize connects the clicks; the other methods
 * can be called without it, but the buttons then do nothing here.
 */
using Engine;
using Game.Foundation;
using Game.Services;
using Game.Ui;

namespace Game.App;

public interface IStartScreenView
{
    void SetDoorState(bool isOpened);
    void Initialize(StartScreenMediator startScreenMediator);
    void SetProgress(float progressValue);
    void SetVersionText(string versionText);
    void SetCharactersState(bool active, bool immediate);
    void SetProgressViewerState(bool active);
    void SetButtonsState(bool active);
    void HideStartScreen();
}

public sealed class StartScreenView : Component, IStartScreenView
{
    const float FadeTime = 0.25f;

    /// <summary>True closes the door.</summary>
    public BooleanEvent m_OnSetDoorState = new();
    public PopupPanel m_Panel;
    public ProgressViewer _progressViewer;
    public Text _startScreenText;
    public Button _playButton;
    public Button _authButton;
    public Text _versionText;
    public CanvasGroup _charactersImage;

    /// <summary>
    /// Adds listeners without removing earlier ones, so call it once for each view. The version
    /// text is no button and gets its click through an event trigger.
    /// </summary>
    public void Initialize(StartScreenMediator mediator)
    {
        _playButton.OnClick.Add(mediator.PlayButtonClick);
        _authButton.OnClick.Add(mediator.AuthButtonClick);
        _versionText.SceneObject.GetOrAdd<EventTrigger>().Add(PointerEventKind.Click, _ => mediator.VersionTextClick());
    }

    /// <summary>
    /// Inverted, because the event carries whether the door is closed.
    /// </summary>
    public void SetDoorState(bool isOpened) => m_OnSetDoorState.Raise(!isOpened);
    public void SetProgress(float progressValue) => _progressViewer.SetProgress(progressValue);
    /// <summary>
    /// Removes the separator left by text built in pieces: "V: 1; B: 2; " becomes "V: 1; B: 2".
    /// </summary>
    public void SetVersionText(string versionText) => _versionText.Content = versionText.TrimEnd(' ', ';');
    public void SetProgressViewerState(bool active) => _startScreenText.SceneObject.Active = _progressViewer.SceneObject.Active = active;
    public void HideStartScreen() => m_Panel.ClosePanel();

    public void SetCharactersState(bool active, bool immediate)
    {
        // A fade still running would go on writing the alpha over the value set here.
        World.Tweens.KillOf(_charactersImage);
        if (immediate)
            _charactersImage.Alpha = active ? 1 : 0;
        else
            _charactersImage.FadeTo(active ? 1 : 0, FadeTime);
    }

    public void SetButtonsState(bool active)
    {
        _playButton.SceneObject.Active = active;
        // Sign-in is offered only while there is a social login that is not yet authenticated. It
        // is checked at this moment, so a later sign-in does not hide the button until this is
        // called again.
        _authButton.SceneObject.Active = active && CanSignIn();
        // So that Enter plays too.
        if (active)
            _playButton.Select();
    }

    static bool CanSignIn() =>
        BaseAuthenticationManager.Instance.GetAuthSystem<SocialLoginController>(out var system) && !system.Authenticated;
}
