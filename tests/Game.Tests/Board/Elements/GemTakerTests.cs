/*
 * Checks how cleared gems are shared out among boom boxes, blankets, rollers and the goal. The
 * tests write small boards as text, with a slash between rows and letters bound to phrases, act on
 * them through Trial and compare what the takers still want. Positions give the row first, then
 * the column. Match and Wanted serve the tests that need the same red match or the blankets' open
 * counts. The last test plays seeded games and balances the reds cleared against those received.
 */
using System.Numerics;
using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;

namespace Game.Tests.Board;

/// <summary>Boom boxes, blankets and rollers: all three want the gems that are cleared.</summary>
public class GemTakerTests
{
    /// <summary>Matches the three red gems of the lower row.</summary>
    static Trial Match(Trial trial) => trial.Drag(0, 0, Point.Down);

    /// <summary>
    /// A target that has come down to 0 is still listed while its blanket waits for another one. A
    /// finished blanket drops out of the text, so an empty result means that no blanket is left.
    /// </summary>
    static string Wanted(Trial trial) => string.Join(" / ", trial.Player.Logic.GetModule<BlanketImagineModule>().Blankets.Values
        .Select(blanket => string.Join(' ', blanket.Targets.Select(target => target.count))));

    // ---- boom boxes

    [Theory]
    [InlineData("red red red blue", "Red,Blue")]
    [InlineData("blue red", "Blue")]
    [InlineData("blue green", "Blue,Green")]
    public void A_boom_box_loses_a_colour_to_each_gem_that_is_matched_beside_it(string colors, string left)
    {
        // The drag swaps r and b in the first column, so the lower row reads r r r. Only the gems
        // at [1,1] and [1,2] touch the box, which is why three reds become one and not none.
        using var trial = new Trial("r g y / b r r / # X X / # X X", $"X = boombox {colors}");
        Assert.Equal(left, BoomboxInfo.ListToString(Match(trial).Player.Logic.GetModule<BoomBoxImagineModule>().BoomBoxes[0].Colors));
    }

    [Fact]
    public void A_blast_does_nothing_to_a_boom_box()
    {
        using var trial = new Trial("r r / X X / X X", "X = boombox red");
        Assert.Equal(4, trial.Use(SpecialActionType.Torpedo, new Point(0, 0)).Cells(AttributeType.BoomBox).Count);
    }

    [Theory]
    [InlineData("g r y b / r b r r / X X Y Y / X X Y Y", false)]
    [InlineData("* r y b / g b r r / Y Y X X / Y Y X X", true)]
    public void The_last_colour_blasts_the_board_leaves_no_power_up_and_spares_a_second_box(string board, bool byRainbow)
    {
        // The first board lines up four reds, the second sends a rainbow onto a red. Either way X
        // gets its only red and bursts, and C, far from the match, shows that the blast reaches
        // the whole board.
        using var trial = new Trial($"{board} / C C C C", "X = boombox red; Y = boombox red red red; C = block 2; goal: boombox 5");
        _ = byRainbow ? trial.Drag(0, 0, Point.Right) : trial.Drag(0, 1, Point.Down);

        // The burst counts once towards the goal, not once per cell. The four cells that remain
        // are those of Y.
        Assert.Equal((1, 4, "Block 1"), (Trial.Progress, trial.Cells(AttributeType.BoomBox).Count, trial[4, 0]));
        // Y must still want all three reds, although in the first board two of the matched gems
        // lie right above it.
        Assert.Equal(3, trial.Player.Logic.GetModule<BoomBoxImagineModule>().BoomBoxes.Sum(box => box.Colors.Count));
        Assert.DoesNotContain(trial.Player.Logic.AttributeTable, stack => stack.HasAttributes(AttributeType.PureColor, AttributeType.BangPowerup, AttributeType.Rainbow));
    }

