using Content;
using Content.Journeys;
using Engine.Desktop;
using Game.App;
using SkiaSharp;

namespace Bench;

/// <summary>The most memory that the process holds on a journey through twenty levels and three rooms, in a real window of 1280 × 720.</summary>
static class MemoryBench
{
    const int Levels = 20;

    /// <summary>With the levels' own pay, enough to get into the third room.</summary>
    const int Coins = 32_000;

    /// <summary>Of the frames. A software driver would take an hour for all, and they show the same pictures.</summary>
    const int DrawnOneIn = 15;

    public static Figure Measure()
    {
        using var window = new GameWindow("Bench");
        using var game = new HeadlessGame { Save = PreparedSave.AtLevel(1, Coins) };
        var peaks = new long[Levels + 1];
        game.AfterFrame = () =>
        {
            if (game.World.Time.Frame % DrawnOneIn != 0 && game.World.Find<Screenshooter>() is not { m_TargetCamera.Enabled: true })
                return;
            window.Present(game.World);
            // A display waits for each picture. Without one the driver queues them, and all in the queue hold on to what they show.
            (window.Surface.Context as GRContext)?.Submit(synchronous: true);
            peaks[Journey.LevelsWon] = Math.Max(peaks[Journey.LevelsWon], Environment.WorkingSet >> 20);
        };
        new Journey(game)
        {
            KeepsGameOpen = true,
            Tell = line => Console.WriteLine($"  {Environment.WorkingSet >> 20} MB, {GC.GetGCMemoryInfo().TotalCommittedBytes >> 20} of them managed, at {line}"),
        }.PlayTo(Levels);
        Console.WriteLine($"  at most {peaks[..(Levels / 2)].Max()} MB in the first half, {peaks[(Levels / 2)..].Max()} MB in the second");
        return new(peaks.Max(), "MB");
    }
}
