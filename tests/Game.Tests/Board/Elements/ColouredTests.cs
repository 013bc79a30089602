using Content.Levels;
using GameCore;

namespace Game.Tests.Board;

/// <summary>What answers to a colour, to a direction, or to the passing of moves.</summary>
public class ColouredTests
{
    const string Cake = "cake red green blue yellow";

    /// <summary>The splash comes from a green match above the cell.</summary>
    [Theory]
    [InlineData("clock 9 red", Hit.Match, ""), InlineData("clock 9 red", Hit.Splash, "DeathClock 8"), InlineData("clock 9 blue", Hit.Blast, "")]
    [InlineData("clock 9 red", Hit.Rainbow, ""), InlineData("clock 9 red", Hit.Hammer, ""), InlineData("clock 9 red", Hit.Glove, "DeathClock 9")]
    [InlineData("primer + red", Hit.Match, ""), InlineData("primer + red", Hit.Splash, "Primer + PureColor"), InlineData("primer + red", Hit.Rainbow, "")]
    [InlineData("primer + red", Hit.Torpedo, ""), InlineData("primer + red + chain", Hit.Blast, "Primer + PureColor")]
    [InlineData("festival 3 green", Hit.Splash, "FestivalBox 2"), InlineData("festival 3 red", Hit.Splash, "FestivalBox 3")]
    [InlineData("festival red", Hit.Blast, "")]
    [InlineData("festival 3 red", Hit.Rainbow, "FestivalBox 2"), InlineData("festival 2 red", Hit.Hammer, "FestivalBox 1")]
    [InlineData("festival red", Hit.Match, "FestivalBox 1")]
    [InlineData("vial", Hit.Splash, "Vial 1"), InlineData("vial", Hit.Blast, "Vial 2"), InlineData("vial", Hit.Hammer, "Vial 2")]
    [InlineData("vial green", Hit.Splash, "")]
    [InlineData("vial red", Hit.Splash, "Vial 1"), InlineData("vial red", Hit.Blast, ""), InlineData("vial red", Hit.Rainbow, "")]
    [InlineData("vial red", Hit.Hammer, "")]
    [InlineData(Cake, Hit.Splash, "Cake 3"), InlineData("cake red blue yellow orange", Hit.Splash, "Cake 4")]
    [InlineData(Cake, Hit.Blast, "Cake 4"), InlineData(Cake, Hit.Hammer, "Cake 4")]
    [InlineData("compass up", Hit.Splash, ""), InlineData("compass left", Hit.Splash, "Compass 1"), InlineData("compass left", Hit.Blast, "")]
    [InlineData("compass up", Hit.Hammer, "Compass 1"), InlineData("compass up", Hit.Torpedo, ""), InlineData("compass right", Hit.Rake, "Compass 3")]
    public void Each_answers_a_hit_in_its_way(string phrase, Hit hit, string left) => Assert.Equal(left, Trial.After(phrase, hit));

    /// <summary>The rainbow takes blue, also from a gem below or above something that has no colour.</summary>
    [Theory]
    [InlineData("ice", "festival 2 red", "FestivalBox 2"), InlineData("ice", "festival 2 blue", "FestivalBox 1"), InlineData("chain", "vial red", "Vial 1")]
    [InlineData("rope left", "vial red", "Vial 1"), InlineData("ivy", "festival 2 red", "FestivalBox 2"), InlineData("ice", "vial blue", "")]
    [InlineData("ice", "canary red", "Canary + Bushes")]
    public void A_rainbow_touches_what_has_its_own_colour(string companion, string phrase, string left)
    {
        using var trial = new Trial("# # # / X C # / # # # / # * b", $"C = blue + {companion}; X = {phrase}");
        trial.Player.Drag(new Point(3, 1), Point.Right);
        trial.Player.World.Run(0.5f, 0.05f);
        var looks = ((RainbowModule)trial.Player.Table.GetModule(AttributeType.Rainbow)).m_LightParams[PureGemColors.Blue];
        Assert.All(trial.Player.World.FindAll<Lightning>(), bolt => Assert.Equal(looks.LineColor, bolt.Line.Colors));
        Assert.NotEmpty(trial.Player.World.FindAll<Lightning>());
        Assert.Equal(left, trial.Then(() => { })[1, 0]);
    }

