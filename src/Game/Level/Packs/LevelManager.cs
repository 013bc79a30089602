using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Engine;
using Game.Delivery;
using OvellPlugins.Patterns;

namespace GameCore;

/// <summary>Knows the level that the player is at, and takes it from its pack of a hundred.</summary>
/// <remarks>This half needs nothing but the device. Packs are read beside the frames: a callback may come inside the call, or later.</remarks>
public sealed partial class LevelManager : BehaviourSingleton<LevelManager>
{
    public const int LIMIT_LEVELS = 5;
    public const string BundleName = "levels";
    public const int BundleCount = 100;
    public const string LEVELS_MANIFEST_OBJECT_NAME = "LevelsInfo.asset";
    public const ulong SINGLE_LEVEL_PACK_BYTE_SIZE = 50000;

    /// <summary>After every attempt to read a pack.</summary>
    public event Action<bool> OnInitializationCompleted;

    /// <summary>A tester's change of the level is done.</summary>
    public event Action<bool> OnTestUpdateCompleted;

    /// <summary>Of one pack, or two around the player's step from one into the next.</summary>
    List<LevelData> m_SortedLevel = [];

    string m_CurrentBundleName;

    public static LevelManager Data => Instance;

    public static bool HasLevel => m_Instance != null && m_Instance.currentLevel != null;

    /// <summary>The number of the player's next level, from 1.</summary>
    public static int LevelId { get => Profile.GameLevel = Math.Max(Profile.GameLevel, 1); set => Profile.GameLevel = value; }

    /// <summary>Null while there is none.</summary>
    public LevelData currentLevel { get; set; }

    public int currentLevelId => LevelId;

    /// <summary>The pack that was asked for last could be read.</summary>
    public bool IsInitialized { get; private set; }

    static AssetBundleManager Bundles => AssetBundleManager.Instance;

    static string CurrentPack => GetBundleName(LevelId);

    public int GetLevelsCount() => Profile.LevelCohortCount;

    public bool CanGetNextLevel() => GetLevelsCount() >= LevelId;

    /// <summary>The Play button leads to the player's next level: there is one, and the tower isn't climbed first.</summary>
    public bool IsNextLevelOffered() => CanGetNextLevel() && !TowerFloor.IsPlayed;

    public bool HasSortedLevels() => m_SortedLevel.Count > 0;

    /// <summary>"levels/0-100", "levels/101-200" and so on.</summary>
    public static string GetBundleName(int level)
    {
        var before = (level - 1) / BundleCount * BundleCount;
        return before > 0 ? $"{BundleName}/{before + 1}-{before + BundleCount}" : $"{BundleName}/0-{BundleCount}";
    }

    public static IEnumerable<string> GetAllLevelBundles() =>
        Enumerable.Range(0, (Math.Max(Profile.LevelCohortCount, 1) - 1) / BundleCount + 1).Select(pack => GetBundleName(pack * BundleCount + 1));

    // ---- for tools and tests

    /// <summary>Puts the player at a level, from whatever source, without the game's start.</summary>
    public static void StartAt(LevelData level)
    {
        LevelId = level.levelId;
        Profile.LevelCohortCount = Math.Max(Profile.LevelCohortCount, LevelId);
        Data.currentLevel = level;
        Data.IsInitialized = true;
    }

    public static bool IsShipped(int number)
    {
        var path = BundleNames.ShippedPath(GetBundleName(number));
        return File.Exists(path) && Bundle.TryOpen(path)?.Contains($"Level {number}") == true;
    }

    /// <summary>Takes a level from the pack that ships with the game, at once.</summary>
    public static LevelData Load(int number) =>
        Bundle.TryOpen(BundleNames.ShippedPath(GetBundleName(number)), World.Current?.Resources)?.Load<LevelData>($"Level {number}")
            ?? throw new ArgumentException($"There is no level {number}");

    // ---- the player's number

