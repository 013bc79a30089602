using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Engine;

namespace Game.Delivery;

/// <summary>A line is an entry. A cell with a comma stands in quotes, which it doubles; \n is a line break.</summary>
public static partial class CSVReader
{
    [GeneratedRegex("""(((?<x>(?=[,\r\n]+))|"(?<x>([^"]|"")+)"|(?<x>[^,\r\n]+)),?)""", RegexOptions.ExplicitCapture)]
    private static partial Regex Cell { get; }

    /// <summary>The grid has a spare column and a spare entry.</summary>
    public static string[,] SplitCsvGrid(string text)
    {
        var rows = Array.ConvertAll(text.Split('\n'), SplitCsvLine);
        return Grid.Of(rows, rows.Max(row => row.Length) + 1, spareEntries: 1);
    }

    public static string[] SplitCsvLine(string line) =>
        [.. Cell.Matches(line).Select(cell => cell.Groups["x"].Value.Replace("\"\"", "\"").Replace("\\n", "\n"))];

    /// <summary>The line that gives these cells when it is read.</summary>
    public static string JoinCsvLine(IEnumerable<string> cells) => string.Join(',',
        from cell in cells
        let line = cell.ReplaceLineEndings("\\n")
        select line.AsSpan().ContainsAny(',', '"') ? $"\"{line.Replace("\"", "\"\"")}\"" : line);
}

/// <summary>Each child of the root is an entry, with its key as an attribute and its texts as children.</summary>
public static class XMLReader
{
    public static string[,] ParseXml(string xml)
    {
        var rows = XDocument.Parse(xml).Root.Nodes().Select(node => node is XElement entry && entry.Attribute("key") is { } key
            ? entry.Elements().Select(text => text.Value).Prepend(key.Value).ToArray()
            : throw new FormatException($"{node} is no entry with a key")).ToList();
        return Grid.Of(rows, rows.FirstOrDefault()?.Length ?? 0);
    }

    public static void DebugOutputGrid(string[,] grid) =>
        EngineLog.Error(string.Join('\n', Grid.Rows(grid).Select(row => string.Concat(row.Select(cell => cell + "|")))));
}

/// <summary>An array of entries, each with a text under the name of every column.</summary>
public static class JsonReader
{
    static readonly JsonSerializerOptions readable = new() { WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static string[,] GetTable(string jsonText)
    {
        var columns = Enum.GetValues<LanguageISO>();
        var entries = JsonSerializer.Deserialize<List<Dictionary<LanguageISO, string>>>(jsonText) ?? [];
        string Cell(Dictionary<LanguageISO, string> entry, LanguageISO column) =>
            entry.TryGetValue(column, out var text) ? text : throw new FormatException($"The entry {entry.GetValueOrDefault(LanguageISO.KEY)} lacks {column}");
        return Grid.Of(entries.ConvertAll(entry => Array.ConvertAll(columns, column => Cell(entry, column))), columns.Length);
    }

    public static string CreateJson(string[,] grid) =>
        JsonSerializer.Serialize(Grid.Rows(grid).Select(row => row.Index().ToDictionary(cell => $"{(LanguageISO)cell.Index}", cell => cell.Item)), readable);
}
