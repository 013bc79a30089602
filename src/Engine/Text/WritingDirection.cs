namespace Engine;

/// <summary>
/// Finds what runs from right to left in a text as it is typed or stored: Hebrew and Arabic letters. Arabic that was
/// already joined and turned into visual order is made of other characters, the presentation forms, and stays as it is.
/// </summary>
static class WritingDirection
{
    const char RightToLeftMark = '\u200F';

    enum Kind : byte { Neutral, Left, Right, Digit }

    /// <summary>Sets the marks' levels: 0 and 2 run to the right, 1 to the left; 2 lies within a part of level 1.</summary>
    public static void Mark(ReadOnlySpan<char> text, Span<TextMark> marks)
    {
        if (!text.ContainsAnyInRange('\u0590', '\u08FF'))
            return;
        for (var start = 0; start < text.Length;)
        {
            var length = text[start..].IndexOf('\n') is >= 0 and var end ? end + 1 : text.Length - start;
            MarkLine(text.Slice(start, length), marks.Slice(start, length));
            start += length;
        }
    }

    static void MarkLine(ReadOnlySpan<char> text, Span<TextMark> marks)
    {
        // A line that begins with such a letter runs to the left as a whole.
        var basis = FirstLetter(text);
        var before = basis;
        for (var i = 0; i < text.Length;)
        {
            var kind = IsWithinNumber(text, i) ? Kind.Digit : KindOf(text[i]);
            if (kind is Kind.Left or Kind.Right)
                before = kind;
            if (kind != Kind.Neutral)
            {
                marks[i++].Level = kind == Kind.Digit && before == Kind.Right ? (byte)2 : Level(before, basis);
                continue;
            }
            // Blanks and signs go with what is on both sides of them, else with the line.
            var end = i;
            while (end < text.Length && KindOf(text[end]) == Kind.Neutral)
                end++;
            var after = end == text.Length ? basis : KindOf(text[end]);
            var level = Level(after == before || after == Kind.Digit ? before : basis, basis);
            while (i < end)
                marks[i++].Level = level;
        }
    }

    /// <summary>12:30, 3/5 and 1.5 are each one number, and are read from the left like any.</summary>
    static bool IsWithinNumber(ReadOnlySpan<char> text, int at) =>
        text[at] is ':' or '/' or '.' or ',' && at > 0 && at + 1 < text.Length && char.IsDigit(text[at - 1]) && char.IsDigit(text[at + 1]);

    static byte Level(Kind kind, Kind basis) => (byte)(kind == Kind.Right ? 1 : basis == Kind.Right ? 2 : 0);

    static Kind FirstLetter(ReadOnlySpan<char> text)
    {
        foreach (var character in text)
            if (KindOf(character) is (Kind.Left or Kind.Right) and var kind)
                return kind;
        return Kind.Left;
    }

    static Kind KindOf(char character)
    {
        if (char.IsDigit(character))
            return Kind.Digit;
        if (character == RightToLeftMark)
            return Kind.Right;
        if (char.IsSurrogate(character))
            return Kind.Left;
        if (!char.IsLetter(character) || character == '\u0640')
            return Kind.Neutral;
        return character is >= '\u0590' and <= '\u08FF' ? Kind.Right : Kind.Left;
    }
}
