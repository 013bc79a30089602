/*
 * Plays parts of the game without a screen while a Reel records them, and fails if the reel
 * reports any flashes. Each test first brings its game to the moment of interest, then makes the
 * reel on that game, drives the player's clicks and ends in AssertNothingFlashes. Calls to Mark
 * name the step that follows, and setting IsRolling to false leaves out stretches that are not
 * under test.
 */
using Content;
using Content.Rooms;
using Game.Events;
using Game.Tests.Events;
using Game.Tests.Rooms;
using Game.Tests.Story;
using GameCore;
using Meta.Story;
using static Game.App.BaseSceneController;

namespace Game.Tests.Films;

/// <summary>The moments that everybody sees, filmed frame by frame: nothing flashes.</summary>
public class FilmTests : ContestTest
{
    /// <summary>Seconds for which the player looks before the next click.</summary>
    const float Look = 0.8f;

    [Fact]
    public void The_first_start_to_the_first_level()
    {
        using var first = new HeadlessGame().Start();
        var player = new Newcomer(first);
        var reel = new Reel(first, "first start", isForLooking: false);
        // Advances in steps of 0.1 seconds until a dialog is up, then in steps of 0.8, so that
        // each dialog stays on film as long as somebody would look at it.
        player.PlayUntil(() => first.Scene == GAME_SCENE_INDEX, meanwhile: () => first.Run(first.World.Find<DialogView>() == null ? 0.1f : Look));
        AssertNothingFlashes(reel);
    }

    [Fact]
    public void A_purchase_its_dialog_and_a_window_after_a_window()
    {
        using var home = Household.In(House.LivingRoom, pieces: 2, coins: 1000);
        home.SeeItThrough();
        var reel = new Reel(home, "purchase", isForLooking: false);
        home.Drop(home.Place("window"));
        home.Run(Look);
        reel.Mark("buy");
        home.Choose(0);
        home.Run(2);
        // Whatever SeeItThrough plays is left off the reel, as is the pause after it; filming
        // resumes with the sofa.
        reel.IsRolling = false;
        home.SeeItThrough();
        home.Run(Look);

        reel.IsRolling = true;
        home.Drop(home.Place("sofa"));
        reel.Mark("too few coins");
        home.Run(Look);
        reel.Mark("play");
        home.Tap("Corner/Play");
        home.Run(Look);
        reel.Mark("close");
        home.Tap("Close");
        home.Run(Look);
        AssertNothingFlashes(reel);
    }

    [Fact]
    public void A_loss_and_a_win()
    {
        using var level = new HeadlessGame { Save = PreparedSave.AtLevel(12) }.Start();
        level.WaitForHud();
        var reel = new Reel(level, "level", isForLooking: false);
        level.TapPlay();
        level.Run(Look);
        reel.Mark("play");
        level.EnterLevel();
        level.WaitForBoard();
        reel.Mark("lose");
        MainController.instance.LoseTheGame();
        level.Run(Look);
        reel.Mark("give up");
        level.Tap(MainController.instance.interfaceController.ExtraTurnPanel.m_CancelButton);
        level.Run(2);
        reel.Mark("try again");
        level.Tap("Body/play");
        level.WaitForScene(GAME_SCENE_INDEX);

        // The level itself is won off the reel. Rolling has to resume before the next Run, or the
        // first moments of the rewards would go unchecked.
        reel.IsRolling = false;
        var rewards = level.Win();
        reel.IsRolling = true;
        level.Run(Look);
        reel.Mark("collect");
        level.GoHome(rewards);
        level.WaitForHud();
        AssertNothingFlashes(reel);
    }

    [Fact]
    public void The_prize_of_an_event()
    {
        Start();
        game.WaitForHud();
        Win(100);
        // Made only after the win, so the film starts with the wait for the prize.
        var reel = new Reel(game, "contest", isForLooking: false);
        game.WaitFor<LeaderboardRewardController>();
        game.Run(2);
        reel.Mark("take");
        TakePrize();
        game.Run(2);
        reel.Mark("go on");
        game.Tap("HowToPlayPopup/Anywhere");
        game.Run(Look);
        reel.Mark("close");
        game.Tap("Close");
        game.WaitForHud();
        AssertNothingFlashes(reel);
    }

    static void AssertNothingFlashes(Reel reel)
    {
        var flashes = reel.Flashes();
        // A failed assertion throws, so the reel has to be saved before it; a run without flashes
        // saves nothing.
        if (flashes.Count > 0)
            reel.Save();
        Assert.Empty(flashes);
    }
}
