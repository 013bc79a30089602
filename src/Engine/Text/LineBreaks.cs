namespace Engine;

/// <summary>Where a line may end: after blanks and hyphens, but not before a dash, nor after a word that is nothing without the next.</summary>
/// <remarks>
/// Japanese sets no blanks, yet its lines end with a phrase. So its texts have blanks without a width (U+200B) where one ends; else lines end only
/// after its stops. Chinese breaks between any two characters.
/// </remarks>
static class LineBreaks
{
    const string NeverFirst = "、。，．・：；？！ー）」』】〉》〕］｝ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ々ゝゞヽヾ…‥～〜％!?,.:;)]}%»”’";
    const string NeverLast = "（「『【〈《〔［｛￥([{«“‘$";
    const string Stops = "、。，．！？…";
    const string SentenceEnds = ".:!?…。！？：؟";
    const string Closings = "»”“’」』)）";

    public static bool IsBlank(char character) => character is ' ' or '\n' or '\u200B' or '\u3000' or >= '\u2000' and <= '\u2006' or >= '\u2008' and <= '\u200A';

    /// <summary>Whether a new line may begin at this place, which is neither the first nor the end.</summary>
    public static bool CanBreakBefore(ReadOnlySpan<char> text, int at)
    {
        var (before, after) = (text[at - 1], text[at]);
        if (IsBlank(after))
            return before == '\n';
        if (IsBlank(before))
            return before == '\n' || after is not ('\u2013' or '\u2014') && !LeadsOn(LastWord(text[..(at - 1)]));
        if (before is '-' or '\u2010' or '\u2013' or '\u2014')
            return at > 1 && char.IsLetter(text[at - 2]) && char.IsLetter(after);
        return (SetsNoBlanks(before) || SetsNoBlanks(after)) && before != '\u00A0' && after != '\u00A0'
            && !char.IsLowSurrogate(after) && !NeverFirst.Contains(after) && !NeverLast.Contains(before)
            && (Stops.Contains(before) || !text.ContainsAnyInRange('ぁ', 'ヺ'));
    }

    /// <summary>How well a line ends there: above 0 after a sentence, a question or the like, below 0 within a word with a hyphen.</summary>
    public static float WorthOfEnd(ReadOnlySpan<char> line)
    {
        if (line is [.., '-' or '\u2010'])
            return -0.5f;
        while (line is [.., var last] && (IsBlank(last) || char.IsWhiteSpace(last) || Closings.Contains(last)))
            line = line[..^1];
        return line is [.., var end] && SentenceEnds.Contains(end) ? 0.5f : 0;
    }

    static ReadOnlySpan<char> LastWord(ReadOnlySpan<char> line)
    {
        var start = line.Length;
        while (start > 0 && !IsBlank(line[start - 1]) && !char.IsWhiteSpace(line[start - 1]))
            start--;
        return line[start..].TrimStart("«„“¿¡(");
    }

    // Words of one letter, Russian ones of two, and numbers, which belong to what they count.
    static bool LeadsOn(ReadOnlySpan<char> word) => word switch
    {
        [var letter] => char.IsLetterOrDigit(letter),
        [>= '\u0400' and <= '\u04FF', >= '\u0400' and <= '\u04FF'] => true,
        [var first, .., var last] => char.IsDigit(first) && char.IsDigit(last),
        _ => false,
    };

    // Chinese and Japanese; Korean sets blanks. The high surrogates are those of the rarer Chinese characters.
    static bool SetsNoBlanks(char character) =>
        character is >= '\u2E80' and <= '\u312F' or >= '\u3190' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00' and <= '\uFFEF' or >= '\uD840' and <= '\uD888';
}
