using System.Runtime.InteropServices;

namespace Engine;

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
    internal int Character;
}

/// <summary>Breaks a text into lines. Until they are placed, their lengths are em.</summary>
sealed class TextLines(ShapedText text)
{
    // Keeps a text that was measured from breaking in a rectangle of just that width.
    public const float Tolerance = 0.001f;

    readonly List<TextLine> lines = [];
    (float Cost, int Next)[] ends = [];
    FontFace face = null!;

    public Span<TextLine> All => CollectionsMarshal.AsSpan(lines);

    public float Longest
    {
        get
        {
            var longest = 0f;
            foreach (ref readonly var line in All)
                longest = Math.Max(longest, line.Width);
            return longest;
        }
    }

    public float Height(float spacing)
    {
        var height = 0f;
        foreach (ref readonly var line in All)
            height += line.Height * spacing;
        return height + lines[^1].Height * (1 - spacing);
    }

    public void DropLast() => lines.RemoveAt(lines.Count - 1);

    /// <summary>Makes the lines anew; false when a word had to be torn because no line can hold it.</summary>
    public bool Break(float width, Font font)
    {
        face = font.Normal;
        lines.Clear();
        width += Tolerance;
        var allWhole = true;
        var line = new TextLine();
        var advance = 0f;
        foreach (ref readonly var word in text.Words)
        {
            if (advance > 0 && advance + word.Width > width)
            {
                Add(line, word.First);
                line = new() { First = word.First, Character = word.Character };
                advance = 0;
            }
            if (word.Width > width)
            {
                allWhole = false;
                advance = Tear(word, width, ref line);
                line.Width = advance - (word.Advance - word.Width);
            }
            else
            {
                line.Width = word.Width > 0 ? advance + word.Width : line.Width;
                advance += word.Advance;
            }
            if (!word.EndsLine)
                continue;
            Add(line, word.End);
            (line, advance) = (new() { First = word.End, Character = word.EndCharacter }, 0);
        }
        if (!text.Words[^1].EndsLine)
            Add(line, text.Glyphs.Length);
        return allWhole;
    }

    /// <summary>Spreads the words over no more lines than there are, so that these are about equally long. After a sentence a line may be short.</summary>
    public void EvenOut(float width)
    {
        const float line = 100;
        width += Tolerance;
        var words = text.Words;
        if (ends.Length <= words.Length)
            ends = new (float, int)[words.Length * 2];
        // From the last word to the first: what the lines from it on cost at least, and which word begins the second of them.
        ends[words.Length] = default;
        for (var first = words.Length - 1; first >= 0; first--)
        {
            ends[first] = (float.PositiveInfinity, 0);
            var advance = 0f;
            for (var i = first; i < words.Length && (i == first || advance + words[i].Width <= width); i++)
            {
                var left = 1 - (advance + words[i].Width) / width;
                var cost = ends[i + 1].Cost + line + left * left - words[i].WorthOfEnd;
                if (cost < ends[first].Cost)
                    ends[first] = (cost, i + 1);
                if (words[i].EndsLine)
                    break;
                advance += words[i].Advance;
            }
        }

        lines.Clear();
        for (var (first, next) = (0, 0); first < words.Length; first = next)
        {
            next = ends[first].Next;
            var advance = 0f;
            foreach (ref readonly var word in words[first..(next - 1)])
                advance += word.Advance;
            Add(new() { First = words[first].First, Character = words[first].Character, Width = advance + words[next - 1].Width }, words[next - 1].End);
        }
    }

    /// <summary>Ends the line wherever the next letter is too much; returns the width of what remains for the next.</summary>
    float Tear(in Word word, float width, ref TextLine line)
    {
        var glyphs = text.Glyphs;
        var advance = 0f;
        for (var i = word.First; i < word.End; i++)
        {
            var character = glyphs[i].Character;
            var beginsLetter = i > line.First && character != glyphs[i - 1].Character;
            if (beginsLetter && advance + glyphs[i].Advance > width && !text.IsBlank(i))
            {
                line.Width = advance;
                Add(line, i);
                (line, advance) = (new() { First = i, Character = character }, 0);
            }
            advance += glyphs[i].Advance;
        }
        return advance;
    }

    void Add(TextLine line, int end)
    {
        var size = text.LargestSize(line.First, end);
        line.End = end;
        line.Height = size * (face.Ascent + face.Descent);
        line.Baseline = size * face.Ascent;
        lines.Add(line);
    }
}
