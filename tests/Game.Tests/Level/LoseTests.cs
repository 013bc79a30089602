using Content;
using Content.Levels;
using Engine;
using Game.Ui;
using GameCore;
using Meta.Hud;

namespace Game.Tests.Level;

public class LoseTests : LevelTest
{
    static StartLevelWindow Replay => Main.interfaceController.LosePanel.ReplayWindow;

    [Fact]
    public void Leaving_is_free_before_the_first_move_and_asks_for_a_life_after_it()
    {
        Start(Hopeless(9));
        TapBooster(0);
        player.Tap(new(2, 2));
        game.Run(4);
        AskToLeave();
        WaitForHome();
        Assert.Equal((AtFirst with { Hammers = Boosters - 1 }, 0), (Holdings.Now, feeding.Losses.Count));

        Start(Hopeless(9));
        Move();
        AskToLeave();
        game.Tap(Main.interfaceController.AccessExitPanel.m_ApplyButton);
        game.Run(1);
        Move();
        Assert.Equal(7, Panel.Turns);
        AskToLeave();
        game.Tap(Main.interfaceController.AccessExitPanel.m_CancelButton);
        game.Tap(Replay.m_CloseButton);
        WaitForHome();
        Assert.Equal(AtFirst with { Lives = Lives - 1 }, Holdings.Now);
        Assert.Equal([true], feeding.Losses);
    }

    [Fact]
    public void A_loss_warns_of_what_is_at_stake_and_leads_to_another_try_with_the_chosen_boosters()
    {
        Start(Hopeless(1));
        feeding.Warns = true;
        Move();
        game.Tap(Offer.m_CancelButton);
        game.Run(0.6f);
        Assert.True(game.Shows("4711") && !Main.gameFinished);
        game.Tap(Offer.m_CancelButton);
        game.Tap(Replay.BButtons[0].button);
        game.Tap(Replay.m_PlayButton);
        game.WaitForScene(-1);

        player = new ScenePlayer(game);
        Assert.Equal(2, player.Logic.listed_table.Count(cell => cell.attribute_group.HasPowerup));
        Assert.Equal((Lives - 1, Boosters), (Holdings.Now.Lives, Profile.Boosters.GetBoosterCount(0)));
        Move();
        Assert.Equal((Lives - 2, Boosters - 1), (Holdings.Now.Lives, Profile.Boosters.GetBoosterCount(0)));
    }

    [Fact]
    public void A_cascade_that_reaches_the_goals_takes_the_question_back_whether_to_give_up()
    {
        // The reds go, and the green gem above them falls into its line.
        Start(new(Number, 9, "b y g m\ny b r o\nb m r y\ng g o r\n\ngoal: green 3"));
        player.Drag(new(3, 3), Point.Left);
        Main.interfaceController.TryExit();
        var question = Main.interfaceController.AccessExitPanel;
        game.WaitUntil(() => question.IsActive);
        game.WaitUntil(() => player.IsWon);
        Assert.False(question.IsActive);
        Main.interfaceController.CallPreLose();
        game.WaitUntil(() => Main.levelFinished);
        Assert.Empty(feeding.Losses);
    }

    [Fact]
    public void A_board_that_was_given_up_shows_no_more_hints()
    {
        Start(Hopeless(9));
        Move();
        AskToLeave();
        game.Tap(Main.interfaceController.AccessExitPanel.m_CancelButton);
        var gems = player.Table.ListedTable.ConvertAll(cell => cell.Movable.Transform);
        game.AfterFrame = () => Assert.All(gems, gem => Assert.Equal(default, gem.LocalPosition));
        game.Run(12);
    }

