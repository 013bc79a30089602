using Content.Levels;
using GameCore;
using GameCore.Modules;
using static GameCore.AttributeType;

namespace Game.Tests.Levels;

/// <summary>
/// Boards of several halls, between which no gem can be swapped. They are shuffled only when no hall has a move: one without any may wait for the
/// others until the level is lost.
/// </summary>
public class HallTests
{
    const int TooLong = 10;

    /// <summary>No gem ever lies there.</summary>
    static readonly AttributeType[] barriers = [AttributeType.Void, PhysicalVoid, AttributeType.Bushes, Honeycombs, AttributeType.Garden];

    public HallTests() => Board.TestBoard.NewWorld();

    [Fact]
    public void No_hall_that_a_goal_needs_waits_long_for_a_move()
    {
        foreach (var course in Course.All.Where(course => course.Build() is var level && HallsOf(level).Count > 1 && !HasFireworks(level)))
            foreach (var seed in Seed.UpTo(Rounds.Of(4, 60)))
                Assert.True(LongestWait(course.Build(), seed) < TooLong, $"{course.Name} has a hall that locks: SEED={seed}");
    }

    [Fact]
    public void A_hall_that_can_only_wait_is_noticed()
    {
        const string board = ". . . . # R .\n. . . . # . .\n. . . . # # #\n. . . . # # #\n\nR = rabbit; gems: red green blue yellow; goal: rabbit";
        Assert.Equal(TooLong, LongestWait(new LevelText(12, TooLong, board).Build(), seed: 1));
    }

    /// <summary>They fly to every hall.</summary>
    static bool HasFireworks(LevelData level) => level.modules.Exists(module => module.type is AttributeType.Fireworks or AttributeType.FireworkBox);

    /// <summary>For how many moves in a row something that an open goal asks for lies in a hall without a move.</summary>
    static int LongestWait(LevelData level, int seed)
    {
        var halls = HallsOf(level);
        var waits = new int[halls.Count];
        var longest = 0;
        for (var player = new ScenePlayer(level, (ulong)seed, hurries: true); !player.IsOver; player.Make(player.BestMove()))
        {
            var moves = player.Logic.BuildPossibleChainsMap();
            AttributeType[] wanted = [.. LevelCondition.ConditionsCalculator.nodes.Where(goal => !goal.Completed && goal.Condition.type != PureColor)
                .SelectMany(goal => Supply.SourcesOf(goal.Condition).Append(goal.Condition.type))];
            foreach (var (i, hall) in halls.Index())
            {
                var waitsForMove = hall.Exists(point => player.Logic[point].attribute_group.HasAttributes(wanted)) && !moves.Exists(move => hall.Contains(move.to_move));
                waits[i] = waitsForMove ? waits[i] + 1 : 0;
                longest = Math.Max(longest, waits[i]);
            }
        }
        return longest;
    }

    static List<List<Point>> HallsOf(LevelData level)
    {
        var halls = new List<List<Point>>();
        var left = new TableCarcase(level.SerrializedTable).listed_table.FindAll(cell => !cell.attribute_group.HasAttributes(barriers));
        while (left.Count > 0)
        {
            var hall = left[..1];
            for (var i = 0; i < hall.Count; i++)
                hall.AddRange(left.FindAll(cell => cell.IsNeighbour(hall[i]) && !WallImagineModule.StandsBetween(AttributeType.Wall, cell, hall[i])).Except(hall));
            left.RemoveAll(hall.Contains);
            halls.Add(hall.ConvertAll(cell => cell.coordinates));
        }
        return halls;
    }
}
