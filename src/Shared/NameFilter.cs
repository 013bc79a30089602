using System;
using System.Linq;
using System.Text;
using System.Text.RegularExpressions;

namespace Shared;

/// <summary>Takes out of a name what other players shouldn't have to read.</summary>
static partial class NameFilter
{
    /// <summary>Part of no ordinary name, so they count wherever they stand.</summary>
    static readonly string[] roots =
    [
        "fuck", "nigger", "faggot", "asshole", "bitch", "whore", "bullshit", "wanker", "hitler",
        "пизд", "бляд", "мудак", "пидор", "пидар", "залуп", "долбоеб", "хуесос", "гитлер",
        "ちんこ", "ちんぽ", "まんこ", "死ね", "殺す", "きちがい", "キチガイ", "セックス", "レイプ",
        "connard", "connasse", "salope", "enculé", "encule", "putain",
        "arschloch", "scheiss", "scheiß", "fotze", "wichser", "hurensohn", "schlampe",
        "mierda", "gilipollas", "pendejo", "cabrón", "maricón", "maricon", "hijoputa", "hijodeputa",
        "شرموط", "قحبة", "منيوك", "كسمك",
    ];

    /// <summary>Also found within harmless names, such as Cassandra, Yamashita or Глеб: they count only as whole words.</summary>
    static readonly string[] words =
    [
        "ass", "cunt", "shit", "cock", "slut", "rape", "nazi", "nigga", "penis", "porn", "sex",
        "хуй", "хуи", "сука", "бля", "ебать", "жопа", "говно", "шлюха",
        "ばか", "バカ", "馬鹿", "あほ", "アホ", "くそ", "クソ",
        "merde", "pute", "con", "conne", "couille", "nique",
        "arsch", "fick", "ficken", "ficker", "hure", "nutte",
        "puta", "puto", "coño", "joder", "polla", "verga", "cabron",
        "كس", "زب", "طيز", "خرا", "عاهرة",
    ];

    /// <summary>Drops offensive words and web addresses, tones shouting down and leaves one of several signs in a row.</summary>
    public static string ReplaceAll(string text)
    {
        text = Domain().Replace(text ?? "", "");
        text = Token().Replace(text, token => IsOffensive(token.Value) ? "" : token.Value);
        text = Capitals().Replace(text, run => run.Value[0] + run.Value[1..].ToLowerInvariant());
        return Signs().Replace(text, run => run.Value[..1]).Trim();
    }

    static bool IsOffensive(string token)
    {
        // Wide letters are the same letters, and digits may stand for some.
        token = token.Normalize(NormalizationForm.FormKC);
        var spelt = token.Replace('0', 'o').Replace('1', 'i').Replace('3', 'e').Replace('4', 'a').Replace('5', 's');
        var plain = spelt.ToLowerInvariant().Replace('ё', 'е');
        return Array.Exists(roots, plain.Contains)
            || Word().Matches(token).Concat(Word().Matches(spelt)).Concat(Letters().Matches(plain)).Any(word => words.Contains(word.Value.ToLowerInvariant()));
    }

    [GeneratedRegex(@"\S+\.(com|net|org|ru|jp|fr|de|es|io)\b\S*", RegexOptions.IgnoreCase)]
    private static partial Regex Domain();

    // Rare characters take two places, and are no letters by themselves.
    [GeneratedRegex(@"([\p{L}\p{M}\p{Nd}]|[\uD800-\uDBFF][\uDC00-\uDFFF])+")]
    private static partial Regex Token();

    // Names have no blanks: a capital or a digit ends a word in them.
    [GeneratedRegex(@"\p{Lu}?\p{Ll}+|\p{Lu}+(?!\p{Ll})|[\p{Lo}\p{Lm}]+")]
    private static partial Regex Word();

    // Rare characters are none, so a word ends at them.
    [GeneratedRegex(@"[\p{L}\p{M}]+")]
    private static partial Regex Letters();

    [GeneratedRegex(@"\p{Lu}{4,}")]
    private static partial Regex Capitals();

    [GeneratedRegex(@"\p{P}{2,}")]
    private static partial Regex Signs();
}
