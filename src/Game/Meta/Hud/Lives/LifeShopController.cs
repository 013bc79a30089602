using System;
using System.Globalization;
using DataManagement;
using Engine;
using Game.App;
using Game.Services;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using static Game.Ui.WindowManager.Window;

namespace Meta.Hud;

/// <summary>Opens the window about the lives, and gives new ones for crystals or an advert.</summary>
public class LifeShopController : Component
{
    public ContentLoader m_WindowLoader;
    public int m_RewardLifeCount = 1;
    public StartLevelController LevelController;
    public ViewLivePanel m_ViewLivePanel;

    ExtraLifeWindow _buyExtraLifeWindow;
    Action onClose;
    bool isRewardEnabled;

    bool IsOpen => _buyExtraLifeWindow != null && _buyExtraLifeWindow.IsActive;

    /// <param name="onComplete">Runs when the window closes; at once when it doesn't open.</param>
    public void OpenPanel(Action onComplete)
    {
        m_ViewLivePanel.UpdateLiveInterface();
        if (_buyExtraLifeWindow == null)
            MakeWindow();
        if (_buyExtraLifeWindow != null)
        {
            _buyExtraLifeWindow.RewardEnabled = isRewardEnabled;
            _buyExtraLifeWindow.SetRewardCountText(m_RewardLifeCount);
            _buyExtraLifeWindow.SetPriceInfo(m_ViewLivePanel.FullLiveProduct.Price.ToString(CultureInfo.InvariantCulture));
        }
        if (_buyExtraLifeWindow != null && _buyExtraLifeWindow.TryOpenWindow())
            onClose = onComplete;
        else
            onComplete?.Invoke();
    }

    public void OpenBuyLifeForAdsWindow(Action onComplete) => OpenPanel(onComplete);

    public void ClosePanel() => _buyExtraLifeWindow.IfAlive()?.TryCloseWindow();

    public void SetupRewardButton(int livesCount, bool rewardEnabled) => (m_RewardLifeCount, isRewardEnabled) = (livesCount, rewardEnabled);

    [Operation]
    public void BuyOneLife() => Buy(m_ViewLivePanel.OneLiveProduct);

    protected override void OnCreated() => Lives.Balance.OnCurrencyCountChange += CloseWithFirstLife;

    protected override void OnDestroyed() => Lives.Balance.OnCurrencyCountChange -= CloseWithFirstLife;

    void MakeWindow()
    {
        _buyExtraLifeWindow = new BehaviourFactory<ExtraLifeWindow>(m_WindowLoader, Transform).Create();
        if (_buyExtraLifeWindow == null)
            return;
        _buyExtraLifeWindow.m_Button.OnClick.Add(BuyOrPlay);
        _buyExtraLifeWindow.m_RewardButton.OnClick.Add(ShowAds);
        _buyExtraLifeWindow.AddListener(CallbackType.OnClose, () =>
        {
            var waiting = onClose;
            onClose = null;
            waiting?.Invoke();
        });
    }

    // The balance tells of a change before it is made.
    void CloseWithFirstLife(int before, int now)
    {
        if (before < 1 && now > 0 && IsOpen)
            World.Post(ClosePanel);
    }

    void BuyOrPlay()
    {
        if (!IsOpen)
            return;
        if (Lives.AreOut)
        {
            SetMaxLife();
            return;
        }
        ClosePanel();
        LevelController.OpenPanel();
    }

    void SetMaxLife() => Buy(m_ViewLivePanel.FullLiveProduct);

    void Buy(LiveProduct product)
    {
        var spend = new CurrencySpendArgs
        {
            Scene = World.ActiveScene.Name,
            Target = "ExtraLife",
            Amount = product.Price,
            Message = $"scene: [{SceneObject.Scene.Name}]; object [life_shop]",
        };
        DataBase.SaveTogether(() =>
        {
            if (!Wallet.BuyProduct(product, spend))
                return;
            m_ViewLivePanel.EarnLives(product);
            ClosePanel();
        });
    }

    void ShowAds()
    {
        if (!IsOpen)
            return;
        AdvertisingManager.ShowRewarded(this, "no_hp", "hp_1", () => DataBase.SaveTogether(() =>
        {
            DataManager<PurchasingDataManager>.Data.ResetRewardedAdsEnableDate();
            DataManager<PurchasingDataManager>.Save();
            Buy(new LiveProduct($"live {m_RewardLifeCount}", m_RewardLifeCount, price: 0));
        }));
    }
}

/// <summary>Opens the window about the lives for a player who comes home without any.</summary>
public class LifeShopSceneModuleBehaviour : BaseSceneModuleBehaviour
{
    public LifeShopController m_LifeShopController;

    bool viewed;

    public override string Key => "live";

    public override bool NeedViewModule() => !viewed && Lives.AreOut;

    public override void ViewModuleOnGameStart()
    {
        viewed = true;
        m_LifeShopController.OpenPanel(PopModule);
    }
}
