using Content.Board;
using Engine;
using GameCore;
using GameCore.Modules;

namespace Game.Tests.Board;

/// <summary>What grows, and what opens.</summary>
public class SpreadingTests
{
    [Theory]
    [InlineData("goo 2 + red", Hit.Splash, "Goo 1 + PureColor"), InlineData("goo + red", Hit.Blast, "PureColor")]
    [InlineData("goo + red", Hit.Match, "Goo 1 + PureColor")]
    [InlineData("goo + red", Hit.Hammer, "PureColor"), InlineData("goo 2 + bomb", Hit.Rake, "Goo 1 + Bomb")]
    [InlineData("goo 2 + red", Hit.TwoRainbows, "Goo 1 + PureColor")]
    [InlineData("goo + red", Hit.Rainbow, "Goo 1 + PureColor"), InlineData("goo + red", Hit.Glove, "Goo 1 + PureColor")]
    [InlineData("goo + red", Hit.Torpedo, "PureColor")]
    [InlineData("jar", Hit.Splash, "Goo 1"), InlineData("jar", Hit.Blast, "Goo 1"), InlineData("jar", Hit.Hammer, "Goo 1")]
    [InlineData("jar", Hit.TwoRainbows, "Goo 1")]
    [InlineData("jar", Hit.Glove, "GooJar"), InlineData("honeycombs", Hit.Blast, "Honeycombs"), InlineData("honeycombs", Hit.Hammer, "Honeycombs")]
    [InlineData("ivy + red", Hit.Match, ""), InlineData("ivy + red", Hit.Rainbow, ""), InlineData("ivy + red", Hit.Blast, "")]
    [InlineData("ivy + red", Hit.Hammer, "")]
    [InlineData("ivy upper + red", Hit.Match, "PureColor + Ivy"), InlineData("ivy upper + red", Hit.Torpedo, "PureColor + Ivy")]
    [InlineData("ivy upper + red", Hit.Splash, "IvyUpper + PureColor + Ivy"), InlineData("ivy upper + red", Hit.Glove, "IvyUpper + PureColor + Ivy")]
    [InlineData("yarn 3", Hit.Splash, "BasketWithYarn 2"), InlineData("yarn 2", Hit.Rake, "BasketWithYarn 1")]
    [InlineData("yarn", Hit.Hammer, "IvyUpper + Ivy")]
    [InlineData("mushroom 3", Hit.Splash, "Mushroom 2"), InlineData("mushroom 2", Hit.Blast, ""), InlineData("mushroom 3", Hit.Hammer, "Mushroom 2")]
    [InlineData("sunflower 3", Hit.Splash, "Sunflower 2"), InlineData("sunflower 2", Hit.Hammer, "Sunflower 1")]
    [InlineData("sunflower + red", Hit.Match, "Sunflower 1")]
    public void Each_answers_a_hit_in_its_way(string phrase, Hit hit, string left) => Assert.Equal(left, Trial.After(phrase, hit));

    /// <summary>Two petards to set off far from the corner that the cases look at.</summary>
    static Trial Corner(string row, string statements) => new($"1 # 1 # # # / # # # # # # / # # # {row}", statements);

    [Fact]
    public void Goo_takes_a_cell_after_a_move_but_not_after_a_booster_and_its_goal_grows()
    {
        using var trial = Corner("G r g", "G = goo + blue; goal: goo");
        Assert.Equal("PureColor", trial.Use(SpecialActionType.Hammer, new Point(0, 0))[2, 4]);
        Assert.Equal("Goo 1 + PureColor", trial.SetOff(0, 2)[2, 4]);
        Assert.Equal(2, LevelCondition.ConditionsCalculator.nodes[0].Remaining);
    }

    [Fact]
    public void Goo_keeps_off_ivy_and_ivy_grows_over_its_own_cell_when_it_spreads()
    {
        using var trial = Corner("G I g", "G = goo + blue; I = ivy + red").SetOff(0, 0);
        Assert.Equal(("IvyUpper + PureColor + Ivy", "PureColor + Ivy"), (trial[2, 4], trial[2, 5]));
        Assert.Equal("PureColor + Ivy", trial.SetOff(0, 2)[2, 5]);
    }

