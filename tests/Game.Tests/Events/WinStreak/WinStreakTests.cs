/*
 * Plays the win streak event through a running game, from its introduction to its loss, and checks
 * its dates and its choice of stage on the bare classes. Most tests prepare a save with
 * WithStreak, pass it to the inherited Start, drive the game by taps and read the outcome through
 * Streak. A further game.Start is a relaunch, so a count asserted after it must have survived in
 * the save. The last two tests play nothing and call the presenter and the model directly.
 */
using Content;
using DataManagement;
using Engine;
using Game.Events;
using GameCore;
using Rewards;
using static Game.App.BaseSceneController;

namespace Game.Tests.Events;

public sealed class WinStreakTests : EventPlay
{
    const int Level = 17;
    const string Button = "Win streak button";

    /// <summary>
    /// Looked up anew on each use, since a reference kept across a relaunch could show data from
    /// before it.
    /// </summary>
    static WinStreakEventData Streak => DataManager<EventDataManager>.Data.GetEvent<WinStreakEventData>();

    internal static Action WithStreak(int wins) => PreparedSave.AtLevel(Level) + (() =>
    {
        // Stages 1 to 5 each get an empty reward list of their own, so a streak of 1 to 5 has a
        // stage with its exact number.
        var stages = Enumerable.Range(1, 5).ToDictionary(stage => stage, _ => new Dictionary<string, int>());
        // The skin is the one the save already holds, so settings and save agree on it.
        Streak.Validate(new WinstreakEventInfo { Skin = Streak.CurrentSkin, Stages = stages });
        Streak.SetStreak(wins);
        DataManager<EventDataManager>.Save();
    });

    /// <summary>
    /// Counts cells, so a cell with the attribute adds one however its group is made up.
    /// </summary>
    internal static int OnBoard(AttributeType type) => Main.Imagine.listed_table.Count(cell => cell.attribute_group.HasAttribute(type));

    void PlayLevel()
    {
        game.TapPlay();
        game.EnterLevel();
    }

    [Fact]
    public void It_is_introduced_once_and_a_win_brings_a_bonus_to_the_next_board()
    {
        // This board and the next begin without power-ups of their own.
        Start(PreparedSave.AtLevel(Level + 1) + (() =>
        {
            // Without stored event data the save is that of a player who has not met the event
            // yet.
            DataManager<EventDataManager>.Data.DeleteEvent<WinStreakEventData>();
            DataManager<EventDataManager>.Save();
        }), now: Weekend);
        game.WaitForScene(GAME_START_SCENE_INDEX);
        game.WaitUntil(() =>
        {
            // The scene can change between two polls, so the tap is sent only while the start
            // scene is still showing.
            if (game.Scene == GAME_START_SCENE_INDEX)
                game.TapAt(new(640, 120));
            return game.Scene == META_SCENE_INDEX;
        }, "the talk to end");
        game.Tap(game.WaitFor<WinstreakMetaView>().m_OpenButton);
        game.EnterLevel();
        game.WaitForBoard();
        // Counted before the win, as the baseline that shows the later power-up comes from the
        // streak.
        var without = OnBoard(AttributeType.BangPowerup);
        var reward = game.Win();
        game.GoHome(reward);
        Assert.Equal(1, Streak.GetStreak());

        game.Start();
        game.WaitForHud();
        PlayLevel();
        game.WaitForBoard();
        Assert.Equal((0, 1), (without, OnBoard(AttributeType.BangPowerup)));
    }

