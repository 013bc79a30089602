using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Pictures of letters, drawn once for each size in pixels and kept on a few large textures. All of it follows from the
/// fonts, so that worlds share it.
/// </summary>
static class GlyphAtlas
{
    /// <summary>Larger letters are this one, enlarged.</summary>
    public const float LargestSize = 200;

    const int MostPages = 8;
    const int Padding = 1;

    static readonly Dictionary<GlyphKey, GlyphCell> cells = [];
    static readonly List<GlyphPage> pages = [];

    /// <summary>The picture of a glyph at that size in pixels, its pen some quarters of a pixel to the right.</summary>
    public static GlyphCell Find(in PlacedGlyph glyph, float size, int quarters) =>
        Find(new(glyph.Face, glyph.Id, Steps(Math.Min(size, LargestSize)), (byte)quarters, glyph.IsThickened, glyph.IsItalic, 0));

    /// <summary>The picture of a line through a letter of that width, in em.</summary>
    public static GlyphCell FindStrike(float width, float size) =>
        Find(new(null, (ushort)MathF.Ceiling(width * GlyphKey.StrikeSteps), Steps(Math.Min(size, LargestSize)), 0, false, false, 0));

    /// <summary>The same glyph with an outline of that width, in em.</summary>
    public static GlyphCell FindOutline(GlyphCell cell, float width) => Find(cell.Key with { Outline = Steps(cell.Key.Size * width) });

    static ushort Steps(float pixels) => (ushort)MathF.Max(MathF.Round(pixels * GlyphKey.StepsPerPixel), 1);

    static GlyphCell Find(in GlyphKey key)
    {
        ref var cell = ref CollectionsMarshal.GetValueRefOrAddDefault(cells, key, out _);
        return cell ??= Draw(key);
    }

    static GlyphCell Draw(in GlyphKey key)
    {
        using var path = key.Face is { } face ? face.Outline(key.Glyph, key.Size, key.IsThickened, key.IsItalic) : Strike(key);
        if (path is null)
            return new(key, null, default, default, default);

        path.Offset(key.Quarters / 4f, 0);
        var rim = key.Outline / GlyphKey.StepsPerPixel;
        var bounds = path.TightBounds;
        var left = (int)MathF.Floor(bounds.Left - rim) - Padding;
        var top = (int)MathF.Floor(bounds.Top - rim) - Padding;
        var width = (int)MathF.Ceiling(bounds.Right + rim) + Padding - left;
        var height = (int)MathF.Ceiling(bounds.Bottom + rim) + Padding - top;
        var page = PageFor(width, height, out var x, out var y);
        page.Draw(path, x - left, y - top, rim);
        return new(key, page, new(left, -top), new(width, height), new(x, y));
    }

    static SKPath Strike(in GlyphKey key)
    {
        using var path = new SKPathBuilder();
        path.AddRect(new(0, -0.31f * key.Size, key.Glyph / GlyphKey.StrikeSteps * key.Size, -0.23f * key.Size));
        return path.Detach();
    }

    static GlyphPage PageFor(int width, int height, out int x, out int y)
    {
        if (pages is [.., var last] && last.TryPlace(width, height, out x, out y))
            return last;
        // A window that is resized asks for every letter in ever new sizes. Texts keep the pages that they show.
        if (pages.Count == MostPages)
        {
            pages.Clear();
            cells.Clear();
        }
        var page = new GlyphPage(width, height);
        page.TryPlace(width, height, out x, out y);
        pages.Add(page);
        return page;
    }
}

/// <summary>What a picture of a letter depends on. Without a face it is a line through a letter.</summary>
readonly record struct GlyphKey(FontFace? Face, ushort Glyph, ushort SizeSteps, byte Quarters, bool IsThickened, bool IsItalic, ushort Outline)
{
    public const float StepsPerPixel = 4;
    public const float StrikeSteps = 64;

    public float Size => SizeSteps / StepsPerPixel;
}

/// <summary>Where a letter's picture is; a blank has no page. <see cref="Corner"/> is its upper left corner seen from the pen, y up. All in pixels.</summary>
sealed record GlyphCell(GlyphKey Key, GlyphPage? Page, Vector2 Corner, Vector2 Size, Vector2 Texel);
