/*
 * Shows the news window at game start, at most once for each scene module. The wizard makes the
 * presenter and hands it the news, which its handler keeps. The module asks the presenter whether
 * the news is due, then has it open the view.
 */
using System;
using Game.App;
using Meta.Hud;
using OvellPlugins.Patterns.Factory;

namespace Velmora.WhatsNew;

public class WhatsNewPresenter(IFactory<IWhatsNewView> _factory)
{
    public const string WHATS_NEW_KEY = "whats_new";

    readonly WhatsNewInfoHandler _infoHandler = new();
    IWhatsNewView _view;

    public bool IsStartModule() => _infoHandler.ModuleIsReady();

    public void Configure(IWhatNewInfo info) => _infoHandler.SetInfo(info);

    /// <summary>False when nothing could be shown; then nobody is called back.</summary>
    public bool OpenNewWindow(Action closeCallback)
    {
        _view ??= _factory.Create();
        // Must precede Open, which reads the news from the handler.
        _view?.SetupEventData(_infoHandler);
        return _view?.Open(closeCallback) ?? false;
    }
}

public class WhatsNewWizard() : LiveOpsPopupWizard<WhatsNewPresenter, IWhatsNewView, WhatsNewInfo>(WhatsNewPresenter.WHATS_NEW_KEY)
{
    protected override WhatsNewPresenter CreatePresenter(IFactory<IWhatsNewView> factory) => new(factory);

    protected override void Configure(WhatsNewInfo info) => Presenter.Configure(info);
}

public class WhatsNewSceneModule : BaseSceneModuleBehaviour
{
    public WhatsNewWizard m_WhatsNewWizard;

    bool viewed;

    public override string Key => WhatsNewPresenter.WHATS_NEW_KEY;

    public override bool NeedViewModule() => !viewed && m_WhatsNewWizard.Presenter?.IsStartModule() == true;

    public override void ViewModuleOnGameStart()
    {
        // Set before opening, so that a window that fails to open isn't tried again.
        viewed = true;
        PopUnless(m_WhatsNewWizard.Presenter.OpenNewWindow(PopModule));
    }
}
