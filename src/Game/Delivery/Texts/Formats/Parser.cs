/*
 * Turns CSV, XML or JSON text into one common grid, so that the tables needn't know which format a
 * file had. Parse(text) passes the parser's stored settings on to the overload with arguments,
 * which each format overrides to call its static reader. The readers gather rows and build the
 * grid with Grid.Of, and Grid.Rows takes it apart again. Row length may vary up to the column
 * count; cells that are left out come back as empty texts.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Game.Delivery;

/// <summary>Turns a file of texts into a grid, by column and then entry. Column 0 holds the keys, entry 0 the columns' names.</summary>
public interface IParser
{
    string[,] Parse(string text);
    string[,] Parse(string text, IParserArgs args);
}

public interface IParserArgs;

[Stored]
public sealed class CSVParserArgs(int columsCount) : IParserArgs
{
    public int ColumsCount = columsCount;

    public CSVParserArgs() : this(2) { }

    public static CSVParserArgs Default() => new();
}

[Stored]
public sealed class XMLParserArgs : IParserArgs;

public struct JsonArgs : IParserArgs;

[Stored]
public abstract class Parser : IParser
{
    [Stored] readonly IParserArgs _settings;

    /// <summary>
    /// Settings that VerifyArgs refuses, null among them, are stored as null without an error.
    /// </summary>
    protected Parser(IParserArgs settings = null) => _settings = VerifyArgs(settings) ? settings : null;

    public abstract Type ParserArgsType { get; }

    public virtual string[,] Parse(string text) => Parse(text, _settings);
    public abstract string[,] Parse(string text, IParserArgs args);

    /// <summary>
    /// The type test is false for null as well, so no separate null check is needed.
    /// </summary>
    static bool VerifyArgs(IParserArgs args) => args is CSVParserArgs;
}

public sealed class CSVParser : Parser
{
    public CSVParser() { }

    public CSVParser(IParserArgs settings) : base(settings) { }

    public override Type ParserArgsType => typeof(CSVParserArgs);

    public override string[,] Parse(string text, IParserArgs args) => CSVReader.SplitCsvGrid(text);
}

public sealed class XMLParser : Parser
{
    public override Type ParserArgsType => typeof(XMLParserArgs);

    /// <summary>
    /// The first entry sets the number of columns: a later one with more texts throws, one with
    /// fewer leaves cells empty. A comment directly under the root throws too, as it is no entry.
    /// </summary>
    public override string[,] Parse(string text, IParserArgs args) => XMLReader.ParseXml(text);
}

public sealed class JsonParser : Parser
{
    public override Type ParserArgsType => typeof(JsonArgs);

    /// <summary>
    /// Columns follow the order of LanguageISO, so KEY is column 0. The array's first object
    /// becomes entry 0 and must therefore hold the columns' names as its texts.
    /// </summary>
    public override string[,] Parse(string text, IParserArgs args) => JsonReader.GetTable(text);
}

/// <summary>Between a grid of texts and its rows.</summary>
static class Grid
{
    /// <summary>A cell without text is an empty one.</summary>
    public static IEnumerable<string[]> Rows(string[,] grid) =>
        from entry in Enumerable.Range(0, grid.GetLength(1))
        select Enumerable.Range(0, grid.GetLength(0)).Select(column => grid[column, entry] ?? "").ToArray();

    /// <summary>
    /// Two rows with three columns and one spare entry give a 3 by 3 grid whose last entry is all
    /// null.
    /// </summary>
    public static string[,] Of(IReadOnlyList<string[]> rows, int columns, int spareEntries = 0)
    {
        var grid = new string[columns, rows.Count + spareEntries];
        foreach (var (entry, row) in rows.Index())
        {
            // Names the entry at fault, where the copy below would only fail with an index out of
            // range. A row that is too long has at least one cell, so row[0] exists.
            if (row.Length > columns)
                throw new FormatException($"The entry {row[0]} has more texts than there are columns");
            foreach (var (column, cell) in row.Index())
                grid[column, entry] = cell;
        }
        return grid;
    }
}
