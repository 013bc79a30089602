using System;
using System.Collections.Generic;
using DataManagement;
using Engine;
using Game.App;
using Game.Services;
using Game.Shop;

namespace Meta.Hud;

public class ConversionOfferHandler(ConversionOfferManager _conversionOfferManager) : IOfferHandler
{
    public bool NeedPreviewOffer() => _conversionOfferManager?.presenter is { IsInitialized: true, IsPreviewed: false }
        && !DataManager<PurchasingDataManager>.Data.OfferTestingModeEnabled && World.Current.IsOnline;

    public void ViewModule(Action onComplete) => _conversionOfferManager.presenter.Open(onComplete);
}

/// <summary>Shows one offer a turn; that for a first purchase goes before the regular one.</summary>
public class SalesSceneModuleBehaviour : BaseSceneModuleBehaviour
{
    public const string SALES_ORDER_KEY = "sales";

    public ConversionOfferManager m_ConversionOfferManager;
    public RegularOfferManager m_RegularOfferManager;

    List<IOfferHandler> _offers = [];

    public override string Key => SALES_ORDER_KEY;

    IOfferHandler Due => _offers.Find(offer => offer.NeedPreviewOffer());

    public override bool NeedViewModule() => Due is not null;

    public override void ViewModuleOnGameStart()
    {
        if (Due is { } offer)
            offer.ViewModule(PopModule);
        else
            PopModule();
    }

    protected override void OnInitialize() => _offers = [new ConversionOfferHandler(m_ConversionOfferManager), new RegularOfferHandler(m_RegularOfferManager)];
}

public class FundModuleBehaviour : BaseSceneModuleBehaviour
{
    public FundSetupWizard m_FundSetupWizard;

    bool _isShow;

    public override string Key => "fund";

    public override bool NeedViewModule() => !_isShow && m_FundSetupWizard.IsShow();

    public override void ViewModuleOnGameStart()
    {
        _isShow = true;
        m_FundSetupWizard.MarkShowTime();
        if (m_FundSetupWizard.Presenter is { } fund)
            fund.OpenPreview(PopModule);
        else
            PopModule();
    }
}

/// <summary>Asks whether the game may remind the player, on a device that can.</summary>
public class NotificationSceneModuleBehaviour : BaseSceneModuleBehaviour
{
    public const string NOTIFICATION_KEY = "notification";

    public override string Key => NOTIFICATION_KEY;

    public override bool NeedViewModule() => NotificationPermissionController.NeedFocus();

    public override void ViewModuleOnGameStart() => NotificationPermissionController.OpenWindow(PopModule);
}