    [Fact]
    public void The_longest_streak_brings_all_its_stage_and_is_lost_after_a_warning()
    {
        Start(WithStreak(5), now: Weekend);
        game.Tap(Button);
        game.Tap(game.WaitFor<WinstreakMetaView>().m_OpenButton);
        game.EnterLevel();
        // Read before "continue" is tapped, because the gift raises the count afterwards.
        var moves = Main.ui_panel.level_condition.Turns;
        game.Tap("continue");
        // The gift of a move flies to the label, and is counted while it vanishes there.
        var sky = game.World.Find<WinStreakGameEventController>().m_ViewParent;
        bool Flies() => game.World.FindAll<BoosterRewardUIView>().Exists(gift => gift.Transform.Parent == sky);
        // The gift must first be seen in flight; waiting only for its absence would succeed at
        // once, before it has appeared.
        game.WaitUntil(Flies);
        game.WaitUntil(() => !Flies());
        Assert.Equal(moves + 1, Main.ui_panel.level_condition.GetTurnsLableCount());
        game.WaitForBoard();
        Assert.NotEqual(0, OnBoard(AttributeType.Rainbow));

        Assert.Contains(Texts.UiEvents.Streak.Warning.Text, game.Lose());
        game.Tap("Streak");
        var tag = game.World.Find<WinStreakProgressShieldView>().m_Popup;
        // Half a second gives the popup time to show itself if it were going to; it must stay
        // hidden until the level is chosen again.
        game.Run(0.5f);
        Assert.False(tag.SceneObject.Active);
        game.Tap(game.WaitFor<WinstreakMetaView>().m_OpenButton);
        game.WaitUntil(() => tag.IsActive);
        // The game is dropped with the new level merely chosen, so the zero comes from the lost
        // level.
        game.Drop();
        game.Start();
        Assert.Equal(0, Streak.GetStreak());
    }

    [Theory]
    [InlineData("en"), InlineData("ar")]
    public void A_burning_flame_covers_the_pale_one_on_its_tag(string language)
    {
        Start(WithStreak(3), now: Weekend, language: language);
        game.TapPlay();
        var tag = game.WaitFor<WinStreakProgressShieldView>().m_shieldImage.SceneObject;
        // Picks the flames by sprite, so other images on the tag do not disturb the comparison of
        // their horizontal positions.
        float[] flames = [.. tag.FindAll<Image>().Where(image => image.Sprite == Art.Ui.Streak1 || image.Sprite == Art.Ui.Streak3).Select(image => image.Transform.Position.X)];
        Assert.Equal(2, flames.Length);
        Assert.Equal(flames[0], flames[1], 0.01f);
    }

    [Fact]
    public void Closing_the_game_after_a_move_ends_the_streak()
    {
        Start(WithStreak(3), now: Weekend);
        PlayLevel();
        game.WaitForBoard().BeginAny();
        game.Run(1);
        game.Start();
        Assert.Equal(0, Streak.GetStreak());
    }

    [Fact]
    public void A_level_that_is_closed_once_its_goals_are_reached_counts()
    {
        Start(WithStreak(2), now: Weekend);
        // No other event that counts the win saves the streak along with its own.
        DataManager<EventDataManager>.Data.GetEvent<FeedKittenEventData>().PushEventData(new() { enable = false });
        PlayLevel();
        game.WaitForBoard().BeginAny();
        game.Run(3);
        // The relaunch follows at once, with no frames run between, so the win has to be stored by
        // then: 2 becomes 3.
        Main.WinTheGame();
        game.Start();
        Assert.Equal(3, Streak.GetStreak());
    }

