/*
 * Holds a table of phrases with what each hit leaves of them, and runs every phrase through checks
 * that share it. One compares the result of each Hit value with the table, one makes sure that a
 * booster starts a turn only if it changes the board, and one watches that the screen stays as it
 * was until a delayed hit lands. RulesOf and IsLarge add the rules and the board size a phrase
 * needs. A last check compares the table with Kind.All, so a new kind that answers hits needs a
 * row.
 */
using Content.Board;
using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;

namespace Game.Tests.Board;

/// <summary>Every kind against every way to hit it. What a last layer does, the tests of each family say.</summary>
public class HitTests
{
    /// <summary>
    /// The names are parsed as Hit values later, so they must match the enum exactly and be parted
    /// by single spaces.
    /// </summary>
    const string Blasts = "Blast TwoRainbows Hammer Torpedo Rake";

    /// <summary>All that takes a red gem.</summary>
    const string Clears = $"Match Rainbow {Blasts}";

    /// <summary>A phrase, what stands there when a hit does nothing, and what the other hits leave. A splash is green.</summary>
    static readonly (string Phrase, string Unhurt, string Hurt)[] cases =
    [
        ("hole", "Void", ""),
        ("pit", "PhysicalVoid", ""),
        ("bushes", "Bushes", ""),
        ("honeycombs", "Honeycombs", ""),
        ("faller", "Faller", ""),
        ("wall down + red", "Wall + PureColor", $"{Clears}: Wall"),
        ("basket + red", "Basket + PureColor", $"{Clears}: Basket"),
        ("rope up 3 + red", "Rope 3 + PureColor", $"{Clears}: Rope 2; Splash: Rope 2 + PureColor"),

        // Worn by what happens beside them, or on them.
        ("glass 2", "Glass 2", $"Splash {Blasts}: Glass 1"),
        ("cattail 3", "Cattail 3", $"Splash {Blasts}: Cattail 2"),
        ("block 3", "Block 3", $"Splash {Blasts}: Block 2"),
        ("box 3", "Box 3", $"Splash {Blasts}: Box 2"),
        ("origami 3", "Origami 3", $"Splash {Blasts}: Origami 2"),
        ("cube 3", "RubikCube 3", $"Splash {Blasts}: RubikCube 2"),
        ("tile 2", "Tile 2", $"Splash {Blasts}: Tile 1"),
        ("yarn 3", "BasketWithYarn 3", $"Splash {Blasts}: BasketWithYarn 2"),
        ("mushroom 3", "Mushroom 3", $"Splash {Blasts}: Mushroom 2"),
        ("sunflower 3", "Sunflower 3", $"Splash {Blasts}: Sunflower 2"),
        ("hat", "WizardHat 3", $"Splash {Blasts}: WizardHat 2"),
        ("flowerbed", "Garden 3", $"Splash {Blasts}: Garden 2"),
        ("stone 3", "Stone 3", $"{Blasts}: Stone 2"),
        ("stone", "Stone 1", $"Splash {Blasts}:"),
        ("jar", "GooJar", $"Splash {Blasts}: Goo 1"),
        ("balloon 2", "Balloon 2", "Splash Blast Hammer Torpedo Rake: Balloon 2 tied"), // Two rainbows leave no gem to tie it to.
        ("duck", "Duck + Bushes", $"Splash {Blasts}: Bushes"),
        ("moves 3", "AddTurns", $"Splash {Blasts}:"),
        ("rabbit", "Rabbit", $"Splash {Blasts}:"),

        // Over a gem, and under it.
        ("chain 2 + red", "Chain 2 + PureColor", $"{Clears}: Chain 1 + PureColor"),
        ("ice 2 + red", "Ice 2 + PureColor", $"Splash Rainbow {Blasts}: Ice 1 + PureColor"),
        ("goo 2 + red", "Goo 2 + PureColor", $"Splash {Blasts}: Goo 1 + PureColor"),
        ("ivy + red", "PureColor + Ivy", $"{Clears}:; Splash: IvyUpper + PureColor + Ivy"),
        ("ivy upper + red", "IvyUpper + PureColor + Ivy", $"{Clears}: PureColor + Ivy"),
        ("blanket magenta 5 + red", "Blanket 5 + PureColor", ""),
        ("primer + red", "Primer + PureColor", $"{Clears}:"),
        ("target 2 + red", "PureColor + Target 2", $"{Clears}: Target 1"),

        // With a colour, or a direction.
        ("clock 9 red", "DeathClock 9", $"{Clears}:; Splash: DeathClock 8"),
        ("mystery red", "MysteryBox", $"{Clears}: Stone 2"),
        ("butterfly red", "Butterfly", $"{Clears}:"),
        ("fireworks red", "Fireworks", $"{Clears}:"),
        ("festival 3 red", "FestivalBox 3", $"Rainbow {Blasts}: FestivalBox 2"),
        ("festival 3 green", "FestivalBox 3", $"Splash {Blasts}: FestivalBox 2"),
        ("canary red", "Canary + Bushes", $"Rainbow {Blasts}: Bushes"),
        ("canary green", "Canary + Bushes", $"Splash {Blasts}: Bushes"),
        ("vial", "Vial 2", "Splash: Vial 1"),
        ("vial red", "Vial 1", $"Rainbow {Blasts}:"),
        ("vial green", "Vial 1", $"Splash {Blasts}:"),
        ("cake red green blue yellow", "Cake 4", "Splash: Cake 3"),
        ("roller red right 9", "Roller 9", "Rainbow: Roller 8"),
        ("compass up", "Compass 1", "Splash TwoRainbows Torpedo Rake:; Blast Rainbow: Compass 2"),

        // On several cells: one hit, however many of them are touched.
        ("cart 3", "TargetCart 3", $"Splash {Blasts}: TargetCart 2"),
        ("fridge 3", "Refrigerator 3", $"Splash {Blasts}: Refrigerator 2"),
        ("fireflies 3", "Firefly 3", $"Splash {Blasts}: Firefly 2"),
        ("boombox green", "BoomBox", "Splash:"),
    ];

