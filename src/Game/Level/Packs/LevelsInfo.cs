using System.Collections.Generic;
using Engine;
using Game.Services;

namespace GameCore;

/// <summary>How many levels there are for each group of players.</summary>
public sealed class LevelsInfo : Record
{
    public List<LevelCohortInfo> LevelsInfoList = [];
}

public sealed class LevelCohortInfo(ABCohort cohort, int count)
{
    public ABCohort ABCohort = cohort;
    public int Count = count;

    public LevelCohortInfo() : this(ABCohort.A1, 0) { }
}

/// <summary>Where the service keeps the packs of a group.</summary>
public static class CohortEditor
{
    public const string Folder = LevelManager.Cohort.Folder;
    public const string SubFolder = LevelManager.BundleName;

    public static string FullIntervalBundleName(string cohortName) => $"{Folder}/{cohortName}/{SubFolder}".ToLowerInvariant();
}
