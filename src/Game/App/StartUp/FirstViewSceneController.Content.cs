using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.Delivery;
using Game.Services;
using GameCore;
using Meta.Rooms;
using Meta.Story;
using OvellPlugins.Systems;

namespace Game.App;

// What each step of the start loads. Every call makes new operations.
public sealed partial class FirstViewSceneController
{
    /// <summary>Versions of the game, with three numbers, whose own collections of rooms win over cached ones.</summary>
    public List<string> m_CollsBundleUpgradeVersions = [];
    public List<IGameContentDownloader> m_GameContentLoaders = [];

    public ICondition m_IntroCondition, m_ConclusionCondition;
    public ITrigger m_IntroTrigger, m_ConclusionTrigger;

    AssetBundleManager _bundleManager;
    IRoomsContentHandler[] _roomContentHandlers = [];
    CustomRoomCollection _roomOrder;

    public void SetBundleManager(AssetBundleManager bundleManager)
    {
        (_bundleManager, _roomOrder) = (bundleManager, new());
        _roomContentHandlers =
        [
            new RoomsContentHandler(EnvironmentVariables.STORY_COLLECTION_OBJECT_NAME, new StoryRoomsBundleInfoHandler(bundleManager), bundleManager),
            new RoomsContentHandler(EnvironmentVariables.SPECIAL_COLLECTION_OBJECT_NAME, new SpecialRoomsBundleInfoHandler(bundleManager), bundleManager),
            new RoomsContentHandler(EnvironmentVariables.HOLIDAY_COLLECTION_OBJECT_NAME, new HolidayRoomsBundleInfoHandler(bundleManager), bundleManager),
        ];
    }

    /// <summary>Rooms and levels as the device knows them.</summary>
    public IWithIdLoadingOperation[] SettingsAndManifestsWarmUpOperations() =>
    [
        new LocalRoomCollectionDownloadingOperation(_bundleManager, m_CollsBundleUpgradeVersions),
        .. GetRoomCollectionsFromBundleLoadingOperation(),
        new LoadLevelInfoFromBundleWithIdLoadingOperation(_bundleManager),
        new LoadCurrentLevelPackFromBundleOperation(_bundleManager, LevelManager.Data),
    ];

    /// <summary>The same, and the player's data, as the service knows them.</summary>
    /// <param name="isLate">They run when the scenes stand already.</param>
    /// <param name="onSilence">Called during the first of them when the service doesn't answer in time.</param>
    public IDownloadingOperation[] SettingsAndManifestsLoadingOperations(ILogger logger, bool isLate, Action onSilence) =>
    [
        new UserDataLoadingOperation(Reports, _sessionConflictManager.Presenter, _bundleManager) { IsLate = isLate, OnSilence = onSilence },
        new LiveOpsUpdateOperation(LiveOpsPresenter.Model),
        new RemoteSettingsDownloadingOperation(_bundleManager),
        new BundleManifestUpdateOperation(_bundleManager),
        new OptionalOperation(new RoomCollectionDownloadingOperation(_bundleManager)),
        .. GetRoomCollectionsFromBundleLoadingOperation(),
        new LoadLevelInfoFromBundleWithIdLoadingOperation(_bundleManager),
        new OptionalOperation(new LoadRemoteAddressablesCatalogOperation(logger.WithPrefix("<Load Remote Catalog Operation> "))),
    ];

    public IDownloadingOperation[] GetRoomCollectionsFromBundleLoadingOperation() =>
        [.. _roomContentHandlers.Select(handler => handler.GetCollectionFromBundleLoadingOperation()), new RoomOrderOperation(_roomOrder)];

    /// <summary>The room that the story is at, and the player's levels. False while that room isn't known.</summary>
    public bool TryGetRequiredContentLoadingOptions(out IDownloadingOperation[] operations)
    {
        var story = _roomContentHandlers.First(handler => handler.GetRoomType() == RoomType.Story);
        operations = null;
        if (!story.TryGetActiveRoomLoadingOperation(out var room) || !TryGetM3LevelsContentLoadingOperations(out var levels))
            return false;
        operations = [.. room, .. levels];
        return true;
    }

    /// <summary>Nothing while no pack was read, and nothing behind the last level, where there is no pack.</summary>
    public bool TryGetM3LevelsContentLoadingOperations(out IDownloadingOperation[] operations)
    {
        var pack = LevelManager.GetBundleName(LevelManager.LevelId);
        operations = LevelManager.Data.HasSortedLevels() && LevelManager.Data.CanGetNextLevel()
            ? [new RemoteBundleLoadingOperation(_bundleManager, LevelManager.GetLevelPackBundleInfo(pack))]
            : [];
        return !string.IsNullOrEmpty(pack);
    }

    /// <summary>For the background, once the start is safe.</summary>
    public IDownloadingOperation[] GameContentLoadingOperations() =>
        [.. RoomContentDownloadingOperations(_bundleManager).Concat(GameFeaturesContentLoadingOps()).Distinct()];

    public IEnumerable<IDownloadingOperation> RoomContentDownloadingOperations(AssetBundleManager bundleManager) => bundleManager.AssetInfoFilter
        .ExtractLoadingOperations(_roomContentHandlers.SelectMany(handler => handler.GetBundleInfoToLoad()))
        .OrderBy(group => group.Key)
        .SelectMany(group => group.Value);

    public IEnumerable<IDownloadingOperation> GameFeaturesContentLoadingOps() =>
        m_GameContentLoaders.Where(loader => loader.HasContentToDownload()).Select(loader => loader.GetDownloadingOperation());

    public IWithSizeLoadingOperation GetSceneLoadingOperation() =>
        new LoadingStartGameSceneOperation(500000, this, new(new(m_IntroCondition, m_IntroTrigger), new(m_ConclusionCondition, m_ConclusionTrigger)));
}
