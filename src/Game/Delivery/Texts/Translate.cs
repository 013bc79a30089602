/*
 * Keeps the rows of one table by key and looks texts up in the column of the current language. The
 * constructor adds the rows and then finds that column in the header, the first row held;
 * UpdateLanguageIndex must run again when the language changes. Later files are merged into the
 * same rows. A failed lookup by key gives the key itself, so a missing text stays visible.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Game.Delivery;

/// <summary>One table of texts. A row holds its key and then a text for each column; the first row names the columns.</summary>
public sealed class Translate
{
    /// <summary>
    /// The order matters: the first row serves as the header, and lookups by number count from it.
    /// </summary>
    readonly OrderedDictionary<string, string[]> _allText = [];

    /// <summary>Where in a row the current language stands; -1 when the table lacks it.</summary>
    public int languageIndex;

    /// <param name="grid">By column, then entry.</param>
    public Translate(string[,] grid, PlatformLanguage language)
    {
        if (grid is null)
            return;
        // The rows go in before the index is sought, as the header is one of them.
        Add(grid, replaced: key => EngineLog.Warning($"An item with the same key has already been added. Replace item with key: {key}"));
        UpdateLanguageIndex(language);
    }

    public IEnumerable<string> Keys => _allText.Keys;

    public string this[string key] => TryGetValue(key, out var text) ? text : key;

    /// <summary>
    /// A language without a column gives -1, which is clamped to 0 and so returns the key. An index
    /// of 5 in a row of four cells gives the last cell, 3.
    /// </summary>
    public string this[PlatformLanguage language, string key] => _allText.TryGetValue(key, out var row)
        ? row[Math.Clamp(language == TranslationManager.CurrentLanguage ? languageIndex : FindLanguageIndex(language), 0, row.Length - 1)]
        : key;

    /// <summary>Takes in a further file with the same columns.</summary>
    public void Add(string[,] grid) => Add(grid, replaced: null);

    public bool ContainsKey(string key) => key is not null && _allText.ContainsKey(key);

    /// <summary>
    /// An empty cell counts as found and gives an empty text.
    /// </summary>
    public bool TryGetValue(string key, out string text)
    {
        text = key;
        if (key is null || !_allText.TryGetValue(key, out var row) || languageIndex < 0 || languageIndex >= row.Length)
            return false;
        text = row[languageIndex];
        return true;
    }

    /// <summary>
    /// Index 0 is the header row. A number outside the table gives the error text, but a row
    /// without the language gives its key.
    /// </summary>
    public bool TryGetValue(int index, out string text)
    {
        text = $"Index [{index}] error";
        return index >= 0 && index < _allText.Count && TryGetValue(_allText.GetAt(index).Key, out text);
    }

    public void UpdateLanguageIndex(PlatformLanguage language) => languageIndex = FindLanguageIndex(language);

    public int FindLanguageIndex(PlatformLanguage language)
    {
        var header = _allText.Values.FirstOrDefault([]);
        // Starts at 1 because a first cell "KEY" would parse and then pass for English.
        for (var column = 1; column < header.Length; column++)
            if (header[column] == "")
                EngineLog.Error($"Language at {column} is empty!");
            else if (!LanguageConvertor.TryParse(header[column], out var code))
                EngineLog.Error($"Can't parse language {header[column]} at {column} to LanguageISO!");
            else if (LanguageConvertor.GetLanguage(code) == language)
                return column;
        return -1;
    }

    void Add(string[,] grid, Action<string> replaced)
    {
        // Drops rows without a key, such as the spare entry at the end of a CSV grid.
        foreach (var row in Grid.Rows(grid).Where(row => row is [not "", ..]))
        {
            if (_allText.ContainsKey(row[0]))
                replaced?.Invoke(row[0]);
            // A key already present keeps its place and takes the new row, so a further file's
            // header with the same first cell replaces the old one where it stands.
            _allText[row[0]] = row;
        }
    }
}
