/*
 * Creates the start screen and moves it through its phases on behalf of the scene controller.
 * LoadStartScreenImmediately has to come first, since it makes both the view and the state
 * machine; after it come the loading state, the ready state and HideStartScreen. Clicks travel the
 * other way, from the view through StartScreenMediator to the controller.
 */
using DataManagement;
using Engine;
using Game.Services;
using GlobalExtentions.String;
using OvellPlugins.Building;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using RorirIzido;
using Testing.Extentions;

namespace Game.App;

public sealed class StartScreenWizard : Component
{
    public IContentLoader m_StartViewLoader;
    public Transform m_StartViewParent;

    IStartScreenView _startView;
    StartScreenStateMachine _startViewStateMachine;

    public void LoadStartScreenImmediately()
    {
        _startView = new BehaviourFactory<IStartScreenView>(m_StartViewLoader, m_StartViewParent).Create();
        // The machine needs the created view, and the initial state then sets buttons, door and
        // progress before loading is shown.
        _startViewStateMachine = new(_startView);
        _startViewStateMachine.TransactionTo(new StartScreenInitialState());
    }

    /// <summary>
    /// Without a view the call is dropped and not repeated later, so the clicks would stay
    /// unconnected.
    /// </summary>
    public void Initialize(StartScreenMediator mediator) => _startView?.Initialize(mediator);

    public void DisplayVersionAndOtherProperties(string buildInfoTextAsset)
    {
        // Without an entry for the running platform the version text stays as it was.
        if (!BuildInfo.CreateSettingsFromText(buildInfoTextAsset).TryGetValue(BuildInfo.GetApplicationPlatform(), out var build))
            return;
        // Each piece ends in a separator, whether or not the optional ones follow; the view trims
        // the last.
        _startView.SetVersionText($"V: {Globals.AppVersion}; B: {build.m_BuildNumber}; "
            + (Utils.PasswordIsActual() ? $"Testing mode is on; Attribution id: [{MobileAttributionManager.AttributionId}]; " : "")
            + (Utils.AttributionDebugIsOn() ? "Attribution debug mode is on; " : ""));
    }

    /// <summary>
    /// Unlike SetProgress, this does not allow for a screen that has not been loaded.
    /// </summary>
    public void SetLoadingState() => _startViewStateMachine.TransactionTo(new StartScreenLoadingState());
    public void SetReadyToInteractionState() => _startViewStateMachine.TransactionTo(new StatScreenReadyToInteractionState());
    public void SetProgress(float value) => _startView?.SetProgress(value);

    /// <summary>Ends when the screen has gone.</summary>
    public CTween HideStartScreen() => CTween.Queue(
        CTween.Action(() => _startViewStateMachine.TransactionTo(new StartScreenDisablingState())),
        CTween.WaitWhile(() => _startView is Component { IsActive: true }));
}

/// <summary>
/// Keeps the view from knowing the scene controller: it forwards the two buttons and answers the
/// version text itself.
/// </summary>
public sealed class StartScreenMediator(FirstViewSceneController _sceneController)
{
    public void PlayButtonClick() => _sceneController.PlayButtonClick();
    public void AuthButtonClick() => _sceneController.AuthButtonClick();

    /// <summary>For a player who writes to support.</summary>
    public void VersionTextClick() => $"uid: {UserProfile.UserId}\npid: {UserProfile.PlayerId}".CopyToClipboard();
}
