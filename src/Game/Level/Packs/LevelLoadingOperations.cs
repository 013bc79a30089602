using Engine;
using Game.Delivery;

namespace GameCore;

/// <summary>Finds out how many levels there are for the player. The count is saved with the profile's next change.</summary>
public sealed class LoadLevelInfoFromBundleWithIdLoadingOperation(AssetBundleManager _bundleManager) : LoadingOperation
{
    public override string Id => $"{EnvironmentVariables.ROOM_COLLECTION_BUNDLE_NAME} <{LevelManager.LEVELS_MANIFEST_OBJECT_NAME}>";

    public override ulong Size => 100000;

    public override void Run()
    {
        Progress = 0.1f;
        var reading = _bundleManager.GetAssetAsync<LevelsInfo>(
            EnvironmentVariables.ROOM_COLLECTION_BUNDLE_NAME, LevelManager.LEVELS_MANIFEST_OBJECT_NAME, Take);
        Run(_bundleManager, reading);
    }

    void Take(LevelsInfo info, bool result)
    {
        if (!result || info?.LevelsInfoList.Find(entry => entry.ABCohort == LevelManager.Cohort.Current) is not { } own)
        {
            CompleteWithStatus(LoadingStatus.Failed);
            return;
        }
        EngineLog.Info($"[Levels Info, op: '{Id}']: Levels count: {own.Count}");
        Profile.LevelCohortCount = own.Count;
        CompleteWithStatus(LoadingStatus.Succeeded);
    }

    public void CompleteWithStatus(LoadingStatus status) => Complete(status);
}

/// <summary>Reads the pack of the player's level from the device, unless that has been done.</summary>
public sealed class LoadCurrentLevelPackFromBundleOperation(AssetBundleManager _bundleManager, LevelManager _levelManager) : LoadingOperation
{
    readonly string _bundleName = LevelManager.GetBundleName(LevelManager.LevelId);

    public override string Id => $"load_level_from_bundle <{_bundleName}>";

    public override void Run()
    {
        if (_levelManager.HasSortedLevels())
        {
            _levelManager.InitializeCurrentLevel();
            HandleSuccess(true);
            return;
        }
        _bundleManager.AbortBundleLoading(_levelManager.CurrentLoadBundleName);
        // The profile may have come from the cloud since the operation was made.
        Run(_bundleManager, _levelManager.LoadAndInit(_bundleManager, LevelManager.GetBundleName(LevelManager.LevelId), false, HandleSuccess));
    }

    public void HandleSuccess(bool result) => Complete(result);
}
