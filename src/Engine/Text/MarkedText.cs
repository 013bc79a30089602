using System.Globalization;

namespace Engine;

/// <summary>A text without its tags, each character with its looks. Halves of tags at either end, as typing shows them, are left out.</summary>
sealed class MarkedText
{
    const char StrikeThrough = '\u0336';
    const int LongestTag = 20;
    const string ValueSigns = "0123456789abcdefABCDEF.";

    static readonly string[] simpleTags = ["b>", "/b>", "i>", "/i>", "/size>", "/color>"];

    readonly Stack<float> sizes = [];
    readonly Stack<Color> colors = [];
    int bolds;
    int italics;

    char[] characters = new char[64];
    TextMark[] marks = new TextMark[64];

    public int Length { get; private set; }
    public ReadOnlySpan<char> Characters => characters.AsSpan(0, Length);
    public Span<TextMark> Marks => marks.AsSpan(0, Length);

    public void Read(string text, bool rich)
    {
        Length = 0;
        (bolds, italics) = (0, 0);
        sizes.Clear();
        colors.Clear();
        for (var i = rich ? CutTagAtStart(text) : 0; i < text.Length; i++)
        {
            if (rich && text[i] == '<' && TagAt(text, i) is > 0 and var length)
                i += length - 1;
            else
                Add(text, i);
        }
    }

    void Add(string text, int at)
    {
        var character = text[at];
        if (character == StrikeThrough && Length > 0)
        {
            marks[Length - 1].IsStruck = true;
            return;
        }
        if (character == '\t')
            character = ' ';
        if (char.IsControl(character) && character != '\n' || IsHalfPair(text, at))
            return;
        if (Length == characters.Length)
        {
            Array.Resize(ref characters, Length * 2);
            Array.Resize(ref marks, Length * 2);
        }
        characters[Length] = character;
        marks[Length++] = new()
        {
            Source = at,
            IsBold = bolds > 0,
            IsItalic = italics > 0,
            Size = sizes.TryPeek(out var size) ? size : null,
            Color = colors.TryPeek(out var color) ? color : null,
        };
    }

    static bool IsHalfPair(string text, int at) =>
        char.IsHighSurrogate(text[at]) && !(at + 1 < text.Length && char.IsLowSurrogate(text[at + 1]))
        || char.IsLowSurrogate(text[at]) && !(at > 0 && char.IsHighSurrogate(text[at - 1]));

    /// <summary>Obeys the tag that begins there and returns its length; 0 when there is none.</summary>
    int TagAt(string text, int start)
    {
        var rest = text.AsSpan(start + 1);
        var end = rest[..Math.Min(rest.Length, LongestTag)].IndexOf('>');
        if (end < 0)
            return start > 0 && BeginsTag(rest) ? text.Length - start : 0;
        return Obey(rest[..end]) ? end + 2 : 0;
    }

    bool Obey(ReadOnlySpan<char> tag)
    {
        switch (tag)
        {
            case "b":
                bolds++;
                return true;
            case "i":
                italics++;
                return true;
            case "/b":
                bolds = Math.Max(bolds - 1, 0);
                return true;
            case "/i":
                italics = Math.Max(italics - 1, 0);
                return true;
            case "/size":
                sizes.TryPop(out _);
                return true;
            case "/color":
                colors.TryPop(out _);
                return true;
        }
        if (tag.StartsWith("size=") && float.TryParse(tag[5..], NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var size) && size > 0)
        {
            sizes.Push(size);
            return true;
        }
        if (!tag.StartsWith("color=#") || !Color.TryParse(tag[6..], out var color))
            return false;
        colors.Push(color);
        return true;
    }

    static bool BeginsTag(ReadOnlySpan<char> rest)
    {
        if (rest.Length >= LongestTag)
            return false;
        foreach (var tag in simpleTags)
            if (tag.AsSpan().StartsWith(rest))
                return true;
        return BeginsTag(rest, "size=") || BeginsTag(rest, "color=#");
    }

    static bool BeginsTag(ReadOnlySpan<char> rest, string name) =>
        rest.Length <= name.Length ? name.AsSpan().StartsWith(rest) : rest.StartsWith(name) && !rest[name.Length..].ContainsAnyExcept(ValueSigns);

    /// <summary>How much to leave out where the text begins within a tag, as it does when its end is shown first.</summary>
    static int CutTagAtStart(string text)
    {
        var end = text.AsSpan(0, Math.Min(text.Length, LongestTag)).IndexOf('>');
        if (end < 0 || text.AsSpan(0, end).Contains('<'))
            return 0;
        var cut = text.AsSpan(0, end + 1);
        foreach (var tag in simpleTags)
            if (cut.Length > 1 && tag.AsSpan().EndsWith(cut))
                return cut.Length;
        // The rest of an opening tag is told from plain text by the closing tag that follows.
        var closing = text.AsSpan(end + 1);
        closing = closing[Math.Max(closing.IndexOf('<'), 0)..];
        var isCutTag = closing.StartsWith("</color>") && EndsTag(cut[..^1], "color=#")
            || closing.StartsWith("</size>") && EndsTag(cut[..^1], "size=");
        return isCutTag ? cut.Length : 0;
    }

    static bool EndsTag(ReadOnlySpan<char> cut, string name)
    {
        var value = cut.LastIndexOfAny('=', '#') + 1;
        return name.AsSpan().EndsWith(cut[..value]) && !cut[value..].ContainsAnyExcept(ValueSigns);
    }
}

/// <summary>What tags and signs around it say of a character.</summary>
struct TextMark
{
    /// <summary>Its place in the text with tags.</summary>
    public int Source;
    public bool IsBold;
    public bool IsItalic;
    public bool IsStruck;
    public float? Size;
    public Color? Color;

    /// <summary>Odd for what runs to the left; higher levels lie within lower ones.</summary>
    public byte Level;

    public readonly bool IsShapedLike(in TextMark other) =>
        IsBold == other.IsBold && IsItalic == other.IsItalic && Size == other.Size && Level == other.Level;
}
