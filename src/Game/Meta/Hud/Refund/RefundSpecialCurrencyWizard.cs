/*
 * Connects the refund to its live-ops settings and to the queue of scene modules. The wizard
 * creates the presenter and passes the settings on to it; the scene module asks the presenter
 * whether there is something to refund and opens the window. The presenter owns the one handler
 * that settings, readiness check and view share, so they agree on the amount and its rewards.
 */
using System;
using Game.App;
using Meta.Hud;
using OvellPlugins.Patterns.Factory;

namespace Velmora.RefundSpecialCurrency;

public class RefundSpecialCurrencyPresenter(IFactory<IRefundSpecialCurrencyView> _factory)
{
    readonly RefundSpecialCurrencyInfoHandler _infoHandler = new();
    IRefundSpecialCurrencyView _view;

    public bool IsStartModule() => _infoHandler.ModuleIsReady();

    public void Configure(IRefundSpecialCurrencyInfo info) => _infoHandler.SetInfo(info);

    /// <summary>False when nothing could be shown; then nobody is called back.</summary>
    public bool OpenNewWindow(Action callback)
    {
        // The view is created at the first opening and reused; if the factory gave none, the next
        // call tries again.
        _view ??= _factory.Create();
        _view?.SetupEventData(_infoHandler);
        return _view?.Open(callback) ?? false;
    }
}

public class RefundSpecialCurrencyWizard() : LiveOpsPopupWizard<RefundSpecialCurrencyPresenter, IRefundSpecialCurrencyView, RefundSpecialCurrencyInfo>("refund_special_currency")
{
    protected override RefundSpecialCurrencyPresenter CreatePresenter(IFactory<IRefundSpecialCurrencyView> factory) => new(factory);

    protected override void Configure(RefundSpecialCurrencyInfo info) => Presenter.Configure(info);
}

public class RefundSpecialCurrencySceneModule : BaseSceneModuleBehaviour
{
    public RefundSpecialCurrencyWizard m_RefundSpecialCurrencyWizard;

    bool viewed;

    public override string Key => "refund_special";

    public override bool NeedViewModule() => !viewed && m_RefundSpecialCurrencyWizard.Presenter?.IsStartModule() == true;

    public override void ViewModuleOnGameStart()
    {
        // Set whatever the opening brings, so a failed one isn't tried again by this module.
        viewed = true;
        // If the window didn't open, its closing will never call PopModule, so the result goes to
        // PopUnless to keep the queue from waiting.
        PopUnless(m_RefundSpecialCurrencyWizard.Presenter.OpenNewWindow(PopModule));
    }
}
