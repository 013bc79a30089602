/*
 * Connects the bird's presenter to the rest of the game: the live service hands in settings, a
 * scene module introduces the bird with a movie, and movies steer it through operations. The
 * wizard is registered as a LiveOps implementation from its creation until it is destroyed, and
 * service and default settings both end in Presenter.Configure. BirdTutorialLinks passes the
 * movies' calls to the wizard, which passes them to the presenter.
 */
using System;
using Engine;
using Game.App;
using Game.Services;
using Game.Ui;
using Meta.Hud;
using OvellPlugins.Patterns.Factory;

namespace Velmora.BirdCollect;

/// <summary>Sets the bird up at home, and hears its settings from the service.</summary>
public sealed class BirdCollectWizard : ModuleWizard<BirdCollectPresenter, IBirdCollectView>, ILiveOpsImpl
{
    public string m_ImplKey = "bird_collect";
    public BirdCollectTag m_ButtonBirdCollect;
    public TextAsset m_DefaultInfoAsset;

    public string ImplKey => m_ImplKey;
    public Type ParametersType => typeof(BirdCollectInfo);
    /// <summary>
    /// False also while the window hasn't been made yet.
    /// </summary>
    public bool IsCompleteEvent => Presenter.IsViewOpenBoxCollection;

    /// <summary>
    /// Parameters of another type become null, which Configure ignores, so the earlier settings
    /// stay.
    /// </summary>
    public void UpdateParameters(ILiveOpsParams liveOpsParams) => Presenter.Configure(liveOpsParams as IBirdCollectInfo);
    /// <summary>
    /// Each call reads a new object, which Configure takes for new settings even if the text is
    /// unchanged.
    /// </summary>
    public void SetDefaultParameters() => Presenter.Configure((BirdCollectInfo)Converter.Extended.Deserialize(m_DefaultInfoAsset.Text, ParametersType));

    public void ShowBirdCollectionWindow(bool value) => Presenter.OpenWindowBirdScreenView(value);
    public void ShowCollectionBoxView() => Presenter.ShowCollectionBoxView();
    public void StartAnimationArrive() => Presenter.StartAnimation();
    public void ShowBoxCollection() => Presenter.ShowCollectionBoxButton();

    protected override BirdCollectPresenter CreatePresenter(IFactory<IBirdCollectView> factory) => new(factory, new BirdEventInfoHandler(), m_ButtonBirdCollect);

    protected override void OnCreated()
    {
        base.OnCreated();
        LiveOpsPresenter.RegisterImpl(this, true);
    }

    protected override void OnDestroyed()
    {
        // Unregistered first, so that the service hands no settings to a presenter already
        // disposed.
        LiveOpsPresenter.UnregisterImpl(this);
        Presenter.Dispose();
    }
}

/// <summary>Introduces the bird.</summary>
public sealed class BirdCollectSceneModule : BaseSceneModuleBehaviour
{
    public BirdCollectWizard m_BirdCollectWizard;
    public MovieManager m_MovieManager;

    public override string Key => "bird";

    /// <summary>
    /// A wizard that is gone or has no presenter gives null, which fails the pattern, and the movie
    /// isn't asked.
    /// </summary>
    public override bool NeedViewModule() => m_BirdCollectWizard.IfAlive()?.Presenter is { IsStartModule: true } && m_MovieManager.IsReady();
    /// <summary>
    /// PopModule goes along as the movie's callback; nothing here removes the module directly.
    /// </summary>
    public override void ViewModuleOnGameStart() => m_MovieManager.StartMovie(PopModule);
}

/// <summary>What movies can do with the bird.</summary>
public sealed class BirdTutorialLinks : Component
{
    public BirdCollectWizard m_BirdCollectionWizard;
    public StartLevelController m_StartLevelController;
    public InterfaceController m_InterfaceController;
    public Canvas m_PopupsCanvas;

    [Operation] public bool IsCompleteEvent => m_BirdCollectionWizard.IsCompleteEvent;

    [Operation] public void OpenBirdCollectionWindow(bool value) => m_BirdCollectionWizard.ShowBirdCollectionWindow(value);
    /// <summary>
    /// False keeps the popups canvas from catching the pointer until a call with true.
    /// </summary>
    [Operation] public void PopupGraphicRaycaster(bool value) => m_PopupsCanvas.CatchesPointer = value;
    [Operation] public void WizardStartAnimation() => m_BirdCollectionWizard.StartAnimationArrive();
    [Operation] public void WizardShowBoxCollection() => m_BirdCollectionWizard.ShowBoxCollection();
    [Operation] public void StartLevelOpenWindow() => m_StartLevelController.OpenWindow();
    [Operation] public void InterfaceDefaultStatement() => m_InterfaceController.DefaultStatement();
}
