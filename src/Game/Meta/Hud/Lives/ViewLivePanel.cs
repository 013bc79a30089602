using Engine;
using Game.Ui;
using RorirIzido;

namespace Meta.Hud;

/// <summary>The player's lives, and how long it is to the next one or to the end of unlimited ones.</summary>
public class ViewLivePanel : CurrencyViewPanel<Currency.Live>
{
    public Text m_TimerText;
    public SceneObject m_AddButton;

    /// <summary>Stands in the place of the time while all lives are there.</summary>
    public Text m_MaximumText;

    public Image m_UnlimitedIconImage;
    public LifeShopController m_LifeShopController;

    /// <summary>Its price is that of a refill.</summary>
    public LiveProduct m_LiveProduct = new();

    public LiveProduct m_OneLiveProduct = new();

    CTween m_RecoveryTimer;

    public LiveProduct FullLiveProduct => new("FullLiveProduct", CurrencyData.MaxLiveCount, m_LiveProduct.Price);
    public LiveProduct OneLiveProduct => m_OneLiveProduct;

    public override void Initialize()
    {
        base.Initialize();
        CurrencyData.OnLiveBecameUnlimited += UpdateLiveInterface;
        // Those that were flying, too.
        CurrencyData.ShowUnlimited();
    }

    public override void OnInterfaceFocus(bool focus)
    {
        base.OnInterfaceFocus(focus);
        // A window on a desktop stays in sight without the focus, so the countdown runs on.
        if (focus)
            UpdateLiveInterface();
    }

    public override void ForceDestroy()
    {
        base.ForceDestroy();
        m_RecoveryTimer?.Destroy(false);
        CurrencyData.OnLiveBecameUnlimited -= UpdateLiveInterface;
    }

    public void ActiveAddButton(bool active) => m_AddButton.Active = active;

    public void EarnLives(ProductBase product) => EarnLive(((LiveProduct)product).LivesCount);

    public void EarnLive(int count)
    {
        Lives.Earn(count);
        UpdateLiveInterface();
    }

    public void UpdateLiveInterface()
    {
        // Unlimited lives are on their way, and will tell when they arrive.
        if (CurrencyData.CounterWaits)
            return;
        var toNext = Lives.Recover();
        var isUnlimited = CurrencyData.GetUnlimitedRemainingDuration(out var unlimited);
        var left = isUnlimited ? unlimited : toNext;
        m_RecoveryTimer?.Destroy(false);
        m_RecoveryTimer = left is not null ? Lives.CountDown(ShowTime, UpdateLiveInterface) : null;
        m_TimerText.SceneObject.Active = left is not null;
        m_MaximumText.SceneObject.Active = left is null;
        m_UnlimitedIconImage.SceneObject.Active = isUnlimited;
        SetCurrencyCountLabel(CurrencyData.Count);
        ActiveAddButton(Lives.AreOut);
    }

    void ShowTime(string time)
    {
        if (!CurrencyData.CounterWaits)
            m_TimerText.Content = time;
    }

    protected override void OnButtonClick() => m_LifeShopController.OpenPanel(null);

    protected override void OnInvalidTrade(int trySpend, string message) => OnButtonClick();
}
