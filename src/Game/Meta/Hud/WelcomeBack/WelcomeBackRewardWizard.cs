/*
 * Feeds the welcome-back presenter with live-ops parameters and lets the scene show its window at
 * game start. The wizard makes the presenter when it starts, sets the default gift, then registers
 * for updates, which it passes to UpdateInfo; the scene module asks that presenter whether to show
 * and then opens it. WelcomeBackLiveOpsImpl makes the same registration for a presenter that it is
 * given.
 */
using System;
using Engine;
using Game.App;
using Game.Services;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;

namespace Velmora.WelcomeBack;

public class WelcomeBackRewardWizard : Component, ILiveOpsImpl
{
    public ContentLoader _viewLoader;
    public Transform _viewParent;
    public IWelcomeBackInfo _defaultInfo;

    public WelcomeBackRewardPresenter Presenter { get; private set; }
    public string ImplKey => WelcomeBackRewardPresenter.WELCOME_BACK_KEY;
    public Type ParametersType => typeof(WelcomeBackInfo);

    /// <summary>
    /// Needs Presenter, so it can't be called before OnStarted has made it.
    /// </summary>
    public void UpdateParameters(ILiveOpsParams parameters) => Presenter.UpdateInfo(parameters as IWelcomeBackInfo);

    public void SetDefaultParameters() => UpdateParameters(_defaultInfo);

    protected override void OnStarted()
    {
        Presenter = new(new BehaviourFactory<WelcomeBackRewardViewer>(_viewLoader, _viewParent));
        // First, so that a faulty gift of the service's doesn't leave the box empty.
        SetDefaultParameters();
        LiveOpsPresenter.RegisterImpl(this, true);
        Presenter.CheckUserVisit();
    }

    protected override void OnDestroyed()
    {
        // No presenter means that OnStarted hasn't run, so there is no registration to undo.
        if (Presenter is not null)
            LiveOpsPresenter.UnregisterImpl(this);
    }
}

/// <summary>Gives a presenter that has no wizard what the service tells, until it is disposed of.</summary>
public sealed class WelcomeBackLiveOpsImpl : ILiveOpsImpl, IDisposable
{
    readonly WelcomeBackRewardPresenter _wizard;

    public WelcomeBackLiveOpsImpl(WelcomeBackRewardPresenter presenter)
    {
        _wizard = presenter;
        LiveOpsPresenter.RegisterImpl(this, true);
    }

    public string ImplKey => WelcomeBackRewardPresenter.WELCOME_BACK_KEY;
    public Type ParametersType => typeof(WelcomeBackInfo);

    public void UpdateParameters(ILiveOpsParams parameters) => _wizard.UpdateInfo(parameters as IWelcomeBackInfo);
    /// <summary>
    /// Does nothing, so the presenter keeps the information that it has.
    /// </summary>
    public void SetDefaultParameters() { }
    public void Dispose() => LiveOpsPresenter.UnregisterImpl(this);
}

public class WelcomeBackSceneModuleBehaviour : BaseSceneModuleBehaviour
{
    public WelcomeBackRewardWizard m_WelcomeBackRewardWizard;

    public override string Key => WelcomeBackRewardPresenter.WELCOME_BACK_KEY;

    /// <summary>
    /// Until the wizard has started its presenter is null, which counts as nothing to show;
    /// ViewModuleOnGameStart relies on this having been true.
    /// </summary>
    public override bool NeedViewModule() => m_WelcomeBackRewardWizard.Presenter?.NeedFocus() == true;

    public override void ViewModuleOnGameStart() => m_WelcomeBackRewardWizard.Presenter.Open(PopModule);
}
