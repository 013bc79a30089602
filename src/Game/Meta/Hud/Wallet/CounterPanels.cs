using Game.Delivery;
using Game.Ui;

namespace Meta.Hud;

/// <summary>The crystals. They aren't for sale: whoever wants more is told how they are earned.</summary>
public class ViewCristalPanel : CurrencyViewPanel<Currency.Cristal>
{
    public NoCristalController m_NoCristalController;

    protected override void OnButtonClick() => m_NoCristalController.OpenPanel();

    protected override void OnInvalidTrade(int trySpend, string message) => m_NoCristalController.OpenPanel();
}

public class ViewGoldPanel : CurrencyViewPanel<Currency.Gold>
{
    public NotEnoughCurrencyController m_NotEnoughCurrencyController;
    public LocalizedString m_NoCoinsString;

    protected override void OnButtonClick() { }

    protected override void OnInvalidTrade(int trySpend, string message) =>
        m_NotEnoughCurrencyController.DisplayNotEnoughCurrency<Currency.Gold>(string.IsNullOrEmpty(message) ? m_NoCoinsString : message);
}
