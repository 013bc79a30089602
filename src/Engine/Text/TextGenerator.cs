using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Lays a text out and makes the quads of its letters. Keep one for each text: asked for the same again, it does nothing,
/// and asked for another width or size it only breaks the lines anew.
/// </summary>
public sealed class TextGenerator
{
    // Keeps a text that was measured from breaking in a rectangle of just that width.
    const float Tolerance = 0.001f;

    // Height of capitals in the game's typeface, in em: gradients reach from the baseline to it.
    const float CapitalHeight = 0.71f;

    readonly ShapedText shaped = new();
    readonly List<TextLine> lines = [];
    GlyphVertex[] vertices = new GlyphVertex[64];
    int vertexCount;
    int[] order = [];

    string? shapedText;
    TextSettings shapedSettings;
    string? text;
    TextSettings settings;
    int atlasGeneration = -1;

    /// <summary>The letters' quads, four vertices each, blanks left out. Effects may change them in place.</summary>
    public Span<GlyphVertex> Vertices => vertices.AsSpan(0, vertexCount);

    /// <summary>The visible lines from top to bottom.</summary>
    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(lines);

    /// <summary>The font size that was used, in units; another than asked for with best fit.</summary>
    public float FontSize { get; private set; }

    /// <summary>Grows whenever the vertices were made anew.</summary>
    public int Version { get; private set; }

    /// <summary>Lays the text out; returns whether anything changed.</summary>
    public bool Generate(string text, in TextSettings settings)
    {
        if (this.text == text && this.settings == settings && atlasGeneration == GlyphAtlas.Shared.Generation)
            return false;
        (this.text, this.settings) = (text, settings);
        atlasGeneration = GlyphAtlas.Shared.Generation;
        Shape(text, settings);
        FontSize = settings.BestFit ? BestSize() : settings.FontSize;
        BreakLines(WrapWidth(FontSize));
        PlaceLines();
        PlaceLetters();
        Version++;
        return true;
    }

    /// <summary>Width in pixels of the text's longest line when nothing wraps it.</summary>
    public float PreferredWidth(string text, in TextSettings settings)
    {
        Measure(text, settings, float.PositiveInfinity);
        return LongestLine() * settings.FontSize * settings.ScaleFactor;
    }

    /// <summary>Height in pixels of the text when it is wrapped at the width of the settings' extents.</summary>
    public float PreferredHeight(string text, in TextSettings settings)
    {
        var width = settings.HorizontalOverflow == HorizontalOverflow.Wrap ? settings.Extents.X / settings.FontSize : float.PositiveInfinity;
        Measure(text, settings, width);
        return Height(settings) * settings.FontSize * settings.ScaleFactor;
    }

    void Measure(string text, in TextSettings settings, float width)
    {
        // Line breaks are shared with the quads, which so have to be made anew when they are next asked for.
        this.text = null;
        Shape(text, settings);
        BreakLines(width);
    }

    void Shape(string text, in TextSettings settings)
    {
        if (shapedText == text && shapedSettings.Font == settings.Font && shapedSettings.Style == settings.Style && shapedSettings.FontSize == settings.FontSize
            && shapedSettings.RichText == settings.RichText && shapedSettings.TabularDigits == settings.TabularDigits)
            return;
        (shapedText, shapedSettings) = (text, settings);
        shaped.Read(text, settings);
    }

    // ---- sizes and lines, in em

    float BestSize()
    {
        var (low, high) = ((int)settings.MinSize, (int)settings.MaxSize);
        while (low < high)
        {
            var size = (low + high + 1) / 2;
            if (Fits(size))
                low = size;
            else
                high = size - 1;
        }
        return Math.Max(low, 1);
    }

    bool Fits(float size) =>
        BreakLines(WrapWidth(size)) && LongestLine() * size <= settings.Extents.X + Tolerance * size && Height(settings) * size <= settings.Extents.Y + Tolerance * size;

    float WrapWidth(float size) => settings.HorizontalOverflow == HorizontalOverflow.Wrap ? settings.Extents.X / size : float.PositiveInfinity;

