/*
 * Connects the live-ops service with the window that demands an update. On start the wizard
 * component builds a ForceUpdateLiveOpsImpl from its settings and registers it with
 * LiveOpsPresenter. Each set of parameters is then validated, reduced to this device's rule and
 * given to one presenter, which shows or removes the window. Invalid parameters lead to the
 * default rule instead.
 */
using System;
using Engine;
using Game.Services;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;

namespace Game.App;

public sealed class PlatformDependentForceUpdateModel : Record
{
    public sealed class Settings
    {
        public string _implKey = "pb_force_update";
        /// <summary>
        /// Has no default, unlike the other settings, and must be set before the first rule is
        /// applied, when the view factory receives it.
        /// </summary>
        public IContentLoader _viewLoader;
        public IApplicationInfoHandler _defaultApplicationInfoHandler = new ApplicationInstallerInfoHandler();
        public ILiveOpsParameterValidator _liveOpsParameterValidator = new PlatformDependentForceUpdateLiveOpsValidator();
        public IForceUpdateParametersFactory _forceUpdateParametersFactory = new ForceUpdateParametersFactory();

        public string ImplKey => _implKey;
        public IContentLoader ViewLoader => _viewLoader;
        public IApplicationInfoHandler DefaultApplicationInfoHandler => _defaultApplicationInfoHandler;
        public ILiveOpsParameterValidator ParameterValidator => _liveOpsParameterValidator;
        public IForceUpdateParametersFactory ParametersFactory => _forceUpdateParametersFactory;
        public Type LiveOpsParameterType => typeof(PlatformDependentForceUpdateInfo);
    }

    public Settings m_Settings = new();

    public Settings ModuleSettings => m_Settings;
}

/// <summary>Lets the service demand a newer version of the game. Each of its answers may set that demand, or lift it.</summary>
public sealed class ForceUpdateLiveOpsImpl(PlatformDependentForceUpdateModel.Settings _settings, Transform _viewParent) : ILiveOpsImpl, IDisposable
{
    ForceUpdatePresenter _presenter;

    public string ImplKey => _settings.ImplKey;
    public Type ParametersType => _settings.LiveOpsParameterType;

    public void SetDefaultParameters() => Apply(_settings.ParametersFactory.CreateDefaultParams());

    public void UpdateParameters(ILiveOpsParams liveOpsParams)
    {
        // The type test gives the typed rules and also holds when the settings carry another
        // validator, such as one that accepts a single IForceUpdateInfo.
        if (!_settings.ParameterValidator.ValidateLiveOpsParameter(liveOpsParams) || liveOpsParams is not PlatformDependentForceUpdateInfo rules)
        {
            EngineLog.Warning($"[Force Update]: Given {nameof(liveOpsParams)} [{liveOpsParams}] isn't valid!");
            SetDefaultParameters();
            return;
        }
        // The parameters themselves say which device name is the key into their rules. A number
        // outside the enum, such as 2, uses the handler from the settings.
        var rule = new PlatformDependentForceUpdateInfoExtractor(rules.InfoType switch
        {
            ApplicationInfoType.Platform => new PlatformInfoHandler(),
            ApplicationInfoType.Installer => new ApplicationInstallerInfoHandler(),
            _ => _settings.DefaultApplicationInfoHandler,
        }).Extract(rules);
        if (rule is null)
            EngineLog.Warning($"[Force Update]: Can't extract info from [{rules}]");
        // Null is passed on deliberately: the handler reads it as no demand, so a window left from
        // an earlier answer is taken away.
        Apply(rule);
    }

    /// <summary>
    /// The presenter is null until a first rule has been applied.
    /// </summary>
    public void Dispose() => _presenter?.Dispose();

    void Apply(IForceUpdateInfo rule)
    {
        // Made once and kept, because it remembers the open view; a new presenter for each answer
        // could not close the window of the one before. Configure must come before Initialize,
        // which judges the configured rule.
        _presenter ??= new(new BehaviourFactory<IForceUpdateView>(_settings.ViewLoader, _viewParent), new ForceUpdateInfoHandler(), new DefaultEngineWebProvider());
        _presenter.Configure(rule);
        _presenter.Initialize();
    }
}

public sealed class PlatformDependentForceUpdateWizard : Component
{
    public PlatformDependentForceUpdateModel m_Model;
    public Transform m_Parent;

    ForceUpdateLiveOpsImpl _liveOpsImpl;

    protected override void OnStarted()
    {
        _liveOpsImpl = new(m_Model.ModuleSettings, m_Parent);
        LiveOpsPresenter.RegisterImpl(_liveOpsImpl, true);
        EngineLog.Info($"[Force Update]: Application installer name: {new ApplicationInstallerInfoHandler().GetInfo()}");
    }

    protected override void OnDestroyed()
    {
        // Destroyed before it started, so nothing was registered.
        if (_liveOpsImpl is null)
            return;
        // Closes the window even when the game is quitting; only the unregistering is left out
        // then.
        _liveOpsImpl.Dispose();
        if (!World.IsQuitting)
            LiveOpsPresenter.UnregisterImpl(_liveOpsImpl);
    }
}