    /// <summary>After a win. Whoever calls saves the profile.</summary>
    public void SetNextLevel()
    {
        if (!CanGetNextLevel())
            return;
        if (currentLevel is not { Difficulty: LevelDifficulty.Replay })
            LevelId++;
        InitializeCurrentLevel();
    }

    public void SetLevel(int level)
    {
        LevelId = level;
        if (Find(LevelId) is { } found)
            currentLevel = found;
    }

    /// <summary>Makes the level of the player's number the current one; from the device if its pack was not read yet.</summary>
    public void InitializeCurrentLevel() => ChooseLevel(justRead: null);

    void ChooseLevel(string justRead)
    {
        if (!CanGetNextLevel())
            return;
        UnloadPreviousLevelBundle();
        currentLevel = Find(LevelId);
        if (currentLevel != null)
            return;
        if (justRead == CurrentPack)
        {
            EngineLog.Error($"Current level is not loaded: {CurrentPack} has no level {LevelId} that can be played.");
            return;
        }
        // Whoever wants to play waits for the reading.
        IsInitialized = false;
        Run(LoadAndInit(Bundles, CurrentPack, addToCurrent: false, null));
    }

    /// <summary>Levels come from downloads, too: one that the board could not play counts as missing.</summary>
    LevelData Find(int number)
    {
        var level = m_SortedLevel.Find(one => one != null && one.levelId == number);
        if (level == null || LevelCheck.FindFault(level) is not { } fault)
            return level;
        EngineLog.Error($"{level.Name} can't be played: {fault}");
        return null;
    }

    public void UnloadPreviousLevelBundle()
    {
        var previous = GetBundleName(LevelId - BundleCount);
        if (m_SortedLevel.Count <= BundleCount || previous == CurrentPack)
            return;
        EngineLog.Info($"Levels collection before bundle unloading - {m_SortedLevel.Count}");
        AssetBundleManager.UnloadBundle(previous, unloadAllLoadedObjects: true);
        m_SortedLevel.RemoveAll(level => level == null);
        EngineLog.Info($"Levels collection after bundle unloading - {m_SortedLevel.Count}");
    }

    // ---- packs on the device

    /// <summary>At the game's start, when nothing else has brought a pack.</summary>
    public IEnumerator LoadOfflineIfNeeded()
    {
        if (HasSortedLevels())
            yield break;
        EngineLog.Info("LEVEL MANAGER LOG: Sorted Levels is empty. Loading Offline");
        yield return LoadInPlaceOfDownload(null);
    }

    /// <summary>For a level scene that finds no level, as when a tool enters it directly.</summary>
    public IEnumerator LoadOfflineLevels(Action<bool> callback)
    {
        EngineLog.Warning("LEVEL MANAGER LOG: Level in Game scene is corrupt. Loading cached or streaming levels");
        if (GetLevelsCount() == 0)
        {
            var counting = new LoadLevelInfoFromBundleWithIdLoadingOperation(Bundles);
            counting.Run();
            yield return Wait.Until(() => counting.IsDone);
        }
        yield return LoadInPlaceOfDownload(callback);
    }

    IEnumerator LoadInPlaceOfDownload(Action<bool> callback)
    {
        Bundles.AbortBundleLoading(CurrentLoadBundleName);
        return LoadAndInit(Bundles, CurrentPack, addToCurrent: false, callback);
    }

    /// <summary>Opens the pack, unless it is open: from the cache, else the copy that ships with the game.</summary>
    public static IEnumerator LoadLevelsFromStorage(AssetBundleManager bundleManager, string bundle)
    {
        if (AssetBundleManager.BundleIsInCached(bundle))
            yield return bundleManager.LoadBundleFromCache(bundle, null);
        yield return bundleManager.LoadFromStreamingAssets(bundle, null);
    }