    [Fact]
    public void Quick_clicks_neither_buy_moves_nor_give_up_before_the_player_can_read()
    {
        Start(Hopeless(1));
        feeding.Warns = true;
        Move();
        game.WaitUntil(() => game.CanTap(Offer.m_ApplyButton.SceneObject) && !Offer.IsChanging);
        var (buy, decline) = (game.PixelOf(Offer.m_ApplyButton.SceneObject).Value, game.PixelOf(Offer.m_CancelButton.SceneObject).Value);
        game.TapAt(decline);
        game.TapAt(decline);
        game.Hand = Hand.Eager;
        game.Pointer.ClickOn();
        Assert.True(game.Shows("4711") && !Main.gameFinished);

        Start(Hopeless(1));
        player.BeginAny();
        game.WaitUntil(() => Offer.IsActive);
        foreach (var place in new[] { buy, decline, buy })
            game.TapAt(place);
        game.Run(1);
        Assert.Equal((Crystals, true, false), (Holdings.Now.Crystals, Offer.IsActive, Main.gameFinished));
    }

    [Fact]
    public void A_click_that_was_meant_for_a_gem_answers_no_offer_of_moves()
    {
        foreach (var answer in (Func<Button>[])[() => Offer.m_ApplyButton, () => Offer.m_CancelButton])
        {
            Start(Hopeless(1));
            player.BeginAny();
            game.WaitUntil(() => Offer.IsActive);
            game.Run(0.4f);
            game.TapAt(game.World.Camera.WorldToScreen(answer().Transform.Position));
            game.Run(1);
            Assert.Equal((Crystals, true, false), (Holdings.Now.Crystals, Offer.IsActive, Main.gameFinished));
        }
    }

    [Theory]
    [InlineData(Key.Escape, Key.Escape), InlineData(Key.Enter, Key.Enter), InlineData(Key.Space, Key.Escape)]
    public void Keys_that_are_hammered_from_the_last_move_on_answer_no_offer_of_moves(Key one, Key other)
    {
        Start(Hopeless(1));
        player.BeginAny();
        for (var times = 0; times < 8; times++)
        {
            // Else Enter and Space would find nothing to click.
            if (Offer.IsActive)
                Offer.m_ApplyButton.Select();
            game.Press(times % 2 == 0 ? one : other);
            game.Run(0.45f);
        }
        Assert.Equal((Crystals, true, false), (Holdings.Now.Crystals, Offer.IsActive, Main.gameFinished));
        game.Run(0.5f);
        game.Press(one);
        game.WaitUntil(() => !Offer.IsActive);
    }

    [Fact]
    public void A_message_over_the_offer_of_moves_can_be_closed_with_a_click_too_many()
    {
        Start(Hopeless(1));
        Move();
        foreach (var close in (Func<NoCristalController, Button>[])[message => message.CloseButton, message => ((DirectionWindow)message.m_NoCristalWindow).m_CloseButton])
        {
            game.Hand = Hand.Precise;
            game.Tap("ui/button-plus");
            game.Hand = Hand.Eager;
            game.Tap(close(game.WaitFor<NoCristalController>()));
            game.Run(1);
            Assert.Equal((Crystals, true, false), (Holdings.Now.Crystals, Offer.IsVisible, Main.gameFinished));
        }
    }

    [Fact]
    public void A_board_without_moves_is_not_held_against_the_player_by_events()
    {
        Start(Hopeless(9));
        Move();
        player.Table.RebuildLose();
        game.WaitUntil(() => Main.gameFinished);
        Assert.Equal([false], feeding.Losses);
    }

    [Fact]
    public void The_look_at_the_board_ends_also_when_the_settings_bring_the_offer_back()
    {
        Start(Hopeless(1));
        Move();
        game.Tap(Offer.m_ShowTablePanel);
        Main.interfaceController.TryExit();
        game.Tap(Offer.m_CancelButton);
        game.Run(1);
        game.TapAt(new(20, 360));
        game.Tap(Replay.m_CloseButton);
        WaitForHome();
    }

    [Fact]
    public void No_heart_breaks_for_an_attempt_that_cost_no_life()
    {
        Start(Hopeless(2), () => Balance<Currency.Live>().AppendUnlimitedLiveDuration(TimeSpan.FromMinutes(1)));
        Move();
        game.Skip(TimeSpan.FromMinutes(2));
        AskToLeave();
        var question = Main.interfaceController.AccessExitPanel;
        game.WaitUntil(() => question.IsActive);
        Assert.Equal((false, true), (question.m_Heart.Active, question.m_NoHeart.Active));
        game.Tap(question.m_CancelButton);
        game.WaitUntil(() => game.CanTap(Replay.m_PlayButton.SceneObject));
        Assert.False(Main.interfaceController.LosePanel.m_Heart.SceneObject.Active);
        Assert.Equal(AtFirst, Holdings.Now);
    }

