/*
 * Checks what happens from the moment a level's goals are reached until the player is home again.
 * Most tests start a level that one move can win, make that move or call the win directly, and
 * then wait for levelFinished, which marks the decision, or for gameFinished, which comes with the
 * rewards. Between the two runs a show that turns leftover moves into coins and that the skip
 * button cuts short. The tests compare the holdings before and after, and disturb the way with
 * failing events, restarts, late skips and resized windows.
 */
using System.Numerics;
using Content;
using Content.Levels;
using Engine;
using Game.App;
using Game.Shop;
using Game.Tests.Services;
using GameCore;
using Meta.Hud;
using Rewards;

namespace Game.Tests.Level;

public class WinTests : LevelTest
{
    /// <summary>
    /// Takes the player from the reward window home. The tap waits until the hint is fully opaque,
    /// and the sound is checked while the window is still fading, because Main belongs to the level
    /// scene that is about to go.
    /// </summary>
    static void Collect(HeadlessGame game)
    {
        var rewards = game.WaitFor<RewardController>();
        game.WaitUntil(() => rewards.m_TapInfo.Color.A == 1);
        game.Tap(rewards.m_CloseButton);
        // The window is heard when it begins to go, and not once it has gone.
        game.WaitUntil(() => rewards.m_LabelPanel.Alpha < 1);
        Assert.True(Main.m_LeavingSound.IsPlaying());
        game.WaitForScene(BaseSceneController.META_SCENE_INDEX);
    }

    /// <summary>
    /// Compares each state that was on the disk from the first to the last: untouched, one life
    /// taken by the move, and everything paid. A win saved in two steps would add a fourth state,
    /// such as coins without the next level.
    /// </summary>
    [Theory]
    [InlineData(LevelDifficulty.Normal, 0, false), InlineData(LevelDifficulty.Hard, 5, true), InlineData(LevelDifficulty.VeryHard, 10, true)]
    public void A_win_is_one_save_that_pays_by_difficulty_and_gives_the_life_back(LevelDifficulty difficulty, int crystals, bool skips)
    {
        Start(Winnable(difficulty));
        WatchTheDisk();
        Assert.True(player.Play());
        if (skips)
            game.Tap(player.Table.m_SkipButton);
        game.WaitUntil(() => Main.gameFinished, limit: 90);
        // The label is read before the rewards are collected, since the scene that shows it is
        // gone afterwards.
        var shown = int.Parse(Main.ui_panel.goldText);
        Assert.True(skips || Panel.Turns == 0);
        Collect(game);

        Assert.InRange(shown, 701, 800);
        Assert.Equal([AtFirst, AtFirst with { Lives = Lives - 1 }, new(Number + 1, shown, Crystals + crystals, Lives, 1, Boosters)], AfterAnyCrash());
    }

    [Fact]
    public void An_event_that_fails_costs_the_win_only_its_own_share()
    {
        Start(Winnable());
        // Errors are gathered in game.Errors instead of ending the test, so that the one expected
        // failure can be counted.
        game.FailsOnErrors = false;
        (feeding.Fails, var second) = (true, Main.SceneObject.Add<FeedEvent>());
        Main.GameEvents.Add(second);
        WatchTheDisk();
        Assert.True(player.Play());
        game.Tap(player.Table.m_SkipButton);
        Collect(game);
        Assert.Contains("the event fails", Assert.Single(game.Errors));
        var paid = AfterAnyCrash()[^1];
        // The coins vary with the show, so they are copied into the expected value and get their
        // own range below, while all else must match exactly.
        Assert.Equal(new(Number + 1, paid.Coins, Crystals, Lives, 1, Boosters), paid);
        Assert.InRange(paid.Coins, 701, 800);
    }

    /// <summary>
    /// The network records the event and then throws. Level 10 with a ready network therefore gives
    /// one event and one error, while an unready network or level 11 gives neither; in all three
    /// cases the player reaches the next level.
    /// </summary>
    [Theory, InlineData(10, true, true), InlineData(10, false, false), InlineData(11, true, false)]
    public void A_social_network_that_is_ready_hears_of_some_levels_and_holds_up_nothing(int number, bool isReady, bool hears)
    {
        Start(Winnable() with { Number = number });
        game.FailsOnErrors = false;
        var network = new ScriptedSignIn { IsInitialized = isReady, FailsAfterEvents = true };
        game.World.Outside.SocialSignIn = network;
        Assert.True(player.Play());
        game.Tap(player.Table.m_SkipButton);
        game.WaitUntil(() => Main.gameFinished);
        Assert.Equal(hears ? ["fb_mobile_level_achieved: [fb_level, 10]"] : [], network.Events);
        Assert.Equal((number + 1, hears ? 1 : 0), (Holdings.Now.Level, game.Errors.Count));
    }

