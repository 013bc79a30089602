using System;
using System.Collections.Generic;
using System.Linq;
using Meta.Rooms;

namespace Game.Delivery;

/// <summary>Knows which bundles one kind of rooms needs, around the rooms that the player is at.</summary>
public interface IBundleInfoHandler
{
    IEnumerable<BundleInfo> GetToLoadBundleInfo(BaseRoomCollection collection, out HashSet<string> bundlesToUnload);
    IEnumerable<BundleInfo> GetToWarmUpContentInfo(BaseRoomCollection collection);
    int GetActiveRoomIndex();

    /// <summary>Null when the collection lacks the active room.</summary>
    IEnumerable<BundleInfo> GetActiveRoomLoadingOperation(BaseRoomCollection collection);

    RoomType GetRoomType();
}

public abstract class RoomsBundleInfoHandler(AssetBundleManager bundleManager, RoomType roomType) : IBundleInfoHandler
{
    /// <summary>An event's room is fetched that long before the event begins.</summary>
    protected static readonly TimeSpan Foresight = TimeSpan.FromHours(48);

    protected readonly AssetBundleManager _bundleManager = bundleManager;

    public RoomType GetRoomType() => roomType;

    public virtual int GetActiveRoomIndex() => Progress.GetActiveRoomIndex(roomType);

    public abstract IEnumerable<BundleInfo> GetToLoadBundleInfo(BaseRoomCollection collection, out HashSet<string> bundlesToUnload);
    public abstract IEnumerable<BundleInfo> GetActiveRoomLoadingOperation(BaseRoomCollection collection);

    public virtual IEnumerable<BundleInfo> GetToWarmUpContentInfo(BaseRoomCollection collection) => ToWarmUp(RoomAt(collection, GetActiveRoomIndex()));

    protected static BundleContainerInfo RoomAt(BaseRoomCollection collection, int index) =>
        collection != null && collection.TryGetRoomInfo(index, out var room) ? room as BundleContainerInfo : null;

    protected static IEnumerable<(int Index, BundleContainerInfo Room)> RoomsOf(BaseRoomCollection collection) =>
        Enumerable.Range(0, collection.Count).Select(index => (index, RoomAt(collection, index))).Where(place => place.Item2 != null);

    protected static IEnumerable<BundleInfo> ToWarmUp(BundleContainerInfo room) => new ToWarmUpLocalContentEnumerator().ExtractOperationsFromBundleContainerInfo(room);

    protected IEnumerable<BundleInfo> ToActualize(BundleContainerInfo room) =>
        room is null ? null : new ToActualizeContentEnumerator(_bundleManager).ExtractOperationsFromBundleContainerInfo(room);

    /// <summary>Not visited for a day. Makes the room's record if there is none.</summary>
    protected static bool IsStale(BundleContainerInfo room) => Progress.NeedToUnload(room, TimeSpan.FromDays(1));

    protected static bool IsCompleted(BundleContainerInfo room) => Progress.RoomIsCompleted(room.RoomType, room.ID, room.KeyAnalytics);
}
