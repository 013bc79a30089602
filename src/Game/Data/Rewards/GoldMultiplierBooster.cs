using Game.Delivery;
using GlobalExtentions.String;

namespace Rewards;

/// <summary>Multiplies the gold of levels for some seconds. Its key is empty.</summary>
public class GoldMultiplierBooster : Reward
{
    public int m_Power;

    /// <summary>With a place for the power and one for the time.</summary>
    public LocalizedString m_CountLabel;

    public int Duration => m_Count;
    public int Power => m_Power;
    public string CountLabel => m_CountLabel;

    public override string GetCountLabel() =>
        string.Format(CountLabel, $"x{m_Power}".Bold(), TimeHelper.ConvertToDateLocalizeShort(m_Count).Bold());

    public override void EarnTheReward(CurrencyEarnArgs args) =>
        Wallet.GetCurrency<Currency.Gold>().AddMultiplier(m_Count, m_Power);
}
