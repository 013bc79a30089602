using System.Globalization;
using System.Text.RegularExpressions;

namespace Shared;

/// <summary>What a player may be called: letters and digits that insult nobody, or the name that the game gives to whoever has chosen none.</summary>
static partial class PlayerName
{
    public const int Longest = 16;

    public static string Generated(uint number) => $"Player#{number:X8}";

    public static bool IsGenerated(string name) => GeneratedForm().IsMatch(name);

    /// <summary>Lets letters and digits of any script into a name; gives '\0' for anything else.</summary>
    public static char Allow(string text, int index, char added)
    {
        var before = index > 0 && index <= text.Length ? text[index - 1] : '\0';
        var isPartOfLetter = char.GetUnicodeCategory(added) switch
        {
            // Many scripts write their vowels as marks on the letter before.
            UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark => before != '\0',
            // Rare Chinese characters take two places, and so do emoji.
            UnicodeCategory.Surrogate => added is >= '\uD840' and <= '\uD8BF' || char.IsSurrogatePair(before, added),
            _ => false,
        };
        return isPartOfLetter || char.IsLetterOrDigit(added) ? added : '\0';
    }

    /// <summary>What could have been typed of a name that came from elsewhere; empty if that insults.</summary>
    public static string Cut(string name)
    {
        if (IsGenerated(name))
            return name;
        var cut = "";
        foreach (var character in name)
            if (cut.Length < Longest && Allow(cut, cut.Length, character) != '\0')
                cut += character;
        if (cut is [.., var last] && char.IsHighSurrogate(last))
            cut = cut[..^1];
        return NameFilter.ReplaceAll(cut) == "" ? "" : cut;
    }

    [GeneratedRegex(@"^Player#[0-9A-F]{8}\z")]
    private static partial Regex GeneratedForm();
}
