using Game.Delivery;
using Game.Services;
using GameCore;

namespace Content.Levels;

/// <summary>The levels in packs of a hundred, and the record that says how many there are.</summary>
static class LevelPacks
{
    [Bundled]
    static IEnumerable<BundledObject> Packs() =>
    [
        .. HouseLevels.All.Select(level => new BundledObject(LevelManager.GetBundleName(level.Number), $"Level {level.Number}", level.Build)),
        new(EnvironmentVariables.ROOM_COLLECTION_BUNDLE_NAME, LevelManager.LEVELS_MANIFEST_OBJECT_NAME, () => new LevelsInfo
        {
            LevelsInfoList = [.. Enum.GetValues<ABCohort>().Select(cohort => new LevelCohortInfo(cohort, HouseLevels.All.Count))],
        }),
    ];
}
