using DataManagement;
using Engine;
using Game.App;
using Game.Shop;
using Game.Tests.Data;
using GameCore;
using Meta.Hud;
using Rewards;

namespace Game.Tests.Level;

/// <summary>Whatever happens on the way through a level, it is paid or lost once, and there is a way home.</summary>
public class CourseTests : LevelTest
{
    enum Outcome { Untouched, Lost, Won, Wrong }

    /// <summary>Each stage of the course: how a new level gets there, and how it ends for who leaves then.</summary>
    static readonly Dictionary<string, (Action<CourseTests> Lead, Outcome Expected)> stages = new()
    {
        ["it opens"] = (test =>
        {
            test.Launch(Winnable(), () => Profile.Boosters.SetBoosterStatus(0, true));
            test.game.WaitForScene(BaseSceneController.GAME_SCENE_INDEX);
            Assert.False(Main.real_table.isTutorialShowed);
        }, Outcome.Untouched),
        ["the first move is made"] = (test =>
        {
            test.Start(Hopeless(9));
            test.Move();
        }, Outcome.Lost),
        ["the last move plays"] = (test =>
        {
            test.Start(Hopeless(1));
            test.player.BeginAny();
            Assert.True(Main.IsDeciding);
        }, Outcome.Lost),
        ["more moves are offered"] = (test =>
        {
            test.Start(Hopeless(1));
            test.Move();
            test.game.WaitUntil(() => Offer.IsActive);
        }, Outcome.Lost),
        ["it is lost"] = (test =>
        {
            stages["more moves are offered"].Lead(test);
            test.game.Tap(Offer.m_CancelButton);
            Assert.True(Main.gameFinished);
        }, Outcome.Lost),
        ["the goals are reached"] = (test =>
        {
            test.Start(Winnable());
            Assert.True(test.player.Play());
            Assert.False(Main.levelFinished);
        }, Outcome.Won),
        ["the show runs"] = (test =>
        {
            stages["the goals are reached"].Lead(test);
            test.game.WaitUntil(() => Main.levelFinished);
        }, Outcome.Won),
        ["the fund is filled"] = (test =>
        {
            stages["the show runs"].Lead(test);
            var fund = new Fund();
            Main.m_FundSetupWizard = Main.SceneObject.Add(new GameFundSetupWizard { Presenter = fund });
            test.game.Tap(test.player.Table.m_SkipButton);
            test.game.WaitUntil(() => fund.IsFilling);
        }, Outcome.Won),
        ["it is paid"] = (test =>
        {
            stages["the show runs"].Lead(test);
            test.game.Tap(test.player.Table.m_SkipButton);
            test.game.WaitUntil(() => Main.gameFinished);
        }, Outcome.Won),
    };

    sealed class Fund : IFundPresenter
    {
        public bool IsFilling { get; private set; }
        public bool IsInitialized => true;
        public FundModel Model { get; } = new(new FundOfferInfo(5));

        public bool CheckEventStatement() => true;
        public void OpenPreview(Action onComplete) { }

        public void AddCrystals(int amount, Action onComplete)
        {
            IsFilling = true;
            Tween.After(1, onComplete);
        }
    }

    public static TheoryData<string> Stages => [.. stages.Keys];

    static Outcome OutcomeOf(Holdings owned) => owned switch
    {
        { Level: Number, Coins: 0, Lives: Lives, Feed: 0 } => Outcome.Untouched,
        { Level: Number, Coins: 0, Lives: Lives - 1, Feed: 0 } => Outcome.Lost,
        { Level: Number + 1, Coins: > 700 and <= 800, Lives: Lives, Feed: 1 } => Outcome.Won,
        _ => Outcome.Wrong,
    };

    [Theory, MemberData(nameof(Stages))]
    public void A_level_that_is_closed_is_settled_and_one_that_is_killed_was_settled_or_costs_the_attempt(string stage)
    {
        var (lead, expected) = stages[stage];
        lead(this);
        var (killed, isSettled) = (CopyOfFiles(), Main.gameFinished);
        game.Quit();
        Assert.Equal(expected, OutcomeOf(SavedIn(game.Folder)));
        Assert.Equal(expected == Outcome.Won && !isSettled ? Outcome.Lost : expected, OutcomeOf(SavedIn(killed)));
    }

    [Theory, MemberData(nameof(Stages))]
    public void A_click_on_everything_within_reach_bars_no_way_home(string stage)
    {
        var (lead, _) = stages[stage];
        lead(this);
        foreach (var button in game.Buttons())
            if (game.PixelOf(button.SceneObject) is { } pixel)
                game.TapAt(pixel);
        GoHome();
        Assert.NotEqual(Outcome.Wrong, OutcomeOf(Holdings.Now));
    }

