using System;
using System.Collections.Generic;
using System.Linq;

namespace Game.Delivery;

/// <summary>Brings the service's version of the bundle that lists the rooms.</summary>
public class RoomCollectionDownloadingOperation : IDownloadingOperation
{
    readonly BundleLoadingOperation _inner;

    public RoomCollectionDownloadingOperation(AssetBundleManager bundleManager) : this(new RemoteBundleLoadingOperation(bundleManager, Collections, forceReloadBundle: true)) { }

    protected RoomCollectionDownloadingOperation(BundleLoadingOperation inner) => _inner = inner;

    public virtual string Id => _inner.Id;
    public ulong Size => _inner.Size;
    public bool IsDone => _inner.IsDone;
    public float Progress => _inner.Progress;
    public LoadingStatus Status => _inner.Status;

    protected static BundleInfo Collections =>
        new(ProjectRemoteSettings.SERVER_ROOT_DIRECTORY, EnvironmentVariables.ROOM_COLLECTION_BUNDLE_NAME, 150000, BundleLoadingType.Server);

    public void Run() => _inner.Run();
    public bool Equals(IHasId other) => other?.Id == Id;
}

/// <summary>Opens the same bundle without the service: the cached copy, else the one that ships with the game.</summary>
public sealed class LocalRoomCollectionDownloadingOperation(AssetBundleManager bundleManager, IEnumerable<string> upgradeVersions) : RoomCollectionDownloadingOperation(
    new ApplicationUpdateBridge(upgradeVersions).NeedToLoadCollectionsFromStreaming() || !AssetBundleManager.BundleIsInCached(Collections.Name)
        ? new StreamingBundleLoadingOperation(bundleManager, Collections)
        : new CachedBundleLoadingOperation(bundleManager, Collections))
{
    public override string Id => $"load local <{base.Id}>";
}

/// <param name="upgradeVersions">Versions of the game that bring collections newer than any cached before.</param>
public sealed class ApplicationUpdateBridge(IEnumerable<string> upgradeVersions)
{
    /// <summary>From such an update until the service has sent a manifest for it.</summary>
    public bool NeedToLoadCollectionsFromStreaming() =>
        AssetBundleManager.LastCachedVersion < Globals.AppVersion
        && upgradeVersions.Any(text => Version.TryParse(text, out var version) && version == Globals.AppVersion);
}
