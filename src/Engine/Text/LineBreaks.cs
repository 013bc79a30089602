namespace Engine;

/// <summary>Where a line may end: after blanks and hyphens, but not before a dash, and between the characters of scripts that set no blanks.</summary>
static class LineBreaks
{
    const string NeverFirst = "、。，．・：；？！ー）」』】〉》〕］｝ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ々ゝゞヽヾ…‥～〜％!?,.:;)]}%»”’";
    const string NeverLast = "（「『【〈《〔［｛￥([{«“‘$";
    const string SentenceEnds = "。！？…";

    /// <summary>Japanese endings and words that are common in short texts, and look torn at the end of a line.</summary>
    const string Whole = "です します ました ましょう ませんでした ください どうぞ この あなた そろえ もう一度 必要";

    static readonly HashSet<(char, char)> joined = [.. Whole.Zip(Whole.Skip(1))];

    public static bool IsBlank(char character) => character is ' ' or '\n' or '\u200B' or '\u3000' or >= '\u2000' and <= '\u2006' or >= '\u2008' and <= '\u200A';

    /// <summary>Whether a new line may begin at this place, which is neither the first nor the end.</summary>
    public static bool CanBreakBefore(ReadOnlySpan<char> text, int at)
    {
        var (before, after) = (text[at - 1], text[at]);
        if (IsBlank(after))
            return before == '\n';
        if (IsBlank(before))
            return before == '\n' || after is not ('\u2013' or '\u2014') && !EndsLoneLetter(text[..(at - 1)]);
        if (before is '-' or '\u2010' or '\u2013' or '\u2014')
            return at > 1 && char.IsLetter(text[at - 2]) && char.IsLetter(after);
        return (SetsNoBlanks(before) || SetsNoBlanks(after)) && before != '\u00A0' && after != '\u00A0'
            && !char.IsLowSurrogate(after) && !NeverFirst.Contains(after) && !NeverLast.Contains(before)
            && !(IsKatakana(before) && IsKatakana(after)) && !joined.Contains((before, after)) && !EndsSentence(text[(at + 1)..]);
    }

    // Foreign words are written in it, and are read as a whole.
    static bool IsKatakana(char character) => character is >= '\u30A1' and <= '\u30FA' or 'ー';

    // A sentence doesn't leave its last letter alone.
    static bool EndsSentence(ReadOnlySpan<char> rest) => rest is [var next, ..] && SentenceEnds.Contains(next);

    // Russian prepositions of one letter belong to the next word.
    static bool EndsLoneLetter(ReadOnlySpan<char> line) =>
        line is [.., >= '\u0400' and <= '\u04FF'] && (line.Length == 1 || !char.IsLetterOrDigit(line[^2]));

    // Chinese and Japanese; Korean sets blanks. The high surrogates are those of the rarer Chinese characters.
    static bool SetsNoBlanks(char character) =>
        character is >= '\u2E80' and <= '\u312F' or >= '\u3190' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00' and <= '\uFFEF' or >= '\uD840' and <= '\uD888';
}
