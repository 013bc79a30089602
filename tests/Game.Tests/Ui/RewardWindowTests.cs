/*
 * Plays rewards in a simulated world and checks the wallet, the texts, the counters and the window
 * after chosen times. Most tests let RewardDemonstration fill the world, then alternate world.Run,
 * which moves time on, with Click from StageTest. The wallet is read straight from Wallet, the
 * counters from the panels on the screen, so the two can differ while rewards are on their way.
 * The burst and advert tests use the kit's stage instead and call Enter before they play anything.
 * The crash test launches a HeadlessGame of its own.
 */
using System.Numerics;
using Engine;
using Game.Services;
using Game.Ui;
using Rewards;

namespace Game.Tests.Ui;

using global::Content;

public class RewardWindowTests : StageTest
{
    static readonly Vector2 anywhere = new(640, 30);

    static int Count<T>() where T : Currency => Wallet.GetCurrencyCount<T>();

    /// <summary>
    /// Inactive panels count too, and the order is that of FindAll: the tests expect gold first,
    /// then crystals.
    /// </summary>
    string[] Counters => [.. world.FindAll<ViewValuePanel>(inactiveToo: true).Select(panel => panel.m_ValueTextRect.Get<Text>().Content)];

    [Fact]
    public void Rewards_are_granted_at_once_and_the_counters_wait_for_their_flight()
    {
        var window = RewardDemonstration.Open(world, GoldReward.Create(700), CristalReward.Create(3), BirdFeedReward.Create(2, Art.Ui.IconFeed));
        // No frame has run yet, so the wallet was paid within the call itself. The crystals start
        // at 200, hence 203.
        Assert.Equal((700, 203, 2), (Count<Currency.Gold>(), Count<Currency.Cristal>(), Count<Currency.BirdFeed>()));
        world.Run(0.7f);
        Click(anywhere, 0.05f);
        Assert.Equal(["700", "3", "2"], window.Gifts.Select(gift => gift.TextObj.Content));
        world.Run(4);
        // Four seconds later the panels still show the old 0 and 200, while the wallet already
        // holds 700 and 203.
        Assert.Equal(["0", "200"], Counters);

        Click(anywhere, 0.05f);
        Click(anywhere, 0.45f);
        // Ten objects fly for 700 gold and three for 3 crystals; the second click, just after the
        // first, must not send another set.
        Assert.Equal(10 + 3, world.FindAll<FlyObject>().Count);
        world.Run(1.5f);
        Assert.Equal(["700", "203"], Counters);
        Assert.Equal((false, 700), (window.IsActive, Count<Currency.Gold>()));
        Assert.Empty(world.FindAll<FlyObject>(inactiveToo: true));
    }

    /// <param name="moment">Seconds after the window has come. It answers to a click after 4; another window covers it then, or when the rewards leave.</param>
    [Theory, InlineData(0), InlineData(0.3f), InlineData(1), InlineData(4), InlineData(4.1f), InlineData(4.7f)]
    public void Under_another_window_the_rewards_wait_or_arrive(float moment)
    {
        var window = RewardDemonstration.Open(world, GoldReward.Create(700), CristalReward.Create(3));
        // A moment of 0.3 runs 0.3 s and leaves the click for the end; 4.7 runs 4 s, clicks, and
        // lets 0.7 s pass before the other window comes.
        world.Run(Math.Min(moment, 4));
        if (moment > 4)
            Click(anywhere, moment - 4);
        var frame = Frame.Of<DirectionWindow>(null);
        world.Find<WindowManager>().SceneObject.AddChild(frame.Root);
        frame.Window.OpenWindow();
        world.Run(1);
        frame.Window.CloseWindow();
        world.Run(1.5f);
        // Up to 4 the rewards have waited for this click. For later moments it was made before the
        // cover came, and they must arrive without a second one.
        if (moment <= 4)
            Click(anywhere, 2.5f);
        Assert.False(window.IsActive);
        Assert.Equal(["700", "203"], Counters);
    }

    [Fact]
    public void The_light_behind_the_rewards_comes_up_gently()
    {
        var light = RewardDemonstration.Open(world, GoldReward.Create(700)).m_GiftGroup;
        world.Run(0.1f);
        Assert.InRange(light.Alpha, 0, 0.6f);
        world.Run(0.4f);
        Assert.Equal(1, light.Alpha);
    }

    [Fact]
    public void Two_bursts_leave_a_counter_as_large_as_it_was()
    {
        var counter = stage.Screen.Icon(Art.Ui.IconCoin, 60, 300);
        var flight = global::Content.Rewards.RewardViews.Flight();
        Enter();
        // Each call plays its own copy of the flight, so a second one can run beside the first.
        void Send() => flight.Copy().Push(stage.Screen.Icon(Art.Ui.IconCoin, 60).SceneObject, counter.SceneObject, Art.Ui.IconCoin, 3, 101).Play();
        Send();
        world.Run(0.85f);
        // The second burst starts while the counter is swollen; if it took that size for the
        // normal one, the counter would stay too large.
        Assert.True(counter.Transform.LocalScale.X > 1);
        Send();
        world.Run(3);
        Assert.Equal(Vector3.One, counter.Transform.LocalScale);
    }

