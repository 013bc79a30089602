using SkiaSharp;

namespace Engine;

/// <summary>A texture that fills with letters row by row, since those of one size are about equally high.</summary>
sealed class GlyphPage
{
    const int UsualSize = 1024;

    readonly int size;
    readonly SKBitmap bitmap;
    readonly SKCanvas canvas;
    readonly Texture texture;
    readonly List<(int Y, int Height, int End)> rows = [];
    bool isChanged;

    /// <summary>Makes a page with room for at least one letter of that size.</summary>
    public GlyphPage(int width, int height)
    {
        size = Math.Max(UsualSize, Math.Max(width, height));
        bitmap = new(size, size, SKColorType.Rgba8888, SKAlphaType.Premul);
        bitmap.Erase(SKColors.Transparent);
        canvas = new(bitmap);
        texture = new("Letters", Image());
    }

    public Texture Texture
    {
        get
        {
            // A new image over the same pixels tells the drawing library that they changed.
            if (isChanged)
                texture.Replace(Image());
            isChanged = false;
            return texture;
        }
    }

    public bool TryPlace(int width, int height, out int x, out int y)
    {
        for (var i = 0; i < rows.Count; i++)
        {
            var row = rows[i];
            if (height > row.Height || height < row.Height * 3 / 4 || row.End + width > size)
                continue;
            rows[i] = row with { End = row.End + width };
            (x, y) = (row.End, row.Y);
            return true;
        }
        (x, y) = (0, rows is [.., var last] ? last.Y + last.Height : 0);
        if (y + height > size)
            return false;
        rows.Add((y, height, width));
        return true;
    }

    /// <summary>Draws a letter, widened by the rim, with its pen at that place.</summary>
    public void Draw(SKPath path, int x, int y, float rim)
    {
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        if (rim > 0)
        {
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.StrokeWidth = rim * 2;
            paint.StrokeJoin = SKStrokeJoin.Round;
        }
        canvas.SetMatrix(SKMatrix.CreateTranslation(x, y));
        canvas.DrawPath(path, paint);
        isChanged = true;
    }

    SKImage Image()
    {
        using var pixels = bitmap.PeekPixels();
        return SKImage.FromPixels(pixels);
    }
}
