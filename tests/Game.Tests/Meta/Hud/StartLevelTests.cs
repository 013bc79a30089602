using Content.Levels;
using Engine;
using Game.Ui;
using GameCore;
using Meta.Hud;
using static Game.Tests.Hud.AtHome;

namespace Game.Tests.Hud;

public class StartLevelTests
{
    const string Play = "interface.play_button/Play";

    static int[] Boosters => [.. Enumerable.Range(0, 3).Select(Profile.Boosters.GetBoosterCount)];

    [Fact]
    public void Chosen_boosters_are_on_the_board_and_spent_once_but_not_when_the_window_is_closed()
    {
        using var home = new AtHome(11, () => Profile.Boosters.SetBoosters([2, 2, 0]));
        var game = home.Start();
        game.Tap(Play);
        game.Tap("Booster 1");
        game.Tap("Close");
        home.WaitUntilIdle();
        game.Drop();
        home.Start();
        Assert.Equal([2, 2, 0], Boosters);
        Assert.False(Profile.Boosters.IsBoosterUsed(1));

        game.Tap(Play);
        game.Tap("Booster 1");
        home.DoubleTap("Body/play");
        var player = new ScenePlayer(game);
        game.WaitUntil(() => player.Logic.CellsWith(AttributeType.Rainbow).Any(), "the rainbow");
        game.Run(2);
        for (var move = 0; move < 2 && !player.IsOver; move++)
        {
            player.BeginAny();
            player.Settle(20);
        }
        Assert.Equal([2, 1, 0], Boosters);
        game.Drop();
        home.Start();
        Assert.Equal([2, 1, 0], Boosters);
    }

    [Fact]
    public void A_booster_is_locked_at_first_then_offered_for_crystals_and_free_for_its_time()
    {
        using (var early = new AtHome(9))
        {
            early.Start().Tap(Play);
            early.Game.Run(0.5f);
            Assert.All(early.Game.World.FindAll<BButtonController>(), button => Assert.True(button.locked.Active && !button.active.Active));
            Assert.False(early.Game.Shows(Texts.UiHome.Start.ChooseBoosters.Text));
        }

        using var home = new AtHome(11, () =>
        {
            Crystals.SetCount(Repository.boosterPrice[0]);
            Profile.Boosters.AddUnlimitedBooster(new() { BoosterIndex = 2, Amount = 600 });
        });
        var game = home.Start();
        game.Tap(Play);
        var buttons = game.WaitFor<StartLevelWindow>().BoosterButtons;
        Assert.Equal([BButtonState.Empty, BButtonState.Empty, BButtonState.Unlimited], buttons.Select(button => button.State));
        game.Tap("Booster 0");
        game.Tap(Assert.IsAssignableFrom<DialogWindow>(home.TopWindow).m_ApplyButton);
        game.Tap("Booster 0");
        game.Skip(TimeSpan.FromMinutes(11));
        game.Run(1.1f);
        Assert.Equal([BButtonState.Active, BButtonState.Empty, BButtonState.Empty], buttons.Select(button => button.State));
    }

    [Fact]
    public void The_choice_of_boosters_outlives_a_word_from_the_service()
    {
        using var home = new AtHome(11, () => Profile.Boosters.SetBoosters([2, 2, 0]));
        var game = home.Start();
        game.Tap(Play);
        game.Tap("Booster 1");
        var hasRead = false;
        LevelManager.Data.OnInitializationCompleted += _ => hasRead = true;
        LevelManager.Data.SetDefaultStatement();
        game.WaitUntil(() => hasRead);
        Assert.Equal(BButtonState.Active, game.World.Find<StartLevelWindow>().BoosterButtons[1].State);
    }

    [Fact]
    public void The_window_follows_the_difficulty_within_a_scene_and_shows_its_crystals()
    {
        using var home = new AtHome();
        var game = home.Start();
        game.Tap(Play);
        Assert.Null(game.World.Find<RewardTagBehaviour>());
        game.Tap("Close");
        LevelManager.Data.currentLevel.Difficulty = LevelDifficulty.Hard;
        game.Tap(Play);
        Assert.True(game.Shows("HARD"));
        Assert.Equal(["5"], game.World.Find<RewardTagBehaviour>().m_RewardsParent.SceneObject.FindAll<Text>().Select(text => text.Content));
    }

    [Theory]
    [InlineData(2, 1, false)]
    [InlineData(1, 2, true)]
    [InlineData(1, 1, false)]
    public void The_tag_with_the_lowest_number_shows_and_the_later_one_wins_a_tie(int first, int second, bool firstStays)
    {
        var world = new World();
        var window = world.Create("Window").Add<StartLevelWindow>();
        var tags = new[] { first, second }.Select(priority => world.Create("Tag").Add(new DifficultyTagBehaviour { m_Priority = priority })).ToList();
        tags.ForEach(window.PushTag);
        Assert.Equal([firstStays, !firstStays], tags.Select(tag => tag.SceneObject.Active));
    }

    [Fact]
    public void Too_few_coins_lead_to_the_next_level_and_crystals_to_how_they_are_earned()
    {
        using var home = new AtHome();
        var game = home.Start();
        game.Tap(game.World.Find<ViewCristalPanel>().m_Button);
        Assert.True(game.Shows(Texts.UiHome.Wallet.CrystalsLevels.Text));
        game.Tap("Close");
        home.WaitUntilIdle();

        game.World.Find<NotEnoughCurrencyController>(inactiveToo: true).DisplayNotEnoughCurrency<Currency.Gold>(100_000, "Sofa", "coins");
        game.Run(0.5f);
        Assert.True(game.Shows($"{100_000 - DataManagement.CurrencyDataManager.Data.GetCurrencyCount<Currency.Gold>()} "));
        game.Tap("Corner/Play");
        game.WaitFor<StartLevelWindow>();
    }
}