    [Fact]
    public void The_broken_heart_leaves_with_its_window_and_not_before()
    {
        Start(Hopeless(1));
        Move();
        game.Tap(Offer.m_CancelButton);
        game.WaitUntil(() => game.CanTap(Replay.m_PlayButton.SceneObject));
        var heart = Main.interfaceController.LosePanel.m_Heart.SceneObject;
        Replay.m_Window.CloseWindow();
        game.Run(0.05f);
        Assert.True(heart.ActiveInScene);
        game.Run(0.5f);
        Assert.False(heart.ActiveInScene);
    }

    [Fact]
    public void Without_a_life_another_try_leads_home_and_who_clicks_on_there_buys_none()
    {
        Start(Hopeless(1));
        Move();
        game.Tap(Offer.m_CancelButton);
        game.WaitUntil(() => game.CanTap(Replay.m_PlayButton.SceneObject));
        Balance<Currency.Live>().SpendAll(default);
        game.Hand = Hand.Eager;
        game.Tap(Replay.m_PlayButton);
        game.WaitFor<ExtraLifeWindow>();
        game.Pointer.ClickOn();
        WaitForHome();
        Assert.Equal(AtFirst with { Lives = 0 }, Holdings.Now);
    }

    [Fact]
    public void The_last_life_leads_home()
    {
        Start(Hopeless(1), () =>
        {
            Balance<Currency.Live>().SetRecoveryNextLiveDate();
            Balance<Currency.Live>().Spend(Lives - 1, default);
        });
        Move();
        game.Tap(Offer.m_CancelButton);
        WaitForHome();
        Assert.Equal(0, Holdings.Now.Lives);
    }

    [Fact]
    public void Bought_moves_count_grow_dearer_and_are_paid_once_together_with_their_extras()
    {
        Start(Hopeless(1));
        Move();
        WatchTheDisk();
        game.Tap(Offer.m_ShowTablePanel);
        game.Tap(player.Table.m_SkipButton);
        for (var purchase = 0; purchase < 3; purchase++)
        {
            game.Tap(Offer.m_ApplyButton);
            Offer.Apply();
            game.Run(1.5f);
            Assert.Equal((5, 5), (Panel.Turns, Panel.GetTurnsLableCount()));
            Assert.True(purchase == 0 || player.Table.HasPowerups);
            Move(5);
        }
        var begun = AtFirst with { Lives = Lives - 1 };
        Assert.Equal([begun, begun with { Crystals = 950 }, begun with { Crystals = 860 }, begun with { Crystals = 720, Hammers = Boosters + 1 }], AfterAnyCrash());
    }

    [Fact]
    public void The_gear_comes_back_to_its_corner_when_the_crystals_have_been_counted_and_are_gone()
    {
        Start(Hopeless(1));
        Move();
        game.Tap(Offer.m_ApplyButton);
        var gear = Main.interfaceController.options.Get<CanvasGroup>();
        var crystals = game.World.Find<ViewCristalPanel>();
        Assert.True(crystals.IsCounting);
        for (; crystals.SceneObject.ActiveInScene; game.Step())
            Assert.True(!gear.SceneObject.ActiveInScene || gear.Alpha == 0);
        game.Run(0.3f);
        Assert.Equal((1, $"{Crystals - 50}"), (gear.Alpha, crystals.m_CountText.Content));
    }

