/*
 * Tests walls, ropes, belts, teleports, baskets and generators, with small boards written as text:
 * rows of letters and a legend that says what each capital or special letter stands for. Rules
 * gives the bare rule table for questions of logic, while Trial plays on a board with a scene,
 * where a booster or a drag sets things going and the remains of a cell are read as text. Points
 * are row first, then column. Each test builds a new world, so none depends on another.
 */
using System.Numerics;
using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;

namespace Game.Tests.Board;

/// <summary>What bars the way, and what carries things about.</summary>
public class BorderTests
{
    /// <summary>
    /// Makes the world before the level is built, and returns the table of a LevelBot, so no scene
    /// is played.
    /// </summary>
    static ImagineTable Rules(string text)
    {
        TestBoard.NewWorld();
        return new LevelBot(new LevelText(1, 9, text).Build()).Table;
    }

    /// <summary>The red gem would make a match by going down.</summary>
    [Theory]
    [InlineData("wall down", "wall left", false), InlineData("wall right", "wall up", false), InlineData("wall right", "wall down", true)]
    [InlineData("rope down", "rope left", false), InlineData("rope left", "rope up 2", false), InlineData("rope right", "rope right", true)]
    public void Nothing_is_swapped_across_a_wall_or_a_rope(string above, string below, bool isAllowed)
    {
        // The red gem at [0,0] would join the two reds of the lower row. Only a barrier between
        // the two cells forbids it: "wall down" above or "wall up" below, but not "wall right".
        // The direct question and the list of possible moves must agree.
        var table = Rules($"A g b 1\nB r r y\n\nA = red + {above}; B = blue + {below}");
        Assert.Equal(isAllowed, table.PermissibleMove(default, Direction.Down));
        Assert.Equal(isAllowed, table.BuildPossibleChainsMap().Exists(move => move.to_move == default));
    }

    /// <summary>
    /// The third value is all that remains in the cell. A match takes the gem and one layer of the
    /// rope, so 3 becomes 2; a splash wears an upper rope from 2 to 1 and spares the gem, but
    /// leaves a rope on the left at 2. A rope with one layer disappears, while a wall stays.
    /// </summary>
    [Theory]
    [InlineData("rope up 3 + red", Hit.Match, "Rope 2"), InlineData("rope up 2 + red", Hit.Splash, "Rope 1 + PureColor")]
    [InlineData("rope up + red", Hit.Splash, "PureColor")]
    [InlineData("rope left 2 + red", Hit.Splash, "Rope 2 + PureColor"), InlineData("rope down 3 + red", Hit.Blast, "Rope 2")]
    [InlineData("rope up 2 + red", Hit.Rainbow, "Rope 1")]
    [InlineData("rope up 2 + red", Hit.Hammer, "Rope 1"), InlineData("rope left 2 + red", Hit.Glove, "Rope 2 + PureColor")]
    [InlineData("wall up + red", Hit.Torpedo, "Wall")]
    public void A_rope_wears_when_something_happens_on_either_side(string phrase, Hit hit, string left) => Assert.Equal(left, Trial.After(phrase, hit));

    /// <summary>The compass stays as it is, but what happens to it wears the ropes on its sides.</summary>
    [Theory]
    [InlineData("compass up", "red + rope left 2", 1), InlineData("compass up + rope right 2", "red", 1)]
    [InlineData("compass up", "red + rope right 2", 2), InlineData("compass up", "red + rope up 2", 2)]
    public void The_vacuum_is_used_where_it_wears_no_more_than_a_rope(string hit, string beside, int left)
    {
        // The compass stands at [0,1] and the gem at [0,2], so the rope lies between them if it is
        // the gem's left or the compass's right. Then the hammer wears it from 2 to 1 and a turn
        // starts. With the rope on another side it stays at 2 and no turn may start, which is what
        // left < 2 expects. Single also demands that exactly one rope exists.
        using var trial = new Trial("b C R", $"C = {hit}; R = {beside}");
        var strikes = 0;
        trial.Player.Table.OnTurnStart += _ => strikes++;
        trial.Use(SpecialActionType.Hammer, new Point(0, 1));
        var rope = trial.Player.Logic.AttributeTable.SelectMany(stack => stack.attributes).Single(element => element.type == AttributeType.Rope);
        Assert.Equal((left, left < 2), (rope.durability, strikes > 0));
    }

