using System.Diagnostics;
using Content;
using Engine;

namespace Bench;

/// <summary>From the start of the published game's process until its Play button works, for a new player and a returning one.</summary>
static class StartBench
{
    const int Runs = 7;

    public static Figure Measure()
    {
        var program = Publish.For();
        var known = Storage.Temporary().Folder;
        using (var game = new HeadlessGame { Folder = known, Clock = new(DateTime.UtcNow), Save = PreparedSave.AtLevel(10) })
            game.Start();
        var first = Median("a new player", () => Time(program, Storage.Temporary().Folder));
        var later = Median("a returning player", () => Time(program, known));
        return new(Math.Max(first, later), "ms");
    }

    static double Median(string who, Func<double> run)
    {
        double[] times = [.. Enumerable.Range(0, Runs).Select(_ => run()).Order()];
        Console.WriteLine($"  {who}: {times[0]:0} to {times[^1]:0} ms, median {times[Runs / 2]:0} ms");
        return times[Runs / 2];
    }

    static double Time(string program, string data)
    {
        var log = Path.Combine(data, "log.txt");
        if (File.Exists(log))
            File.Delete(log);
        var start = new ProcessStartInfo(program, ["--data", data]);
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DISPLAY") is null && Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is null)
            start.Environment["SDL_VIDEO_DRIVER"] = "offscreen";
        var watch = Stopwatch.StartNew();
        using var game = Process.Start(start)!;
        try
        {
            // The game writes this in the frame in which it shows the button.
            while (!Holds(log, "Scene loaded in"))
                if (game.WaitForExit(5) || watch.Elapsed.TotalSeconds > 60)
                    throw new InvalidOperationException($"The game did not get to its Play button; see {log}");
            return watch.Elapsed.TotalMilliseconds;
        }
        finally
        {
            game.Kill();
            game.WaitForExit();
        }
    }

    static bool Holds(string log, string words)
    {
        if (!File.Exists(log))
            return false;
        using var reader = new StreamReader(new FileStream(log, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));
        return reader.ReadToEnd().Contains(words);
    }
}
