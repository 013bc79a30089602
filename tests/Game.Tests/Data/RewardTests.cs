/*
 * Checks that rewards can be built from their stored keys, merged, granted, revoked, and read and
 * written as JSON. The table of owned kinds maps a key to a function that measures what the player
 * has of it, so one theory can compare the amount before and after a grant for each key. Restart
 * builds a new World on the same storage, so what is measured after it must have come from saved
 * data.
 */
using DataManagement;
using Engine;
using Rewards;

namespace Game.Tests.Data;

public class RewardTests
{
    /// <summary>
    /// Kept for the whole test, as a World with another storage would not find what was saved.
    /// </summary>
    readonly Storage storage = Storage.Temporary();

    public RewardTests() => Restart();

    void Restart() => _ = new World { Storage = storage };

    static Func<double> Balance<T>() where T : Currency => () => Wallet.GetCurrencyCount<T>();
    static Func<double> Boosters(int index) => () => Profile.Boosters.GetBoosterCount(index);

    /// <summary>
    /// Without a running item for this booster the result is 0, which lets it serve as the amount
    /// before the grant.
    /// </summary>
    static Func<double> UnlimitedBooster(int index) =>
        () => Profile.TimeLimitedManager.TryGetItem($"Booster {index}", out var item) && item.TryGetItemDuration(out var left) ? left.TotalSeconds : 0;

    /// <summary>What the player has of each kind that can be owned.</summary>
    static readonly Dictionary<string, Func<double>> owned = new()
    {
        ["Gold"] = Balance<Currency.Gold>(), ["Cristal"] = Balance<Currency.Cristal>(), ["Bolt"] = Balance<Currency.Bolt>(),
        ["BirdFeed"] = Balance<Currency.BirdFeed>(), ["VacationCoin"] = Balance<Currency.VacationCoin>(), ["Holiday"] = Balance<Currency.HolidayCoin>(),
        ["DiamondRunPoints"] = () => DataManager<PurchasingDataManager>.Data.DiamondRunData.Points.Count,
        ["Booster0"] = Boosters(0), ["Booster1"] = Boosters(1), ["Booster2"] = Boosters(2),
        ["Booster3"] = Boosters(3), ["Booster4"] = Boosters(4), ["Booster5"] = Boosters(5),
        ["UnlimitedBooster0"] = UnlimitedBooster(0), ["UnlimitedBooster1"] = UnlimitedBooster(1), ["UnlimitedBooster2"] = UnlimitedBooster(2),
        ["UnlimitedLife"] = () => Wallet.GetCurrency<Currency.Live>().GetUnlimitedRemainingDuration(out var left) ? left.TotalSeconds : 0,
        [""] = () => Math.Max(0, (Wallet.GetCurrency<Currency.Gold>().Multiplier.CompleteDate - World.Current.Time.LocalNow).TotalSeconds),
    };

    /// <summary>
    /// These kinds change nothing that the table above could measure, so granting them is expected
    /// to add 0.
    /// </summary>
    static readonly string[] forLevelsOnly = ["ComplexBooster", "SingleDynamite", "Turns", "TowerOfChampionsFloorUp"];

    public static TheoryData<string> Keys => [.. owned.Keys, .. forLevelsOnly];

    [Fact]
    public void All_kinds_are_known_and_have_a_picture()
    {
        // Both sides are sorted, since just the set of keys matters. A new kind fails here until
        // it is entered in one of the two lists, and from there it also reaches the theory below.
        Assert.Equal(owned.Keys.Concat(forLevelsOnly).Order(), Reward.RewardsKeys.Order());
        _ = new World { Resources = ContentFolder.Open() };
        Assert.All(Reward.RewardsKeys, key => Assert.True(new SerializableReward(key, 1).TryDeserialize(out var reward) && reward.Icon is { Size.X: > 0 }, key));
    }