    [Fact]
    public void A_clip_that_moves_a_ropes_points_draws_it_anew()
    {
        var world = TestBoard.NewWorld();
        var rope = world.Create("Rope").Add<Game.Ui.TransformBezierRope>();
        rope.Reset();
        // The clip lowers the control point from 0 to -2. A quadratic curve with its ends at 0 has
        // half the control's height in its middle, hence the -1 below. The 0.3 s that are run
        // outlast the 0.2 s of the tween.
        var sag = new Clip("Block", 1, ClipTrack.Of((Transform point) => point.LocalPosition.Y, Curve.Through((0, 0), (1, -2)), "Control"));
        rope.SceneObject.Add<RopeBlockerEffect>().GetAnimationTween(sag, 0.2f);
        world.Run(0.3f);
        Assert.Equal(-1, rope.Line[rope.Line.Count / 2].Y, 0.001f);
    }

    [Fact]
    public void A_board_that_begins_without_a_move_is_shuffled()
    {
        // The rules must offer a move once Enter returns; AssertSettled then checks that the
        // screen followed the shuffle and that nothing was logged or given away.
        using var watch = new BoardWatch();
        var player = watch.Enter(new LevelText(1, 9, "r r g g\nb b y y\ng g r r\ny y b b\nr r g g").Build(), 1, "");
        Assert.NotEmpty(player.Logic.BuildPossibleChainsMap());
        watch.AssertSettled();
    }

    [Fact]
    public void The_player_gets_no_turn_between_the_first_shuffles()
    {
        // Two by two cells can't hold a line of three, so no shuffle can ever bring a move here.
        TestBoard.NewWorld();
        var player = new ScenePlayer(new LevelText(1, 9, "r g\nb y").Build(), seed: 1, hurries: true);
        player.Step();
        Assert.False(player.Table.IsPlaying);
    }

    [Fact]
    public void Gems_fall_where_a_rope_was_cut_but_not_through_the_wall_beside_it()
    {
        // Two columns that don't touch. The first hammer breaks the green gem and wears the rope
        // to 1, which still holds the red one; the second empties the cell under the wall.
        using var trial = new Trial("A # B / g # y", "A = red + rope down 2; B = blue + wall down");
        trial.Use(SpecialActionType.Hammer, new Point(1, 0)).Use(SpecialActionType.Hammer, new Point(1, 2));
        Assert.Equal(("Rope 1 + PureColor", ""), (trial[0, 0], trial[1, 0]));
        // The hammer needs something to strike, so a gem is put into the rules by hand and
        // ForceUpdate brings the scene into line. This strike cuts the last layer, and the red gem
        // falls to [1,0], while the blue one stays above its wall.
        trial.Stack(new Point(1, 0)).Add(new(AttributeType.PureColor));
        trial.Player.Table.ForceUpdate();
        trial.Use(SpecialActionType.Hammer, new Point(1, 0));
        Assert.Equal(("", "PureColor", ""), (trial[0, 0], trial[1, 0], trial[1, 2]));
    }

    /// <summary>
    /// Two rings of four belts, A B K C and D E G F, both clockwise, and apart from them a column r
    /// g r r, where a drag can make a match without touching a ring.
    /// </summary>
    const string Rings = "A B # D E # r / C K # F G # g / # # # # # # r / # # # # # # r";
    const string Belts = """
        A = belt right + block 2 + wall up; B = belt down + green + basket; K = belt left + blue; C = belt up + box 3
        D = belt right + cattail; E = belt down + stone 3; G = belt left + yellow; F = belt up + red
        """;

