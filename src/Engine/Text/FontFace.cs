using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Engine;

/// <summary>One font file: which characters it has, how they follow each other, what they look like.</summary>
sealed class FontFace
{
    // Shaping works in these units, so that one result serves every size.
    const int UnitsPerEm = 1 << 14;
    const int MostRuns = 4096;

    static readonly Buffer buffer = new();
    static readonly Feature[] plain = [];
    static readonly Feature[] equalDigits = [new(new Tag('t', 'n', 'u', 'm'))];

    readonly HarfBuzzSharp.Font shaper;
    readonly Lazy<SKTypeface> typeface;
    readonly ulong[]?[] coverage = new ulong[]?[256];
    readonly Dictionary<string, ShapedGlyph[]>?[] runs = new Dictionary<string, ShapedGlyph[]>?[4];

    FontFace(Blob file, Func<SKTypeface?> openTypeface)
    {
        shaper = new(new Face(file, 0));
        shaper.SetScale(UnitsPerEm, UnitsPerEm);
        typeface = new(() => openTypeface() ?? SKTypeface.Empty);
        shaper.TryGetHorizontalFontExtents(out var extents);
        Ascent = extents.Ascender / (float)UnitsPerEm;
        Descent = -extents.Descender / (float)UnitsPerEm;
    }

    /// <summary>Height of a line above and below its baseline, in em.</summary>
    public float Ascent { get; }
    public float Descent { get; }

    public static FontFace Open(byte[] file)
    {
        var memory = GCHandle.Alloc(file, GCHandleType.Pinned);
        var blob = new Blob(memory.AddrOfPinnedObject(), file.Length, MemoryMode.ReadOnly, memory.Free);
        return new(blob, () => SKTypeface.FromData(SKData.CreateCopy(file), 0));
    }

    /// <summary>Opens a file without reading more of it than is asked for later.</summary>
    public static FontFace Open(string path) => new(Blob.FromFile(path), () => SKTypeface.FromFile(path, 0));

    public bool Has(int character)
    {
        if (character > 0xFFFF)
            return shaper.TryGetNominalGlyph(character, out _);
        var page = coverage[character >> 8] ??= CoverageFrom(character & 0xFF00);
        return (page[character >> 6 & 3] >> (character & 63) & 1) != 0;
    }

    /// <summary>The glyphs of a piece of text in the order in which it is written, from the cache when it was seen before.</summary>
    public ShapedGlyph[] Shape(ReadOnlySpan<char> text, bool rightToLeft, bool tabularDigits)
    {
        var known = runs[(rightToLeft ? 1 : 0) + (tabularDigits ? 2 : 0)] ??= new(StringComparer.Ordinal);
        var lookup = known.GetAlternateLookup<ReadOnlySpan<char>>();
        if (lookup.TryGetValue(text, out var glyphs))
            return glyphs;
        if (known.Count >= MostRuns)
            known.Clear();
        return lookup[text] = ShapeAnew(text, rightToLeft, tabularDigits);
    }

    /// <summary>The outline of a glyph in pixels, y down, from the pen's place on the baseline; null for a blank.</summary>
    public SKPath? Outline(ushort glyph, float size, bool bold, bool italic)
    {
        using var font = new SKFont(typeface.Value, size) { Hinting = SKFontHinting.None, Subpixel = true, Embolden = bold, SkewX = italic ? -0.2f : 0 };
        return font.GetGlyphPath(glyph) is { IsEmpty: false } path ? path : null;
    }

    ShapedGlyph[] ShapeAnew(ReadOnlySpan<char> text, bool rightToLeft, bool tabularDigits)
    {
        buffer.ClearContents();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        // What isn't known to run to the left stands as it is written: its script must neither turn nor join it.
        if (!rightToLeft && buffer.Direction == Direction.RightToLeft)
            buffer.Script = Script.Common;
        buffer.Direction = rightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
        shaper.Shape(buffer, tabularDigits ? equalDigits : plain);

        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        var glyphs = new ShapedGlyph[infos.Length];
        for (var i = 0; i < glyphs.Length; i++)
        {
            var (info, place) = (infos[i], places[i]);
            glyphs[rightToLeft ? ^(i + 1) : i] = new((ushort)info.Codepoint, (int)info.Cluster, Em(place.XAdvance), Em(place.XOffset), Em(place.YOffset));
        }
        return glyphs;
    }

    static float Em(int units) => units / (float)UnitsPerEm;

    ulong[] CoverageFrom(int first)
    {
        var page = new ulong[4];
        for (var i = 0; i < 256; i++)
            if (shaper.TryGetNominalGlyph(first + i, out _))
                page[i >> 6] |= 1ul << (i & 63);
        return page;
    }
}

/// <summary>A glyph with its place relative to the pen, in em, and the character (within its piece of text) that it begins with.</summary>
readonly record struct ShapedGlyph(ushort Id, int Character, float Advance, float OffsetX, float OffsetY);
