using Content.Board;
using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;

namespace Game.Tests.Board;

/// <summary>What holds for every kind of element. <c>KIND=ice,box</c> tests these alone, and puts them on every board that is drawn.</summary>
public class KindTests(ITestOutputHelper output)
{
    static readonly string[] asked = Environment.GetEnvironmentVariable("KIND")?.Split(',');

    static IEnumerable<Kind> Playable => Kind.All.Where(kind => kind.Level != null);

    static List<Kind> Tested => [.. Playable.Where(kind => asked?.Contains(kind.Name) != false)];

    public static TheoryData<string> Names => [.. Tested.Select(kind => kind.Name)];

    static Kind Named(string name) => Kind.All.Single(kind => kind.Name == name);

    [Fact]
    public void No_two_kinds_share_a_word() => Assert.Distinct(Kind.All.SelectMany(kind => kind.Words));

    [Theory, MemberData(nameof(Names))]
    public void A_bot_wins_its_level_and_the_labels_catch_up(string name)
    {
        using var watch = new BoardWatch();
        var level = Named(name).OwnLevel().Build();
        for (var seed = 1; seed <= 3; seed++)
        {
            var player = watch.Enter(level, seed, $"{name}, seed {seed}");
            player.RunFrame = world => world.Step(0.04f);
            if (!player.Play())
                continue;
            var goals = LevelCondition.ConditionsCalculator.nodes.Cast<WinConditionView>().ToList();
            for (var frames = 0; frames < 200 && goals.Exists(goal => goal.shown_progress < goal.Current); frames++)
                player.Step();
            Assert.All(goals, goal => Assert.Equal(goal.Condition.count, goal.shown_progress));
            watch.AssertNoError();
            return;
        }
        Assert.Fail("The bot loses three times.");
    }

    [Theory, MemberData(nameof(Names))]
    public void Its_rules_survive_writing_and_reading_and_an_empty_text_gives_the_usual_ones(string name)
    {
        TestBoard.NewWorld();
        var kind = Named(name);
        var stored = kind.OwnLevel().Build().modules.Single(module => module.type == kind.Type);
        Assert.Equal(Again(stored).DataString, Again(Again(stored)).DataString);
        Assert.Equal(GoalsOf(stored), GoalsOf(Again(stored)));
        Assert.Equal(Again(kind.NewRules().Serrialize()).DataString, Again(Again(new(kind.Type, ""))).DataString);

        // Reading may choose a curve, or fill a list anew.
        static SerrializedModule Again(SerrializedModule module) => RuleModules.Read(module).Serrialize();
        static List<WinCondition> GoalsOf(SerrializedModule module) => (RuleModules.Read(module) as IWinConditionModule)?.WinConditions;
    }

    [Theory, MemberData(nameof(Names))]
    public void It_fades_with_all_its_parts_when_a_won_board_clears(string name)
    {
        TestBoard.NewWorld();
        var player = new ScenePlayer(Named(name).OwnLevel().Build(), 1);
        var views = player.Table.ListedTable.SelectMany(cell => cell.Views);
        var parts = views.SelectMany(view => view.SceneObject.FindAll<Renderer>()).Where(part => part is not Particles).ToList();
        foreach (var cell in player.Table.ListedTable)
            cell.HideEntireCell();
        player.World.Run(0.6f);
        Assert.DoesNotContain(parts, part => part != null && part.Enabled && part.SceneObject.ActiveInScene && part.Color.A > 0.01f && part.Transform.Scale.X > 0.01f);
    }

    /// <summary>Every second board is played without waiting for rest. <c>SEED=7</c> plays that board alone.</summary>
    [Fact]
    public void Boards_drawn_from_all_kinds_come_to_rest_and_show_what_the_rules_say()
    {
        const int turns = 20;
        using var watch = new BoardWatch();
        var seeds = Seed.UpTo(Rounds.Of(30, 2100)).ToList();
        var (played, failures) = (0, new List<string>());
        foreach (var seed in seeds)
        {
            var (text, goals) = DrawBoard(seed);
            var failure = Xunit.Record.Exception(() =>
            {
                watch.Enter(new LevelText(10, 1000, text).Build(), seed, $"seed {seed}\n{text}");
                watch.Count(goals);
                played += seed % 2 == 0 ? watch.PlayQuickly(turns) : watch.PlayCalmly(turns);
            });
            if (failure != null)
                failures.Add(failure is Xunit.Sdk.XunitException ? failure.Message : $"seed {seed}: {failure}");
        }
        output.WriteLine($"{played} turns");
        Assert.True(failures.Count == 0, $"{failures.Count} boards fail:\n{string.Join("\n\n", failures.Take(12))}");
        Assert.True(played > seeds.Count * turns / 2, $"Only {played} turns were played.");
    }

    static (string Text, List<Kind> Goals) DrawBoard(int seed)
    {
        var random = new RandomSource((ulong)seed);
        var board = new BoardSketch(random, random.Range(7, 10), random.Range(7, 10));
        var (tested, all) = (Tested, Playable.ToList());
        List<Kind> kinds = [tested[seed / 2 % tested.Count]];
        for (var more = random.Range(1, 4); more > 0; more--)
        {
            var other = all[random.Range(0, all.Count)];
            if (kinds.TrueForAll(kind => kind != other && kind.SharesBoardWith(other) && other.SharesBoardWith(kind)))
                kinds.Add(other);
        }

        // Covers last, so that they come to lie on the others.
        board.Scatter(3, () => board.AnyOf("petard", "bomb", "rocket", "rainbow", "hole"));
        foreach (var kind in kinds.OrderBy(kind => !kind.Records[0].fit_slot))
            kind.Strew(board);
        var goals = kinds.FindAll(kind => kind.NewRules() is IWinConditionModule);
        foreach (var kind in goals)
            board.Say($"goal: {kind.Name} 9999");
        return (board.ToString(), goals);
    }
}