    [Fact]
    public void A_belt_carries_all_but_walls_one_cell_on_after_a_move_unless_a_cattail_stands_on_it()
    {
        using var trial = new Trial(Rings, Belts);
        // Swapping the top two gems gives g r r r, a match. The first ring moves on by one: the
        // box goes from C to A, the block from A to B, the basket with its gem from B to K. The
        // wall remains at A. The cattail on D holds the second ring.
        trial.Drag(0, 6, Point.Down);
        Assert.Equal(["Wall + Box 3 + Elevator", "Block 2 + Elevator", "Basket + PureColor + Elevator", "Cattail 1 + Elevator"],
            [trial[0, 0], trial[0, 1], trial[1, 1], trial[0, 3]]);
    }

    [Fact]
    public void A_belts_arrow_is_seen_over_the_gems_on_the_border_to_the_next_cell()
    {
        using var trial = new Trial(Rings, Belts);
        var table = trial.Player.Table;
        // Three steps of the second ring: down, left and up. The arrow must lie halfway between
        // the two cells.
        foreach (var (from, to) in new[] { (new Point(0, 4), new Point(1, 4)), (new(1, 4), new(1, 3)), (new(1, 3), new(0, 3)) })
        {
            var arrow = table[from].GetAttribute(AttributeType.Elevator).SceneObject.FindAll<SpriteRenderer>().Last();
            Assert.True(Vector3.Distance((table[from].Transform.Position + table[to].Transform.Position) / 2, arrow.Transform.Position) < 0.01f);
            // If the gem at [1,4] is missing, the comparison with null is false and the test
            // fails.
            Assert.True(arrow.Order > table[1, 4].GetAttribute(AttributeType.PureColor)?.Get<SortingGroup>().Order, $"{from}");
        }
    }

    [Fact]
    public void A_booster_moves_no_belt()
    {
        using var trial = new Trial(Rings, Belts);
        // The strike falls on the column beside the rings and is no move, so A still has its own
        // block.
        trial.Use(SpecialActionType.Hammer, new Point(0, 6));
        Assert.Equal("Wall + Block 2 + Elevator", trial[0, 0]);
    }

    [Fact]
    public void A_belt_goes_on_through_a_teleport_that_no_fall_takes()
    {
        // The belts run right along the top row, and the last one ends in a teleport that leads
        // back to [0,0]. The box on the last cell therefore arrives at the first, while the
        // teleports stay.
        using var trial = new Trial("a B A # r / # # # # g / # # # # r / # # # # r",
            "a = belt right + teleport out hidden + red; B = belt right + green; A = belt right + teleport in hidden + box 2");
        trial.Drag(0, 4, Point.Down);
        Assert.Equal("Teleport + Box 2 + Elevator", trial[0, 0]);
    }

    [Fact]
    public void Views_fall_through_a_teleport_with_their_elements()
    {
        // Breaking the green gem sets off three falls: blue drops to [1,2], the glass passes
        // through the teleport to [0,2], and the cube drops into the place of the glass.
        using var trial = new Trial("C # a / A # g", "A = teleport in + glass 2; C = cube 3; a = teleport out + blue");
        trial.Use(SpecialActionType.Hammer, new Point(1, 2));
        Assert.Equal(("Teleport + RubikCube 3", "Teleport + Glass 2", "PureColor"), (trial[1, 0], trial[0, 2], trial[1, 2]));
    }

    [Fact]
    public void A_figure_that_sinks_into_one_portal_after_another_is_whole_in_the_end()
    {
        using var trial = new Trial("A # a # b / # # B # g", "A = teleport in + bomb; a = teleport out + blue; B = teleport in 2 + red; b = teleport out 2 + blue");
        // Empties both exits and the second entrance at once, so the bomb travels without a stop
        // from [0,0] by [0,2] and [1,2] to [0,4], where the green gem below holds it. An alpha of
        // 1 shows that no fading was left unfinished.
        trial.Bang(new(0, 2), new(1, 2), new(0, 4));
        Assert.Equal("Teleport + Bomb", trial[0, 4]);
        Assert.Equal(1, trial.Player.Table[0, 4].GetMovableAttribute().SceneObject.Find<Skeleton>().Color.A);
    }