    [Fact]
    public void A_primer_that_meets_a_rainbow_spares_the_power_up_that_its_gem_completes()
    {
        using var trial = new Trial("r r * r / b g P y", "P = primer + red").Drag(1, 2, Point.Up);
        Assert.Equal("Petard", trial[1, 2]);
    }

    [Theory]
    [InlineData(Hit.Match, "stone", "Stone 2"), InlineData(Hit.Blast, "goo", "Goo 1"), InlineData(Hit.Rainbow, "chain", "Chain 1")]
    [InlineData(Hit.TwoRainbows, "festival", "FestivalBox 1"), InlineData(Hit.Hammer, "ice", "Ice 1"), InlineData(Hit.Splash, "box", "MysteryBox")]
    public void A_mystery_box_becomes_what_the_level_says(Hit hit, string held, string left) =>
        Assert.Equal(left, Trial.After("mystery red", hit, $"mystery: {held}"));

    [Fact]
    public void A_clock_that_rings_loses_the_level_and_bought_moves_wind_all_clocks()
    {
        using var trial = new Trial("1 # # A B", "A = clock 1 red; B = clock 4 blue").SetOff(0, 0);
        trial.Player.World.Run(2, 0.05f);
        Assert.True(LevelUIPanel.Instance.level_condition.DeathClockActivated);
        ((IWoundByBoughtTurns)trial.Player.Table.GetModule(AttributeType.DeathClock)).AddBoughtTurns(5, trial.Player.Table);
        Assert.Equal(("DeathClock 5", "DeathClock 8"), (trial[0, 3], trial[0, 4]));
    }

    [Theory, InlineData(8), InlineData(0)]
    public void A_clocks_number_fades_out_changes_and_fades_in(int next)
    {
        using var trial = new Trial("A", "A = clock 9 red");
        var clock = (DeathClockRealAttribute)trial.Player.Table[0, 0].GetAttribute(AttributeType.DeathClock);
        clock.SetDurability(next);
        clock.Decrease();
        var shown = new List<(string Number, float Clearness)>();
        for (var time = 0f; time <= clock.TickTime; time += 0.01f, trial.Player.World.Step(0.01f))
            shown.Add((clock.tm.Content, clock.tm.Color.A));
        var (before, after) = (shown.FindAll(one => one.Number == "9"), shown.FindAll(one => one.Number == $"{next}"));
        Assert.Equal(before.OrderByDescending(one => one.Clearness).Concat(after.OrderBy(one => one.Clearness)), shown);
        Assert.True(before[^1].Clearness < 0.2f && after[0].Clearness < 0.2f && after[^1].Clearness > 0.9f);
    }

    [Fact]
    public void A_primer_takes_along_the_gem_whose_chain_the_match_has_broken()
    {
        using var trial = new Trial("P g y / b r C", "P = primer + red; C = chain + red").Drag(0, 0, Point.Down);
        Assert.Equal("PureColor", trial[1, 2]);
        Assert.Equal(PureGemColors.Yellow, trial.Stack(new Point(1, 2))[0].ColorSubtype);
    }

    [Fact]
    public void An_events_coin_goes_with_the_gem_that_a_primer_takes_from_under_ivy()
    {
        using var trial = new Trial("P g y / b r X", "P = primer + red; X = ivy upper + red");
        trial.Stack(new Point(1, 2)).Add(new GameCore.Attribute(AttributeType.EventAttribute));
        Assert.Empty(trial.Drag(0, 0, Point.Down).Cells(AttributeType.EventAttribute));
    }

    [Fact]
    public void A_cake_keeps_its_last_part_from_a_colour_that_it_has_lost()
    {
        using var trial = new Trial("# # # / A # # / r r g / y b r", $"A = {Cake}; goal: cake");
        var cake = trial.Stack(new Point(1, 0))[0];
        trial.Player.Logic.GetModule<GameCore.Modules.CakeImagineModule>().PartsOf(cake).RemoveAll(color => color != PureGemColors.Blue);
        cake.durability = 1;
        trial.Player.Drag(new Point(3, 2), Point.Up);
        trial.Player.Settle(10);
        Assert.Equal(("Cake 1", 0), (trial[1, 0], Trial.Progress));
    }

