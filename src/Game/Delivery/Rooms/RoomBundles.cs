using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;
using Meta.Rooms;

namespace Game.Delivery;

/// <summary>The three bundles of a room; a name is empty where it has no such bundle.</summary>
public static class RoomBundles
{
    public static BundleInfo HeroPreviewBundle(this BundleContainerInfo room) => Of(room, room.m_HeroPreviewBundleName, room.HeroPreviewByteSize, isOptional: true);
    public static BundleInfo PreviewBundle(this BundleContainerInfo room) => Of(room, room.m_PreviewBundleName, room.PreviewByteSize, isOptional: true);
    public static BundleInfo RoomBundle(this BundleContainerInfo room) => Of(room, room.m_RoomBundleName, room.RoomByteSize);

    public static BundleInfo[] AllBundles(this BundleContainerInfo room) => room is null ? [] : [room.HeroPreviewBundle(), room.PreviewBundle(), room.RoomBundle()];

    /// <summary>The room can be opened without a download.</summary>
    public static bool IsAtHand(this BundleContainerInfo room)
    {
        var name = room.m_RoomBundleName;
        if (File.Exists(BundleNames.ShippedPath(name)) || AssetBundleManager.Instance.ActualBundleIsInCache(name))
            return true;

        // An older copy will do where no newer one can be had.
        return AssetBundleManager.BundleIsInCached(name) && (room.m_LoadingType == BundleLoadingType.Streaming || !World.Current.IsOnline);
    }

    static BundleInfo Of(BundleContainerInfo room, string name, ulong size, bool isOptional = false) =>
        new(ProjectRemoteSettings.SERVER_ROOT_DIRECTORY, name, size, room.m_LoadingType) { IsOptional = isOptional };
}

public interface IRoomBundleContentEnumerator
{
    IEnumerable<BundleInfo> ExtractOperationsFromBundleContainerInfo(BundleContainerInfo roomInfo);
}

/// <summary>All that brings a room up to date. What is on the device already has no size.</summary>
public sealed class ToActualizeContentEnumerator(AssetBundleManager _bundleManager) : IRoomBundleContentEnumerator
{
    public IEnumerable<BundleInfo> ExtractOperationsFromBundleContainerInfo(BundleContainerInfo roomInfo) => roomInfo.AllBundles().Select(info =>
    {
        var isHere = info.LoadingType == BundleLoadingType.Streaming || _bundleManager.ActualBundleIsInCache(info.Name);
        return isHere ? new BundleInfo(info.Name, info.LoadingType) { IsOptional = info.IsOptional } : info;
    });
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