    [Theory, InlineData("goo + blue"), InlineData("honeycombs")]
    public void Goo_never_hides_a_clock(string source)
    {
        using var trial = Corner("G C #", $"G = {source}; C = clock 9 red").SetOff(0, 0);
        Assert.Equal("DeathClock 7", trial.SetOff(0, 2)[2, 4]);
    }

    /// <summary>The player has to see what there is to free.</summary>
    [Fact]
    public void Each_piece_under_goo_differs_clearly_from_goo_alone()
    {
        const float cell = 70 * 70 / (1280f * 720), clearly = 0.2f, enough = 0.1f;
        // Goo keeps off clocks. Of the gems, these two are nearest to its own colour.
        var kinds = Kind.All.Where(kind => kind.Records[0] is
        {
            fit_slot: true, floating_attribute: true, block_player_drag: false, type: not (AttributeType.PureColor or AttributeType.DeathClock),
        });
        string[] pieces = ["blue", "magenta", "bomb", "rocket", "nuke", .. kinds.Select(kind => kind.Records[0].isColorable ? $"{kind.Name} blue" : kind.Name)];
        var signs = string.Concat(pieces.Select((_, number) => (char)('A' + number)));
        var rows = signs.Chunk(6).Select(row => new string(row).PadRight(6, '#'));
        using var trial = new Trial(string.Join(" / ", rows), string.Join("; ", pieces.Zip(signs, (piece, sign) => $"{sign} = goo + {piece}")));
        Assert.All(pieces.Index(), piece =>
        {
            using var covered = Picture.Of(trial.Player.World);
            ((GooRealAttribute)trial.Player.Table[piece.Index / 6, piece.Index % 6].GetAttribute(AttributeType.Goo)).ClearMaskedSprite();
            using var alone = Picture.Of(trial.Player.World);
            Assert.InRange(covered.DifferenceFrom(alone, clearly) / cell, enough, 1);
        });
    }

    [Fact]
    public void Goo_hides_what_a_gem_carries_with_the_gem()
    {
        using var trial = Corner("G C #", "G = goo + blue; C = red + event-coin").SetOff(0, 0);
        Assert.Equal("Goo 1 + EventAttribute + PureColor", trial[2, 4]);
        Assert.All(trial.Player.Table[2, 4].GetMovableAttributes(), view => Assert.Equal("Default", view.Get<SortingGroup>().Layer));
    }

    /// <summary>A rainbow from the meter, a garden's flower, and a move that is left after a win.</summary>
    [Theory, InlineData("goo", false), InlineData("ivy upper", false), InlineData("blanket red 5", false), InlineData("ivy", true)]
    public void Nothing_lands_on_an_empty_cell_where_it_would_be_hidden_or_held(string phrase, bool lands)
    {
        using var trial = new Trial("X # F", $"X = {phrase}; F = flowerbed");
        var rules = trial.Player.Logic;
        var stack = rules[0, 0].attribute_group;
        Action[] landings =
        [
            () => rules.RainbowSModule.CreateRainbow(new()),
            () => rules.GetModule<GardenImagineModule>().CreateGardenGem(new()),
            () => trial.Player.Table.CreateBoosterTurnBoosters(default),
        ];
        Assert.All(landings, land =>
        {
            stack.RemoveMovableAttributes();
            land();
            Assert.Equal(lands, !stack.IsEmpty);
        });
    }

    [Theory, InlineData("jar", "", "Goo 1"), InlineData("yarn", "", "IvyUpper + PureColor + Ivy"), InlineData("mystery blue", "mystery: stone", "Stone 2")]
    public void What_comes_out_of_a_thing_waits_until_that_has_broken(string phrase, string statements, string left)
    {
        using var trial = new Trial("# # # / X b # / # # # / # * b", $"X = {phrase}; {statements}");
        trial.Player.Drag(new Point(3, 1), Point.Right);
        trial.Player.World.Run(0.5f, 0.05f);
        Assert.NotEmpty(trial.Player.World.FindAll<Lightning>());
        Assert.DoesNotContain(trial.Player.Table[1, 0].Views, view => view.SceneObject.ActiveInScene);
        Assert.Equal(left, trial.Then(() => { })[1, 0]);
        Assert.DoesNotContain(trial.Player.Table[1, 0].Views, view => view is GooRealAttribute { ShowsPiece: true });
    }

