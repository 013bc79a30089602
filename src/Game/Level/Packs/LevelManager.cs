using System;
using System.IO;
using DataManagement;
using Engine;
using OvellPlugins.Patterns;

namespace GameCore;

/// <summary>Knows the level that the player is at, and takes it from its pack.</summary>
public sealed class LevelManager : BehaviourSingleton<LevelManager>
{
    public const string BundleName = "levels";
    public const int BundleCount = 100;

    public event Action<bool> OnInitializationCompleted;
    public event Action<bool> OnTestUpdateCompleted;

    public static LevelManager Data => Instance;

    public static bool HasLevel => m_Instance != null && m_Instance.currentLevel != null;

    static Repository Profile => DataManager<Repository>.Data;

    /// <summary>The number of the player's next level, from 1.</summary>
    public static int LevelId { get => Profile.GameLevel = Math.Max(Profile.GameLevel, 1); set => Profile.GameLevel = value; }

    /// <summary>Null while there is none.</summary>
    public LevelData currentLevel { get; set; }

    public int currentLevelId => LevelId;

    public bool IsInitialized { get; private set; }

    public int GetLevelsCount() => Profile.LevelCohortCount;

    public bool CanGetNextLevel() => GetLevelsCount() >= LevelId;

    public static string GetBundleName(int level) =>
        (level - 1) / BundleCount * BundleCount is > 0 and var before ? $"{BundleName}/{before + 1}-{before + BundleCount}" : $"{BundleName}/0-{BundleCount}";

    /// <summary>Puts the player at a level, from whatever source, without the game's start: for tools and tests.</summary>
    public static void StartAt(LevelData level)
    {
        LevelId = level.levelId;
        Profile.LevelCohortCount = Math.Max(Profile.LevelCohortCount, LevelId);
        (Data.currentLevel, Data.IsInitialized) = (level, true);
    }

    /// <summary>Takes a level from the pack that ships with the game.</summary>
    public static LevelData Load(int number) => Find(number) ?? throw new ArgumentException($"There is no level {number}");

    static LevelData Find(int number) =>
        Bundle.Open(Path.Combine(ContentFolder.Path, GetBundleName(number) + BundleFolder.Ending)).Load<LevelData>($"Level {number}");

    public void Init()
    {
        Profile.LevelCohortCount = Bundle.Open(Path.Combine(ContentFolder.Path, GetBundleName(1) + BundleFolder.Ending)).LoadAll<LevelData>().Count;
        InitializeCurrentLevel();
        OnInitializationCompleted?.Invoke(IsInitialized = true);
    }

    public void InitializeCurrentLevel()
    {
        if (CanGetNextLevel())
            currentLevel = Find(LevelId);
    }

    public static void TryUpdateLevels() => Data.InitializeCurrentLevel();

    public static void TryUpdateLevelsForce() => Data.Init();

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
        InitializeCurrentLevel();
    }

    public void TestTryUpdateLevels(int level)
    {
        SetLevel(level);
        OnTestUpdateCompleted?.Invoke(true);
    }
}