    [Fact]
    public void A_box_that_bursts_as_two_rainbows_meet_clears_the_board_once()
    {
        using var trial = new Trial("* * y b / r r g # / X X # # / X X # #", "X = boombox red; goal: red 9");
        trial.Then(() =>
        {
            var lastOfMatch = trial.Player.Table[1, 2];
            // Turning the green gem red completes three reds above the box without a move. It has
            // to come before the drag, so that the match and the two rainbows are under way
            // together.
            trial.Player.Table.ReplaceAttribute(lastOfMatch, out _, out _, new(AttributeType.PureColor, PureGemColors.Red));
            trial.Player.Drag(new(0, 0), Point.Right);
        });
        // Each of the three reds counts once; a second clearing of the same gems would push the
        // count above 3.
        Assert.Equal((3, 0), (Trial.Progress, trial.Cells(AttributeType.BoomBox).Count));
    }

    // ---- blankets

    [Theory]
    [InlineData(Hit.Match), InlineData(Hit.Splash), InlineData(Hit.Blast), InlineData(Hit.Rainbow), InlineData(Hit.TwoRainbows), InlineData(Hit.Torpedo)]
    public void Nothing_reaches_what_lies_under_a_blanket(Hit hit) => Assert.Equal("Blanket 5 + PureColor", Trial.After("blanket magenta 5 + red", hit));

    /// <summary>
    /// Three reds are cleared each time. With "red 2 blue 1" and "red 4" the first blanket takes
    /// two and still lists 0 beside its blue 1, and the second takes the third gem: 0 1 / 3. With
    /// "red 2" and "blue 1" the first is finished and gone, nobody wants the third red, and the
    /// goal gets it.
    /// </summary>
    [Theory]
    [InlineData("red 5", "blue 5", "2 / 5", 0)]
    [InlineData("red 2 blue 1", "red 4", "0 1 / 3", 0)]
    [InlineData("red 2 red 2", "blue 1", "0 1 / 1", 0)]
    [InlineData("red 2", "blue 1", "1", 1)]
    [InlineData("red 1 red 1", "red 1", "", 0)]
    public void Blankets_take_gems_in_their_order_and_leave_the_rest_to_the_goal(string first, string second, string wanted, int counted)
    {
        using var trial = new Trial("r g y # A # B / b r r # A # B", $"A = blanket {first}; B = blanket {second}; goal: red 9");
        // The tuple is evaluated from left to right, so the match has been played before Progress
        // is read.
        Assert.Equal((wanted, counted), (Wanted(Match(trial)), Trial.Progress));
    }

    [Theory]
    [InlineData(1, 1), InlineData(1, 4), InlineData(4, 1), InlineData(2, 3), InlineData(5, 5)]
    public void A_blanket_of_any_size_covers_its_cells_and_frees_them_all(int rows, int columns)
    {
        var board = Enumerable.Range(0, rows).Select(row => $"{(row == 0 ? 'r' : '#')} # {new string('A', columns)}");
        using var trial = new Trial(string.Join('/', board), "A = blanket red 1 + cube");
        var fabric = trial.Player.World.Find<BlanketRealAttribute>().m_Fabric.Bounds;
        var table = trial.Player.Table;
        // The blanket starts at column 2, so its lower left cell is [rows - 1, 2] and its upper
        // right one [0, columns + 1].
        Assert.True(Vector3.Distance(fabric.Min, table[rows - 1, 2].bounds.Min) < 0.02f);
        Assert.True(Vector3.Distance(fabric.Max, table[0, columns + 1].bounds.Max) < 0.02f);
        var patch = trial.Player.World.Find<BlanketTargetRenderer>().SceneObject.Find<SpriteRenderer>().Bounds.Size.X / table.CellSize;
        Assert.InRange(patch, 0.36f * Math.Min(rows, columns), Math.Min(rows, columns));
        Assert.Empty(trial.Bang(new Point(0, 0)).Cells(AttributeType.Blanket));
    }