    [Fact]
    public void A_bought_power_up_that_finds_no_free_gem_becomes_a_move()
    {
        Start(Hopeless(1));
        Offer.allExtraBonuses.RemoveAt(0);
        Move();
        // Two rainbows leave it a move, or it would be shuffled.
        foreach (var cell in player.Logic.listed_table.Skip(2))
            cell.attribute_group.AddAttribute(new GameCore.Attribute(AttributeType.Ice));
        player.Table.ReplaceAttribute(player.Table[0, 0], out _, out _, new GameCore.Attribute(AttributeType.Rainbow));
        player.Table.ReplaceAttribute(player.Table[1, 0], out _, out _, new GameCore.Attribute(AttributeType.Rainbow));
        game.Tap(Offer.m_ApplyButton);
        game.Run(2);
        Assert.Equal((6, 6, Crystals - 90), (Panel.Turns, Panel.GetTurnsLableCount(), Holdings.Now.Crystals));
        Assert.DoesNotContain(player.Logic.listed_table, cell => cell.attribute_group.HasPowerup);
    }

    [Theory, InlineData(6, 0, 2), InlineData(7, 1, 1)]
    public void An_offer_holds_hammers_only_for_who_can_use_them(int level, int hammers, int powerups)
    {
        Start(Hopeless(1) with { Number = level }, () => Profile.Boosters.Boosters[(int)SpecialActionType.Hammer].TutorialIsShown = false);
        Offer.allExtraBonuses.RemoveRange(0, 2);
        Move();
        var pictures = Offer.m_ExtraBonusHolders.Single(holder => holder.SceneObject.Active).m_IconImage.ConvertAll(image => image.Sprite);
        Assert.Equal((2, hammers), (pictures.Count, pictures.Count(picture => picture == Offer.m_VacuumCleanerIcon)));
        game.Tap(Offer.m_ApplyButton);
        game.Run(2);
        Assert.Equal((Boosters + hammers, powerups), (Holdings.Now.Hammers, player.Logic.listed_table.Count(cell => cell.attribute_group.HasPowerup)));
    }

    [Fact]
    public void Moves_that_are_bought_against_a_death_clock_come_on_top_of_those_left()
    {
        Start(new LevelText(Number, 9, "1 . . . # C\n. . . . # #\n. . . . # #\n. . . . # #\n\nC = clock 1 red; goal: red 999"));
        player.BeginAny();
        game.WaitUntil(() => Offer.IsActive);
        Assert.True(Offer.m_TurnHolderClock.Active && game.Shows(Offer.alarmString) && game.Shows(Offer.alarmContinueString));
        // The free side gives the same.
        Assert.Equal(Offer.m_ClockIcon, Offer.m_RewardAdsTurnsImage.Sprite);
        game.Tap(Offer.m_ApplyButton);
        game.Run(1);
        Move();
        Assert.Equal((12, false, 4), (Panel.Turns, Offer.IsActive, player.Logic[0, 5].attribute_group.GetAttribute(AttributeType.DeathClock).durability));
    }

    [Fact]
    public void Bought_moves_count_whatever_the_kind_of_limit()
    {
        Start(Hopeless(1));
        Panel.m_LimitType = LoseLimit.None;
        Move();
        game.Tap(Offer.m_ApplyButton);
        Assert.Equal((5, Crystals - 50), (Panel.Turns, Holdings.Now.Crystals));
    }

    [Fact]
    public void A_loss_leads_home_when_there_is_no_window_for_another_try()
    {
        Start(Hopeless(1));
        var panel = Main.interfaceController.LosePanel;
        var first = Replay;
        panel.Initialize();
        game.Step();
        Assert.True(first.IsDestroyed);

        Replay.SceneObject.Destroy();
        Move();
        game.Tap(Offer.m_CancelButton);
        WaitForHome();
    }

    [Fact]
    public void With_too_few_crystals_the_player_is_told_so_and_keeps_the_offer()
    {
        Start(Hopeless(1), () => Balance<Currency.Cristal>().Spend(Crystals - 49, default));
        Move();
        game.Tap(Offer.m_ApplyButton);
        game.Tap(game.WaitFor<NoCristalController>().CloseButton);
        game.WaitUntil(() => game.CanTap(Offer.m_ApplyButton.SceneObject));
        Assert.Equal((49, 0, false), (Holdings.Now.Crystals, Panel.Turns, Main.gameFinished));
    }
}