    [Fact]
    public void Closing_the_game_once_the_goals_are_reached_pays_what_a_skip_would()
    {
        // The moments follow the course of a win: right after the move, once the win is decided,
        // while coins fly, and when the rewards are there. Each one starts a new level, because
        // closing the game ends the last.
        foreach (var moment in (Func<bool>[])[() => !Main.levelFinished, () => Main.levelFinished, () => player.Table.AreCoinsFlying, () => Main.gameFinished])
        {
            Start(Winnable(LevelDifficulty.Hard));
            Assert.True(player.Play());
            game.WaitUntil(moment, limit: 90);
            // Kept before the restart, so that the last check asks the event of the level that was
            // closed.
            var left = feeding;
            game.Start();
            Assert.InRange(Holdings.Now.Coins, 701, 800);
            Assert.Equal(new(Number + 1, Holdings.Now.Coins, Crystals + 5, Lives, 1, Boosters), Holdings.Now);
            Assert.Empty(left.Losses);
        }
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Boosters_taken_along_are_spent_also_by_a_win_without_a_move(bool skips)
    {
        Start(Winnable(), () => Profile.Boosters.SetBoosterStatus(0, true));
        TapBooster(0);
        // The booster hits the first red gem, and that alone reaches the goal. No move is made, so
        // the booster's price can't depend on one.
        player.Tap(player.Logic.listed_table.Find(cell => cell.attribute_group.color == PureGemColors.Red).coordinates);
        if (skips)
            game.Tap(player.Table.m_SkipButton);
        game.WaitUntil(() => Main.gameFinished, limit: 90);
        // The booster must be gone from the count and no longer be marked as taken along, or the
        // next level would begin with it again.
        Assert.Equal((Boosters - 1, false), (Profile.Boosters.GetBoosterCount(0), Profile.Boosters.IsBoosterUsed(0)));
        Assert.Equal((Boosters - 1, Lives), (Holdings.Now.Hammers, Holdings.Now.Lives));
    }

    [Fact]
    public void A_booster_that_is_only_in_the_hand_when_the_goals_are_reached_is_put_away()
    {
        Start(Winnable());
        TapBooster(0);
        // The win is called directly while the booster waits for a target, so it is never used and
        // the count must stay whole.
        Main.WinTheGame();
        game.WaitUntil(() => Main.gameFinished, limit: 90);
        // No move was made, so no life was taken and none is given.
        Assert.Equal((Boosters, Lives), (Holdings.Now.Hammers, Holdings.Now.Lives));
    }

    [Fact]
    public void A_late_skip_takes_no_coin_that_was_shown()
    {
        Start(Winnable());
        Assert.True(player.Play());
        game.WaitUntil(() => game.CanTap(player.Table.m_SkipButton.SceneObject));
        // Raises only what the label shows, as if 200 coins had already landed. The skip then has
        // to pay at least that sum, and at most 100 more.
        Main.AddCurrencyToLabel(200);
        var shown = int.Parse(Main.ui_panel.goldText);
        game.Tap(player.Table.m_SkipButton);
        game.WaitUntil(() => Main.gameFinished);
        Assert.InRange(Holdings.Now.Coins, shown, shown + 100);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_fund_or_a_reward_window_that_fails_bars_no_way_home(bool hasFund)
    {
        Start(Winnable());
        game.FailsOnErrors = false;
        if (hasFund)
            Main.m_FundSetupWizard = Main.SceneObject.Add(new GameFundSetupWizard { Presenter = new Fund { Fails = true } });
        else
            Main.interfaceController._rewardWindowTemplate = null;
        Assert.True(player.Play());
        game.Tap(player.Table.m_SkipButton);
        // Either ending will do: the scene at home, or rewards that can be collected. Main is
        // asked with care because it may be gone once the scene changes.
        game.WaitUntil(() => game.Scene == BaseSceneController.META_SCENE_INDEX || Main?.gameFinished == true);
        Assert.Equal(Number + 1, Holdings.Now.Level);
    }

    /// <summary>
    /// The fund's show never reports its end, so the level is still waiting for it when the skip
    /// comes. A second filling would add a second entry to the list.
    /// </summary>
    [Fact]
    public void The_fund_is_filled_once_also_when_a_skip_comes_late()
    {
        Start(Winnable(LevelDifficulty.Hard));
        var fund = new Fund();
        Main.m_FundSetupWizard = Main.SceneObject.Add(new GameFundSetupWizard { Presenter = fund });
        Assert.True(player.Play());
        game.WaitUntil(() => fund.Added.Count > 0, limit: 90);
        var gold = int.Parse(Main.ui_panel.goldText);
        Main.OnSkip();
        game.Run(2);
        // The division drops the remainder before doubling: 740 gold gives 21 * 2 = 42, not 42.3.
        Assert.Equal([gold / 35 * 2], fund.Added);
    }

    /// <summary>Its show never ends.</summary>
    sealed class Fund : IFundPresenter
    {
        public bool Fails { get; init; }
        public List<int> Added { get; } = [];
        public bool IsInitialized => true;
        public FundModel Model { get; } = new(new FundOfferInfo(5));

        public bool CheckEventStatement() => true;

        /// <summary>
        /// Never calls onComplete, so whoever waits for it needs another way on. When it fails, it
        /// throws before anything is recorded.
        /// </summary>
        public void AddCrystals(int amount, Action onComplete)
        {
            if (Fails)
                throw new InvalidOperationException("the fund fails");
            Added.Add(amount);
        }

        public void OpenPreview(Action onComplete) { }
    }

    /// <summary>
    /// The drag lifts the third gem of the second row, which lines up three reds above and three
    /// greens below. With a single move, a goal of 3 reds is won and one of 9 is lost. In the third
    /// case the label is set back after each frame, so only the time limit can decide the level.
    /// </summary>
    [Theory, InlineData("won", 3), InlineData("lost", 9), InlineData("a label that stays behind", 3)]
    public void A_level_is_decided_when_its_goals_have_been_seen_counted_but_two_seconds_later_at_most(string end, int reds)
    {
        Start(new(Number, 1, $"r r g b\ng g r y\nb y m b\n\ngoal: red {reds}"));
        var goal = Panel.win_condition_views[0];
        player.Drag(new(1, 2), Point.Up);
        game.AfterFrame = () =>
        {
            if (end == "a label that stays behind")
                goal.labelCount = 0;
            // Nobody may leave meanwhile.
            Main.interfaceController.TryExit();
            Assert.False(Main.interfaceController.AccessExitPanel.IsActive);
        };
        game.WaitUntil(() => Main.levelFinished || Offer.IsActive, limit: 4);
        // A lost level still shows the 3 reds it counted; the held label shows 0 and the level is
        // won all the same.
        Assert.Equal((end != "lost", end is "won" or "lost" ? 3 : 0), (Main.levelFinished, goal.shown_progress));
    }

    [Theory, InlineData(AttributeType.BangPowerup), InlineData(AttributeType.Rainbow)]
    public void In_the_show_everything_is_seen_before_it_goes_off_and_throws_its_coins_after_that(AttributeType last)
    {
        Start(Winnable());
        var cell = player.Table[0, 0];
        player.Table.ReplaceAttribute(cell, out _, out _, new GameCore.Attribute(last));
        // The view is taken before the win, because the cell may hold something else once the show
        // has run.
        var view = cell.GetMovableAttribute();
        Main.WinTheGame();
        game.WaitUntil(() => player.Table.AreCoinsFlying);
        Assert.True(view.IsDestroyed || view.Transform.Scale.X < 0.01f);

        var scales = new List<float>();
        var seen = new Dictionary<Point, float>();
        // Notes the size of each cell's content at the end of a frame. When a turn starts, this
        // tells how large the fired pieces were when last drawn; a cell without content counts as
        // 0.
        game.AfterFrame += () => player.Table.ListedTable.ForEach(one => seen[one.coordinates] = one.GetMovableAttribute()?.Transform.Scale.X ?? 0);
        player.Table.OnTurnStart += fired => scales.AddRange(fired.Select(one => seen[one.point]));
        game.WaitUntil(() => Main.gameFinished, limit: 90);
        // Without this the next check would pass on an empty list.
        Assert.NotEmpty(scales);
        Assert.All(scales, scale => Assert.Equal(1, scale, 0.01f));
    }

    [Fact]
    public void In_the_show_moves_leave_their_label_and_coins_reach_their_counter_whatever_becomes_of_the_window()
    {
        Start(Winnable());
        Assert.True(player.Play());
        // How far each was from the label when it was first seen, and from the counter when it was last seen.
        var (moves, coins) = (new Dictionary<SceneObject, float>(), new Dictionary<SceneObject, float>());
        // TryAdd keeps the first distance of a move, while the plain assignment for coins
        // overwrites until the last one remains. Measuring comes before resizing, so each distance
        // belongs to the layout of that frame.
        game.AfterFrame = () =>
        {
            foreach (var flying in game.World.ActiveScene.Roots.Where(thing => thing.Active))
                if (flying.Name == $"{player.Table.m_BombGlyObject.Name}(Clone)")
                    moves.TryAdd(flying, Vector3.Distance(flying.Transform.Position, Panel.LoseLablePosition));
                else if (flying.Name == $"{player.Table.m_Prefabs[default].Name}(Clone)")
                    coins[flying] = Vector3.Distance(flying.Transform.Position, Main.ui_panel.CurrencyIcon.Transform.Position);
            // Coins are asked first, since moves stay in their dictionary once seen and would
            // otherwise keep the window at the wide size.
            if (coins.Count > 0)
                game.World.Resize(1024, 768);
            else if (moves.Count > 0)
                game.World.Resize(1680, 720);
        };
        game.WaitUntil(() => Main.gameFinished, limit: 90);
        Assert.True(moves.Count > 3 && coins.Count > 3);
        Assert.All(moves.Values.Concat(coins.Values), distance => Assert.Equal(0, distance, 0.2f));
    }

    [Fact]
    public void A_skip_brings_the_rewards_at_once()
    {
        Start(Winnable());
        Assert.True(player.Play());
        game.Tap(player.Table.m_SkipButton);
        // So short a run leaves no room for the show to play on before the rewards.
        game.Run(0.05f);
        Assert.True(Main.gameFinished);
    }

    [Fact]
    public void The_last_move_wins_without_an_offer()
    {
        Start(new(Number, 1, "r r g b\ng g r y\nb y m b\n\ngoal: red 3, green 3"));
        // Looked at after each frame, because an offer that opened only briefly would be missed by
        // a check at the end.
        game.AfterFrame = () => Assert.False(Offer.IsActive);
        player.Drag(new(1, 2), Point.Up);
        game.WaitUntil(() => Main.levelFinished);
    }

    [Theory, InlineData(Number, BaseSceneController.GAME_SCENE_INDEX), InlineData(9999, BaseSceneController.META_SCENE_INDEX)]
    public void A_level_scene_without_a_level_reads_it_from_the_device_or_leads_home(int number, int scene)
    {
        using var whole = new HeadlessGame { Service = null, Save = PreparedSave.AtLevel(Number) }.Launch(BaseSceneController.GAME_SCENE_INDEX);
        // The level is taken away after the controller appears but before it has read one, which
        // the null check confirms. Number can be read from the device; 9999 can't, so the scene
        // leads home.
        var main = whole.WaitFor<MainController>(limit: 120);
        (LevelManager.LevelId, LevelManager.Data.currentLevel) = (number, null);
        Assert.Null(main.level);
        whole.WaitForScene(scene);
        Assert.True(scene == BaseSceneController.META_SCENE_INDEX || main.level.levelId == Number);
    }

    [Fact]
    public void From_home_through_the_shipped_level_and_back_with_the_room_behind_the_board()
    {
        using var whole = new HeadlessGame { Save = PreparedSave.AtLevel(Number) }.Start();
        // The room's picture is taken when a frame is drawn.
        var shot = whole.WaitFor<Screenshooter>().m_TargetCamera;
        // Nothing draws by itself here, so a picture is rendered and thrown away while the camera
        // is on.
        whole.AfterFrame = () =>
        {
            if (shot != null && shot.Enabled)
                Picture.Of(whole.World, 1280, 720).Dispose();
        };
        whole.Tap(whole.WaitFor<StartLevelController>().OpenButton);
        whole.Tap(whole.WaitFor<StartLevelWindow>().m_PlayButton);
        var inLevel = new ScenePlayer(whole);
        Assert.Equal((Number, "meta-screen"), (Main.level.levelId, whole.WaitFor<GameBackgroundController>().m_BackTransform.Get<Image>().Sprite.Name));

        inLevel.BeginBest();
        Main.WinTheGame();
        whole.Tap(inLevel.Table.m_SkipButton);
        Collect(whole);
        Assert.Equal(Number + 1, LevelManager.Data.currentLevel.levelId);
    }
}
