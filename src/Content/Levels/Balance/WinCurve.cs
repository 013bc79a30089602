/*
 * Lays the measured levels side by side and saves the picture as a PNG. Save draws in layers, each
 * over the one before: band bars, grid lines, the bot's line, then the dots. X and Y turn a
 * position in the list and a per cent into pixels, and one paint serves the whole drawing.
 */
using SkiaSharp;

namespace Content.Levels;

/// <summary>Draws the win rates level by level: each band as a bar, the bot as a line across them, the random player as small dots.</summary>
static class WinCurve
{
    const int Column = 8, Margin = 44, Height = 500;

    static readonly SKColor ink = SKColor.Parse("#33233A"), missed = SKColor.Parse("#E01818");

    /// <summary>
    /// Save looks up the band of each course here, so a new band without an entry makes it throw.
    /// </summary>
    static readonly Dictionary<Band, string> tints = new()
    {
        [Band.Lesson] = "#BFE6B0", [Band.Easy] = "#D5E8F5", [Band.Normal] = "#C3DAF0", [Band.Tower] = "#E6DCC3", [Band.Hard] = "#FFCF99", [Band.VeryHard] = "#E3B3F0",
    };

    public static void Save(IReadOnlyList<Measure> measures, string path)
    {
        using var pixels = new SKBitmap(Column * measures.Count + 2 * Margin, Height + 2 * Margin);
        using var canvas = new SKCanvas(pixels);
        using var paint = new SKPaint { IsAntialias = true };
        using var font = new SKFont { Size = 13 };
        canvas.Clear(SKColors.White);

        foreach (var (i, course) in measures.Select(measure => measure.Course).Index())
        {
            canvas.DrawRect(new(X(i - 0.5f), Y(course.Band.Most), X(i + 0.5f), Y(course.Band.Least)), In(SKColor.Parse(tints[course.Band])));
            if (course.Place % 10 == 0)
                canvas.DrawText($"{course.Place}", X(i), Y(0) + 20, SKTextAlign.Center, font, In(ink));
        }
        for (var rate = 0; rate <= 100; rate += 25)
        {
            canvas.DrawLine(Margin, Y(rate), pixels.Width - Margin, Y(rate), In(ink.WithAlpha(50)));
            canvas.DrawText($"{rate} %", Margin - 4, Y(rate) + 4, SKTextAlign.Right, font, In(ink));
        }
        canvas.DrawPoints(SKPointMode.Polygon, [.. measures.Select((measure, i) => new SKPoint(X(i), Y(measure.Rate)))], In(ink.WithAlpha(110)));
        foreach (var (i, measure) in measures.Index())
        {
            canvas.DrawCircle(X(i), Y(measure.Rate), 3, In(measure.Miss > 0 ? missed : ink));
            // Without random games RandomRate is 0, which would draw a dot as if all had been
            // lost.
            if (measure.Random.Length > 0)
                canvas.DrawCircle(X(i), Y(measure.RandomRate), 1.5f, In(SKColors.Gray));
        }

        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = File.Create(path);
        pixels.Encode(file, SKEncodedImageFormat.Png, 100);

        // Recolours the one shared paint, so its result holds only until the next call.
        SKPaint In(SKColor color)
        {
            paint.Color = color;
            return paint;
        }
    }

    /// <summary>
    /// The middle of a column: index 0 gives 48, and half an index either way gives its edges, 44
    /// and 52.
    /// </summary>
    static float X(float index) => Margin + Column * (index + 0.5f);

    /// <summary>
    /// Pixels count downwards, so 100 % lies at 44 and 0 % at 544.
    /// </summary>
    static float Y(float rate) => Margin + Height * (1 - rate / 100);
}
