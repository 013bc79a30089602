using DataManagement;
using Engine;

namespace Game.Tests.Data;

public class CurrencyTests
{
    readonly List<string> heard = [];

    public CurrencyTests() => _ = new World();

    /// <summary>A balance whose events are written down.</summary>
    T Watch<T>(T currency) where T : Currency
    {
        currency.OnPreEarn += (amount, _) => heard.Add($"earning {amount} at {currency.Count}");
        currency.OnAfterEarn += (amount, args) => heard.Add($"earned {amount} at {currency.Count} for {args.Reason}");
        currency.OnPreSpend += (amount, _) => heard.Add($"spending {amount} at {currency.Count}");
        currency.OnAfterSpend += (amount, args) => heard.Add($"spent {amount} at {currency.Count} for {args.Message}");
        currency.OnInvalidTrade += (amount, message) => heard.Add($"no {amount}: {message}");
        currency.OnCurrencyCountChange += (before, now) => heard.Add($"{before} to {now}");
        return currency;
    }

    void Heard(params string[] expected) => Assert.Equal(expected, heard.TakeAll());

    [Fact]
    public void A_change_is_told_before_during_and_after()
    {
        var gold = Watch(new Currency.Gold(10));

        gold.Earn(5, new CurrencyEarnArgs { Reason = "win" });
        Heard("earning 5 at 10", "10 to 15", "earned 5 at 15 for win");

        Assert.True(gold.Spend(15, new CurrencySpendArgs { Message = "chair" }));
        Heard("spending 15 at 15", "15 to 0", "spent 15 at 0 for chair");

        Assert.False(gold.Spend(1, new CurrencySpendArgs { InvalidTrade = "too poor" }));
        Heard("no 1: too poor");

        Assert.Equal(["earn 5", "can spend 15", "spend 15", "can spend 1", "spend 1"], gold.Operations.Operations.Select(operation => $"{operation.Key} {operation.Value}"));
        Assert.Equal(16, gold.Operations.GetSpendHistory());
    }

    [Fact]
    public void A_listener_that_fails_stands_between_no_price_and_its_product()
    {
        var wallet = new CurrencyDataManager();
        var crystals = wallet.GetCurrency<Currency.Cristal>();
        crystals.OnCurrencyCountChange += (_, _) => throw new InvalidOperationException("the counter is gone");
        Watch(crystals);
        var product = new CrystalProduct(150, false);

        Assert.True(wallet.BuyProduct(product, default));
        Assert.True(product.ProductIsBought);
        Heard("spending 150 at 200", "200 to 50", "spent 150 at 50 for ");
    }

    [Fact]
    public void Counters_wait_for_rewards_that_fly_to_them()
    {
        var gold = Watch(new Currency.Gold(10));

        gold.Earn(5, default, sendCallback: false);
        Heard("earning 5 at 10", "earned 5 at 15 for ");
        gold.Earn(3, default, sendCallback: false);
        Heard("earning 3 at 15", "earned 3 at 18 for ");
        gold.UpdateViewedCount();
        Heard("10 to 18");
    }

    [Fact]
    public void Counters_of_nothing_wait_as_well()
    {
        var gold = Watch(new Currency.Gold());
        gold.Earn(5, default, sendCallback: false);
        gold.Earn(3, default, sendCallback: false);
        heard.Clear();
        gold.UpdateViewedCount();
        Heard("0 to 8");

        // Also for those that are spent before they have arrived.
        Assert.True(gold.SpendAll(default));
        gold.Earn(5, default, sendCallback: false);
        heard.Clear();
        gold.Count--;
        Heard("0 to 4");

        // Nothing is on its way.
        gold.UpdateViewedCount();
        Heard("4 to 4");
    }

    [Fact]
    public void A_balance_keeps_its_limits()
    {
        var crystals = new Currency.Cristal(8, capacity: 10);
        crystals.Earn(5, default);
        Assert.True(crystals.IsFilledOut());
        crystals.Earn(-5, default);
        Assert.Equal(10, crystals.Count);
        Assert.True(crystals.SpendAll(default));
        Assert.False(crystals.SpendAll(default));
        crystals.SetCount(-1);
        Assert.Equal(0, crystals.Count);

        var rich = new Currency.Gold(int.MaxValue);
        rich.Earn(1, default);
        rich.Earn(1, default, sendCallback: false);
        Assert.Equal(int.MaxValue, rich.Count);
    }

    [Fact]
    public void Only_the_latest_operations_are_remembered()
    {
        var gold = new Currency.Gold(1);
        for (var i = 0; i < 1000; i++)
            gold.CanSpend();
        Assert.InRange(gold.Operations.Operations.Count, 101, 300);
    }

    [Fact]
    public void The_wallet_makes_a_balance_when_it_is_needed()
    {
        Assert.Equal([0, 200, 5], new[] { typeof(Currency.Gold), typeof(Currency.Cristal), typeof(Currency.Live) }.Select(Wallet.GetCurrencyCount));
        Assert.Equal([3], Wallet.ComparstionValues());

        Wallet.GetCurrency<Currency.HolidayCoin>().Earn(2, default);
        Assert.Equal(2, Wallet.GetCurrencyCount(Currency.GetCurrencyType("HolidayCoin")));
        Assert.Equal([4], Wallet.ComparstionValues());
        Assert.Null(Wallet.GetCurrency(typeof(string)));
        Assert.Null(Currency.GetCurrencyType("Shells"));
    }

    [Fact]
    public void Gold_is_multiplied_for_a_while()
    {
        var clock = new SteppedClock();
        _ = new World(clock);
        var gold = new Currency.Gold();
        gold.AddMultiplier(60, 0);
        Assert.Equal(1, gold.Multiplier.Power);
        gold.AddMultiplier(60, 3);
        Assert.Equal(3, gold.Multiplier.Power);
        clock.Advance(60);
        Assert.Equal(1, gold.Multiplier.Power);
    }

    [Fact]
    public void A_product_is_bought_once_when_it_can_be_paid()
    {
        Watch(Wallet.GetCurrency<Currency.Cristal>());
        var product = new CrystalProduct(150, false) { OnBuyProduct = _ => heard.Add("bought") };

        Assert.True(Wallet.BuyProduct(product, default));
        Assert.Equal("bought", heard.TakeAll()[^1]);
        Assert.False(Wallet.CheckProduct(product, "too dear"));
        Heard("no 150: too dear");
        Assert.False(Wallet.BuyProduct(product, default));
        Assert.Equal(50, Wallet.GetCurrencyCount<Currency.Cristal>());
        Assert.Equal("[Product: ProductName=Simple Cristal Product, ProductIsBought=True, Price=150, Repurchased=False]", $"{product}");
    }

    class FullPack(int capacity, int count) : LimitedRevenuePack(capacity, count)
    {
        public override Type CurrencyType => typeof(Currency.Gold);
    }

    [Fact]
    public void Revenue_is_collected_once_and_up_to_its_limit()
    {
        var pack = new FullPack(100, 90);
        pack.OnCapacityLimitReached += capacity => heard.Add($"full {capacity}");
        pack.OnRevenueCountChange += count => heard.Add($"{count}");
        pack.Earn(30);
        pack.Earn(5);
        Heard("full 100", "100");
        Assert.True(pack.CollectRevenue(out var revenue));
        Assert.Equal(100, revenue);
        Assert.False(pack.CollectRevenue(out revenue));
        Assert.Equal(0, revenue);
    }
}