    public static TheoryData<string> Phrases => [.. cases.Select(one => one.Phrase)];

    [Theory, MemberData(nameof(Phrases))]
    public void Each_kind_answers_each_hit(string phrase)
    {
        // Single makes each phrase a key: a second row with the same phrase would throw here.
        var (_, unhurt, hurt) = cases.Single(one => one.Phrase == phrase);
        // "Match Hammer: Rope 2; Splash: Rope 2 + PureColor" gives three entries, two with "Rope
        // 2". Nothing after the colon means that the cell ends up empty. A hit named twice in one
        // row makes ToDictionary throw.
        var left = hurt.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(clause => clause.Split(':', StringSplitOptions.TrimEntries))
            .SelectMany(clause => clause[0].Split(' ').Select(hit => (Enum.Parse<Hit>(hit), clause[1]))).ToDictionary();
        // A hit that the row doesn't name is expected to leave the unhurt text. The parts are
        // sorted on both sides, so their order within the cell doesn't matter.
        Assert.All(Enum.GetValues<Hit>(), hit =>
            Assert.Equal(left.GetValueOrDefault(hit, unhurt).Split(" + ").Order(), Trial.After(phrase, hit, RulesOf(phrase), IsLarge(phrase)).Split(" + ").Order()));
    }

    /// <summary>It costs the player something. The second one may find what the first has left.</summary>
    [Theory, MemberData(nameof(Phrases)), InlineData("rainbow")]
    public void A_booster_that_would_change_nothing_stays_in_the_hand(string phrase)
    {
        // The hammer gets gems beside the piece, the torpedo only #, so that no neighbour in its
        // path changes the layout in place of the piece.
        Assert.All([(SpecialActionType.Hammer, "b", "g"), (SpecialActionType.Torpedo, "#", "#")], one =>
        {
            var (booster, left, right) = one;
            using var trial = new Trial(IsLarge(phrase) ? $"{left} X X {right} / {left} X X {right}" : $"{left} X {right}", $"X = {phrase}; {RulesOf(phrase)}");
            var strikes = 0;
            trial.Player.Table.OnTurnStart += _ => strikes++;
            // The step clears the count and takes a new layout, so the second use is judged only
            // against what the first one left. A "block 3" goes to 2 and then to 1, with a turn
            // started both times; a "pit" stays, and no turn may start.
            for (var (use, before) = (0, Layout()); use < 2; (use, strikes, before) = (use + 1, 0, Layout()))
            {
                trial.Use(booster, new Point(0, 1));
                Assert.Equal(!Layout().SequenceEqual(before), strikes > 0);
            }

            // The default entry closes each stack. Without it, a piece that moved from one cell to
            // the next empty one would give the same list: now "piece, end, end" differs from
            // "end, piece, end".
            List<(AttributeType, int, int, string)> Layout() =>
                [.. trial.Player.Logic.AttributeTable.SelectMany(stack => stack.attributes.Select(element => (element.type, element.subtype, element.durability, element.special)).Append(default))];
        });
    }

