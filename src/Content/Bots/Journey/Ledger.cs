using System.Runtime.CompilerServices;
using GameCore;
using static Game.Data.PlayerData;

namespace Content.Journeys;

/// <summary>
/// Books of the player's coins, crystals and boosters, kept apart from the game and through all its runs. After every frame each
/// balance must be what was granted less what was spent: so a crash may neither take back a gift nor undo a purchase.
/// </summary>
sealed partial class Ledger
{
    readonly Dictionary<string, int> books = [];
    /// <summary>Weakly, so that no level outlives its scene here.</summary>
    readonly ConditionalWeakTable<object, object> heard = [];

    /// <summary>Since the last game or break: within that time nothing has a reason to come twice, unless it is paid for.</summary>
    readonly HashSet<string> grants = [];

    readonly HashSet<string> paidLevels = [];
    string? fault;

    /// <summary>For which something was granted at some time.</summary>
    public HashSet<string> Reasons { get; } = [];

    public void BeginAnew() => grants.Clear();

    /// <summary>To be asked after every frame.</summary>
    /// <param name="isMeant">Whether the player wants what they do in it.</param>
    public string? FindFault(bool isMeant)
    {
        HearOfGoods();
        Check("coins", Wallet.GetCurrency<Currency.Gold>());
        Check("crystals", Wallet.GetCurrency<Currency.Cristal>());
        Check(Profile.Boosters);
        WatchDecisions(isMeant);
        DemandPayment();
        WatchPromises();
        return fault;
    }

    public override string ToString() => $"{books["coins"]} coins, {books["crystals"]} crystals";

    void Check(string name, Currency balance)
    {
        if (heard.TryAdd(balance, balance))
        {
            balance.OnAfterEarn += (amount, why) => Grant(name, amount, why.Reason, $"{why.ReachType} {why.ReachValue}");
            balance.OnAfterSpend += (amount, _) =>
            {
                books[name] -= amount;
                grants.Clear();
            };
        }
        Compare(name, balance.Count);
    }

    void Check(Repository.BoostersInfo boosters)
    {
        if (heard.TryAdd(boosters, boosters))
            boosters.OnBoosterEarn += why =>
            {
                Grant(Booster(why.BoosterIndex), why.Amount, why.Reason, $"{why.ReachType} {why.ReachValue}");
                if (why.Reason == ShopsReason)
                    Owe(Booster(why.BoosterIndex), Repository.boosterPrice[why.BoosterIndex], typeof(Currency.Cristal));
            };
        for (var i = 0; i < boosters.Length; i++)
            Compare(Booster(i), boosters.GetBoosterCount(i));
    }

    static string Booster(int index) => $"booster {index}";

    void Grant(string name, int amount, string reason, string source)
    {
        books[name] += amount;
        Reasons.Add(reason);
        gifts.Add((name, reason));
        // The last contest's prize may have been the same.
        if (reason == ContestsReason)
            source += $" {contestThatOwes}";
        var grant = $"{amount} {name} for \"{reason}\" ({source})";
        var isForLevel = reason == LevelsReason && name == "coins" && !TowerFloor.IsPlayed;
        if (amount > 0 && (!grants.Add(grant) || isForLevel && !paidLevels.Add(source)))
            fault ??= $"granted twice: {grant}";
        if (isForLevel && !IsLevelsPay(amount))
            fault ??= $"not what a level pays: {grant}";
    }

    void Compare(string name, int count)
    {
        if (!books.TryAdd(name, count) && books[name] != count)
            fault ??= $"the player has {count} {name}, but what was granted less what was spent is {books[name]}";
    }
}
