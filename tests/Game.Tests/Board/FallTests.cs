/*
 * Steps small tables by hand to check how gems fall, slide round holes and walls, enter at
 * spawners and pass through teleports. The constructor makes the world before each test case, and
 * TestBoard builds the table from text or from a list of stacks. StepResult then moves the gems
 * one step on and returns the moves, which Describe turns into text to compare. Where only the end
 * matters, a test steps until no moves come back and compares the board's text.
 */
using GameCore;
using GameCore.Modules;
using Attribute = GameCore.Attribute;

namespace Game.Tests.Board;

public class FallTests
{
    public FallTests() => TestBoard.NewWorld(TestBoard.Wall, TestBoard.Teleport);

    /// <summary>
    /// Writes each move as its start and end, joins the moves of one group without a space and the
    /// groups with one. Points read [row,column], so "[1,0][2,0][2,0][3,0] lands" is one gem that
    /// passes two rows in a single step and comes to rest. A step without moves gives an empty
    /// text.
    /// </summary>
    static string Describe(CollapseResult step) => string.Join(" ", step.moves.Select(group =>
        string.Concat(group.transactions.Select(move => $"{move.start}{move.end}")) + (group.isDroppingEnds ? " lands" : "")));

    [Fact]
    public void Falls_grow_faster_and_end_in_a_landing()
    {
        // The gem goes one row in the first step and two in the second, from row 1 to row 3, where
        // it lands. The third step has nothing left to move.
        var table = TestBoard.Of("r\n-\n-\n-");
        Assert.Equal("[0,0][1,0]", Describe(table.StepResult()));
        Assert.Equal("[1,0][2,0][2,0][3,0] lands", Describe(table.StepResult()));
        Assert.Empty(table.StepResult().moves);
        Assert.Equal("-\n-\n-\nr", table.Text());
    }

    [Fact]
    public void New_gems_enter_at_a_spawner_as_soon_as_the_one_before_has_gone_on()
    {
        // The size is given as columns, then rows: one column of three cells, with the spawner on
        // top. New gems start at row -1, above the board. While the first gem falls from row 0 to
        // row 2 the second already enters, and the third step brings the last one, so three steps
        // fill the column.
        var table = TestBoard.Of([new([new Attribute(AttributeType.Spawner)]), new(), new()], new Point(1, 3));
        Assert.Equal("[-1,0][0,0]", Describe(table.StepResult()));
        Assert.Equal("[0,0][1,0][1,0][2,0] lands [-1,0][0,0]", Describe(table.StepResult()));
        Assert.Equal("[0,0][1,0] lands [-1,0][0,0] lands", Describe(table.StepResult()));
        Assert.DoesNotContain('-', table.Text());
    }

    [Theory]
    [InlineData("r # g / b - b", "- # g / b r b")]
    [InlineData("- # g / b - b", "- # - / b g b")]
    [InlineData("- # - / b - b", "- # - / b - b")]
    public void An_empty_cell_below_a_hole_fills_from_the_upper_left_or_else_from_the_upper_right(string before, string after)
    {
        var table = TestBoard.Of(before.Replace('/', '\n'));
        // StepResult itself moves the gems, so the loop needs no body; it ends at the first step
        // that has no moves.
        while (table.StepResult().moves.Count > 0)
        { }
        // The board's text has no spaces at the ends of its rows, so here the separator is
        // replaced together with the spaces around it.
        Assert.Equal(after.Replace(" / ", "\n"), table.Text());
    }

    [Fact]
    public void A_wall_below_a_gem_makes_it_slide_and_lets_it_fall_once_it_is_gone()
    {
        var size = new Point(2, 2);
        var stacks = TestBoard.EmptyStacks(size);
        // The wall stands on the lower side of the top left cell. The gem can't go straight down
        // to [1,0], so it slides to [1,1] although the cell right below it is empty.
        stacks[0].AddAttribute(new Attribute(AttributeType.Wall) { SpecialDirection = Direction.Down });
        stacks[0].AddAttribute(new Attribute(AttributeType.PureColor));
        var table = TestBoard.Of(stacks, size);
        Assert.Equal("[0,0][1,1] lands", Describe(table.StepResult()));

        // The attribute is removed first and the table is then told which side of which cell is
        // open. A second gem in the same place now takes the straight way to [1,0].
        table[0, 0].attribute_group.RemoveAttribute(AttributeType.Wall);
        table.RemoveBlockers([new Point(0, 0)], [Direction.Down]);
        table[0, 0].attribute_group.AddAttribute(new Attribute(AttributeType.PureColor));
        Assert.Equal("[0,0][1,0] lands", Describe(table.StepResult()));
    }