    [Fact]
    public void A_double_click_while_the_rewards_show_leaves_the_window_open()
    {
        var window = RewardDemonstration.Open(world, GoldReward.Create(700));
        world.Run(0.7f);
        Click(anywhere, 0.15f);
        // This click, about 0.17 s after the first, must not send the rewards off; the one two
        // seconds later does.
        Click(anywhere, 2);
        Assert.True(window.IsActive);
        Click(anywhere, 3);
        Assert.False(window.IsActive);
    }

    [Fact]
    public void A_press_that_began_while_the_rewards_show_sends_them_nowhere()
    {
        var window = RewardDemonstration.Open(world, GoldReward.Create(700));
        world.Run(0.7f);
        // The press falls while the rewards show, the release 6 s later, when a fresh click would
        // be answered. A click counts from its press, so the window stays.
        world.Input.Press(anywhere);
        world.Run(6);
        world.Input.Release(anywhere);
        world.Run(3);
        Assert.True(window.IsActive);
    }

    [Fact]
    public void Doubled_holiday_coins_get_their_tag_and_count_on_to_what_was_given()
    {
        var gift = RewardDemonstration.Open(world, new HolidayReward { m_Count = 40, Multiplier = 2, m_Icon = Art.Ui.IconCoinHoliday }).Gifts[0];
        world.Run(4);
        // 40 coins times 2 make 80, in the text as well as in the wallet.
        Assert.Equal(("80", 80, true), (gift.TextObj.Content, Count<Currency.HolidayCoin>(), gift.m_2XTagAnim.SceneObject.Active));
    }

    [Theory]
    [InlineData(2, "2")]
    [InlineData(7, "331")]
    [InlineData(11, "335")]
    public void Rewards_stand_in_rows_of_three_and_the_last_row_takes_the_rest(int count, string rows)
    {
        var window = RewardDemonstration.Open(world, [.. Enumerable.Repeat(BoltReward.Create(1), count)]);
        // One digit per row, a row being the gifts with the same parent: 11 gifts stand as 3, 3
        // and 5, which gives "335".
        Assert.Equal(rows, string.Concat(window.Gifts.CountBy(gift => gift.SceneObject.Parent).Select(row => row.Value)));
    }

    /// <summary>
    /// The place is an index over all gifts. With 4 others there are five gifts in rows of 3 and 2,
    /// and the crystals, though handed over first, land at 4, the second of the last row.
    /// </summary>
    [Theory, InlineData(1, 1), InlineData(2, 1), InlineData(3, 3), InlineData(4, 4), InlineData(5, 4)]
    public void The_crystals_stand_in_the_middle_of_the_last_row_where_nothing_lies_on_their_button(int others, int place)
    {
        var window = RewardDemonstration.Open(world, [CristalReward.Create(10), .. Enumerable.Repeat(BoltReward.Create(2), others)]);
        Assert.Equal(global::Meta.Hud.HudKeys.Cristal, window.Gifts[place].KeyInterface);
    }

    [Fact]
    public void An_advert_multiplies_the_crystals_once_and_only_when_its_button_shows()
    {
        var adverts = new Services.ScriptedAdverts();
        world.WithService().Outside.Adverts = adverts;
        AdvertisingManager.Instance.Initialize();
        var gift = world.Resources.Load<SceneObject>("Rewards/Widget").Clone(stage.Screen).Get<RewardGroup>();
        Enter();
        var reward = CristalReward.Create(25);
        // Pays 25 into the wallet, which makes 225. The advert triples the reward, so 50 more
        // bring it to 275 and the text to 75.
        reward.EarnWithoutUpdate(default);
        gift.InitReward(reward);
        gift.SetupRewardAds(3);
        // The button must not react until RewardAdsButtonTween has played.
        Click(gift.m_RewardAdsButton, 1);
        Assert.Empty(adverts.Shown);

        gift.RewardAdsButtonTween().Play();
        world.Run(0.5f);
        Click(gift.m_RewardAdsButton);
        Click(gift.m_RewardAdsButton, 0.5f);
        adverts.Tell(AdvertEvent.Rewarded, AdvertEvent.Hidden);
        world.Run(2);
        // Asks once more after the advert has paid; neither this nor the second click above may
        // show another advert.
        gift.WatchAdsAndAddCurrency();
        Assert.Equal((1, 275, "75"), (adverts.Shown.Count, Count<Currency.Cristal>(), gift.TextObj.Content));
    }

    [Fact]
    public void A_crash_while_the_window_is_open_neither_loses_the_reward_nor_pays_it_twice()
    {
        using var game = new HeadlessGame { Save = PreparedSave.AtLevel(3, coins: 100) }.Launch(destination: 2);
        game.WaitForScene(2);
        game.Run(4);
        GameCore.MainController.instance.WinTheGame();
        // Null means "not yet" to Until, which goes on until the window is active.
        var won = game.Until(() => game.World.Find<RewardController>() is { IsActive: true } window ? window : null, "the reward window", 120).Gifts[0].Count;
        Assert.True(won > 0);
        game.Drop();
        game.Start().Run(2);
        // Had the reward been due only on closing, the coins would still be 100; paid again at the
        // restart, they would be 100 + 2 * won.
        Assert.Equal((100 + won, 4), (Count<Currency.Gold>(), Profile.GameLevel));
    }
}
