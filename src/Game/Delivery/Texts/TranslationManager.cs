using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Game.Foundation;

namespace Game.Delivery;

/// <summary>
/// All tables of texts by their tags, and the language in which they are read. The tables that ship with the game are there from
/// the beginning, in English until <see cref="Initialize"/> has chosen the player's language.
/// </summary>
public static partial class TranslationManager
{
    static readonly Lazy<(string Tag, string[,] Grid)[]> shipped = new(ReadShipped);
    static readonly Dictionary<PlatformLanguage, ILanguageHandler> LangHandlers = [];

    static OrderedDictionary<string, Translate> translates;
    static ICollection<string> _tags;
    static IParser _defaultParser;

    static TranslationManager() => World.OnNewWorld(() =>
    {
        translates = null;
        _tags = null;
        _defaultParser = new CSVParser();
        CurrentLanguage = PlatformLanguage.English;
        OnTranslationChanged = LocalizedString.Localization_OnTranslationChanged;
        OnLanguageChanged = null;
        OnTryGetKeys = null;
        LangHandlers.Clear();
        AddLanguageHandler(new ArabicLanguageHandler());
        ResetChoice();
    });

    /// <summary>The texts of the table with that tag may have changed.</summary>
    public static event Action<string> OnTranslationChanged;

    /// <summary>Raised once for each table.</summary>
    public static event Action<PlatformLanguage> OnLanguageChanged;

    /// <summary>Somebody asks for the keys of a table that isn't there: the last moment to add it.</summary>
    public static event Action<string> OnTryGetKeys;

    public static PlatformLanguage CurrentLanguage { get; private set; }
    public static PlatformLanguage DeviceLanguage => CurrentLanguage;

    /// <summary>The tags of all tables; outside a running game, those that a tool has set.</summary>
    public static ICollection<string> Tags => World.Current is null ? _tags : Translates.Keys;

    static OrderedDictionary<string, Translate> Translates =>
        translates ??= new(shipped.Value.Select(table => KeyValuePair.Create(table.Tag, new Translate(table.Grid, CurrentLanguage))));

    public static bool Translate(string key, string tag, out string translation)
    {
        var isFound = TryFind(key, tag, out var text);
        translation = isFound ? Handled(text) : NotFound(key);
        return isFound;
    }

    /// <summary>The text without the touch of the language's handler.</summary>
    public static string TranslateRaw(string key, string tag) => TryFind(key, tag, out var text) ? text : NotFound(key);

    /// <summary>The raw text of the first table that has the key.</summary>
    public static string Translate(string key) => Translates.Values.FirstOrDefault(table => table.ContainsKey(key))?[key] ?? NotFound(key);

    public static string Translate(int keyIndex, string tag) =>
        TableOf(tag) is { } table && table.TryGetValue(keyIndex, out var text) ? Handled(text) : $"Key index {keyIndex} not found!";

    public static string FindTag(string key) => Translates.FirstOrDefault(table => table.Value.ContainsKey(key)).Key ?? "Default";

    public static string[] GetAllKeys(string tag, string filter = "")
    {
        if (string.IsNullOrEmpty(tag))
            return [];
        if (!Translates.ContainsKey(tag))
            OnTryGetKeys.Tell(tag);
        return TableOf(tag)?.Keys.Where(key => key.Contains(filter ?? "")).ToArray() ?? [];
    }

    public static void SetLanguage(PlatformLanguage language, bool autoSave = true)
    {
        if (!IsAvailable(language))
        {
            EngineLog.Error($"[Translation Manager]: An error occurred while trying to change the language. '{language}' language not available!");
            return;
        }
        CurrentLanguage = language;
        // All tables first: who hears of one may well read another.
        foreach (var table in Translates.Values)
            table.UpdateLanguageIndex(language);
        foreach (var tag in Translates.Keys.ToList())
        {
            OnTranslationChanged.Tell(tag);
            OnLanguageChanged.Tell(language);
        }
        if (autoSave)
            WriteLanguage(language);
    }

    /// <summary>A language keeps the first handler that it got.</summary>
    public static void AddLanguageHandler(ILanguageHandler handler) => LangHandlers.TryAdd(handler.TargetLanguage, handler);

    public static void SetParser(IParser parser) => _defaultParser = parser;

    public static void SetTags(ICollection<string> tags)
    {
        _tags = tags;
        OnTranslationChanged.Tell("");
    }

    /// <summary>Makes a table of the file, or adds its lines to the table that has the tag already.</summary>
    public static void AddFile(string fileText, string tag, IParser parser = null)
    {
        AddTranslation(fileText, tag, parser ?? _defaultParser);
        OnTranslationChanged.Tell(tag);
    }

    /// <summary>Like <see cref="AddFile"/>, but reads the file beside the frames. Errors go to the log.</summary>
    public static void AddFileAsync(string fileText, string tag, IParser parser = null)
    {
        var (world, reader) = (World.Current, parser ?? _defaultParser);
        Task.Run(() => string.IsNullOrEmpty(fileText) ? null : reader.Parse(fileText)).ContinueWith(parsed => world.Post(() =>
        {
            if (parsed.GetAwaiter().GetResult() is { } grid)
                Store(grid, tag);
            else
                EngineLog.Error($"[Translation Manager]: File with tag [{tag}] is empty!");
            OnTranslationChanged.Tell(tag);
        }), TaskScheduler.Default);
    }

    public static void Clear()
    {
        var removed = Translates.Keys.ToList();
        (translates, _tags) = ([], []);
        removed.ForEach(tag => OnTranslationChanged.Tell(tag));
    }

    static void AddTranslation(string fileText, string tag, IParser parser)
    {
        if (string.IsNullOrEmpty(fileText))
            EngineLog.Error($"File with tag [{tag}] is empty!");
        else
            Store(parser.Parse(fileText), tag);
    }

    static void Store(string[,] grid, string tag)
    {
        if (TableOf(tag) is { } table)
            table.Add(grid);
        else
            Translates[tag] = new(grid, CurrentLanguage);
    }

    static bool TryFind(string key, string tag, out string text)
    {
        text = null;
        return TableOf(tag) is { } table && table.TryGetValue(key, out text);
    }

    static Translate TableOf(string tag) => tag is null ? null : Translates.GetValueOrDefault(tag);
    static string Handled(string text) => LangHandlers.TryGetValue(CurrentLanguage, out var handler) ? handler.Process(text) : text;
    static string NotFound(string key) => $"Key {key} not found!";

    // The general table comes first: a key without a tag is looked for there.
    static (string, string[,])[] ReadShipped() => !Directory.Exists(Folder) ? [] :
    [
        .. from path in Directory.GetFiles(Folder, "*.csv").OrderDescending(StringComparer.Ordinal)
           select (Path.GetFileNameWithoutExtension(path), CSVReader.SplitCsvGrid(File.ReadAllText(path))),
    ];
}
