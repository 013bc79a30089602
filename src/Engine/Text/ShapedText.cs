using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>A text as glyphs and words, measured in em of its font size, so that one result serves every size and width.</summary>
sealed class ShapedText
{
    readonly MarkedText marked = new();
    readonly List<PlacedGlyph> glyphs = [];
    readonly List<Word> words = [];

    string? source;
    TextSettings settings;
    bool hasSizes;

    public ReadOnlySpan<PlacedGlyph> Glyphs => CollectionsMarshal.AsSpan(glyphs);
    public ReadOnlySpan<Word> Words => CollectionsMarshal.AsSpan(words);
    public ReadOnlySpan<TextMark> Marks => marked.Marks;

    /// <summary>Whether a part runs from right to left.</summary>
    public bool IsMixed { get; private set; }

    public ref readonly TextMark MarkOf(int glyph) => ref marked.Marks[glyphs[glyph].Character];

    public bool IsBlank(int glyph) => LineBreaks.IsBlank(marked.Characters[glyphs[glyph].Character]);

    /// <summary>The place of a character in the text with its tags.</summary>
    public int SourceOf(int character) => character < marked.Length ? marked.Marks[character].Source : source!.Length;

    public int SourceAfter(int glyph)
    {
        var character = glyphs[glyph].Character;
        return SourceOf(character + (char.IsHighSurrogate(marked.Characters[character]) ? 2 : 1));
    }

    /// <summary>The size of the largest of these glyphs, as a multiple of the font size.</summary>
    public float LargestSize(int first, int end)
    {
        if (!hasSizes || first == end)
            return 1;
        var size = 0f;
        foreach (ref readonly var glyph in Glyphs[first..end])
            size = Math.Max(size, glyph.Size);
        return size;
    }

    /// <summary>Does nothing when it has just read the same.</summary>
    public void Read(string text, in TextSettings settings)
    {
        if (source == text && this.settings.IsShapedLike(settings))
            return;
        (source, this.settings) = (text, settings);
        glyphs.Clear();
        words.Clear();
        marked.Read(text, settings.RichText);
        var characters = marked.Characters;
        WritingDirection.Mark(characters, marked.Marks);
        (IsMixed, hasSizes) = (false, false);
        for (var start = 0; start < characters.Length;)
        {
            var end = start + 1;
            while (end < characters.Length && !LineBreaks.CanBreakBefore(characters, end))
                end++;
            AddWord(start, end);
            start = end;
        }
        if (characters is [] or [.., '\n'])
            words.Add(new(glyphs.Count, glyphs.Count, characters.Length, characters.Length, 0, 0, false, 0));
    }

    void AddWord(int start, int end)
    {
        var first = glyphs.Count;
        var endsLine = marked.Characters[end - 1] == '\n';
        var shownEnd = endsLine ? end - 1 : end;
        for (var next = start; next < shownEnd;)
            next = AddPiece(next, shownEnd);

        var (width, advance) = (0f, 0f);
        for (var i = first; i < glyphs.Count; i++)
        {
            advance += glyphs[i].Advance;
            if (!IsBlank(i))
                width = advance;
        }
        words.Add(new(first, glyphs.Count, start, end, width, advance, endsLine, LineBreaks.WorthOfEnd(marked.Characters[start..end])));
    }

    /// <summary>Adds the glyphs of as much text as has one font and one look; returns its end.</summary>
    int AddPiece(int start, int end)
    {
        var font = settings.Font ?? Font.Default;
        ref readonly var mark = ref marked.Marks[start];
        var isBold = mark.IsBold || settings.Style is FontStyle.Bold or FontStyle.BoldAndItalic;
        var isItalic = mark.IsItalic || settings.Style is FontStyle.Italic or FontStyle.BoldAndItalic;
        var own = isBold ? font.Bold ?? font.Normal : font.Normal;

        var face = FaceFor(start, own, own, out var next);
        while (next < end && IsOnePiece(start, next) && FaceFor(next, own, face, out var following) == face)
            next = following;

        var size = mark.Size is { } absolute ? absolute / Math.Max(settings.FontSize, 1) : 1;
        hasSizes |= mark.Size is not null;
        IsMixed |= mark.Level > 0;
        var thicken = isBold && face == font.Normal;
        foreach (var glyph in face.Shape(marked.Characters[start..next], (mark.Level & 1) != 0, settings.TabularDigits))
            glyphs.Add(new(face, glyph.Id, start + glyph.Character, size, glyph.Advance * size, glyph.OffsetX * size, glyph.OffsetY * size, thicken, isItalic));
        return next;
    }

    bool IsOnePiece(int first, int next) => marked.Marks[next].IsShapedLike(marked.Marks[first]) && !StandsAlone(first) && !StandsAlone(next);

    /// <summary>Digits of equal width don't touch each other. Shaped one by one, ten known pieces make up every number of a counter.</summary>
    bool StandsAlone(int character) => settings.TabularDigits && char.IsAsciiDigit(marked.Characters[character]);

    /// <summary>The font for the character there: the text's own, else that of the text before, else one of the system.</summary>
    FontFace FaceFor(int at, FontFace own, FontFace before, out int next)
    {
        Rune.DecodeFromUtf16(marked.Characters[at..], out var character, out var length);
        next = at + length;
        // Among kana an ellipsis stands at half height, as only their own font draws it.
        if (character.Value == '…' && before != own && before.Has('あ') && before.Has('…'))
            return before;
        if (own.Has(character.Value) || Rune.IsWhiteSpace(character))
            return own;
        if (before.Has(character.Value) || BelongsToLetterBefore(character))
            return before;
        return SystemFonts.Current.With(character.Value) ?? own;
    }

    /// <summary>Accents and invisible signs.</summary>
    static bool BelongsToLetterBefore(Rune character) =>
        Rune.GetUnicodeCategory(character) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format;
}

/// <summary>A glyph of a text. Lengths are em of the text's font size, <see cref="Size"/> included.</summary>
readonly record struct PlacedGlyph(FontFace Face, ushort Id, int Character, float Size, float Advance, float OffsetX, float OffsetY, bool IsThickened, bool IsItalic);

/// <summary>Glyphs that stay on one line if they can, with the blanks behind them. <see cref="Width"/> is without those blanks.</summary>
readonly record struct Word(int First, int End, int Character, int EndCharacter, float Width, float Advance, bool EndsLine, float WorthOfEnd);
