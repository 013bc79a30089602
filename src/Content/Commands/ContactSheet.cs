using Content.Levels;
using Engine;
using SkiaSharp;

namespace Content;

/// <summary>Draws levels as they begin, with their goals, side by side into one PNG. The floors of the tower follow the last level.</summary>
static class ContactSheet
{
    const string Usage = "boards FILE.png FROM TO";

    const int Columns = 5, Width = 400, Height = 300;

    public static void Run(string[] args)
    {
        if (args is not [var path, var first, var last] || !int.TryParse(first, out var from) || !int.TryParse(last, out var to))
            throw new ArgumentException(Usage);
        if (from < 1 || from > Math.Min(to, Course.All.Count))
            throw new ArgumentException(Usage);
        EngineLog.Written += Look.TellErrors;
        var courses = Course.All.Take((from - 1)..to).ToList();
        using var sheet = SKSurface.Create(new SKImageInfo(Columns * Width, (courses.Count + Columns - 1) / Columns * Height));
        foreach (var (i, course) in courses.Index())
        {
            var level = course.Build();
            (level.levelId, level.Tutorials) = (course.Place, []);
            var world = new ScenePlayer(level, seed: 1, hurries: true).World;
            world.Run(2, frame: 0.25f);
            using var screen = SKSurface.Create(new SKImageInfo((int)world.ScreenSize.X, (int)world.ScreenSize.Y));
            world.Draw(screen.Canvas);
            using var whole = screen.Snapshot();
            // The boosters at the right edge are the same in all.
            var shown = SKRect.Create(30, 0, whole.Height * Width / Height, whole.Height);
            var place = SKRect.Create(i % Columns * Width, i / Columns * Height, Width, Height);
            sheet.Canvas.DrawImage(whole, shown, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        using var image = sheet.Snapshot();
        using var picture = Picture.Of(image);
        picture.Save(path);
    }
}
