using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Game.Delivery;

/// <summary>
/// For translators: fills the empty cells of one table from another and adds that one's further lines. A key that only the first has
/// is marked "&lt;ur0&gt;", one that only the second has "&lt;ur1&gt;".
/// </summary>
public sealed class CSVMerge : Component
{
    public TextAsset m_CSV0;
    public TextAsset m_CSV1;

    /// <exception cref="FormatException">A key stands twice in one table.</exception>
    public string Merge()
    {
        var (first, second) = (RowsOf(m_CSV0), RowsOf(m_CSV1));
        var merged = new List<string[]>();
        foreach (var (key, row) in first)
            if (second.TryGetValue(key, out var other))
            {
                merged.Add(Filled(row, other));
            }
            else
            {
                EngineLog.Warning($"second csv doesn't contains key [{key}]!");
                merged.Add([$"<ur0>{key}", .. row[1..]]);
            }
        foreach (var (key, row) in second.Where(row => !first.ContainsKey(row.Key)))
            merged.Add([$"<ur1>{key}", .. row[1..]]);
        return string.Concat(merged.Select(row => CSVReader.JoinCsvLine(row) + '\n'));
    }

    /// <summary>Takes empty cells from the other row, but none that lie beyond its own columns.</summary>
    static string[] Filled(string[] row, string[] other)
    {
        var cells = row.Select((cell, i) => cell == "" ? other.ElementAtOrDefault(i) ?? "" : cell);
        return [.. cells, .. other.Skip(row.Length).Select(_ => "")];
    }

    static OrderedDictionary<string, string[]> RowsOf(TextAsset table)
    {
        var rows = new OrderedDictionary<string, string[]>();
        var lines = Grid.Rows(CSVReader.SplitCsvGrid(table.Text)).Index();
        foreach (var (line, row) in lines.Where(line => line.Item.Any(cell => cell != "")))
            if (row[0] == "")
                EngineLog.Error($"key on line [{line}] is null or empty!");
            else if (!rows.TryAdd(row[0], row))
                throw new FormatException($"{table.Name} has the key {row[0]} twice");
        return rows;
    }
}

/// <summary>Between a number and its bits, the lowest first.</summary>
public static class IntegerConvertor
{
    public static int[] ConvertToBinary(int value) => value <= 0 ? [] : [value % 2, .. ConvertToBinary(value / 2)];
    public static int ConvertToDecimal(int[] bits) => bits.Select((bit, i) => bit > 0 ? 1 << i : 0).Sum();
}