    [Theory]
    [InlineData("4:True", "Blue 7")]
    [InlineData("""{"array":{"Id":3,"Targets":[{"color":0,"count":2},{"isColored":true,"color":3,"count":5}]}}""", "Yellow 5, Green 2")]
    [InlineData("", null)]
    public void A_blanket_reads_old_texts_and_draws_free_colours_from_the_gems(string special, string wanted)
    {
        TestBoard.NewWorld();
        var level = new LevelText(1, 9, "A\n\nA = blanket red 1; gems: green").Build();
        // The element is swapped before the table is built, because the blankets are read from it
        // there. In the first case the count 7 and the colour Blue come from the element itself.
        // In the second, the target without isColored becomes Green, the only gem of the level,
        // and is listed after the coloured one.
        level.SerrializedTable[0, 0].attribute_group.attributes[0] = new(AttributeType.Blanket, 7, (int)PureGemColors.Blue) { special = special };
        var table = new ImagineTable(level.SerrializedTable, level.modules.Select(RuleModules.Read));
        var blanket = table.GetModule<BlanketImagineModule>().Blankets.Values.SingleOrDefault();
        Assert.Equal(wanted, blanket is null ? null : string.Join(", ", blanket.Targets.Select(target => $"{target.color} {target.count}")));
        Assert.Equal(wanted is not null, table[0, 0].attribute_group.HasHidden());
    }

    // ---- rollers

    [Theory]
    [InlineData("up", "[0,4] [1,4]")]
    [InlineData("right", "[2,5] [2,6]")]
    [InlineData("down", "[3,4]")]
    [InlineData("left", "[2,0] [2,2] [2,3]")]
    public void A_full_roller_hits_its_line_to_the_edge(string side, string hit)
    {
        using var trial = new Trial("r # B B B B B / # # B B B B B / B # B B R B B / B # B B B B B", $"R = roller {side} 1 red; B = block 2");
        trial.Bang(new Point(0, 0));
        // Blocks start with two layers, so "Block 1" marks those that were hit. To the left the
        // roller passes the # at [2,1] and still reaches [2,0].
        Assert.Equal(hit, string.Join(' ', trial.Cells(AttributeType.Block).Where(point => trial[point.x, point.y] == "Block 1")));
        Assert.Empty(trial.Cells(AttributeType.Roller));
    }

    [Theory]
    [InlineData("red", "")]
    [InlineData("ice 3 + red", "")]
    [InlineData("chain 2 + red", "")]
    [InlineData("goo 2 + red", "Goo 1")]
    [InlineData("target 2 + red", "Target 1")]
    [InlineData("bomb", "")]
    [InlineData("rainbow", "")]
    [InlineData("blanket blue 3 + red", "Blanket 3 + PureColor")]
    [InlineData("roller up 3 blue", "Roller 3")]
    public void A_roller_goes_through_all_that_gives_way(string phrase, string left)
    {
        using var trial = new Trial("g # # # / # # # # / # # # # / # X R #", $"R = roller left 1 green; X = {phrase}");
        Assert.Equal(left, trial.Bang(new Point(0, 0))[3, 1]);
    }

    [Fact]
    public void A_roller_that_faces_the_edge_just_goes_and_sets_off_no_rainbow_elsewhere()
    {
        using var trial = new Trial("* # g # b / # # # # # / # # # # R", "R = roller down 1 green");
        trial.Bang(new Point(0, 2));
        Assert.Equal(("Rainbow", "PureColor", ""), (trial[0, 0], trial[0, 4], trial[2, 4]));
    }

    [Theory, InlineData("roller red right 9", "Roller 6"), InlineData("blanket red 9 + blue", "Blanket 6 + PureColor")]
    public void Gems_that_a_primer_sets_off_still_fly_to_their_taker(string taker, string left)
    {
        using var trial = new Trial("P g y # T / b r r # #", $"P = primer + red; T = {taker}").Drag(0, 0, Point.Down);
        Assert.Equal(left, trial[0, 4]);
    }

