using System.Numerics;
using Content.Levels;
using GameCore;
using GameCore.Modules;

namespace Game.Tests.Board;

/// <summary>Target tiles, what lies under them, and the carts that lay them; and layouts that no large object can have.</summary>
public class LargeTests
{
    [Theory]
    [InlineData("target 3 + red", Hit.Match, "Target 2")]
    [InlineData("target + red", Hit.Match, "")]
    [InlineData("target + red", Hit.Splash, "PureColor + Target 1")]
    [InlineData("target 2 + red", Hit.Blast, "Target 1")]
    [InlineData("target 2 + red", Hit.Rainbow, "Target 1")]
    [InlineData("target 2 + red", Hit.TwoRainbows, "Target 1")]
    [InlineData("target + red", Hit.Hammer, "")]
    [InlineData("target + ice + red", Hit.Blast, "PureColor + Target 1")]
    public void A_tile_wears_with_what_happens_on_it(string phrase, Hit hit, string left) => Assert.Equal(left, Trial.After(phrase, hit));

    public static MatrixTheoryData<string, int, bool> Sizes => new(["statue", "firework-box"], [1, 2, 3, 4], [true, false]);

    [Theory, MemberData(nameof(Sizes))]
    public void What_is_buried_covers_its_cells_and_comes_out_with_its_last_tile(string word, int width, bool stands)
    {
        var (rows, columns) = stands ? (2 * width, width) : (width, 2 * width);
        var board = Enumerable.Repeat(new string('S', columns).PadRight(8, '#'), rows).Concat(Enumerable.Repeat("BBBBBBBB", 5));
        using var trial = new Trial(string.Join('/', board), $"S = {word} + target; B = block; goal: statue 9");
        var (table, last) = (trial.Player.Table, new Point(rows - 1, columns - 1));
        var picture = trial.Player.World.Find<BuriedRealAttribute>().m_Picture.Bounds;
        Assert.True(Vector3.Distance(picture.Center, (table[0, 0].Transform.Position + table[last].Transform.Position) / 2) < 0.01f);
        Assert.True(Vector3.Distance(picture.Size, new Vector3(columns, rows, 0) * table.CellSize) < 0.05f);

        trial.Bang([.. trial.Cells(AttributeType.Target).Where(point => point != last)]);
        Assert.Equal((0, 40), (Trial.Progress, trial.Cells(AttributeType.Block).Count));

        trial.Bang(last);
        Assert.Equal(word == "statue" ? (1, 40) : (0, 40 - rows * columns), (Trial.Progress, trial.Cells(AttributeType.Block).Count));
        Assert.Empty(trial.Player.World.FindAll<Projectile>(inactiveToo: true));
    }

    [Theory]
    [InlineData("red", "")]
    [InlineData("red + chain", "Chain 1 + PureColor")]
    [InlineData("cube", "RubikCube 1")]
    public void A_statue_takes_loose_gems_along_also_where_no_goal_asks_for_it(string piece, string left)
    {
        using var trial = new Trial("S S | T X", $"S = statue; T = target 2; X = {piece}");
        Assert.Single(trial.Bang(new Point(0, 0)).Cells(AttributeType.Statue));
        Assert.Empty(trial.Bang(new Point(0, 0)).Cells(AttributeType.Statue));
        Assert.Equal(left, trial[0, 1]);
    }

    [Fact]
    public void A_board_without_statues_draws_one_of_the_layouts()
    {
        TestBoard.NewWorld();
        Assert.Equal([new Point(0, 0), new Point(1, 1)], Enumerable.Range(0, 20).Select(_ => AnchorOn(". .\n. .")).Distinct().OrderBy(point => point.x));
        Assert.Equal(new Point(1, 0), AnchorOn(". .\nS S"));

        static TableCarcase Layout(string board) => new LevelText(1, 9, $"{board}\n\nS = statue").Build().SerrializedTable;

        static Point AnchorOn(string board)
        {
            var stored = new StatueImagineModule { layouts = [Layout("S S\n. ."), Layout(". S\n. S")] }.Serrialize();
            var table = new ImagineTable(Layout(board), [new PureColorImagineModule(), RuleModules.Read(stored)]);
            return table.CellsWith(AttributeType.Statue).Single().coordinates;
        }
    }

    // ---- carts

    const string Yard = "------- / ------- / ------- / --CC--- / --CC--- / ------- / BBBBBBB";

    static string Tiles(Trial trial, int rows, int columns)
    {
        string TileAt(int row, int column) => trial.Stack(new Point(row, column)).Find(tile => tile.type == AttributeType.Target)?.durability.ToString() ?? "-";
        string Row(int row) => string.Concat(Enumerable.Range(0, columns).Select(column => TileAt(row, column)));
        return string.Join(" / ", Enumerable.Range(0, rows).Select(Row));
    }

