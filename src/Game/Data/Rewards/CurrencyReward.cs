using System;
using DataManagement;
using Engine;

namespace Rewards;

/// <summary>Adds to a balance.</summary>
public abstract class CurrencyReward<T> : Reward where T : Currency
{
    protected virtual Currency Balance => Wallet.GetCurrency<T>();

    /// <summary>What the player really gets.</summary>
    protected virtual int Amount => m_Count;

    public override void EarnTheReward(CurrencyEarnArgs args) => Balance.Earn(Amount, args);
    public override void EarnWithoutUpdate(CurrencyEarnArgs args) => Balance.Earn(Amount, args, false);
    public override void UpdateViewCount() => Balance.UpdateViewedCount();
    public override void Revoke() => Balance.Spend(Amount, default);
}

public class GoldReward : CurrencyReward<Currency.Gold>
{
    public static GoldReward Create(int count, Sprite icon = null) => Create<GoldReward>(icon, count);
}

public class CristalReward : CurrencyReward<Currency.Cristal>
{
    public static CristalReward Create(int count, Sprite icon = null) => Create<CristalReward>(icon, count);

    public override string GetInterfaceKey() => "top.interface.cristal";
}

public class BoltReward : CurrencyReward<Currency.Bolt>
{
    public static BoltReward Create(int count, Sprite icon = null) => Create<BoltReward>(icon, count);
}

public class BirdFeedReward : CurrencyReward<Currency.BirdFeed>
{
    public static BirdFeedReward Create(int count, Sprite icon = null) => Create<BirdFeedReward>(icon, count);
}

public class VacationCoinReward : CurrencyReward<Currency.VacationCoin>
{
    public static VacationCoinReward Create(int count, Sprite icon = null) => Create<VacationCoinReward>(icon, count);
}

public class HolidayReward : CurrencyReward<Currency.HolidayCoin>
{
    public int Multiplier = 1;

    protected override int Amount => (int)Math.Clamp((long)m_Count * Multiplier, int.MinValue, int.MaxValue);

    public static HolidayReward Create(int count, Sprite icon = null) => Create<HolidayReward>(icon, count);

    public override Reward Clone()
    {
        var copy = (HolidayReward)base.Clone();
        copy.Multiplier = Multiplier;
        return copy;
    }
}

/// <summary>Points of the pass, which are no part of the wallet.</summary>
public class DiamondRunPointsReward : CurrencyReward<DiamondRunPoints>
{
    protected override Currency Balance => DataManager<PurchasingDataManager>.Data.DiamondRunData.Points;

    public static DiamondRunPointsReward Create(int count, Sprite icon = null) => Create<DiamondRunPointsReward>(icon, count);

    public override string GetCountLabel() => CountText;

    public override void EarnTheReward(CurrencyEarnArgs args)
    {
        base.EarnTheReward(args);
        DataManager<PurchasingDataManager>.Save();
    }

    public override void EarnWithoutUpdate(CurrencyEarnArgs args)
    {
        base.EarnWithoutUpdate(args);
        DataManager<PurchasingDataManager>.Save();
    }
}