    [Theory, MemberData(nameof(Stages))]
    public void A_disk_that_is_full_for_a_while_changes_nothing(string stage)
    {
        Assert.SkipUnless(File.Exists("/dev/full"), "needs a device that is always full");
        var (lead, expected) = stages[stage];
        lead(this);
        game.FailsOnErrors = false;
        var beside = Path.Combine(game.Folder, "pl_data_all.gd.new");
        File.CreateSymbolicLink(beside, "/dev/full");
        GoHome();
        File.Delete(beside);
        game.Quit();
        Assert.Equal(expected, OutcomeOf(SavedIn(game.Folder)));
    }

    [Fact]
    public void Whatever_a_player_wins_buys_or_uses_is_on_the_disk_as_soon_as_it_is_done()
    {
        Start(Hopeless(2), () => Profile.Boosters.SetBoosterCount((int)SpecialActionType.Torpedo, 0));
        // What the first look at the events and the settings makes is nothing that a player would miss.
        Array.ForEach(DataBase.SyncedSets, set => set.SaveUnmarked());
        (string Change, Action Make)[] changes =
        [
            ("a booster strikes", () =>
            {
                TapBooster(0);
                player.Tap(new(2, 2));
                game.WaitUntil(() => Holdings.Now.Hammers < Boosters);
            }),
            ("boosters are bought", () =>
            {
                game.Run(2);
                TapBooster(1);
                game.Tap(game.WaitFor<BoosterPreviewWindow>().m_ApplyButton);
            }),
            ("the first move", () =>
            {
                game.Run(2);
                player.BeginAny();
                Assert.Equal((1, Lives - 1), (Panel.Turns, Holdings.Now.Lives));
            }),
            ("moves are bought", () => BuyMoves(1)),
            ("moves and a power-up are bought", () => BuyMoves(5)),
            ("moves and a hammer are bought", () => BuyMoves(5)),
            ("the level is given up", () =>
            {
                game.Run(2);
                AskToLeave();
                game.Tap(Main.interfaceController.AccessExitPanel.m_CancelButton);
                Assert.True(Main.gameFinished);
            }),
            ("the next try is won", () =>
            {
                game.Tap(Main.interfaceController.LosePanel.ReplayWindow.m_PlayButton);
                game.WaitForScene(-1);
                player = new(game);
                Main.WinTheGame();
                game.WaitUntil(() => Main.gameFinished, limit: 90);
            }),
        ];
        Assert.All(changes, change =>
        {
            change.Make();
            game.Step();
            Assert.Equal([], Unsaved.Find());
        });

        void BuyMoves(int after)
        {
            game.Run(2);
            Move(after);
            game.Tap(Offer.m_ApplyButton);
        }
    }

    [Theory, InlineData(true), InlineData(false)]
    public void An_event_that_fails_at_every_step_costs_only_its_own_share(bool wins)
    {
        Launch(wins ? Winnable() : Hopeless(1));
        (game.FailsOnErrors, feeding.Fails) = (false, true);
        player = new(game);
        Assert.Equal(wins, player.Play());
        GoHome();
        Assert.Equal((wins ? Number + 1 : Number, wins ? Lives : Lives - 1, 0), (Holdings.Now.Level, Holdings.Now.Lives, Holdings.Now.Feed));
        Assert.All(game.Errors, error => Assert.Contains("the event fails", error));
    }

    /// <summary>Takes whatever way out the screen offers.</summary>
    void GoHome()
    {
        for (var end = game.World.Time.RealNow + 120; game.Scene != BaseSceneController.META_SCENE_INDEX; game.Run(0.2f))
        {
            if (game.World.Time.RealNow > end)
                throw game.Fault("there is no way home");
            var ways = game.Scene == BaseSceneController.GAME_SCENE_INDEX ? WaysOut() : [];
            if (ways.Select(way => way == null ? null : game.PixelOf(way.SceneObject)).FirstOrDefault(pixel => pixel != null) is { } pixel)
                game.TapAt(pixel);
        }
    }

    IEnumerable<Component> WaysOut()
    {
        var windows = Main.interfaceController;
        yield return game.World.Find<UnsavedProgressNotice>()?.m_Window.SceneObject.Find<Button>();
        yield return game.World.Find<RewardController>()?.m_CloseButton;
        yield return game.World.Find<BoosterPreviewWindow>()?.m_CloseButton;
        yield return game.World.Find<NoCristalController>()?.CloseButton;
        yield return windows.LosePanel.ReplayWindow.m_CloseButton;
        yield return Offer.m_CancelButton;
        yield return windows.AccessExitPanel.m_CancelButton;
        yield return Main.real_table.m_SkipButton;
        yield return windows.options.m_ExitButton;
        yield return windows.options.m_OpenButton;
    }
}
