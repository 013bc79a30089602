using System.Diagnostics;
using Engine;

namespace Bench;

/// <summary>How long it takes to open all built-in content and to read the pictures of every screen but the rooms.</summary>
static class OpeningBench
{
    static readonly string[] folders = ["board", "blockers", "goals", "ui", "characters"];

    public static Figure Measure()
    {
        var start = Stopwatch.GetTimestamp();
        var pictures = ContentFolder.Open().LoadAll<Sprite>("").ToList();
        Console.WriteLine($"{pictures.Count} pictures known after {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms");
        Assets.Prepare(folders).Wait();
        foreach (var texture in pictures.Where(picture => folders.Contains(picture.Name.Split('/')[0])).Select(picture => picture.Texture).Distinct())
            _ = texture.Image;
        return new Figure(Stopwatch.GetElapsedTime(start).TotalMilliseconds, "ms");
    }
}
