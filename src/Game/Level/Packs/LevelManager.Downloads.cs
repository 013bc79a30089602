using System;
using System.Collections;
using System.Collections.Generic;
using Engine;
using Game.Delivery;
using Game.Services;
using Testing.Extentions;

namespace GameCore;

/// <summary>Packs from the service: each group of a test has its own, and the next one is fetched before it is needed.</summary>
partial class LevelManager : IABTestImpl, IAsyncOperationObserver
{
    public static class Cohort
    {
        public const string Folder = "level_cohorts";

        /// <summary>Of whatever test the player is in.</summary>
        public static ABCohort Current => Profile.ABTestData.Test.Cohort;

        public static string FullBundleName(ABCohort cohort, string bundleName) => $"{Folder}/{cohort}/{bundleName}".ToLowerInvariant();
    }

    readonly List<Routine> m_Routines = [];
    bool isRegistered;
    string _operationId, _bundleName;

    /// <summary>The pack that is being brought up to date, with its folders; else empty.</summary>
    public string CurrentLoadBundleName { get; private set; } = "";

    public string ABTestKey => "levels";

    /// <summary>From now on the player's pack is brought up to date with every word from the service.</summary>
    public void Init()
    {
        if (isRegistered)
            return;
        isRegistered = true;
        ABTestPresenter.RegisterImpl(this, updateCohort: true);
    }

    public void SetABTestCohort(ABCohort cohort) => SetDefaultStatement();

    public void SetDefaultStatement()
    {
        EngineLog.Info($"LEVEL MANAGER LOG: levels cohort name: [{(int)Cohort.Current}];");
        if (!Bundles.Manifest || !World.IsOnline)
            return;
        var full = Cohort.FullBundleName(Cohort.Current, CurrentPack);
        if (full == CurrentLoadBundleName)
        {
            EngineLog.Warning($"LEVEL MANAGER WARNING: Bundle {full} already in progress!");
            return;
        }
        if (Bundles.AbortBundleLoading(CurrentLoadBundleName))
            EngineLog.Warning($"LEVEL MANAGER WARNING: Bundle {CurrentLoadBundleName} aborted!");
        CurrentLoadBundleName = full;
        EngineLog.Info($"LEVEL MANAGER LOG: Start Loading [{full}]");
        Run(Refresh(full, CurrentPack));
    }

    IEnumerator Refresh(string full, string pack)
    {
        var hasManifest = false;
        var cohort = $"{(int)Cohort.Current}";
        yield return ProjectRemoteSettings.BundleManifestRequest(Profile.ABTestData.Test.Key, cohort, null, Utils.UseTestingDirectory, null, Take);
        if (hasManifest && CanGetNextLevel())
            yield return Download(Bundles, pack, result => EngineLog.Info($"LEVEL MANAGER LOG: serverResult: [{result}];"));
        else
            EngineLog.Info($"LEVEL MANAGER: Loading {full} from cache");
        if (CurrentLoadBundleName == full)
            CurrentLoadBundleName = "";
        // The player may have gone on into the next pack meanwhile.
        yield return LoadAndInit(Bundles, pack, addToCurrent: true, null);

        void Take(OvellManifestJson answer, bool result, string error)
        {
            if (!string.IsNullOrEmpty(error))
                EngineLog.Warning($"LEVEL MANAGER: Error message: {error}");
            if (!result || answer?.data is not { } manifest)
                return;
            OvellAssetBundleManifest.InitManifest(manifest);
            Bundles.SetManifest(manifest);
            hasManifest = true;
        }
    }

    // The service's version, which the device may have already, takes the place of the one that is open.
    static IEnumerator Download(AssetBundleManager manager, string pack, Action<bool> onComplete = null)
    {
        var full = Cohort.FullBundleName(Cohort.Current, pack);
        var hash = manager.GetHash(full);
        // One that isn't offered is known by the name of the copy that ships with the game.
        var name = hash == BundleNames.NoHash ? pack : full;
        return manager.DownloadBundle(
            ProjectRemoteSettings.SERVER_ROOT_DIRECTORY, name, hash, null, (_, result) => onComplete?.Invoke(result), reload: true);
    }

    /// <summary>On coming home.</summary>
    public static void TryUpdateLevels()
    {
        Data.InitializeCurrentLevel();
        if (Bundles.Manifest && NeedToLoadMoreLevels())
            Data.GetNextLevelBundle(GetBundleName(LevelId + BundleCount), Bundles, Bundles.Manifest, null);
    }

    /// <summary>Whether the player is near the end of what was read, and more levels follow.</summary>
    public static bool NeedToLoadMoreLevels()
    {
        const int near = 5;
        if (TowerFloor.IsPlayed || Data.m_SortedLevel is not [.., var last] || last.levelId > Data.GetLevelsCount() - 10)
            return false;
        return last.levelId - LevelId < near;
    }

    public static void TryUpdateLevelsForce() => Data.GetNextLevelBundle(CurrentPack, Bundles, Bundles.Manifest, null);

    public void TestTryUpdateLevels(int level)
    {
        SetLevel(level);
        if (currentLevel.IfAlive()?.levelId == LevelId)
            OnTestUpdateCompleted?.Invoke(true);
        else
            GetNextLevelBundle(CurrentPack, Bundles, Bundles.Manifest, OnTestUpdateCompleted);
    }

    /// <summary>Adds the levels of a pack: the service's, else those on the device.</summary>
    public void GetNextLevelBundle(string bundleName, AssetBundleManager bundleManager, OvellAssetBundleManifest manifest, Action<bool> callback)
    {
        Run(Fetch());

        IEnumerator Fetch()
        {
            if (manifest)
                yield return Download(bundleManager, bundleName);
            else
                EngineLog.Warning("LEVEL MANAGER ERROR: Can't load actual levels! Manifest is NULL!");
            yield return LoadAndInit(bundleManager, bundleName, addToCurrent: true, callback);
        }
    }

    // ---- among the downloads in the background

    public static BundleInfo GetLevelPackBundleInfo(string fullBundleName) =>
        new(ProjectRemoteSettings.SERVER_ROOT_DIRECTORY, fullBundleName, SINGLE_LEVEL_PACK_BYTE_SIZE, BundleLoadingType.Server);

    public void RunLevelPackLoading(AssetBundleManager bundleManager, string bundleName, ABCohort cohort)
    {
        var operation = new RemoteBundleLoadingOperation(bundleManager, GetLevelPackBundleInfo(Cohort.FullBundleName(cohort, bundleName)));
        _operationId = operation.Id;
        _bundleName = bundleName;
        bundleManager.DownloadQueue.EventProducer.Attach(this);
        bundleManager.DownloadQueue.Enqueue(operation);
    }

    public void OperationStarted() { }

    public void OperationProgressed(float progress) { }

    public void OperationCompleted(LoadingStatus status)
    {
        if (Bundles.DownloadQueue.CurrentOperation is not RemoteBundleLoadingOperation operation || operation.Id != _operationId)
            return;
        Bundles.DownloadQueue.EventProducer.Detach(this);
        Run(LoadAndInit(Bundles, _bundleName, addToCurrent: true, null));
        _operationId = _bundleName = null;
    }

    void Run(IEnumerator steps)
    {
        m_Routines.RemoveAll(static routine => !routine.IsRunning);
        m_Routines.Add(Bundles.StartRoutine(steps));
    }

    protected override void OnDisabled() => m_Routines.ForEach(static routine => routine.Stop());
}