    public IEnumerator LoadAndInit(AssetBundleManager manager, string bundle, bool addToCurrent, Action<bool> callback)
    {
        yield return LoadLevelsFromStorage(manager, bundle);
        var isRead = false;
        yield return Read(bundle, addToCurrent, result => isRead = result);
        var isOfUse = isRead && (bundle != CurrentPack || currentLevel != null || !CanGetNextLevel());
        if (!isOfUse && AssetBundleManager.BundleIsInCached(bundle) && File.Exists(BundleNames.ShippedPath(bundle)))
        {
            EngineLog.Warning($"LEVEL MANAGER WARNING: The downloaded pack {bundle} is of no use.");
            AssetBundleManager.UnloadBundle(bundle, unloadAllLoadedObjects: false);
            yield return manager.LoadFromStreamingAssets(bundle, null);
            yield return Read(bundle, addToCurrent, result => isRead = result);
        }
        callback?.Invoke(isRead);
    }

    IEnumerator Read(string bundle, bool addToCurrent, Action<bool> onEnd)
    {
        var hasEnded = false;
        InitLevels(bundle, addToCurrent, result =>
        {
            hasEnded = true;
            onEnd(result);
        });
        while (!hasEnded)
            yield return null;
    }

    /// <param name="bundle">Null for the player's pack.</param>
    public void InitLevels(string bundle, bool addBundleToCurrent, Action<bool> callback)
    {
        // Behind the last level there is no pack, and nothing is amiss.
        if (!CanGetNextLevel() && (string.IsNullOrEmpty(bundle) || AssetBundleManager.GetBundle(bundle) == null))
        {
            Report(callback, true);
            return;
        }
        m_CurrentBundleName = string.IsNullOrEmpty(bundle) ? CurrentPack : bundle;
        EngineLog.Info($"LEVEL MANAGER LOG: {(CanGetNextLevel() ? "" : "VACATION ")}bundle name: {m_CurrentBundleName}");
        LoadLevelDataAsset(m_CurrentBundleName, addBundleToCurrent, callback);
    }

    public void LoadLevelDataAsset(string bundle, bool addBundleToCurrent, Action<bool> callback) =>
        AssetBundleManager.LoadAssets<LevelData>(bundle, (levels, result) =>
        {
            if (result)
            {
                OnLevelsLoadingCompleted(levels, addBundleToCurrent);
                ChooseLevel(justRead: bundle);
            }
            else
                EngineLog.Error($"LEVEL MANAGER ERROR: Cant load levels from bundle {bundle}!");
            Report(callback, result);
        });

    void Report(Action<bool> callback, bool result)
    {
        IsInitialized = result;
        callback?.Invoke(result);
        OnInitializationCompleted?.Invoke(result);
    }

    /// <summary>Takes the records that are named as levels, and numbers them by their names.</summary>
    public void OnLevelsLoadingCompleted(LevelData[] levels, bool add)
    {
        var read = Array.FindAll(levels, level => level.Name.Contains("Level") && LastNumber().IsMatch(level.Name));
        EngineLog.Info($"LEVEL MANAGER LOG: LEVELS ARRAY SIZE: {read.Length}");
        Array.ForEach(read, NumberByName);
        // A newer version of a pack takes the place of the one before.
        var kept = add ? m_SortedLevel.Where(old => old != null && !Array.Exists(read, level => level.levelId == old.levelId)) : [];
        m_SortedLevel = [.. kept.Concat(read).OrderBy(NumberOf)];

        static long NumberOf(LevelData level) => long.TryParse(LastNumber().Match(level.Name).Value, out var number) ? number : long.MaxValue;
    }

    public static void NumberByName(LevelData level)
    {
        if (int.TryParse(FirstNumber().Match(level.Name).Value, out var number))
            level.levelId = number;
        else
            EngineLog.Error($"{level.Name} - не может быть загружен - Не верное имя уровня");
    }

    [GeneratedRegex(@"\d+")]
    private static partial Regex FirstNumber();

    [GeneratedRegex(@"\d{1,}$")]
    private static partial Regex LastNumber();
}
