/*
 * Plays small boards through ScenePlayer and checks that turns, shuffles and selections settle
 * correctly when input or blasts come in between. Play builds a level from text with a fixed seed;
 * a test then drags, taps or strikes, lets world time run, and counts the table's events or looks
 * at its cells. Handlers must be attached before the action whose events they count. The running
 * times matter, because some checks are meant to fall in the middle of an animation.
 */
using System.Numerics;
using Content.Levels;
using Engine;
using GameCore;

namespace Game.Tests.Board;

/// <summary>Whatever the player's hand does meanwhile, a turn comes to its end, and the board is his again.</summary>
public class TurnTests
{
    // The blue gem in the middle makes a match when it goes up.
    const string Board = """
        b g b r # i
        r b r g r y
        g r g b y 1

        i = ice
        """;

    /// <summary>
    /// The 50 is the number of turns the level starts with; the test of the second tap expects to
    /// find it untouched.
    /// </summary>
    static ScenePlayer Play(string board) => new(new LevelText(1, 50, board).Build(), seed: 1);

    /// <summary>
    /// Floating views are left out; each other view must lie within 0.01 of its cell's position.
    /// </summary>
    static bool IsInPlace(RealCell cell) => cell.Views.All(view => !view.IsFloating || Vector3.Distance(view.Transform.Position, cell.Transform.Position) < 0.01f);

    /// <summary>
    /// Rows count from the top. The piece at 2, 0 is pushed over the lower edge, the one at 1, 4 up
    /// into the hole; 0, 5 is the ice itself, and 1, 5 pushes against it from below.
    /// </summary>
    [Theory]
    [InlineData(2, 0, Direction.Down), InlineData(1, 4, Direction.Up), InlineData(0, 5, Direction.Down), InlineData(1, 5, Direction.Up)]
    public void A_piece_that_butts_against_an_edge_a_hole_or_ice_does_not_hold_up_the_turn(int row, int column, Direction side)
    {
        var player = Play(Board);
        var ends = 0;
        player.Table.OnTurnEnd += () => ends++;
        player.Drag(new(1, 1), Point.Up);
        // The same drag is repeated before each step for five seconds, so that it meets the turn
        // at many different moments. The five seconds without input that follow give the board
        // time to come to rest.
        for (var end = player.World.Time.Now + 5; player.World.Time.Now < end; player.Step())
            player.Table.SlotDragged(player.Table[row, column], side);
        player.World.Run(5);
        // The count must be exactly one: the futile drags may neither keep the turn open nor end
        // one of their own.
        Assert.Equal((1, true), (ends, player.IsAtRest));
        Assert.DoesNotContain(player.Logic.listed_table, cell => cell.attribute_group.IsEmpty);
    }

    [Fact]
    public void A_refused_swap_ends_no_turn_and_starts_no_second_shuffle()
    {
        var player = Play("r g\nb y");
        var (lost, ended) = (0, 0);
        player.Table.NoPossibleMoves += () => lost++;
        player.Table.OnTurnEnd += () => ended++;
        // The pieces are back, and the swap's own call for a step is still to come.
        player.Table.SlotDragged(player.Table[0, 0], Direction.Right);
        player.World.Run(0.4f);
        player.Table.TurnEnds();
        player.World.Run(8.5f);
        Assert.Equal((0, 0), (lost, ended));
        // The event has to come between 8.5 and 9.1 seconds after TurnEnds, and only once, so its
        // time is checked along with its number. The refused swap still counts as no turn.
        player.World.Run(0.6f);
        Assert.Equal((1, 0), (lost, ended));
    }

    [Fact]
    public void A_shuffle_leaves_a_move_and_takes_nothing_from_the_board_however_many_there_were()
    {
        // Equal gems lie a knight's move apart.
        const string stuck = "r g b y o\nb y o r g\no r g b y\ng b y o r\ny o r g b";
        var player = Play(stuck);
        var (collapses, ends) = (0, 0);
        player.Table.OnCollapseStart += _ => collapses++;
        player.Table.OnTurnEnd += () => ends++;
        for (var shuffles = 1; shuffles <= 5; shuffles++)
        {
            // The shuffle before has left a board with a move, so each round lays out the stuck
            // one again. Set writes to the logical table alone, hence the ForceUpdate ahead of
            // TurnEnds.
            player.Logic.Set(stuck);
            player.Table.ForceUpdate();
            player.Table.TurnEnds();
            player.World.Run(3.2f);
            // Each shuffle adds one end of turn, while a shuffle that laid three equal gems in a
            // row would show up as a collapse.
            Assert.Equal((0, shuffles), (collapses, ends));
            Assert.NotEmpty(player.Logic.BuildPossibleChainsMap());
        }
    }

    [Fact]
    public void A_match_that_no_shuffle_can_break_up_is_taken_also_before_the_first_move()
    {
        // The shuffle dyes the gems, for there must be three of one colour.
        var player = Play("r g b");
        var collapses = 0;
        player.Table.OnCollapseStart += _ => collapses++;
        // In a single row of three cells, three gems of one colour are a match in whatever order
        // they lie. Nobody has moved yet, and still the match must be taken within the first
        // second.
        player.World.Run(1);
        Assert.Equal(1, collapses);

        player.Logic.Set("r g b");
        player.Table.ForceUpdate();
        player.Table.TurnEnds();
        player.World.Run(4);
        Assert.Equal(2, collapses);
    }