    float LongestLine()
    {
        var longest = 0f;
        foreach (ref readonly var line in Lines)
            longest = Math.Max(longest, line.Width);
        return longest;
    }

    float Height(in TextSettings settings)
    {
        var height = 0f;
        for (var i = 0; i < lines.Count; i++)
            height += lines[i].Height * (i == lines.Count - 1 ? 1 : settings.LineSpacing);
        return height;
    }

    /// <summary>Fills the lines; false when a word had to be torn because no line can hold it.</summary>
    bool BreakLines(float width)
    {
        lines.Clear();
        width += Tolerance;
        var allWhole = true;
        var (start, shown, advance) = (0, 0f, 0f);
        foreach (ref readonly var word in shaped.Words)
        {
            if (advance > 0 && advance + word.Width > width)
            {
                AddLine(start, word.First, shown);
                (start, shown, advance) = (word.First, 0, 0);
            }
            if (word.Width > width)
            {
                allWhole = false;
                (start, advance) = TearWord(word, width);
                shown = advance - (word.Advance - word.Width);
            }
            else
            {
                shown = word.Width > 0 ? advance + word.Width : shown;
                advance += word.Advance;
            }
            if (!word.EndsLine)
                continue;
            AddLine(start, word.End, shown);
            (start, shown, advance) = (word.End, 0, 0);
        }
        if (shaped.Words is [.., { EndsLine: false }])
            AddLine(start, shaped.Glyphs.Length, shown);
        return allWhole;
    }

    /// <summary>Ends a line wherever the next letter is too much; returns where the last piece begins and how wide it is.</summary>
    (int Start, float Advance) TearWord(in Word word, float width)
    {
        var glyphs = shaped.Glyphs;
        var (start, advance) = (word.First, 0f);
        for (var i = word.First; i < word.End; i++)
        {
            var beginsLetter = i > start && glyphs[i].Character != glyphs[i - 1].Character;
            if (beginsLetter && advance + glyphs[i].Advance > width && !LineBreaks.IsBlank(shaped.Characters[glyphs[i].Character]))
            {
                AddLine(start, i, advance);
                (start, advance) = (i, 0);
            }
            advance += glyphs[i].Advance;
        }
        return (start, advance);
    }

    void AddLine(int first, int end, float width)
    {
        var size = 1f;
        if (shaped.HasSizes && end > first)
        {
            size = 0;
            foreach (ref readonly var glyph in shaped.Glyphs[first..end])
                size = Math.Max(size, glyph.Size);
        }
        var face = (shapedSettings.Font ?? Font.Default).Normal;
        lines.Add(new() { First = first, End = end, Width = width, Height = size * (face.Ascent + face.Descent), Baseline = size * face.Ascent });
    }

    // ---- places, in pixels

    /// <summary>Turns the lines' em into pixels from the pivot and drops those that find no room.</summary>
    void PlaceLines()
    {
        var em = FontSize * settings.ScaleFactor;
        var extents = settings.Extents * settings.ScaleFactor;
        if (settings.VerticalOverflow == VerticalOverflow.Truncate)
            while (lines.Count > 1 && Height(settings) * em > extents.Y + Tolerance * em)
                lines.RemoveAt(lines.Count - 1);

        var (column, row) = ((int)settings.Anchor % 3, (int)settings.Anchor / 3);
        var top = (1 - settings.Pivot.Y) * extents.Y - (extents.Y - Height(settings) * em) * row / 2;
        foreach (ref var line in CollectionsMarshal.AsSpan(lines))
        {
            var height = line.Height * em;
            line.Width *= em;
            line.Left = -settings.Pivot.X * extents.X + (extents.X - line.Width) * column / 2;
            line.Top = top;
            line.Baseline = MathF.Round(top - line.Baseline * em);
            line.Height = height;
            top -= height * settings.LineSpacing;
        }
    }

    void PlaceLetters()
    {
        vertexCount = 0;
        var em = FontSize * settings.ScaleFactor;
        var glyphs = shaped.Glyphs;
        foreach (ref readonly var line in Lines)
        {
            var pen = line.Left;
            if (shaped.IsMixed)
                foreach (var glyph in VisualOrder(line))
                    PlaceLetter(glyphs[glyph], line.Baseline, em, ref pen);
            else
                foreach (ref readonly var glyph in glyphs[line.First..line.End])
                    PlaceLetter(glyph, line.Baseline, em, ref pen);
        }
    }