    [Theory]
    [MemberData(nameof(Keys))]
    public void Every_kind_is_made_from_its_key_merged_granted_and_saved(string key)
    {
        double Owned() => owned.TryGetValue(key, out var count) ? count() : 0;
        var before = Owned();

        // The same key comes twice with another kind between, so merging must join entries that
        // are not neighbours. For "Cristal" all three fall together, which leaves one reward
        // instead of two.
        Assert.True(new SerializableRewardCollection([new(key, 10), new("Cristal", 1), new(key, 20)]).TryDeserialize(out var stored));
        var rewards = new RewardCollection();
        rewards.Merge(stored);
        Assert.Equal(key == "Cristal" ? 1 : 2, rewards.Count);
        Assert.Equal(key, rewards[0].Key);
        // The reward is granted once directly and once through a clone, by the two ways of
        // earning, hence the factor 2 below. For the empty key the merged 10 and 20 give 30
        // seconds, not 60.
        foreach (var grant in (Action<CurrencyEarnArgs>[])[rewards[0].EarnTheReward, rewards[0].Clone().EarnWithoutUpdate])
            grant(default);
        // The points of the pass belong to the purchasing data, which is not saved here. Their
        // case passes because that data gets saved along the way.
        DataManager<CurrencyDataManager>.Save();
        DataManager<Repository>.Save();
        Restart();

        var given = forLevelsOnly.Contains(key) ? 0 : 2 * rewards[0].Count;
        // The latest multiplier counts, not both.
        Assert.Equal(before + (key == "" ? 30 : given), Owned());
    }

    [Fact]
    public void What_was_given_is_taken_back()
    {
        // The holiday reward is cloned to show that its multiplier goes along: 3 times 2 makes 6,
        // and revoking must take back all 6.
        foreach (var reward in (Reward[])[GoldReward.Create(5), DiamondRunPointsReward.Create(5), new HolidayReward { m_Count = 3, Multiplier = 2 }.Clone()])
        {
            reward.EarnTheReward(default);
            Assert.Equal(reward is HolidayReward ? 6 : 5, owned[reward.Key]());
            reward.Revoke();
            Assert.Equal(0, owned[reward.Key]());
        }
        // Points of the pass never become part of the wallet, whose size tells which copy is ahead.
        Assert.Equal([4], Wallet.ComparstionValues());
    }

    [Fact]
    public void Unknown_kinds_are_left_out_or_refused()
    {
        var stored = new SerializableRewardCollection([new("Gold", 100), new("Foo", 1), new(null, 1), new("Cristal", 5)]);
        // Deserialize skips the unknown and the null key and keeps the order of the rest, while
        // TryDeserialize refuses the whole list for them. An empty list is refused as well.
        Assert.Equal(["Gold 100", "Cristal 5"], stored.Deserialize().Select(reward => $"{reward.Key} {reward.Count}"));
        Assert.False(stored.TryDeserialize(out _));
        Assert.False(new SerializableRewardCollection().TryDeserialize(out _));
    }

    class Letter { public SerializableRewardCollection rewards = []; }

    [Theory]
    [InlineData("""{"rewards":{"m_Rewards":[{"m_key":"Booster1","m_count":2}]}}""")]
    [InlineData("""{"rewards":[{"m_key":"Booster1","m_count":2}]}""")]
    public void Rewards_are_sent_as_a_list_or_as_an_object_around_it(string json)
    {
        var letter = EngineJson.Read<Letter>(json);
        Assert.Equal(("Booster1", 2), (letter.rewards[0].Key, letter.rewards[0].Count));
        // Both shapes can be read, but writing gives the object with the list inside.
        Assert.Equal("""{"rewards":{"m_Rewards":[{"m_key":"Booster1","m_count":2}]}}""", EngineJson.Write(letter));
    }

    [Fact]
    public void A_single_thing_shows_no_count_unless_it_is_a_booster()
    {
        Reward[] rewards = [GoldReward.Create(1), GoldReward.Create(2), Reward.Create<Booster4Reward>(null, 1), DiamondRunPointsReward.Create(1)];
        // Gold hides a count of 1, while the booster and the points of the pass show it.
        Assert.Equal(["", "2", "1", "1"], rewards.Select(reward => reward.GetCountLabel()));
    }
}
