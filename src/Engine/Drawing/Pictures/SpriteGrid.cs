using System.Numerics;

namespace Engine;

/// <summary>
/// Cuts a sprite with borders into nine pieces, so that corners keep their size and edges their thickness. Its 16 points go
/// from the lower left to the right, row by row.
/// </summary>
public static class SpriteGrid
{
    public const int Points = 16;

    /// <summary>The two triangles of each of the nine pieces.</summary>
    public static ReadOnlySpan<ushort> Indices =>
    [
        0, 4, 5, 0, 5, 1, 1, 5, 6, 1, 6, 2, 2, 6, 7, 2, 7, 3,
        4, 8, 9, 4, 9, 5, 5, 9, 10, 5, 10, 6, 6, 10, 11, 6, 11, 7,
        8, 12, 13, 8, 13, 9, 9, 13, 14, 9, 14, 10, 10, 14, 15, 10, 15, 11,
    ];

    /// <summary>Lays the sprite over the area; borders are drawn that many units to a pixel, less where they would not fit.</summary>
    public static void Fill(Sprite sprite, Rect area, float unitsPerPixel, Span<Vector2> points, Span<Vector2> texels)
    {
        Span<float> xs = stackalloc float[4], ys = stackalloc float[4], us = stackalloc float[4], vs = stackalloc float[4];
        var (left, lower, right, upper) = (sprite.Border.X, sprite.Border.Y, sprite.Border.Z, sprite.Border.W);
        var trimmed = sprite.Trimmed;
        Cut(area.X, area.Width, sprite.Size.X, left, right, trimmed.X, trimmed.X + trimmed.Width, unitsPerPixel, xs, us);
        Cut(area.Y, area.Height, sprite.Size.Y, lower, upper, trimmed.Y, trimmed.Y + trimmed.Height, unitsPerPixel, ys, vs);
        for (var i = 0; i < Points; i++)
        {
            points[i] = new(xs[i & 3], ys[i >> 2]);
            texels[i] = sprite.ToTexel(new(us[i & 3], vs[i >> 2]));
        }
    }

    // One axis: where the four lines lie in the area, and in the sprite's own pixels. Trimmed edges are left out.
    static void Cut(float start, float length, float pixels, float first, float last, float trimmedStart, float trimmedEnd, float unitsPerPixel, Span<float> places, Span<float> cuts)
    {
        var fits = first + last > 0 ? MathF.Min(unitsPerPixel, length / (first + last)) : 0;
        var middle = pixels - first - last;
        var stretch = middle > 0 ? (length - (first + last) * fits) / middle : 0;
        (cuts[0], cuts[1], cuts[2], cuts[3]) = (0, first, pixels - last, pixels);
        for (var i = 0; i < 4; i++)
        {
            var cut = cuts[i] = Math.Clamp(cuts[i], trimmedStart, trimmedEnd);
            places[i] = start + MathF.Min(cut, first) * fits + Math.Clamp(cut - first, 0, middle) * stretch + MathF.Max(cut - first - middle, 0) * fits;
        }
    }
}
