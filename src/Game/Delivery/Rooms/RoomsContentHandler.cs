using System.Collections.Generic;
using System.Linq;
using Meta.Rooms;

namespace Game.Delivery;

public interface IRoomsContentHandler
{
    IEnumerable<IDownloadingOperation> GetWarmUpLocalContentOperation();
    IDownloadingOperation GetCollectionFromBundleLoadingOperation();

    /// <summary>Also unloads the bundles that are no longer wanted.</summary>
    IEnumerable<BundleInfo> GetBundleInfoToLoad();

    IEnumerable<IDownloadingOperation> GetActiveRoomLoadingOperation();

    /// <summary>False while it isn't known what the active room needs.</summary>
    bool TryGetActiveRoomLoadingOperation(out IEnumerable<IDownloadingOperation> operations);

    RoomType GetRoomType();
}

/// <summary>Turns the rules for one kind of rooms into operations.</summary>
public sealed class RoomsContentHandler(string collectionName, IBundleInfoHandler _bundleInfoHandler, AssetBundleManager _bundleManager) : IRoomsContentHandler
{
    readonly IRoomCollectionAssetLoader _collectionAssetLoader = new RoomCollectionAssetLoader(collectionName);

    BaseRoomCollection Collection => _collectionAssetLoader.RoomCollection;

    public RoomType GetRoomType() => _bundleInfoHandler.GetRoomType();

    public IDownloadingOperation GetCollectionFromBundleLoadingOperation() => _collectionAssetLoader.GetCollectionFromBundleLoadingOperation(_bundleManager);

    public IEnumerable<IDownloadingOperation> GetWarmUpLocalContentOperation() => _bundleInfoHandler.GetToWarmUpContentInfo(Collection).Select(info =>
        _bundleManager.AssetInfoFilter.CreateDownloadOperation(
            info.LoadingType == BundleLoadingType.Streaming ? RuntimeContentLoadingType.StreamingAssets : RuntimeContentLoadingType.Cached, info));

    public IEnumerable<BundleInfo> GetBundleInfoToLoad()
    {
        if (Collection == null)
            return [];
        var wanted = _bundleInfoHandler.GetToLoadBundleInfo(Collection, out var bundlesToUnload);
        foreach (var name in bundlesToUnload)
            AssetBundleManager.UnloadBundle(name, unloadAllLoadedObjects: false);
        // A whole room is megabytes, and the home opens the one that it shows: those on the device stay there.
        var rooms = (Collection as BundleRoomCollection)?.GetBundleContainersInfo().Select(room => room?.m_RoomBundleName).ToHashSet() ?? [];
        return wanted.Where(info => !rooms.Contains(info.Name) || _bundleManager.AssetInfoFilter.GetRuntimeLoadingType(info) == RuntimeContentLoadingType.Server);
    }

    public IEnumerable<IDownloadingOperation> GetActiveRoomLoadingOperation()
    {
        TryGetActiveRoomLoadingOperation(out var operations);
        return operations;
    }

    IEnumerable<IDownloadingOperation> OperationsFor(IEnumerable<BundleInfo> infos) =>
        _bundleManager.AssetInfoFilter.ExtractLoadingOperations(infos).Values.SelectMany(group => group);

    public bool TryGetActiveRoomLoadingOperation(out IEnumerable<IDownloadingOperation> operations)
    {
        var infos = _bundleInfoHandler.GetActiveRoomLoadingOperation(Collection);
        var wanted = (infos ?? []).ToLookup(info => info.IsOptional);
        operations = [.. OperationsFor(wanted[true]).Select(operation => new OptionalOperation(operation)), .. OperationsFor(wanted[false])];
        return infos != null;
    }
}
