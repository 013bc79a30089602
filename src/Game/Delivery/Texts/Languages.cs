/*
 * Links the column names of a table to the numbered platform languages, in both directions,
 * through one list of pairs. Lookups that find no pair fall back to English instead of failing.
 * TryParse reads a column name and insists on letters, because Enum.TryParse alone would also take
 * a number such as "3" or a list such as "EN,RU".
 */
using System;
using System.Linq;

namespace Game.Delivery;

/// <summary>Files hold these numbers.</summary>
public enum PlatformLanguage { Arabic = 1, English = 10, French = 14, German = 15, Japanese = 22, Russian = 30, Spanish = 34 }

/// <summary>The names of a table's columns.</summary>
public enum LanguageISO { KEY, EN, RU, JA, FR, DE, ES, AR }

public static class LanguageConvertor
{
    /// <summary>
    /// English must stay first, as both lookups use entry 0 as their fallback.
    /// </summary>
    static readonly (LanguageISO Code, PlatformLanguage Language)[] languages =
    [
        (LanguageISO.EN, PlatformLanguage.English), (LanguageISO.RU, PlatformLanguage.Russian), (LanguageISO.JA, PlatformLanguage.Japanese),
        (LanguageISO.FR, PlatformLanguage.French), (LanguageISO.DE, PlatformLanguage.German), (LanguageISO.ES, PlatformLanguage.Spanish),
        (LanguageISO.AR, PlatformLanguage.Arabic),
    ];

    /// <summary>
    /// KEY has no pair and so gives English; a caller that scans a header has to leave the key
    /// column out.
    /// </summary>
    public static PlatformLanguage GetLanguage(LanguageISO code) => languages.FirstOrDefault(pair => pair.Code == code, languages[0]).Language;
    public static LanguageISO GetLanguage(PlatformLanguage language) => languages.FirstOrDefault(pair => pair.Language == language, languages[0]).Code;

    /// <summary>Reads "de" or "DE".</summary>
    public static bool TryParse(string name, out LanguageISO code) =>
        Enum.TryParse(name, ignoreCase: true, out code) && name.Trim().All(char.IsLetter);
}

/// <summary>Puts the last touch to every text of one language.</summary>
public interface ILanguageHandler
{
    PlatformLanguage TargetLanguage { get; }

    string Process(string text);
}