    [Fact]
    public void What_one_roller_clears_fills_the_next()
    {
        // The green gem sends A left through two blue gems, which are just what B needs. B then
        // runs left through the two cubes, hence a progress of 2.
        using var trial = new Trial("g # # # / # # # # / b b A # / # # # # / C C B #", "A = roller left 1 green; B = roller left 2 blue; C = cube; goal: cube 9");
        trial.Bang(new Point(0, 0));
        Assert.Equal((0, 2), (trial.Cells(AttributeType.Roller).Count, Trial.Progress));
    }

    // ---- together

    [Theory]
    [InlineData("red red blue", 4, "Roller 1", "Roller 4", "9")]
    [InlineData("red red blue", 2, "PureColor", "Roller 3", "9")]
    [InlineData("red red", 4, "Roller 4", "Roller 4", "5")]
    public void Rollers_are_served_before_blankets_but_get_nothing_of_a_burst(string box, int needs, string first, string second, string blanket)
    {
        // Without a burst the rollers take the three matched reds: 4 - 3 leaves 1, or with a need
        // of 2 the third red goes on to S, 4 - 1 = 3. When the box bursts, both rollers keep their
        // 4, and the blanket takes the matched three and the loose red at [2,4]: 9 - 4 = 5.
        using var trial = new Trial("r g y # # # # / b r r # # # # / # X X # r # L / # X X # # R S",
            $"X = boombox {box}; R = roller down {needs} red; S = roller down 4 red; L = blanket red 9");
        Match(trial);
        Assert.Equal((first, second, blanket), (trial[3, 5], trial[3, 6], Wanted(trial)));
    }

    [Fact]
    public void Each_cleared_gem_goes_to_one_taker_or_to_the_goal_however_quickly_one_plays()
    {
        const string board = """
            . . . . . . . . .
            . * * . . 2 . F .
            R . . . . . . . .
            . . . X X . . . S
            . 2 . X X . 3 . .
            A A . . . . . B B
            A A . . T . . B B

            X = boombox red green blue; F = fireworks; A = blanket red 12 any 6; B = blanket red 30
            R = roller right 6 red; S = roller left 15 red; T = roller up 9
            gems: red green blue yellow; goal: red 9999
            """;
        using var watch = new BoardWatch();
        for (var seed = 1; seed <= Rounds.Of(4, 150); seed++)
        {
            var player = watch.Enter(new LevelText(10, 1000, board).Build(), seed, $"seed {seed}");
            var (cleared, asked) = (0, Asked());
            // Reds that go into the making of a rainbow are left out, since they reach neither a
            // taker nor the goal.
            player.Table.OnCollapseStart += collapse => cleared += collapse.Of(AttributeType.PureColor, ReactionType.Destroy)
                .Count(gem => gem.performed_attribute.ColorSubtype == PureGemColors.Red && gem.tip != RainbowModule.RainbowCreateKey);
            watch.PlayQuickly(12);
            // What the takers no longer ask for, plus what the goal counted, must equal the reds
            // cleared. If they asked for 63 at first and for 50 now, and the goal has 4, then 17
            // were cleared. The seed is in the tuple so that a failure names its game.
            Assert.Equal((seed, cleared), (seed, asked - Asked() + Trial.Progress));

            // Finished takers are gone from the table and add nothing, which is the same as asking
            // for 0.
            int Asked() => player.Logic.GetModule<BlanketImagineModule>().Blankets.Values.SelectMany(blanket => blanket.Targets)
                    .Where(target => target.color == PureGemColors.Red).Sum(target => target.count)
                + player.Logic.CellsWith(AttributeType.Roller).Select(cell => cell.attribute_group.GetAttribute(AttributeType.Roller))
                    .Where(roller => roller.ColorSubtype == PureGemColors.Red).Sum(roller => roller.durability);
        }
    }
}