    [Fact]
    public void No_hint_is_given_while_a_turn_plays()
    {
        var player = Play(Board);
        player.Drag(new(1, 1), Point.Up);
        player.Table.SlotDragged(player.Table[2, 0], Direction.Down);
        player.Table.BlockTable(7);
        player.World.Run(5.25f);
        // A hint would show as a piece shifted within its cell, so each local position must be
        // zero at this moment.
        Assert.All(player.Table.ListedTable, cell => Assert.Equal(Vector3.Zero, cell.MoveTrans.LocalPosition));
    }

    [Fact]
    public void A_selected_power_up_that_falls_is_selected_no_more()
    {
        var player = Play("b g b\n1 b r\nr y g\ng r y");
        var powerup = player.Table[1, 0].GetMovableAttribute();
        var order = powerup.Get<SortingGroup>().Order;
        player.Tap(new(1, 0));
        player.World.Run(0.3f);
        // The changed sorting order is the sign that the tap has selected the piece; without this
        // check the comparison at the end could pass with nothing ever selected.
        Assert.NotEqual(order, powerup.Get<SortingGroup>().Order);

        // The blast takes the gem at the foot of column 0, so the red one drops from row 2 to 3
        // and the power-up from row 1 to 2.
        player.Table.Strike(player.Logic.PerformAction(InteractionType.Bang, [new Point(3, 0)]), [], []);
        player.World.Run(5);
        Assert.Same(powerup, player.Table[2, 0].GetMovableAttribute());
        Assert.Equal((order, 0), (powerup.Get<SortingGroup>().Order, player.Table.selectedCellSprite.Color.A));
    }

    /// <summary>What becomes of the gem that the glove's first tap has chosen.</summary>
    public static TheoryData<string, Action<ScenePlayer>> Losses => new()
    {
        { "bursts", player => Burst(player, new(1, 0)) },
        { "falls", player => Burst(player, new(3, 0)) },
        { "is shuffled", player => player.Table.ShowRebuild(null) },
    };

    /// <summary>
    /// Sets off a blast on one cell without a move by the player: PerformAction works it out on the
    /// logical table, and Strike takes the result over to the scene.
    /// </summary>
    static void Burst(ScenePlayer player, Point point) =>
        player.Table.Strike(player.Logic.PerformAction(InteractionType.Bang, [point]), [], []);

    [Theory, MemberData(nameof(Losses))]
    public void The_glove_forgets_a_gem_that(string happens, Action<ScenePlayer> happen)
    {
        var player = Play("b g b\ny b r\nr y g\ng r y");
        var turns = 0;
        player.Table.OnTurnStart += _ => turns++;
        player.Table.SpecialAction = SpecialActionType.Swap;
        player.Tap(new(1, 0));
        happen(player);
        player.World.Run(5);
        // Had the glove kept the first gem, this tap would be the second of a pair and start a
        // swap. It must count as a first tap, so that only the next one, on the neighbour at 1, 2,
        // starts a turn.
        player.Tap(new(1, 1));
        Assert.True(turns == 0, $"The glove swaps a gem that {happens}.");
        player.Tap(new(1, 2));
        Assert.Equal(1, turns);
    }

    [Fact]
    public void A_power_up_hears_a_double_tap_as_soon_as_its_cell_is_free()
    {
        // How frames fall on the animations' ends decides.
        for (var seed = 1; seed <= Rounds.Of(30, 300); seed++)
        {
            var random = new RandomSource((ulong)seed);
            var player = Play("r r y r\ng b r g\nb g g b");
            player.RunFrame = world => world.Step(random.Range(0.01f, 0.09f));
            // Lifting the red gem at 1, 2 puts four in a row at the top, which leaves a power-up
            // at 0, 2, the cell tapped below.
            player.Drag(new(1, 2), Point.Up);
            // The taps must come right after the frame in which the cell loses its last tween;
            // waiting longer would miss the moment that is tested.
            while (player.Logic.HasAnyTween(new(0, 2), false))
                player.Step();
            var turns = 0;
            player.Table.OnTurnStart += _ => turns++;
            player.Tap(new(0, 2));
            player.Tap(new(0, 2));
            Assert.True(turns == 1, $"It is deaf with the frames of seed {seed}.");
        }
    }

    [Fact]
    public void A_second_tap_on_a_power_up_that_goes_off_already_costs_no_move()
    {
        var player = Play("b g b\n1 b r\nr y g");
        player.Tap(new(1, 0));
        Burst(player, new(1, 0));
        // The first tap selected the power-up, so this one would complete a double tap and cost a
        // move if the piece still listened after the blast.
        player.Tap(new(1, 0));
        player.World.Run(3);
        Assert.Equal(50, LevelUIPanel.Instance.level_condition.Turns);
    }

    [Fact]
    public void A_booster_that_is_taken_during_a_shuffle_leaves_no_gem_between_cells()
    {
        var player = Play(Board);
        player.Tap(new(1, 1));
        player.Table.ShowRebuild(null);
        // The gems are on their way.
        player.World.Run(2.4f);
        // Guards the test itself: if all gems were in place by now, the cancel below would prove
        // nothing.
        Assert.False(player.Table.ListedTable.TrueForAll(IsInPlace));
        MainController.instance.Item_OnCancel();
        player.World.Run(1);
        Assert.All(player.Table.ListedTable, cell => Assert.True(IsInPlace(cell), $"{cell.coordinates}"));
    }
}