    /// <summary>The places of a wall around the corner where a gem slides down beside another, to the cell under a hole.</summary>
    static readonly Dictionary<char, (Point Cell, Direction Side)> wallPlaces = new()
    {
        ['a'] = (new(0, 0), Direction.Right),
        ['b'] = (new(0, 1), Direction.Down),
        ['c'] = (new(0, 0), Direction.Down),
        ['d'] = (new(1, 0), Direction.Right),
    };

    /// <summary>One way leads over a and b, the other over c and d.</summary>
    [Theory]
    [InlineData("a", true), InlineData("b", true), InlineData("c", true), InlineData("d", true), InlineData("ab", true), InlineData("cd", true)]
    [InlineData("ac", false), InlineData("ad", false), InlineData("bc", false), InlineData("bd", false)]
    public void A_gem_slides_unless_walls_bar_both_ways_around_the_corner(string walls, bool slides)
    {
        // Each set of walls is tried four times: with the gem sliding to the right or to the left,
        // and with each wall on the near or on the far cell. The answer has to be the same.
        foreach (var isMirrored in (bool[])[false, true])
            foreach (var isOnFarCell in (bool[])[false, true])
            {
                var table = TestBoard.Of(isMirrored ? "# r\n- b" : "r #\nb -");
                // In a board of two columns the mirror image of column y is 1 - y. Right turns
                // into Left while Down stays, so place a, the right side of [0,0], becomes the
                // left side of [0,1].
                foreach (var (cell, side) in walls.Select(wall => wallPlaces[wall]))
                    Build(table, isMirrored ? new(cell.x, 1 - cell.y) : cell, isMirrored && side == Direction.Right ? Direction.Left : side, isOnFarCell);
                table.RemoveBlockers([default], [default]);
                // The other gem already lies in the bottom row, so the slide is the only move
                // there can be, and the count is 1 or 0.
                Assert.Equal(slides ? 1 : 0, table.StepResult().moves.Count);
            }
    }

    /// <summary>A wall between two cells may stand on either.</summary>
    static void Build(ImagineTable table, Point cell, Direction side, bool isOnFarCell)
    {
        // The far cell is the neighbour on that side and its wall faces back: the right side of
        // [0,0] becomes the left side of [0,1].
        var (place, facing) = isOnFarCell ? (cell + Point.FromDirection(side), Library.InverseDirection(side)) : (cell, side);
        table[place].attribute_group.AddAttribute(new Attribute(AttributeType.Wall) { SpecialDirection = facing });
    }

    [Fact]
    public void Gems_fall_through_a_teleport_one_after_the_other()
    {
        var size = new Point(2, 3);
        var stacks = TestBoard.EmptyStacks(size);
        // Stacks are listed column by column. With three rows, number 1 is [1,0], the entrance,
        // and number 3 is [0,1], the exit at the top of the second column.
        stacks[1].AddAttribute(new Attribute(AttributeType.Teleport) { SpecialTeleport = new(1, entrance: true) });
        stacks[3].AddAttribute(new Attribute(AttributeType.Teleport) { SpecialTeleport = new(1, entrance: false) });
        var table = TestBoard.Of(stacks, size, new TeleportImagineModule());
        table[0, 0].attribute_group.AddAttribute(new Attribute(AttributeType.PureColor, PureGemColors.Blue));
        table[1, 0].attribute_group.AddAttribute(new Attribute(AttributeType.PureColor, PureGemColors.Red));
        var steps = new List<string>();
        // The last of an empty list is null, not an empty text, so the loop starts; it stops once
        // a step without moves has been added, which is why the expected list ends with an empty
        // entry.
        while (steps.LastOrDefault() != "")
            steps.Add(Describe(table.StepResult()));
        // Red goes through first and blue follows one step behind. Red lands at [2,1], so blue,
        // coming down to [1,1], finds the cell below taken and slides to [2,0], the empty cell
        // under the entrance.
        Assert.Equal(["[1,0][0,1] [0,0][1,0]", "[0,1][1,1][1,1][2,1] lands [1,0][0,1]", "[0,1][1,1][1,1][2,0] lands", ""], steps);
    }

    [Fact]
    public void A_spawner_gives_its_queue_of_colours_first()
    {
        var spawner = new Attribute(AttributeType.Spawner) { special = "2|4" };
        var table = TestBoard.Of([new([spawner])], new Point(1, 1));
        // The query is lazy: both gems are drawn only when the next assertion reads it. The check
        // of what is left in the spawner's queue must therefore come after that one.
        var colors = Enumerable.Range(0, 2).Select(_ => table.GenerateAttribute(default).Single().ColorSubtype);
        Assert.Equal([PureGemColors.Blue, PureGemColors.Orange], colors);
        Assert.Equal("", table[0, 0].attribute_group.attributes.Single().special);
    }
}
