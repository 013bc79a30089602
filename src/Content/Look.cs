using System.IO.Enumeration;
using Engine;
using SkiaSharp;

namespace Content;

/// <summary>Draws what a name stands for into a PNG: <c>look NAME out.png [--size 1280x720]</c>. "ui/icon-*" gives a sheet.</summary>
static class Look
{
    static readonly SKColor ground = new(0xFF45_6475);

    public static void Run(string[] args)
    {
        if (args is not [var name, var file, ..])
            throw new ArgumentException("look needs a name and a file to draw to");
        var (width, height) = Size(args);
        var pictures = Pictures.Source.LoadAll(typeof(Sprite), "").Cast<Sprite>()
            .Where(picture => FileSystemName.MatchesSimpleExpression(name, picture.Name, ignoreCase: false))
            .OrderBy(picture => picture.Name, StringComparer.Ordinal)
            .ToList();
        if (pictures.Count == 0)
            throw new ArgumentException($"Nothing is called {name}");
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        surface.Canvas.Clear(ground);
        DrawSheet(surface.Canvas, pictures, width, height);
        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        using var output = File.Create(file);
        png.SaveTo(output);
    }

    static (int Width, int Height) Size(string[] args)
    {
        var at = Array.IndexOf(args, "--size");
        if (at < 0)
            return (1280, 720);
        var sides = args.ElementAtOrDefault(at + 1)?.Split('x');
        return sides is [var width, var height] && int.TryParse(width, out var w) && int.TryParse(height, out var h) && w > 0 && h > 0
            ? (w, h)
            : throw new ArgumentException("--size needs a width and a height, such as 1280x720");
    }

    static void DrawSheet(SKCanvas canvas, List<Sprite> pictures, int width, int height)
    {
        var columns = Math.Min(pictures.Count, (int)Math.Ceiling(Math.Sqrt(pictures.Count * (double)width / height)));
        var rows = (pictures.Count + columns - 1) / columns;
        var cell = new SKSize(width / (float)columns, height / (float)rows);
        for (var i = 0; i < pictures.Count; i++)
        {
            canvas.Save();
            canvas.Translate(i % columns * cell.Width, i / columns * cell.Height);
            var size = pictures[i].Size;
            var scale = Math.Min(Math.Min(cell.Width / size.X, cell.Height / size.Y) * 0.94f, 2);
            canvas.Translate((cell.Width - size.X * scale) / 2, (cell.Height - size.Y * scale) / 2);
            canvas.Scale(scale);
            DrawPicture(canvas, pictures[i]);
            canvas.Restore();
        }
    }

    static void DrawPicture(SKCanvas canvas, Sprite picture)
    {
        var part = picture.Trimmed ?? new(0, 0, picture.Size.X, picture.Size.Y);
        var region = picture.Region;
        canvas.DrawImage(picture.Texture.Image,
            SKRect.Create(region.X, region.Y, region.Width, region.Height),
            SKRect.Create(part.X, picture.Size.Y - part.Y - part.Height, part.Width, part.Height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var line = new SKPaint { Style = SKPaintStyle.Stroke, Color = SKColors.Yellow, StrokeWidth = 2, IsAntialias = true };
        foreach (var path in picture.Outline)
        {
            using var outline = new SKPathBuilder();
            outline.AddPoly([.. path.Select(point => new SKPoint(
                point.X * picture.PixelsPerUnit + picture.Pivot.X * picture.Size.X,
                picture.Size.Y * (1 - picture.Pivot.Y) - point.Y * picture.PixelsPerUnit))]);
            using var closed = outline.Detach();
            canvas.DrawPath(closed, line);
        }
    }
}