    /// <summary>
    /// The table counts on these rules: a mystery box is expected to leave "Stone 2", and a canary
    /// to go at the first hit.
    /// </summary>
    static string RulesOf(string phrase) => phrase.Split(' ')[0] switch { "canary" => "canary: at-once 0", "mystery" => "mystery: stone", _ => "" };

    /// <summary>
    /// These kinds are laid out on two by two cells. A new kind of that size must be added here, or
    /// its boards will have only one cell for it.
    /// </summary>
    static bool IsLarge(string phrase) => phrase.Split(' ')[0] is "cart" or "fridge" or "fireflies" or "boombox";

    /// <summary>Seconds that go by first: a petard burns down, a rainbow throws its bolts, and two of them have to meet.</summary>
    static readonly (Hit Hit, float Time)[] waits = [(Hit.Blast, 0.05f), (Hit.Rainbow, 0.7f), (Hit.TwoRainbows, 1.6f)];

    [Theory, MemberData(nameof(Phrases))]
    [InlineData("yarn"), InlineData("block bomb"), InlineData("hat 1"), InlineData("cart 1"), InlineData("fireflies 1"), InlineData("fridge 1"), InlineData("boombox red green")]
    [InlineData("ice + red"), InlineData("glass"), InlineData("tile"), InlineData("festival red"), InlineData("goo + red"), InlineData("block gold")]
    public void Nothing_breaks_or_counts_before_it_is_struck(string phrase) => Assert.All(waits.Where(wait => !(wait.Hit == Hit.Rainbow && Spreads(phrase))), wait =>
    {
        var kind = Kind.All.Single(kind => kind.Words.Contains(phrase.Split(' ')[0]));
        // Only kinds whose rules can be a goal get one. Its label then belongs to what is
        // compared, so counting too early fails as well.
        var goal = kind.NewRules() is IWinConditionModule ? $"goal: {phrase.Split(' ')[0]} 9" : "";
        using var trial = Trial.Before(phrase, wait.Hit, $"{RulesOf(phrase)}; {goal}", IsLarge(phrase));
        var player = trial.Player;
        player.RunFrame = world => world.Step(ScenePlayer.Frame);
        var hasBegun = false;
        player.Table.OnCollapseStart += _ => hasBegun = true;
        // Taken before any input. The views are sorted, so only a change of kind, picture or goal
        // label shows, not a change in their order.
        var before = Shown(player.World);
        if (wait.Hit == Hit.Blast)
            player.Tap(new(1, 1));
        else
            player.Drag(default, Point.Right);
        // Steps until the first collapse starts. On the tenth pass, after nine steps, [1,1] is
        // tapped once more; the counter equals 10 only once, so there is no third tap.
        for (var tries = 0; !hasBegun; player.Step())
            if (++tries == 10)
                player.Tap(new(1, 1));
        // The wait is counted from the start of the collapse, not from the input, and ends while
        // the hit is still on its way.
        player.World.Run(wait.Time);
        Assert.Equal(before, Shown(player.World));
    });

    /// <summary>Goo that nothing hits spreads with the move itself.</summary>
    static bool Spreads(string phrase) => phrase.StartsWith("goo");

    /// <summary>The kinds that are seen, with their pictures, and what is left to do.</summary>
    static List<string> Shown(World world) =>
    [
        .. world.FindAll<RealAttribute>().Where(view => view.Transform.Scale.X > 0.01f && view.SceneObject.Find<Renderer>() != null)
            .Select(view => $"{view.Type} {view.Renderer?.Sprite?.Name}").Order(),
        .. LevelCondition.ConditionsCalculator.nodes.Cast<WinConditionView>().Select(goal => goal.count_label.Content),
    ];

    /// <summary>
    /// Rows are matched by the first word of their phrase, which must be the kind's Name and not
    /// just another of its Words.
    /// </summary>
    [Fact]
    public void No_kind_that_answers_a_hit_is_missing_here() => Assert.Empty(Kind.All
        .Where(kind => kind.Level != null && kind.Records[0].interaction_info.pairs.Count > 0)
        .Select(kind => kind.Name).Except(cases.Select(one => one.Phrase.Split(' ')[0])));
}
