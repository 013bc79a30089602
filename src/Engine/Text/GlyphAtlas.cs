using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Pictures of letters, drawn once for each size in pixels and kept on a few large textures. All of it follows from the
/// fonts, so that worlds may share it.
/// </summary>
sealed class GlyphAtlas
{
    public const int PageSize = 1024;
    const int MostPages = 6;
    /// <summary>Larger letters are this one, enlarged.</summary>
    public const float LargestSize = 200;

    const int Padding = 1;

    readonly Dictionary<GlyphKey, int> known = [];
    readonly List<GlyphCell> cells = [];
    readonly List<Page> pages = [];

    public static GlyphAtlas Shared { get; } = new();

    /// <summary>Grows when the atlas was emptied: what was made of its cells has to be made anew.</summary>
    public int Generation { get; private set; }

    public ref readonly GlyphCell this[int cell] => ref CollectionsMarshal.AsSpan(cells)[cell];

    /// <summary>The page's texture as it is now.</summary>
    public Texture Texture(int page) => pages[page].Texture;

    /// <summary>Empties the atlas when it has grown too large, as it does while a window is resized. Not to be called while a frame is drawn.</summary>
    public void Trim()
    {
        if (pages.Count <= MostPages)
            return;
        foreach (var page in pages)
            page.Dispose();
        pages.Clear();
        cells.Clear();
        known.Clear();
        Generation++;
    }

    /// <summary>The cell of a glyph at that size in pixels, its pen <paramref name="shift"/> quarters of a pixel to the right.</summary>
    public int Find(in PlacedGlyph glyph, float size, int shift) =>
        Find(new(glyph.Face, glyph.Id, Steps(Math.Min(size, LargestSize)), (byte)shift, glyph.IsThickened, glyph.IsItalic, 0));

    /// <summary>The cell of a line through a letter of that width, in em.</summary>
    public int FindStrike(float width, float size) =>
        Find(new(null, (ushort)Math.Clamp(width * GlyphKey.StrikeSteps + 1, 0, ushort.MaxValue), Steps(Math.Min(size, LargestSize)), 0, false, false, 0));

    /// <summary>The cell that shows the same glyph with a rim of that width, in em.</summary>
    public int FindOutline(int cell, float width)
    {
        var key = this[cell].Key;
        return Find(key with { Outline = Steps(key.Size * width) });
    }

    static ushort Steps(float pixels) => (ushort)MathF.Max(MathF.Round(pixels * GlyphKey.StepsPerPixel), 1);

    int Find(in GlyphKey key)
    {
        ref var cell = ref CollectionsMarshal.GetValueRefOrAddDefault(known, key, out var exists);
        if (exists)
            return cell;
        cell = cells.Count;
        cells.Add(Draw(key));
        return cell;
    }

    GlyphCell Draw(in GlyphKey key)
    {
        using var path = key.Face is { } face ? face.Outline(key.Glyph, key.Size, key.IsThickened, key.IsItalic) : Strike(key);
        if (path is null)
            return new(key, 0, default, default, default);

        path.Offset(key.Shift / 4f, 0);
        var rim = key.Outline / GlyphKey.StepsPerPixel;
        var bounds = path.TightBounds;
        var left = (int)MathF.Floor(bounds.Left - rim) - Padding;
        var top = (int)MathF.Floor(bounds.Top - rim) - Padding;
        var width = (int)MathF.Ceiling(bounds.Right + rim) + Padding - left;
        var height = (int)MathF.Ceiling(bounds.Bottom + rim) + Padding - top;
        var (page, x, y) = Place(width, height);
        pages[page].Draw(path, x - left, y - top, rim);
        return new(key, page, new(left, -top), new(width, height), new(x, y));
    }

    static SKPath Strike(in GlyphKey key)
    {
        var path = new SKPathBuilder();
        path.AddRect(new(0, -0.31f * key.Size, key.Glyph / GlyphKey.StrikeSteps * key.Size, -0.23f * key.Size));
        return path.Detach();
    }

    (int Page, int X, int Y) Place(int width, int height)
    {
        if (pages.Count > 0 && pages[^1].TryPlace(width, height, out var x, out var y))
            return (pages.Count - 1, x, y);
        var page = new Page(pages.Count);
        page.TryPlace(width, height, out x, out y);
        pages.Add(page);
        return (pages.Count - 1, x, y);
    }

    /// <summary>Filled row by row: letters of one size are about equally high.</summary>
    sealed class Page : IDisposable
    {
        readonly SKBitmap bitmap = new(PageSize, PageSize, SKColorType.Rgba8888, SKAlphaType.Premul);
        readonly SKCanvas canvas;
        readonly Texture texture;
        readonly List<(int Y, int Height, int End)> rows = [];
        bool isChanged;

        public Page(int number)
        {
            bitmap.Erase(SKColors.Transparent);
            canvas = new(bitmap);
            texture = new($"Letters {number}", SKImage.FromPixels(bitmap.PeekPixels()));
        }

        public Texture Texture
        {
            get
            {
                // A new image over the same pixels tells the drawing library that they changed.
                if (isChanged)
                    texture.Replace(SKImage.FromPixels(bitmap.PeekPixels()));
                isChanged = false;
                return texture;
            }
        }

        public bool TryPlace(int width, int height, out int x, out int y)
        {
            for (var i = 0; i < rows.Count; i++)
            {
                var row = rows[i];
                if (height > row.Height || height < row.Height * 3 / 4 || row.End + width > PageSize)
                    continue;
                rows[i] = row with { End = row.End + width };
                (x, y) = (row.End, row.Y);
                return true;
            }
            (x, y) = (0, rows is [.., var last] ? last.Y + last.Height : 0);
            if (y + height > PageSize)
                return false;
            rows.Add((y, height, width));
            return true;
        }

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

        public void Dispose()
        {
            texture.DestroyNow();
            canvas.Dispose();
            bitmap.Dispose();
        }
    }
}

/// <summary>What a picture of a letter depends on. Without a face it is a line through a letter.</summary>
readonly record struct GlyphKey(FontFace? Face, ushort Glyph, ushort SizeSteps, byte Shift, bool IsThickened, bool IsItalic, ushort Outline)
{
    public const float StepsPerPixel = 4;
    public const float StrikeSteps = 64;

    public float Size => SizeSteps / StepsPerPixel;
}

/// <summary>Where a letter's picture is. <see cref="Corner"/> is its upper left corner seen from the pen, y up; all in pixels.</summary>
readonly record struct GlyphCell(GlyphKey Key, int Page, Vector2 Corner, Vector2 Size, Vector2 Texel);