    [Fact]
    public void A_basket_keeps_its_gem_and_only_a_swap_fills_it()
    {
        // The gap under the basket doesn't draw its gem out. Once that gem is broken, the one
        // above doesn't fall in either.
        using var trial = new Trial("g / B / y", "B = basket + red");
        trial.Use(SpecialActionType.Hammer, new Point(2, 0));
        Assert.Equal(("Basket + PureColor", ""), (trial[1, 0], trial[2, 0]));
        trial.Use(SpecialActionType.Hammer, new Point(1, 0));
        Assert.Equal(("PureColor", "Basket"), (trial[0, 0], trial[1, 0]));
    }

    [Fact]
    public void Generators_stop_giving_what_the_goal_has_enough_of_but_never_run_dry()
    {
        var table = Rules("A B C\n\nA = generator cube 10 glass 0; B = generator cube; C = cube");
        var generators = table.GetModule<GeneratorImagineModule>();
        Assert.Equal((AttributeType.RubikCube, 3), generators.GenerateAttribute(default) is var first ? (first.type, first.durability) : default);

        // The goal wants one cube and C already is one, so the first generator turns to glass,
        // although its weight was given as 0. The second has nothing but cubes to give and goes on
        // with them.
        LevelCondition.ConditionsCalculator.nodes.Add(new WinConditionNode(new(AttributeType.RubikCube, 1)));
        Assert.Equal(AttributeType.Glass, generators.GenerateAttribute(default).type);
        Assert.Equal(5, generators.GetWeightGroup(default).Single().weight);
        Assert.Equal(AttributeType.RubikCube, generators.GenerateAttribute(new Point(0, 1)).type);
    }

    [Fact]
    public void Generators_never_stop_giving_gems_which_come_in_any_colour()
    {
        // The two reds on the board already cover a goal of one gem, yet gems must go on coming
        // rather than the glass of weight 0.
        var generators = Rules("A r r\n\nA = generator gem 10 glass 0").GetModule<GeneratorImagineModule>();
        LevelCondition.ConditionsCalculator.nodes.Add(new WinConditionNode(new(AttributeType.PureColor, 1)));
        Assert.Equal(AttributeType.PureColor, generators.GenerateAttribute(default).type);
    }

    /// <summary>
    /// In the first case the belts end at an empty cell. In the second they do close a ring, but it
    /// returns to [0,1], so nothing leads to [0,0]. In the fifth, what falls into the entrance at
    /// the bottom comes out at the top of the same column and falls again.
    /// </summary>
    [Theory]
    [InlineData("> > v\n. . <", null, "belt at [0,0] is no part of a ring")]
    [InlineData("> > v\n. ^ <", null, "belt at [0,0] is no part of a ring")]
    [InlineData("A a\n\nA = teleport in 3; a = teleport out 4", null, "Неверные ключи")]
    [InlineData("A .\n\nA = teleport in", null, "Количество входов [1]")]
    [InlineData("a\n.\nA\n\nA = teleport in; a = teleport out", null, "falls for ever")]
    [InlineData("A a\n\nA = teleport in; a = teleport out", "5", "teleport at [0,0] can't be read")]
    [InlineData("G\n\nG = generator gem", "{", "generator at [0,0] gives nothing")]
    [InlineData("G\n\nG = generator block", null, "can't fall")]
    [InlineData("G\n\nG = generator gem", """{"array":[{"type":62,"subtype":0,"weight":1}]}""", "rules of RubikCube are missing")]
    public void A_level_that_could_hang_or_crash_is_refused(string text, string special, string fault)
    {
        TestBoard.NewWorld();
        using var log = new LogLines();
        var level = new LevelText(1, 9, text).Build();
        // The text can't express broken data, so it is written straight into the first element of
        // the top left cell; null keeps what the text gave.
        var top = level.SerrializedTable[0, 0].attribute_group.attributes[0];
        top.special = special ?? top.special;
        Assert.Contains(fault, LevelCheck.FindFault(level));
    }
}
