using System.Collections.Generic;
using System.Linq;
using Meta.Rooms;

namespace Game.Delivery;

/// <summary>The three bundles of a room; a name is empty where it has no such bundle.</summary>
public static class RoomBundles
{
    public static BundleInfo HeroPreviewBundle(this BundleContainerInfo room) => Of(room, room.m_HeroPreviewBundleName, room.HeroPreviewByteSize);
    public static BundleInfo PreviewBundle(this BundleContainerInfo room) => Of(room, room.m_PreviewBundleName, room.PreviewByteSize);
    public static BundleInfo RoomBundle(this BundleContainerInfo room) => Of(room, room.m_RoomBundleName, room.RoomByteSize);

    public static BundleInfo[] AllBundles(this BundleContainerInfo room) => room is null ? [] : [room.HeroPreviewBundle(), room.PreviewBundle(), room.RoomBundle()];

    static BundleInfo Of(BundleContainerInfo room, string name, ulong size) => new(ProjectRemoteSettings.SERVER_ROOT_DIRECTORY, name, size, room.m_LoadingType);
}

public interface IRoomBundleContentEnumerator
{
    IEnumerable<BundleInfo> ExtractOperationsFromBundleContainerInfo(BundleContainerInfo roomInfo);
}

/// <summary>All that brings a room up to date. What is on the device already has no size.</summary>
public sealed class ToActualizeContentEnumerator(AssetBundleManager _bundleManager) : IRoomBundleContentEnumerator
{
    public IEnumerable<BundleInfo> ExtractOperationsFromBundleContainerInfo(BundleContainerInfo roomInfo) => roomInfo.AllBundles().Select(info =>
        info.LoadingType == BundleLoadingType.Streaming || _bundleManager.ActualBundleIsInCache(info.Name) ? new BundleInfo(info.Name, info.LoadingType) : info);
}

/// <summary>What the device has of a room, in whatever version.</summary>
public sealed class ToWarmUpLocalContentEnumerator : IRoomBundleContentEnumerator
{
    public IEnumerable<BundleInfo> ExtractOperationsFromBundleContainerInfo(BundleContainerInfo roomInfo) =>
    [
        .. roomInfo.AllBundles()
            .Where(info => info.LoadingType == BundleLoadingType.Streaming ? !string.IsNullOrEmpty(info.Name) : AssetBundleManager.BundleIsInCached(info.Name))
            .Select(info => new BundleInfo(info.Name, info.LoadingType)),
    ];
}
