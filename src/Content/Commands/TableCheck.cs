using System.Text.RegularExpressions;
using Engine;
using Game.Delivery;

namespace Content;

/// <summary>Says what is wrong in a table of texts, by line and key.</summary>
static partial class TableCheck
{
    static readonly string[] columns = Enum.GetNames<LanguageISO>();

    [GeneratedRegex(@"\{(\d+)[^}]*\}")]
    private static partial Regex Place { get; }

    /// <summary>French has a space here that can't break: else a line could begin with the mark, or end with the title of a name.</summary>
    [GeneratedRegex(@" [!?:;»]|« |\bM\. ")]
    private static partial Regex FrenchGap { get; }

    /// <summary>Longer than any Japanese phrase: blanks are missing in it.</summary>
    [GeneratedRegex("[ぁ-ヿ一-鿿]{15,}")]
    private static partial Regex JapaneseWithoutBlank { get; }

    public static IEnumerable<string> Faults(string table, string text)
    {
        var lines = text.TrimEnd('\n').Split('\n');
        if (lines[0] != string.Join(',', columns))
            yield return $"{table}: its first line is not {string.Join(',', columns)}, ended by a line feed alone";
        var seen = new Dictionary<string, int>();
        foreach (var (index, line) in lines.Index().Skip(1).Where(line => line.Item != ""))
        {
            var cells = CSVReader.SplitCsvLine(line);
            var where = $"{table}:{index + 1}: {cells[0]}";
            if (!seen.TryAdd(cells[0], index + 1))
                yield return $"{where} stands in line {seen[cells[0]]} already";
            foreach (var fault in FaultsIn(cells))
                yield return $"{where} {fault}";
        }
    }

    static IEnumerable<string> FaultsIn(string[] cells)
    {
        if (cells.Length > columns.Length)
            return [$"has {cells.Length} cells for {columns.Length} columns: a text with a comma needs double quotes around it"];
        var empty = columns.Where((_, i) => cells.ElementAtOrDefault(i) is null or "" or "\"").ToList();
        if (empty.Count > 0)
            return [$"has nothing in {string.Join(", ", empty)}"];
        return
            from i in Enumerable.Range(1, columns.Length - 1)
            let fault = FaultIn(cells[i], english: cells[1], (LanguageISO)i)
            where fault is not null
            select $"in {columns[i]} {fault}";
    }

    static string? FaultIn(string text, string english, LanguageISO language)
    {
        if (PlacesIn(text) != PlacesIn(english))
            return $"has the places [{PlacesIn(text)}], but in EN [{PlacesIn(english)}]";
        if (Place.IsMatch(text) && Place.Replace(text, "").Replace("{{", "").Replace("}}", "").AsSpan().ContainsAny('{', '}'))
            return "has a brace that belongs to no place";
        if (language == LanguageISO.FR && FrenchGap.Match(text) is { Success: true } gap)
            return $"has a space that can break at \"{gap}\"";
        if (JapaneseWithoutBlank.Match(text) is { Success: true } phrases)
            return $"needs a blank between the phrases of {phrases}, for a line to end there";
        // What the game's own typeface lacks comes from the system, which may look different or have nothing.
        var lacking = language is LanguageISO.JA or LanguageISO.AR ? "" : string.Concat(text.Where(letter => !char.IsWhiteSpace(letter) && !Font.Default.Has(letter)).Distinct());
        return lacking == "" ? null : $"uses {lacking}, which the game's typeface lacks";
    }

    static string PlacesIn(string text) => string.Join(' ', Place.Matches(text).Select(place => $"{{{place.Groups[1]}}}").Distinct().Order());
}
