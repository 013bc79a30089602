using System.Numerics;
using Content.Board;
using Content.Levels;
using Engine;
using GameCore;

namespace Game.Tests.Board;

/// <summary>Plays levels in the real scene and watches that screen, rules and goals agree, and that no error is logged.</summary>
sealed class BoardWatch : IDisposable
{
    const float LongestTurn = 60;

    readonly LogLines log = [];
    readonly Dictionary<AttributeType, int?> expected = [];
    string where;
    int turns;

    public ScenePlayer Player { get; private set; }

    public void Dispose() => log.Dispose();

    /// <param name="where">Is said with every failure.</param>
    public ScenePlayer Enter(LevelData level, int seed, string where)
    {
        AssertNoError();
        (this.where, turns) = (where, 0);
        expected.Clear();
        TestBoard.NewWorld();
        Assert.True(LevelCheck.FindFault(level) is null, $"{LevelCheck.FindFault(level)} {where}");
        Player = new ScenePlayer(level, (ulong)seed) { RunFrame = world => world.Step(world.Random.Range(0.01f, 0.09f)) };
        Player.Table.OnTurnStart += _ => turns++;
        return Player;
    }

    /// <summary>Keeps its own count for the goals of these kinds.</summary>
    public void Count(List<Kind> kinds)
    {
        foreach (var kind in kinds)
        {
            expected[kind.Type] = 0;
            Player.Table.OnCollapseStart += collapse => expected[kind.Type] += kind.Progress(collapse);
        }
    }

    /// <summary>Waits for rest after each move; a booster strikes before every fifth.</summary>
    /// <returns>The turns that were played.</returns>
    public int PlayCalmly(int count)
    {
        for (var turn = 0; turn < count && !Player.IsOver; turn++)
        {
            if (turn % 5 == 4)
                UseAnyBooster();
            Player.BeginAny();
            Check(Player.Settle(LongestTurn) < LongestTurn, "The board doesn't come to rest");
            if (!Player.IsOver)
                AssertSameKinds();
        }
        return AssertSettled();
    }

    void UseAnyBooster()
    {
        var random = Player.World.Random;
        var booster = Player.Table.SpecialAction = (SpecialActionType)random.Range((int)SpecialActionType.Hammer, (int)SpecialActionType.Rake + 1);
        var cell = Player.Logic.listed_table[random.Range(0, Player.Logic.listed_table.Count)];
        Player.Tap(cell.coordinates);
        if (booster == SpecialActionType.Swap)
            Player.Tap(cell.Neighbours.First().coordinates);
        AssertSettled();
        // The cell may have refused it.
        Player.Table.SpecialAction = SpecialActionType.None;
    }

    /// <summary>Moves again as soon as the board takes a move, whatever still falls or bursts.</summary>
    /// <returns>The turns that were played.</returns>
    public int PlayQuickly(int count)
    {
        for (var tries = 0; turns < count && tries < 30 * count && !Player.IsOver; tries++)
        {
            Player.BeginAny();
            for (var frames = Player.World.Random.Range(0, 5); frames > 0; frames--)
                Player.Step();
        }
        return AssertSettled();
    }

    /// <summary>Lets everything come to its end, and looks closely.</summary>
    /// <returns>The turns that were played.</returns>
    public int AssertSettled()
    {
        for (var (frames, calm) = (0, 0); calm < 35 && !Player.IsOver; frames++)
        {
            Check(frames < 10 * LongestTurn, "The board doesn't come to rest");
            Player.World.Step(0.1f);
            calm = Player.Table.IsPlaying || Player.Logic.IsBusyAnywhere() ? 0 : calm + 1;
        }
        AssertNoError();
        if (Player.IsOver)
            return turns;

        Player.Table.SetTipActive(false);
        Player.Table.DeselectCell();
        Player.World.Run(0.3f, 0.1f);
        Check(!Player.Logic.Collapsable(), "A match is left");
        AssertSameKinds();
        AssertSameLooks();
        foreach (var goal in LevelCondition.ConditionsCalculator.nodes.Cast<WinConditionView>())
        {
            var meant = expected.GetValueOrDefault(goal.Condition.type) ?? goal.Current;
            Check(goal.Current == meant && goal.shown_progress == meant, $"The goal {goal.Condition.type} has {goal.Current} and shows {goal.shown_progress} for {meant}");
        }
        Check(Player.Logic.StepResult().moves.Count == 0, "Something is left hanging");
        return turns;
    }

    static bool IsWatched(AttributeType type) => Kind.Of(type).HasViewOnEachCell(type);

    void AssertSameKinds()
    {
        AssertNoError();
        foreach (var cell in Player.Logic.listed_table)
        {
            var meant = cell.attribute_group.attributes.Select(element => element.type).Where(IsWatched).Order();
            var shown = Player.Table[cell.coordinates].Views.Select(view => view.Type).Where(IsWatched).Order();
            Check(meant.SequenceEqual(shown), $"{cell.coordinates} shows [{string.Join(", ", shown)}] for [{string.Join(", ", meant)}]");
        }
    }

    void AssertSameLooks()
    {
        foreach (var cell in Player.Table.ListedTable)
            foreach (var view in cell.Views.Where(view => IsWatched(view.Type)))
            {
                var elements = Player.Logic[cell.coordinates].attribute_group.GetAttributes(element => element.type == view.Type);
                Check(view != null && view.SceneObject.ActiveInScene && elements.Any(element => Kind.Of(view.Type).Shows(view, element)),
                    $"{cell.coordinates} doesn't look like {view.Type} {elements[0].subtype} of durability {elements[0].durability}");
                Check(!view.IsFloating || Vector3.Distance(view.Transform.Position, cell.Transform.Position) < 0.01f && Math.Abs(view.Transform.Scale.X - 1) < 0.01f,
                    $"{cell.coordinates} shows {view.Type} at {view.Transform.Position - cell.Transform.Position} and scale {view.Transform.Scale.X}");
            }
        var leftOver = Player.World.FindAll<RealAttribute>(inactiveToo: true).Except(Player.Table.ListedTable.SelectMany(cell => cell.Views)).Where(view => IsWatched(view.Type));
        Check(!leftOver.Any(), $"Views are left over: {string.Join(", ", leftOver)}");
    }

    public void AssertNoError()
    {
        var error = log.Find(line => line.StartsWith("Error") || line.StartsWith("Exception"));
        log.Clear();
        Check(error == null, error);
    }

    void Check(bool holds, string otherwise) => Assert.True(holds, $"{otherwise}: turn {turns}, {where}");
}
