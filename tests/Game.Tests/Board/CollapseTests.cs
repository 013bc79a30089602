using GameCore;
using static Game.Tests.Board.TestBoard;

namespace Game.Tests.Board;

public class CollapseTests
{
    public CollapseTests()
    {
        NewWorld();
        LevelFacts.GameLevel = () => 5;
    }

    static string Play(string board, CollapseStarter[] starters, out CollapseResult result)
    {
        var table = Of(board);
        result = table.CreateTurnResult(starters).result;
        return table.Text();
    }

    [Theory]
    [InlineData("r r g r / b y r b", 2, "1")]
    [InlineData("r r g r r / b y r b y", 2, "2")]
    [InlineData("r r g r r r / b y r b y b", 2, "3")]
    [InlineData("r r r g r r r / b y b r b y b", 3, "4")]
    public void A_long_chain_leaves_a_power_up_where_the_player_moved(string board, int column, string powerup)
    {
        var text = Play(board.Replace('/', '\n'), Drag(new Point(1, column), Point.Up), out var result);
        Assert.Equal(new Point(0, column), result.create.Single().coordinates);
        Assert.Equal(powerup, text.Split('\n')[0].Split(' ')[column]);
        Assert.Equal(result.chains.Single().Length, result.behaviours.Count);
    }

    [Fact]
    public void Two_chains_that_cross_in_the_moved_gem_leave_a_power_up_each()
    {
        // The rows match already, and wait for their turn.
        Play("r r r b\ng b y r\nr r r g", Drag(new Point(1, 3), Point.Left), out var result);
        Assert.Equal([BangType.Bomb, BangType.Bomb], result.create.Select(made => made.performed_attribute.PowerupSubtype));
        Assert.Equal(2, result.create.DistinctBy(made => made.coordinates).Count());
    }

    [Fact]
    public void A_blast_sets_off_the_power_ups_that_it_reaches_and_hits_each_cell_once()
    {
        var text = Play("""
            g b g b g
            b 1 y g b
            g 1 g b g
            b g b g b
            """, Fire(new Point(1, 1)), out var result);
        Assert.Equal("""
            g - g b g
            - - - g b
            - - - b g
            b - b g b
            """.ReplaceLineEndings("\n"), text);
        Assert.Equal(result.behaviours.Count, result.behaviours.DistinctBy(behaviour => behaviour.coordinates).Count());
    }

    [Fact]
    public void A_rainbow_collapses_the_colour_that_it_is_swapped_with()
    {
        var text = Play("* r g\nb g r\nr b g", Drag(default, Point.Right), out var result);
        Assert.Equal("- - g\nb g -\n- b g", text);
        Assert.Equal(3, result.behaviours.Count(behaviour => behaviour.tip == "RainbowChain"));
    }

    [Fact]
    public void Two_rainbows_clear_the_board()
    {
        var text = Play("* * g\nb 1 r", Drag(default, Point.Right), out var result);
        Assert.Equal("- - -\n- - -", text);
        Assert.All(result.behaviours.Skip(2), behaviour => Assert.Equal("RainbowBang", behaviour.tip));
    }

    [Theory]
    [InlineData("Torpedo", StarterType.Torpedo)]
    [InlineData("Rake", StarterType.Default)]
    public void Boosters_leave_rainbows_alone(string booster, StarterType type)
    {
        var text = Play("r g b\ng * g\nb g r", Fire(new Point(1, 1), booster, type), out _);
        Assert.Contains('*', text);
        Assert.DoesNotContain("g", text);
    }

    [Fact]
    public void The_glove_only_swaps()
    {
        var starters = Array.ConvertAll(Drag(default, Point.Down), starter => new CollapseStarter(starter.point, starter.interaction, "Swap", StarterType.Default));
        Assert.Equal("r r r\ng b g", Play("g r r\nr b g", starters, out var result));
        Assert.Empty(result.chains);
        Assert.Empty(result.behaviours);
    }

    [Fact]
    public void Power_ups_charge_the_meter_and_a_full_one_brings_a_rainbow()
    {
        var table = Of("4 g\nb g\ng b");
        var meter = table.RainbowSModule;
        meter.Charge = 0.9f;
        var result = table.CreateTurnResult(Fire(default)).result;
        Assert.Equal(1.362f, meter.ChargeQueue.Single(), 3);
        Assert.Equal(0.362f, meter.Charge, 3);
        Assert.Equal(AttributeType.Rainbow, result.create.Single().AttributeType);
    }

    [Fact]
    public void Before_the_fourth_level_nothing_charges_the_meter()
    {
        LevelFacts.GameLevel = () => 3;
        var table = Of("4 g\nb g");
        table.CreateTurnResult(Fire(default));
        Assert.Empty(table.RainbowSModule.ChargeQueue);
    }

    [Fact]
    public void What_is_destroyed_is_reported_as_a_copy_and_stays_as_it_was_reported()
    {
        var table = Of("r g\nb y");
        var gem = table[0, 0].attribute_group.attributes[0];
        var reported = table.CreateTurnResult(Fire(default)).result.behaviours.Single();
        gem.ColorSubtype = PureGemColors.Blue;
        table.CreateTurnResult(Fire(new Point(1, 1)));
        Assert.Equal((default, PureGemColors.Red), (reported.coordinates, reported.performed_attribute.ColorSubtype));
    }

    [Fact]
    public void Only_the_copy_of_an_element_shares_its_flags()
    {
        var table = Of([new([new GameCore.Attribute(AttributeType.Spawner) { special = "0|0|" }]), new([new(AttributeType.Void)])], new Point(1, 2));
        foreach (var candidate in table.PureColorSModule.generation_rule.all_attributes)
            _ = candidate.attribute.Params;
        var refills = Enumerable.Range(0, 20).Select(_ => table.GenerateAttribute(default).Single()).ToList();
        Assert.Equal(20, refills.DistinctBy(gem => gem.Params).Count());
        Assert.Same(refills[0].Params, refills[0].Copy().Params);
        Assert.NotSame(table[1, 0].attribute_group.attributes[0].Params, new TableCarcase(table)[1, 0].attribute_group.attributes[0].Params);
    }

    /// <summary>A canary of that colour sits on a vial beside a red match.</summary>
    [Theory, InlineData(PureGemColors.Red, true), InlineData(PureGemColors.Blue, false)]
    public void A_vial_below_a_canary_is_touched_only_when_the_canary_is(PureGemColors color, bool isTouched)
    {
        NewWorld(new() { type = AttributeType.Canary, order = 2, isColorable = true, block_collapse = true }, new() { type = AttributeType.Vial, order = 1 });
        var table = Of(EmptyStacks(new Point(4, 1)), new Point(4, 1), new CanaryRules());
        table.Set("r r r -");
        table[0, 3].attribute_group.AddAttribute(new(AttributeType.Canary, color), new(AttributeType.Vial, 2));
        Assert.Equal(isTouched, table.Collapse([]).Touches(AttributeType.Vial));
    }

    sealed class CanaryRules : GameCore.Modules.ImagineModule
    {
        public override AttributeType Type => AttributeType.Canary;
    }

    [Fact]
    public void A_turn_keeps_the_board_as_it_stood_after_the_collapse()
    {
        var table = Of("r g\nb y");
        var scenario = table.CreateTurnResult(Fire(default));
        table.Set("r r\nr r");
        Assert.Equal(["", "PureColor 2", "PureColor 1", "PureColor 3"], scenario.final_table.Select(stack => stack.ToString()));
    }
}