    [Fact]
    public void A_balloon_gets_the_ropes_that_there_is_room_for_and_flies_with_the_last()
    {
        using var trial = new Trial("r B g", "B = balloon 4; goal: balloon 2").Use(SpecialActionType.Hammer, new Point(0, 1));
        Assert.Equal(("BalloonRope + PureColor", "BalloonRope + PureColor"), (trial[0, 0], trial[0, 2]));
        Assert.Equal("Balloon 4 tied", trial.Use(SpecialActionType.Hammer, new Point(0, 0))[0, 1]);
        Assert.Equal(("", 1), (trial.Use(SpecialActionType.Hammer, new Point(0, 2))[0, 1], Trial.Progress));
    }

    [Fact]
    public void A_balloon_that_begins_tied_takes_the_first_side_that_has_room()
    {
        using var trial = new Trial("r B g", "B = balloon 1 up right left");
        Assert.Equal(("PureColor", "BalloonRope + PureColor"), (trial[0, 0], trial[0, 2]));
    }

    [Fact]
    public void A_balloon_that_no_goal_asks_for_just_goes()
    {
        using var trial = new Trial("r B", "B = balloon 1 left").Use(SpecialActionType.Hammer, new Point(0, 0));
        Assert.Equal("", trial[0, 1]);
    }

    [Fact]
    public void A_full_vial_dives_before_it_rises_to_its_goal()
    {
        using var trial = Trial.Before("vial red", Hit.Blast, "goal: vial 1");
        var vial = trial.Player.Table[1, 2].GetAttribute(AttributeType.Vial);
        var heights = new List<float> { vial.Transform.Position.Y };
        trial.Player.Tap(new(1, 1));
        trial.Player.Tap(new(1, 1));
        for (; !vial.IsDestroyed; trial.Player.Step())
            heights.Add(vial.Transform.Position.Y);
        Assert.InRange(heights[0] - heights.Min(), 0.5f, 2);
        Assert.True(heights[^1] > heights[0]);
    }

    [Fact]
    public void A_vial_whose_goal_has_no_room_on_the_panel_just_goes() =>
        Assert.Equal("", Trial.After("vial red", Hit.Hammer, "goal: red 99, green 99, blue 99, yellow 99, vial 1"));

    [Fact]
    public void A_mystery_box_that_is_hit_twice_at_once_opens_once()
    {
        using var trial = new Trial("M", "M = mystery red; mystery: stone").Bang(new Point(0, 0), new Point(0, 0));
        Assert.Equal("Stone 2", trial[0, 0]);
    }

    [Theory]
    [InlineData("cake red green blue orange", "Cake wants Orange"), InlineData("boombox red magenta", "BoomBox wants Magenta")]
    [InlineData("blanket orange 5", "Blanket wants Orange"), InlineData("roller orange left 5", "Roller wants Orange")]
    [InlineData("cake red green blue yellow", null), InlineData("blanket any 5", null)]
    public void What_wants_a_colour_that_never_comes_is_refused(string phrase, string fault)
    {
        TestBoard.NewWorld();
        var level = new LevelText(1, 9, $"X X .\nX X .\n\nX = {phrase}; gems: red green blue yellow").Build();
        Assert.Equal(fault is null ? null : $"{fault} gems, and none come.", LevelCheck.FindFault(level));
    }

    [Theory, InlineData("cake red red blue green", "cake"), InlineData("primer + bomb", "primer"), InlineData("spawner red garden", "spawner")]
    [InlineData("festival garden", "garden's colour"), InlineData("mystery garden", "garden's colour"), InlineData("clock 9 garden", "garden's colour")]
    [InlineData("vial garden", "garden's colour"), InlineData("canary garden", "garden's colour")]
    public void What_can_not_be_played_is_refused(string phrase, string named)
    {
        TestBoard.NewWorld();
        Assert.Contains(named, LevelCheck.FindFault(new LevelText(1, 9, $"X . .\n\nX = {phrase}").Build()));
    }
}
