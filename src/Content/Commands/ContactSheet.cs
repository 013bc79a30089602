/*
 * Draws the first moments of each course into one picture, five to a row. Each course gets a
 * player and world of its own, whose screen is drawn to a surface, cut, scaled down and placed on
 * the shared sheet by its index.
 */
using System.CommandLine;
using Content.Levels;
using Engine;
using SkiaSharp;

namespace Content;

/// <summary>Draws levels as they begin, side by side.</summary>
static class ContactSheet
{
    const int Columns = 5, Width = 400, Height = 300;

    public static Command Command()
    {
        var (file, levels) = (Options.PictureFile(), Options.Levels());
        var command = new Command("boards", "Draws levels as they begin, with their goals, side by side.") { file, levels };
        command.SetAction(said => Run(said.GetRequiredValue(file), Options.LevelsIn(said, levels)));
        return command;
    }

    static void Run(string path, IReadOnlyList<Course> courses)
    {
        EngineLog.Written += Look.TellErrors;
        // The number of rows is rounded up: 11 courses give (11 + 4) / 5 = 3 rows, so the sheet is
        // 2000 x 900.
        using var sheet = SKSurface.Create(new SKImageInfo(Columns * Width, (courses.Count + Columns - 1) / Columns * Height));
        foreach (var (i, course) in courses.Index())
        {
            var level = course.Build();
            (level.levelId, level.Tutorials) = (course.Place, []);
            var world = new ScenePlayer(level, seed: 1, hurries: true).World;
            // The fixed seed and step let the levels begin alike in each run, so that two sheets
            // can be compared.
            world.Run(2, frame: 0.25f);
            using var screen = SKSurface.Create(new SKImageInfo((int)world.ScreenSize.X, (int)world.ScreenSize.Y));
            world.Draw(screen.Canvas);
            using var whole = screen.Snapshot();
            // The boosters at the right edge are the same in all.
            var shown = SKRect.Create(30, 0, whole.Height * Width / Height, whole.Height);
            // Whole division gives the row and the remainder the column: course 7 lands in column
            // 2 of row 1, at 800, 300. The cut above has the same 4:3 shape, so nothing is
            // stretched.
            var place = SKRect.Create(i % Columns * Width, i / Columns * Height, Width, Height);
            sheet.Canvas.DrawImage(whole, shown, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        using var image = sheet.Snapshot();
        using var picture = Picture.Of(image);
        picture.Save(path);
    }
}