    [Theory, InlineData("jar", "goo"), InlineData("yarn", "ivy")]
    public void A_goal_grows_when_the_player_sees_what_has_come(string phrase, string goal)
    {
        using var trial = new Trial("# # # / X b # / # # # / # * b", $"X = {phrase}; goal: {goal} 5");
        var label = ((WinConditionView)LevelCondition.ConditionsCalculator.nodes[0]).count_label;
        trial.Player.Drag(new Point(3, 1), Point.Right);
        trial.Player.World.Run(0.5f, 0.05f);
        Assert.Equal("5", label.Content);
        trial.Then(() => { });
        Assert.Equal("6", label.Content);
    }

    [Fact]
    public void Goo_that_a_belt_carries_on_hides_its_own_piece_and_not_the_next()
    {
        using var trial = new Trial("G A B / # D C", "G = goo + blue; A = belt right + red; B = belt down + green; C = belt left + red; D = belt up + green").SetOff(0, 5);
        Assert.Equal("Goo 1 + PureColor + Elevator", trial[0, 2]);
        Assert.Equal([GameDefines.AttributesLayer, "Default"], trial.Player.Table.ListedTable.FindAll(cell => cell.coordinates is { x: 0, y: 1 or 2 })
            .Select(cell => cell.GetMovableAttribute().Get<Engine.SortingGroup>().Layer));
    }

    [Fact]
    public void Honeycombs_ooze_at_every_second_move()
    {
        using var trial = Corner("H r #", "H = honeycombs");
        Assert.Equal(("PureColor", "Goo 1 + PureColor"), (trial.SetOff(0, 0)[2, 4], trial.SetOff(0, 2)[2, 4]));
    }

    /// <summary>Nothing else on the board answers to them.</summary>
    [Fact]
    public void What_oozes_as_two_rainbows_meet_alone_comes_once()
    {
        using var trial = new Trial("* * # H F", "H = honeycombs; F = faller").SetOff(0, 7).Drag(0, 0, Point.Right);
        Assert.Equal("Goo 1 + Faller", trial[0, 4]);
    }

    [Theory]
    [InlineData("sunflower + red", "Goo 1 + PureColor + Sunflower 1"), InlineData("butterfly red", "Goo 1 + Butterfly")]
    [InlineData("ivy + red", "PureColor + Ivy")]
    public void Honeycombs_spare_only_ivy_and_clocks(string phrase, string left)
    {
        using var trial = Corner("H X #", $"H = honeycombs; X = {phrase}").SetOff(0, 0).SetOff(0, 2);
        Assert.Equal(left, trial[2, 4]);
    }

    [Fact]
    public void A_basket_counts_as_one_ivy_and_adds_what_it_spills()
    {
        using var trial = Corner("r Y g", "Y = yarn; goal: ivy").Use(SpecialActionType.Hammer, new Point(2, 4));
        Assert.Equal(("PureColor + Ivy", "IvyUpper + PureColor + Ivy", "Void"), (trial[2, 3], trial[2, 4], trial[1, 4]));
        Assert.Equal((1, 3), (Trial.Progress, LevelCondition.ConditionsCalculator.nodes[0].Remaining));
    }

    [Fact]
    public void Mushrooms_wait_for_the_last_one()
    {
        using var trial = Corner("A B B", "A = mushroom; B = mushroom 2").Use(SpecialActionType.Hammer, new Point(2, 4));
        Assert.Equal("Mushroom 1", trial[2, 3]);
        Assert.Equal("", trial.Use(SpecialActionType.Hammer, new Point(2, 5))[2, 3]);
    }

    [Fact]
    public void A_half_open_sunflower_closes_after_a_move_but_not_after_a_hammer()
    {
        using var trial = Corner("S # #", "S = sunflower 2");
        Assert.Equal(("Sunflower 2", "Sunflower 3"), (trial.Use(SpecialActionType.Hammer, new Point(0, 0))[2, 3], trial.SetOff(0, 2)[2, 3]));
    }
}
