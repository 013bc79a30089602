using Content.Levels;
using GameCore;
using GameCore.Modules;

namespace Game.Tests.Board;

/// <summary>Fireworks and refrigerators, and where they aim.</summary>
public class LauncherTests
{
    [Theory]
    [InlineData("r g y # B B / b r F # B B", Hit.Match, 1)]
    [InlineData("* r g # B B / b y F # B B", Hit.Rainbow, 1)]
    [InlineData("b g g # B B / g y F # B B", Hit.Splash, 4)]
    public void Fireworks_go_like_a_gem_and_strike_three_goals(string board, Hit hit, int left)
    {
        using var trial = new Trial(board, "F = fireworks red; B = cube; goal: cube 9");
        _ = hit switch { Hit.Match => trial.Drag(0, 0, Point.Down), Hit.Rainbow => trial.Drag(0, 0, Point.Right), _ => trial.Drag(1, 0, Point.Up) };
        Assert.Equal((left, 4 - left), (trial.Cells(AttributeType.RubikCube).Count, Trial.Progress));
    }

    [Fact]
    public void Fireworks_that_go_together_strike_different_cells_and_spare_power_ups()
    {
        using var trial = new Trial("F G 2 * / B B B B / B B B B", "F = fireworks red; G = fireworks blue; B = block");
        trial.Bang(new Point(0, 0), new Point(0, 1));
        Assert.Equal((2, 2, 1), (trial.Cells(AttributeType.Block).Count, trial.Cells(AttributeType.BangPowerup).Count, trial.Cells(AttributeType.Rainbow).Count));
    }

    [Theory]
    [InlineData("* * F # B B / b g y # B B", 1)]
    [InlineData("* * D # B B / b g D # B B", 2)]
    public void What_two_rainbows_set_off_strikes_the_goals_that_they_leave_standing(string board, int left)
    {
        using var trial = new Trial(board, "F = fireworks red; D = firework-box + target; B = cube 2; goal: cube 9").Drag(0, 0, Point.Right);
        Assert.Equal((left, 4 - left), (trial.Cells(AttributeType.RubikCube).Count, Trial.Progress));
    }

    /// <param name="order">The columns of the first row that are struck, in groups; within one, chance decides.</param>
    [Theory]
    [InlineData("r g - b", "", "013 2")]
    [InlineData("r g - r", "goal: red 5", "03 1 2")]
    [InlineData("r g H r", "H = blanket blue 3 + red; goal: red 5", "03 1")]
    [InlineData("r 2 * F R B #", "F = fireworks; R = roller up 3; B = bushes", "0")]
    [InlineData("r D g", "D = duck", "1 02")]
    [InlineData("r A G", "A = block; G = block gold; goal: block", "2 01")]
    [InlineData("r H g", "H = hat; goal: rabbit 3", "1 02")]
    [InlineData("r S S", "S = statue + target; goal: statue", "1 02")]
    [InlineData("r C g", "C = canary blue; goal: canary 3", "1 02")]
    [InlineData("r I g", "I = ice + red; goal: ice 3", "1 02")]
    public void Projectiles_seek_goals_then_ducks_then_anything(string row, string statements, string order)
    {
        using var trial = new Trial(row, statements);
        var struck = string.Concat(FireworksUtils.CreateTargetList([], trial.Player.Table, 99).Select(cell => cell.coordinates.y));
        Assert.Matches($"^{string.Concat(order.Split(' ').Select(group => $"[{group}]{{{group.Length}}}"))}$", struck);
    }

    [Fact]
    public void Projectiles_go_on_seeking_a_cake_that_has_taken_a_colour()
    {
        using var trial = new Trial("y # # # # / b y y C r", "C = cake red yellow green blue; goal: cake").Drag(0, 0, Point.Down);
        Assert.Equal("Cake 3", trial[1, 3]);
        var struck = Enumerable.Range(0, 9).Select(_ => FireworksUtils.CreateTargetList([], trial.Player.Table, 1).Single().coordinates);
        Assert.All(struck, point => Assert.Equal(new Point(1, 3), point));
    }

    [Fact]
    public void Projectiles_strike_below_a_faller_and_spare_what_was_hit_unless_that_was_ice()
    {
        using var trial = new Trial("F r I / g r b", "F = faller; I = ice 2 + red; goal: faller 1, red 9");
        var hits = trial.Player.Logic.PerformAction(InteractionType.Bang, [new Point(0, 2)]);
        hits.Add(new CollapseBehaviour(new Point(0, 1), trial.Stack(new Point(0, 1))[0], ReactionType.Destroy));
        Assert.Equal(["[0,2]", "[1,0]", "[1,1]"], FireworksUtils.CreateTargetList(hits, trial.Player.Table, 3).Select(cell => $"{cell.coordinates}").Order());
    }

    // ---- refrigerators

    [Theory]
    [InlineData("r g b y", 3, 0)]
    [InlineData("r g - -", 2, 1)]
    [InlineData("I H C -", 1, 3)]
    public void A_hit_freezes_three_gems_and_what_finds_none_counts_at_once(string gems, int ice, int counted)
    {
        using var trial = new Trial($"F F # # # # # / F F # {gems}", "F = fridge 3; I = ice; H = blanket red 3; C = cube; goal: ice 20");
        trial.Bang([.. trial.Cells(AttributeType.Refrigerator)]);
        Assert.Equal(("Refrigerator 2", ice, counted), (trial[1, 0], trial.Cells(AttributeType.Ice).Count, Trial.Progress));
    }

    [Fact]
    public void Two_refrigerators_freeze_different_gems_and_an_empty_one_frees_its_cells()
    {
        using var trial = new Trial("F F G G # # # # # # / F F G G # r g b y r", "F = fridge; G = fridge 2; goal: ice");
        trial.Bang(new Point(0, 1), new Point(0, 2));
        Assert.Equal((5, 1, 4), (trial.Cells(AttributeType.Ice).Count, Trial.Progress, trial.Cells(AttributeType.Refrigerator).Count));
    }

    /// <summary>Whatever crosses a piece of ice on its way, the goal must stay within reach.</summary>
    [Fact]
    public void No_piece_of_ice_is_lost_among_petards_rollers_and_quick_turns()
    {
        const string board = """
            . . . . . . . .
            . 2 . F . . * .
            R . . . . F . .
            . A A . . B B .
            . A A 2 . B B .
            . . . . . . . R
            . F . . . . 3 .

            A B = fridge 3; F = fireworks; R = roller up 9
            gems: red green blue yellow; fireworks: weight 1; goal: ice 99
            """;
        using var watch = new BoardWatch();
        for (var seed = 1; seed <= Rounds.Of(4, 100); seed++)
        {
            var logic = watch.Enter(new LevelText(10, 1000, board).Build(), seed, $"seed {seed}").Logic;
            watch.PlayQuickly(4);
            var inside = logic.GetModule<RefrigeratorImagineModule>().Refrigerators.Sum(one => 3 * one.ElementOn(logic, AttributeType.Refrigerator).durability);
            Assert.Equal((seed, 18), (seed, inside + logic.CellsWithAttribute(AttributeType.Ice) + Trial.Progress));
        }
    }
}