    [Theory]
    [InlineData("nothing")]
    [InlineData("home")]
    [InlineData("won level")]
    [InlineData("lost level")]
    public void A_weekend_that_ends_takes_the_streak_whatever_is_open_and_the_first_level_begun_in_the_next_counts(string open)
    {
        Start(WithStreak(2), now: Weekend);
        if (open is "nothing" or "home")
            game.WaitForHud();
        else
            PlayLevel();
        // For "nothing" the game is closed before the clock moves and started after it, so the
        // weekend ends unseen; in the other cases it ends while the game runs.
        if (open == "nothing")
            game.Drop();
        // Seven days lead to the same hour of the next weekend, so the event is on again but is a
        // new one.
        game.Clock.UtcNow += TimeSpan.FromDays(7);
        if (open == "nothing")
            game.Start();
        game.Run(1.5f);
        if (open == "won level")
            game.GoHome(game.Win());
        if (open is "nothing" or "won level")
        {
            game.Tap(game.WaitFor<WinstreakMetaView>().m_Window.m_CloseButton);
            game.WaitForHud();
            Assert.True(game.CanTap(Button));
        }
        // For "won level" this also shows that a win in a level begun last weekend adds nothing to
        // the new streak.
        Assert.Equal(0, Streak.GetStreak());

        if (open == "lost level")
        {
            game.Lose();
            game.Tap(game.World.Find<LosePanel>().ReplayWindow.m_PlayButton);
            game.WaitForScene(GAME_SCENE_INDEX);
        }
        else
            PlayLevel();
        game.GoHome(game.Win());
        Assert.Equal(1, Streak.GetStreak());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void In_a_home_that_stays_open_until_the_weekend_it_begins_and_the_first_win_counts(bool playsAtOnce)
    {
        var friday = Weekend.Date;
        Start(WithStreak(0), now: friday.AddMinutes(-10));
        game.WaitForHud();
        Assert.False(game.CanTap(Button));
        // Measured from the clock as it stands, because waiting for the home may already have used
        // some of the ten minutes.
        game.Skip(friday.AddMinutes(1) - game.Clock.UtcNow);
        if (!playsAtOnce)
            game.WaitUntil(() => game.CanTap(Button));
        PlayLevel();
        game.GoHome(game.Win());
        Assert.Equal(1, Streak.GetStreak());
    }

    [Theory]
    [InlineData("null")]
    [InlineData("""{ "start_level": 99 }""")]
    [InlineData("""{ "skin": "unknown" }""")]
    [InlineData("""{ "start_level": 99999999999 }""")]
    [InlineData("""{ "end_date": 99999999999999999 }""")]
    public void Without_usable_settings_the_home_goes_without_it(string settings)
    {
        // The cases are a JSON null, a start level above the save's 17, an unknown skin, a number
        // too large for 32 bits and a date beyond the range of DateTime. Errors are tolerated here
        // because the settings are bad on purpose.
        Start(WithStreak(2), $"\"winstreak\": {settings},", failsOnErrors: false, now: Weekend);
        game.WaitForHud();
        Assert.False(game.CanTap(Button));
    }

    [Fact]
    public void Its_dates_are_those_of_the_services_clock_however_wrong_the_devices_is()
    {
        _ = new World();
        var served = TimeHelper.Now.AddDays(-20);
        TimeHelper.SetNetTime(served);
        // By the device's clock this event ended 19 days ago, so a null refusal is possible only
        // if the served time is used.
        Assert.Null(WinStreakPresenter.Refusal(new WinstreakEventInfo
        {
            m_StartDate = served.AddDays(-1).DateTimeToUnixTimeStamp(),
            m_EndDate = served.AddDays(1).DateTimeToUnixTimeStamp(),
        }));
    }

    [Theory]
    [InlineData(-1, 0)]
    [InlineData(0, 0)]
    [InlineData(3, 1)]
    [InlineData(7, 2)]
    public void A_streak_reaches_the_highest_stage_not_above_it(int streak, int petards)
    {
        var model = new WinstreakEventModel { m_RewardsDictionary = { ["Petard"] = new SingleDynamiteReward() } };
        // Stage 5 is listed before stage 1, so the choice cannot lean on order: 3 reaches stage 1
        // and 7 reaches stage 5. "Unknown" has no entry in the rewards dictionary and must be left
        // out, or Single below would throw.
        model.UpdateInfo(new WinstreakEventInfo { Stages = new() { [5] = new() { ["Petard"] = 2, ["Unknown"] = 1 }, [1] = new() { ["Petard"] = 1 } } });
        Assert.Equal(petards, model.GetCurrentReward(streak)?.Single().Count ?? 0);
    }
}
