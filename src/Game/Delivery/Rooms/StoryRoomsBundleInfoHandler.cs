using System;
using System.Collections.Generic;
using System.Linq;
using Game.Services;
using Meta.Rooms;

namespace Game.Delivery;

/// <summary>Cards from three rooms back to four ahead; the rooms themselves up to the next one, unless they are finished and forgotten.</summary>
public sealed class StoryRoomsBundleInfoHandler(AssetBundleManager bundleManager) : RoomsBundleInfoHandler(bundleManager, RoomType.Story)
{
    public override int GetActiveRoomIndex() => Math.Max(base.GetActiveRoomIndex(), 0);

    public override IEnumerable<BundleInfo> GetToWarmUpContentInfo(BaseRoomCollection collection) =>
        [.. new[] { 0, GetActiveRoomIndex() }.Distinct().SelectMany(index => ToWarmUp(RoomAt(collection, index)))];

    public override IEnumerable<BundleInfo> GetActiveRoomLoadingOperation(BaseRoomCollection collection) => ToActualize(RoomAt(collection, GetActiveRoomIndex()));

    public override IEnumerable<BundleInfo> GetToLoadBundleInfo(BaseRoomCollection collection, out HashSet<string> bundlesToUnload)
    {
        var (active, current) = (GetActiveRoomIndex(), Progress.GetCurrentRoomIndex(RoomType.Story));
        ReportProgress(active, RoomAt(collection, active));
        var (wanted, unwanted) = (new List<BundleInfo>(), new List<string>());
        foreach (var (i, room) in RoomsOf(collection))
        {
            var isShipped = room.m_LoadingType == BundleLoadingType.Streaming;
            var isStale = IsStale(room) && !isShipped;
            if (isShipped || i >= Math.Min(active, current) - 3 && i <= Math.Max(active, current) + 4)
            {
                BundleInfo[] cards = room.IsApartmentOwner ? [room.HeroPreviewBundle(), room.PreviewBundle()] : [room.PreviewBundle()];
                wanted.AddRange(cards.Where(card => i != current || !_bundleManager.ActualBundleIsInCache(card.Name)));
            }
            else if (isStale)
                unwanted.Add(room.m_PreviewBundleName);

            if (i == current || (i < active ? !isStale : i <= active + 1))
                wanted.Add(room.RoomBundle());
            else if (i < active)
                unwanted.Add(room.m_RoomBundleName);
        }
        bundlesToUnload = [.. unwanted.Where(_bundleManager.ActualBundleIsInCache)];
        return wanted;
    }

    static void ReportProgress(int active, BundleContainerInfo room)
    {
        var analytics = AnalyticsManager.GetAdapter<EventAnalyticsAdapter>();
        analytics.SetUserProperty("completed_rooms", active);
        analytics.SetUserProperty("completed_tasks", room is null ? "-1/-1" : $"{Progress.GetCompletedTaskCount(room)}/{room.FurnitureCount}");
    }
}
