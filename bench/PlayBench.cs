using System.Diagnostics;
using Content.Levels;
using Engine;
using GameCore;
using SkiaSharp;

namespace Bench;

/// <summary>What a frame of a level costs, over a minute of play without a rest, besides the drawing library's own work.</summary>
static class PlayBench
{
    /// <summary>What a frame cost; the garbage in bytes.</summary>
    readonly record struct Moment(double Milliseconds, long Garbage, bool BeginsTurn);

    const float PlayedSeconds = 60;

    /// <summary>Until the code is compiled at its best.</summary>
    const float WarmUpSeconds = 120;

    /// <summary>Rainbows strike half of it: hardly anything that comes later needs more effects at once.</summary>
    const string Board = """
        r . r . r . r . r
        . r . r . r . r .
        r . * . r . r . r
        . r . r . r . r .
        r . r . 4 . r . r
        . r . r . r . r .
        r . r . r . * . r
        . r . r . r . r .
        r . r . r . r . r
        """;

    /// <summary>Figures, masks and dissolving pictures that stay or come again, on most of the cells.</summary>
    const string BusyBoard = """
        . . . . . . . . .
        . C . G . G . C .
        V . * . . . M . V
        . > > > > > > v .
        G ^ < < < < < < G
        . I . . 4 . . I .
        B . . F . F . . B
        K . H . * . H . K
        S O U A A A U O S

        C = clock 9999; G = glass 2; V = vial; M = mystery; I = ivy upper; B = balloon 3; F = festival 3; H = honeycombs
        K = compass up; S = sunflower 3; O = goo 2; U = mushroom 3; A = cake red green blue yellow orange magenta
        glass: weight 5; clock: weight 2 turns 9999; primer: weight 1 chance 0.8
        """;

    /// <summary>All that moves at rest, and comes again and again.</summary>
    const string CreatureBoard = """
        . W . W . W . W .
        . . . . F . . . .
        C . B . . . B . C
        . . . R . R . . .
        D . N . 4 . N . D
        . . . . * . . . .
        L . C . B . C . L
        L . . . . . . . L
        G S T S H S T S G

        B = butterfly; S = butterfly-spawner; W = butterfly-catcher; C = canary; D = duck; N = bushes; R = rabbit; H = hat; G = flowerbed
        L = fireflies 6; F = faller; T = faller-catcher
        butterfly: at-once 12 chance 1; canary: total 0; duck: total 99999 at-once 2; faller: total 0
        goal: butterfly 99999, canary 99999, faller 99999
        """;

    /// <summary>Tiles on most cells, large objects, and fireworks that keep coming.</summary>
    const string LauncherBoard = """
        . . . . . . . . .  |  t t t t t t t t t
        . S S . * . B B .  |  t t t t t t t t t
        . S S . . . B B .  |  t t t t t t t t t
        R S S . 4 . B B L  |  t t t t t t t t t
        . S S . . . B B .  |  t t t t t t t t t
        . . . . * . . . .  |  t t t t t t t t t
        C C . X X . . F F  |  . . t . . t t . .
        C C . X X . . F F  |  . . t . . t t . .
        K K K . U . M M M  |  . . . t . t . . .

        S = statue; B = firework-box; t = target 3; C = cart 3; F = fridge 3; X = boombox red green blue yellow orange magenta
        K = blanket red 999 blue 999; M = blanket any 20; R = roller right 9; L = roller left 20; U = roller up 999
        fireworks: weight 1.5
        """;

    /// <summary>
    /// The same seed gives the same frames: of each, the best run counts. Whatever else the machine does only adds, and so does
    /// the compiler, which improves the code while it runs.
    /// </summary>
    const int Plays = 6;

    public static Figure Measure() => Measure(Board);

    public static Figure MeasureBusy() => Measure(BusyBoard);

    public static Figure MeasureCreatures() => Measure(CreatureBoard);

    public static Figure MeasureLaunchers() => Measure(LauncherBoard);

    static Figure Measure(string board)
    {
        var frames = Play(board);
        for (var i = 1; i < Plays; i++)
            frames = [.. frames.Zip(Play(board), (one, other) => one with
            {
                Milliseconds = Math.Min(one.Milliseconds, other.Milliseconds),
                Garbage = Math.Min(one.Garbage, other.Garbage),
            })];

        var times = frames.ConvertAll(frame => frame.Milliseconds);
        times.Sort();
        var median = times[times.Count / 2];
        Console.WriteLine($"  {times.Count:N0} frames: median {median:0.000} ms, 99 in 100 under {times[times.Count * 99 / 100]:0.000} ms, longest {times[^1]:0.0} ms");
        TellGarbage("with a new turn", frames.FindAll(frame => frame.BeginsTurn));
        TellGarbage("without one", frames.FindAll(frame => !frame.BeginsTurn));
        return new(median, "ms a frame");
    }

    static void TellGarbage(string kind, List<Moment> frames) => Console.WriteLine(
        $"  garbage in {frames.Count:N0} frames {kind}: {frames.Average(frame => frame.Garbage):N0} bytes a frame, some in {frames.Count(frame => frame.Garbage > 0):N0}");

    static List<Moment> Play(string board)
    {
        var player = new ScenePlayer(new LevelText(10, 100_000, board) { Gems = [(PureGemColors.Red, 100_000)] }.Build(), seed: 1);
        using var nowhere = new SKNoDrawCanvas(1280, 720);
        // Without a graphics card the processor would draw them, pixel by pixel.
        foreach (var effect in player.World.FindAll<CameraEffect>())
            effect.Enabled = false;
        var frames = new List<Moment>();
        var beginsTurn = false;
        player.Table.OnTurnStart += _ => beginsTurn = true;
        player.RunFrame = world =>
        {
            beginsTurn = false;
            var bytes = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            world.Step(ScenePlayer.Frame);
            world.Draw(nowhere);
            var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            frames.Add(new(time, GC.GetAllocatedBytesForCurrentThread() - bytes, beginsTurn));
        };
        Play(player, WarmUpSeconds);
        frames.Clear();
        Play(player, PlayedSeconds);
        return frames;
    }

    static void Play(ScenePlayer player, float seconds)
    {
        for (var end = player.World.Time.Now + seconds; player.World.Time.Now < end; player.Settle(30))
            player.BeginAny();
    }
}