    /// <summary>The line's glyphs from left to right, without the blanks at its end.</summary>
    ReadOnlySpan<int> VisualOrder(in TextLine line)
    {
        var (first, end) = (line.First, line.End);
        while (end > first && LineBreaks.IsBlank(shaped.Characters[shaped.Glyphs[end - 1].Character]))
            end--;
        if (order.Length < end - first)
            order = new int[(end - first) * 2];
        var visual = order.AsSpan(0, end - first);
        for (var i = 0; i < visual.Length; i++)
            visual[i] = first + i;
        for (var level = 2; level > 0; level--)
            for (var i = 0; i < visual.Length;)
            {
                var start = i;
                while (i < visual.Length && shaped.Marks[shaped.Glyphs[first + i].Character].Level >= level)
                    i++;
                visual[start..i].Reverse();
                i = Math.Max(i, start + 1);
            }
        return visual;
    }

    void PlaceLetter(in PlacedGlyph glyph, float baseline, float em, ref float pen)
    {
        var atlas = GlyphAtlas.Shared;
        var size = glyph.Size * em;
        var width = glyph.Advance * em;
        ref readonly var mark = ref shaped.Marks[glyph.Character];
        var color = mark.Color is { } tagged ? tagged.WithAlpha(tagged.A * settings.Color.A) : settings.Color;

        // Small letters may stand on quarters of a pixel, so that their distances stay even; large ones need no such care.
        var step = size < 20 ? 1 : size < 40 ? 2 : 4;
        var quarters = (int)MathF.Round((pen + glyph.OffsetX * em) * 4 / step) * step;
        var place = new Vector2(quarters >> 2, baseline + MathF.Round(glyph.OffsetY * em));
        AddQuad(atlas.Find(glyph, size, quarters & 3), place, baseline, size, color);
        if (mark.IsStruck)
            AddQuad(atlas.FindStrike(glyph.Advance / glyph.Size, size), new(MathF.Round(pen), baseline), baseline, size, color);
        pen += width;
    }

    void AddQuad(int cell, Vector2 place, float baseline, float size, Color color)
    {
        ref readonly var picture = ref GlyphAtlas.Shared[cell];
        if (picture.Size == default)
            return;
        if (vertices.Length < vertexCount + 4)
            Array.Resize(ref vertices, vertices.Length * 2);

        var zoom = size > GlyphAtlas.LargestSize ? size / GlyphAtlas.LargestSize : 1;
        var min = place + picture.Corner * zoom;
        var max = min + new Vector2(picture.Size.X, -picture.Size.Y) * zoom;
        var (upper, lower) = (color, color);
        if (settings.TopColor != settings.BottomColor || settings.TopColor != Color.White)
            (upper, lower) = (color * Shade(min.Y), color * Shade(max.Y));
        var texel = picture.Texel;
        var quad = vertices.AsSpan(vertexCount, 4);
        quad[0] = new() { Position = new(min, 0), Color = upper, Texel = texel, Cell = cell };
        quad[1] = new() { Position = new(max.X, min.Y, 0), Color = upper, Texel = texel + new Vector2(picture.Size.X, 0), Cell = cell };
        quad[2] = new() { Position = new(max, 0), Color = lower, Texel = texel + picture.Size, Cell = cell };
        quad[3] = new() { Position = new(min.X, max.Y, 0), Color = lower, Texel = texel + new Vector2(0, picture.Size.Y), Cell = cell };
        vertexCount += 4;

        Color Shade(float y) => Color.Lerp(settings.BottomColor, settings.TopColor, (y - baseline) / (size * CapitalHeight));
    }
}

/// <summary>A line of a text: its place in pixels from the text's pivot, y up.</summary>
public struct TextLine
{
    public float Left;
    public float Top;
    public float Width;
    public float Height;
    public float Baseline;

    internal int First;
    internal int End;
}