    static string Statues(Trial trial) => string.Join(' ', trial.Player.Logic.GetModule<StatueImagineModule>().statues.Select(one => $"{one.Rows}x{one.Columns}"));

    [Fact]
    public void A_cart_loses_one_point_to_a_collapse_and_in_the_end_lays_its_pattern()
    {
        using var trial = new Trial(Yard, "C = cart 2; B = bushes");
        trial.Bang([.. trial.Cells(AttributeType.TargetCart)]);
        Assert.Equal("TargetCart 1", trial[4, 2]);

        trial.Bang(new Point(3, 3));
        Assert.Empty(trial.Cells(AttributeType.TargetCart));
        Assert.Equal("------- / -1111-- / 122221- / 122221- / 122221- / 122221- / -------", Tiles(trial, 7, 7));
    }

    /// <summary>Cells that look empty, and that nothing fills, look like a fault.</summary>
    [Fact]
    public void A_cart_fills_its_cells_to_the_last()
    {
        TestBoard.NewWorld();
        var cart = (TargetCartRealAttribute)AttributeManager.Data.GetData(AttributeType.TargetCart).module.DefaultAttribute;
        Assert.All(cart.m_durabilitySprites, picture => Assert.InRange(picture.Trimmed.Height / picture.Size.Y, 0.85f, 1));
    }

    [Theory]
    [InlineData(Yard, "", "4x2 4x2")]
    [InlineData(Yard, "big 1 small 2", "4x2 2x1 2x1")]
    [InlineData(Yard, "small 1", "2x1")]
    [InlineData("CC-- / CC--", "big 3", "2x4")]
    [InlineData("CC- / CC-", "big 2 small 9", "2x1 2x1 2x1")]
    [InlineData("CC-- / CC##", "small 9", "2x1 2x1 1x2")]
    public void A_cart_builds_the_statues_that_find_room(string board, string load, string built)
    {
        using var trial = new Trial(board, $"C = cart {load}; B = bushes");
        Assert.Equal(built, Statues(trial.Bang(trial.Cells(AttributeType.TargetCart)[0])));
    }

    [Fact]
    public void Carts_thicken_tiles_that_are_there_and_those_of_each_other_up_to_three_layers()
    {
        using var trial = new Trial("CCDD- / CCDD- / ab---", "C D = cart small 1; a = target + block; b = target 3 + block");
        trial.Bang(new Point(0, 0), new Point(0, 2));
        Assert.Equal("33322 / 33322 / 33322", Tiles(trial, 3, 5));
    }

    [Theory, InlineData("* r r C C / b P y C C", 1, 1, "Statue"), InlineData("* r y C C / b g P C C", 1, 2, "PureColor + Target 1")]
    public void A_tile_that_a_primer_hits_as_the_cart_lays_it_looks_as_worn_as_it_is(string board, int row, int column, string left)
    {
        using var trial = new Trial(board, "P = primer + red; C = cart 1");
        Assert.Equal(left, trial.Drag(0, 0, Point.Right)[row, column]);
    }

    // ---- what is refused

    [Theory]
    [InlineData("XXX / ...", "statue", null, "Statue 1 at [0,0] has 3 cells in 1 rows and 3 columns; it must be 1 by 2")]
    [InlineData("XXXXXXXX / ........", "firework-box", null, "has 8 cells in 1 rows and 8 columns")]
    [InlineData("XX.X / ...X", "statue", "x", "Statue 0 at [0,0] has 4 cells")]
    [InlineData("XX. / X..", "cart", null, "it must be 2 by 2")]
    [InlineData("XX.XX / XX.XX", "fridge", "", "Refrigerator 0 at [0,0] has 8 cells")]
    [InlineData("XX. / XX.", "boombox red", "1:1:Pink", "must want 1 to 6 colours")]
    [InlineData("XX. / X..", "blanket red 3", null, "it must be an oblong")]
    [InlineData("XX. / ...", "blanket red 3", """{"array":{"Id":3}}""", "must want gems of 1 to 4 colours")]
    [InlineData("XX. / ...", "blanket red 3", """{"array":{"Targets":[{"color":9,"count":2}]}}""", "must want gems of 1 to 4 colours")]
    [InlineData("X.. / ...", "roller up 3", "7:True", "needs a side")]
    [InlineData("X.. / ...", "fireworks garden", null, "a colour that none come in")]
    public void A_wrong_footprint_or_a_broken_text_is_named(string board, string phrase, string special, string fault)
    {
        TestBoard.NewWorld();
        var level = new LevelText(1, 9, $"{board.Replace('/', '\n')}\n\nX = {phrase}").Build();
        var type = new Phrase(phrase).Kind.Type;
        foreach (var element in level.SerrializedTable.AttributeTable.SelectMany(stack => stack.attributes).Where(element => element.type == type))
            element.special = special ?? element.special;
        Assert.Contains(fault, LevelCheck.FindFault(level));
    }
}
