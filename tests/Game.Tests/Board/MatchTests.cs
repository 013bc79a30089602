/*
 * Checks how matches and moves are found on small boards written as text. FindAllChines gives the
 * matches that are there, BuildPossibleChainsMap those that one drag would make, and
 * PermissibleMove judges a single swap. Two tests hold cells with tweens to see when a search
 * waits for an animation and when it breaks it. The last one shuffles a board that has no move.
 */
using Engine;
using GameCore;

namespace Game.Tests.Board;

public class MatchTests
{
    public MatchTests() => TestBoard.NewWorld();

    [Theory]
    [InlineData("r r g", "")]
    [InlineData("r r r", "Horizontal Red [0,0][0,1][0,2]")]
    // The line's far end comes first; a crossing line's new points follow.
    [InlineData("r g b / r y g / r r r", "TType Red [2,0][2,1][2,2][0,0][1,0]")]
    [InlineData("g r b / r r r / b r g", "TType Red [1,0][1,1][1,2][0,1][2,1]")]
    // Right before left, and below before above.
    [InlineData("r r r / g b g / b b b", "Horizontal Blue [2,0][2,1][2,2] Horizontal Red [0,0][0,1][0,2]")]
    // Two bars joined by a third share its points.
    [InlineData("r r r / g b r / r r r", "TType Red [2,0][2,1][2,2][0,2][1,2] TType Red [0,0][0,1][0,2][1,2][2,2]")]
    public void Matches_are_lines_joined_where_they_cross(string board, string expected)
    {
        var table = TestBoard.Of(board.Replace('/', '\n'));
        var chains = table.PureColorSModule.FindAllChines();
        Assert.Equal(expected, string.Join(' ', chains.Select(chain => $"{chain.type} {chain.color} {string.Concat(chain.coordinates)}")));
    }

    [Fact]
    public void A_gem_on_its_way_ends_a_line_until_a_match_of_others_waits_for_it()
    {
        var table = TestBoard.Of("r r r r");
        var landing = Tween.After(1, () => { });
        table.AddTween(new TweenCell(new Point(0, 0), AnimationType.Drop, landing));
        // This must be asked before the search below, which ends the tween. The falling gem makes
        // no match of its own, but the three resting beside it do, so the search breaks its fall
        // and takes all four.
        Assert.False(table.PureColorSModule.HasAnyChain(new Point(0, 0)));
        Assert.Equal(4, table.PureColorSModule.FindAllChines().Single().Length);
        Assert.False(landing.IsActive);
    }

    [Fact]
    public void Breaking_an_animation_frees_every_cell_that_it_held()
    {
        var table = TestBoard.Of("g g g b r\nb y b y r\ny b y g r\nb y b y r");
        var both = Tween.After(1, () => { });
        // One tween holds the top of the red column and the middle of the green row. The three
        // reds below match without it, so the tween is broken, and that frees the green cell too.
        // Were it still held, the greens would be cut into two single gems and only the four reds
        // found.
        table.AddTween(new TweenCell(new Point(0, 4), AnimationType.Collapse, both));
        table.AddTween(new TweenCell(new Point(0, 1), AnimationType.Collapse, both));
        Assert.Equal([4, 3], table.PureColorSModule.FindAllChines().Select(chain => chain.Length));
    }

    [Theory]
    [InlineData("r g b y / g r r g / r b y b", "[0,0][1,0] [1,0][1,1][1,2], [1,1][0,-1] [0,0][1,0][2,0]")]
    // One drag makes both.
    [InlineData("r r g / g g r", "[1,2][-1,0] [0,0][0,1][0,2], [0,2][1,0] [1,0][1,1][1,2]")]
    public void Each_chain_that_a_drag_can_make_is_found_once(string board, string expected)
    {
        var moves = TestBoard.Of(board.Replace('/', '\n')).BuildPossibleChainsMap();
        // Each move reads as the gem dragged, its direction as an offset, and the points of the
        // match. "[0,0][1,0] [1,0][1,1][1,2]" drags the top left gem down into the row below.
        Assert.Equal(expected, string.Join(", ", moves.Select(move => $"{move.to_move}{move.move_direction} {string.Concat(move.all_points)}")));
    }

    [Fact]
    public void A_swap_is_allowed_when_it_matches_and_leaves_the_board_as_it_was()
    {
        var table = TestBoard.Of("r g r\ng r g");
        var before = table.Text();
        // Swapping the middle column makes a row of red above a row of green. The second swap
        // lines up only two of a colour, and the third leads off the board.
        Assert.True(table.PermissibleMove(new Point(0, 1), Direction.Down));
        Assert.False(table.PermissibleMove(new Point(0, 0), Direction.Right));
        Assert.False(table.PermissibleMove(new Point(0, 0), Direction.Up));
        Assert.Equal(before, table.Text());
    }

    [Fact]
    public void A_shuffled_board_has_a_move_and_no_ready_match()
    {
        var table = TestBoard.Of("""
            r g r g r
            b y b y b
            r g r g r
            b y b y b
            """);
        // The shuffle proves something only if the board really has no move to begin with.
        Assert.Empty(table.BuildPossibleChainsMap());
        var shuffle = table.PureColorSModule.Rebuild();
        Assert.NotEmpty(table.BuildPossibleChainsMap());
        Assert.False(table.Collapsable());
        // The two lists of the shuffle have to name the same cells in the same order.
        Assert.Equal(shuffle.behaviours.Select(gem => gem.coordinates), shuffle.create.Select(gem => gem.coordinates));
    }
}
