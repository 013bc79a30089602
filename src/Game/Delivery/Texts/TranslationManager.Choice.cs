using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Text.Json;
using Engine;
using Game.Foundation;

namespace Game.Delivery;

/// <summary>The languages that a build offers.</summary>
public sealed class SerializeConfig
{
    public List<PlatformLanguage> availableLanguages = [PlatformLanguage.English];
}

/// <summary>The language that was last chosen.</summary>
public struct RuntimeLanguageInfo
{
    public PlatformLanguage CurrentLanguage;
}

// Which languages there are, and which one the player gets. The two files are a few bytes each and are read at once, so that the
// first frame already speaks the right language.
public static partial class TranslationManager
{
    const string ChoiceFile = "runtimeTranslationInfo.json";

    /// <summary>Letters that the game's own typeface lacks: these languages need a font of the system.</summary>
    static readonly Dictionary<PlatformLanguage, string> foreignLetters = new() { [PlatformLanguage.Japanese] = "あア家", [PlatformLanguage.Arabic] = "بيت" };

    static List<PlatformLanguage> offered;

    /// <summary>The first language is set.</summary>
    public static event Action OnInit;

    public static bool Initialized { get; private set; }

    /// <summary>Off for testers, whose choice outlasts a restart.</summary>
    public static bool AlwaysUseDeviceLanguage { get; set; }

    public static string ConfigFilePath { get; set; }

    /// <summary>What the build offers and this machine can draw.</summary>
    public static List<PlatformLanguage> AvailableLanguages => [.. offered.Where(IsAvailable)];

    public static List<PlatformLanguage> availableLanguages => AvailableLanguages;

    static string Folder => Path.Combine(ContentFolder.Path, "texts");

    /// <summary>Chooses the player's language; only the first call does.</summary>
    public static void Initialize(IParser defaultParser = null)
    {
        if (Initialized)
            return;
        Initialized = true;
        _defaultParser = defaultParser ?? _defaultParser;
        ParseAvailableLanguages();
        ParseCurrentLanguage();
        OnInit.Tell();
    }

    public static void Initilize(IParser defaultParser) => Initialize(defaultParser);

    public static PlatformLanguage GetDeviceLanguage()
    {
        if (!LanguageConvertor.TryParse(World.Current.Device.Language, out var code))
            return PlatformLanguage.English;
        var language = LanguageConvertor.GetLanguage(code);
        return IsAvailable(language) ? language : PlatformLanguage.English;
    }

    public static string GetFullPath(string fileName) => Path.Combine(World.Current.Storage.Folder, fileName);

    public static void WriteLanguage(PlatformLanguage language) => CreateFile(GetFullPath(ChoiceFile), new RuntimeLanguageInfo { CurrentLanguage = language });

    static void ResetChoice()
    {
        offered = [];
        OnInit = null;
        Initialized = false;
        AlwaysUseDeviceLanguage = true;
        ConfigFilePath = Path.Combine(Folder, "config.json");
    }

    // Asked for one language at a time, since looking through the system's fonts takes a moment.
    static bool IsAvailable(PlatformLanguage language) =>
        offered.Contains(language) && (!foreignLetters.TryGetValue(language, out var letters) || SystemFonts.Current.CanDraw(letters));

    static void ParseAvailableLanguages() => offered = [.. GetOrCreateTranslationConfig().availableLanguages ?? [PlatformLanguage.English]];
    static void ParseCurrentLanguage() => SetLanguage(GetRuntimeLanguageInfo().CurrentLanguage);

    // A file that can't be read stays as it is: it belongs to the installation.
    static SerializeConfig GetOrCreateTranslationConfig() =>
        File.Exists(ConfigFilePath) ? Read(ConfigFilePath, otherwise: new SerializeConfig()) : CreateFile(ConfigFilePath, new SerializeConfig());

    static RuntimeLanguageInfo GetRuntimeLanguageInfo()
    {
        var device = new RuntimeLanguageInfo { CurrentLanguage = GetDeviceLanguage() };
        return AlwaysUseDeviceLanguage || !File.Exists(GetFullPath(ChoiceFile)) ? device : Read(GetFullPath(ChoiceFile), otherwise: device);
    }

    static T Read<T>(string path, T otherwise)
    {
        try
        {
            return EngineJson.Read<T>(File.ReadAllText(path)) ?? otherwise;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            EngineLog.Error($"{path} can't be read: {exception.Message}");
            return otherwise;
        }
    }

    static T CreateFile<T>(string path, T defaultValue)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path));
            File.WriteAllText(path, EngineJson.Write(defaultValue), new UTF8Encoding());
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"{path} can't be written: {exception.Message}");
        }
        return defaultValue;
    }
}
