using System.Linq;
using System.Text.RegularExpressions;

namespace Game.Delivery;

/// <summary>
/// Writes Arabic without vowel marks and with its own digits. The letters stay in the order in which they are typed: the engine joins
/// and turns them when it lays a text out, so they may pass here any number of times.
/// </summary>
public sealed partial class ArabicLanguageHandler : ILanguageHandler
{
    const char RightToLeftMark = '\u200F';

    public PlatformLanguage TargetLanguage => PlatformLanguage.Arabic;

    /// <summary>A vowel mark or a digit; or a place for a value or a tag, whose digits aren't for the reader.</summary>
    [GeneratedRegex(@"(?<mark>[\u064B-\u0652])|(?<digit>[0-9])|\{[^}]*\}|<[^>]*>")]
    private static partial Regex Special { get; }

    /// <summary>The start of a line of Arabic whose first word may be in Latin letters, such as a player's name.</summary>
    [GeneratedRegex(@"^(?=[^\u0621-\u064A\u200F\n]*[{A-Za-z].*[\u0621-\u064A])", RegexOptions.Multiline)]
    private static partial Regex ForeignStart { get; }

    public string Process(string text) => ForeignStart.Replace(Special.Replace(text, Rewrite), $"{RightToLeftMark}");

    static string Rewrite(Match found)
    {
        if (found.Groups["mark"].Success)
            return "";
        if (!found.Groups["digit"].Success)
            return found.Value;
        var digit = found.Value.Single() - '0';
        return $"{(char)('\u0660' + digit)}";
    }
}
