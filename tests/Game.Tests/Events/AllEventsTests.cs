/*
 * Plays the game without a screen from prepared saves in which many events run at once, and checks
 * that they leave each other room in the hud, on the board and in the windows after a win or a
 * loss. The first test is one long session: SeeEverything clears the way until the home is quiet,
 * EnterFloor starts a level of the tower, and each check builds on the state that earlier steps
 * left. The second keeps tapping one spot to see that an invitation stays on top.
 */
using System.Numerics;
using Content;
using DataManagement;
using Engine;
using Game.App;
using Game.Events;
using Game.Ui;
using GameCore;
using Velmora.BirdCollect;
using Velmora.TowerOfChampions.View;
using static Game.App.BaseSceneController;

namespace Game.Tests.Events;

/// <summary>The service's own settings, a player who is in the midst of everything, and a screen of 4:3.</summary>
public sealed class AllEventsTests : IDisposable
{
    HeadlessGame game;

    static FeedKittenEventData Kitten => DataManager<EventDataManager>.Data.GetEvent<FeedKittenEventData>();

    public void Dispose() => game?.Dispose();

    [Fact]
    public void Each_has_its_own_place_in_the_hud_its_share_of_a_win_and_its_warning_before_a_loss()
    {
        game = new HeadlessGame { Size = (1024, 768), Save = WinStreakTests.WithStreak(4) + TowerTests.OnFloor(4) };
        // Set before Start, so that the game already finds the weekend when it begins.
        game.Clock.UtcNow = EventPlay.Weekend;
        game.Start();
        SeeEverything();
        // "Closes in" stands over the contest's button, and this is the lowest screen.
        game.World.Resize(1280, 720);
        // The areas are read only after a step, so that the layout can follow the new size.
        game.Step();
        var columns = game.World.FindAll<Interfaces.Meta.EventInterfacePart>();
        var rooms = game.Buttons().Find(button => button.Name == "Go");
        Assert.All(columns, column => Assert.True(Area(column).Min.Y > Area(rooms).Max.Y));
        game.World.Resize(1024, 768);

        LeaderboardEventData.Stored.Points.Earn(100, default);
        LeaderboardEventData.Stored.SendAccumulatedScoreOrRegistration();
        Kitten.AppendProgress(5);
        BirdCollectionHandler.BirdEventData.BirdStatus = BirdStatus.WaitFeed;
        SeeEverything();

        var hud = game.World.Find<Game.Ui.InterfaceController>().SceneObject;
        // Several buttons can sit on one object and would count as overlapping each other, so one
        // is kept for each object.
        var buttons = game.Buttons().DistinctBy(button => button.SceneObject).Where(button => button.SceneObject.IsWithin(hud)).ToList();
        var events = buttons.FindAll(button => columns.Exists(column => button.SceneObject.IsWithin(column.SceneObject)));
        Assert.InRange(events.Count, 5, 7);
        // Each event's button is held against all the hud's buttons, not just those of other
        // events; two events that overlap are listed twice, once in each order.
        Assert.Empty(from a in events from b in buttons where a != b && Overlap(a, b) select $"{a} and {b}");

        Assert.Empty(HitMap.LetThrough(game));

        EnterFloor();
        Assert.All([AttributeType.BangPowerup, AttributeType.EventAttribute], kind => Assert.NotEqual(0, WinStreakTests.OnBoard(kind)));
        game.Collect<HolidayGameEventController>();
        var window = game.Win();
        // The first set is the least that must be there; further gifts don't fail the test.
        Assert.Superset(new HashSet<string> { "ui/icon-feed", "ui/icon-crystal", "ui/pre-rocket", "icon" }, window.Gifts.Select(gift => gift.IconSprite.Name).ToHashSet());
        Assert.True(game.Shows("6/10") && game.Shows(Texts.UiEvents.Toc.Winscreen.Up.Text));
        game.GoHome(window);
        SeeEverything();

        EnterFloor();
        game.Collect<LeaderboardGameController>();
        Assert.Equal(3, game.Lose().Distinct().Count());
    }

    /// <param name="level">The contest invites to the first, and the winter's room to the second.</param>
    [Theory]
    [InlineData(18), InlineData(19)]
    public void Who_clicks_on_through_an_invitation_is_led_nowhere(int level)
    {
        game = new HeadlessGame { Save = PreparedSave.AtLevel(level) }.Start();
        var speech = new Vector2(640, 145);
        WindowManager.Window invitation = null;
        game.WaitUntil(() =>
        {
            game.TapAt(speech);
            game.Run(0.4f);
            return (invitation = game.World.Find<WindowManager>()?.PeekWindow()) != null;
        }, "the invitation");
        // One more tap on the same spot, as from a player who hasn't noticed the window yet; it
        // must neither close the invitation nor open something over it.
        game.TapAt(speech);
        game.Run(1);
        Assert.Same(invitation, game.World.Find<WindowManager>().PeekWindow());
    }

    static Bounds Area(Component part) => Bounds.Around(part.SceneObject.Rectangle.LocalRect, part.Transform);

    static bool Overlap(Selectable a, Selectable b)
    {
        var (one, other) = (Area(a), Area(b));
        // Two areas overlap when their centres are closer than half their summed sizes on both
        // axes. Two buttons 100 wide with centres 100 apart only touch, which is allowed; at 90
        // they overlap if their heights do too.
        var (apart, reach) = (one.Center - other.Center, (one.Size + other.Size) / 2);
        return Math.Abs(apart.X) < reach.X && Math.Abs(apart.Y) < reach.Y;
    }

    /// <summary>Goes through all that steps before the player, until the home has been quiet for a while.</summary>
    void SeeEverything()
    {
        var quietSince = game.World.Time.RealNow;
        game.WaitUntil(() =>
        {
            // Quiet means the home scene with no managers left for more than 2 seconds on end;
            // anything else starts the count again below.
            if (game.Scene == META_SCENE_INDEX && game.World.Find<ManagersController>().IsEmpty)
                return game.World.Time.RealNow - quietSince > 2;
            quietSince = game.World.Time.RealNow;
            if (game.FollowGuidance())
                return false;
            game.Run(0.5f);
            var within = game.Buttons();
            // A button that closes is preferred, since the first in the list might lead deeper in.
            // With no button at all, nothing is tapped and the next round looks again.
            if ((within.Find(button => button.Name is "Close" or "Anywhere") ?? within.FirstOrDefault()) is { } way)
                game.TapAt(game.PixelOf(way.SceneObject).Value);
            return false;
        }, "a quiet home", 120);
    }

    void EnterFloor()
    {
        game.Tap("Tower button");
        // The view can be found before it is ready, so the play button is tapped only once the
        // tower is on top and no longer busy.
        var tower = game.Until(() => game.World.Find<TowerOfChampionsView>() is { IsOnTop: true, IsBusy: false } shown ? shown : null, "the tower");
        game.Tap(tower.m_PlayButton);
        game.EnterLevel();
        game.WaitForBoard();
    }
}
