using System;
using System.Collections.Generic;
using DataManagement;
using Meta.Rooms;
using EventStatement = DataManagement.SpecialRoomEventData.EventStatement;

namespace Game.Delivery;

/// <summary>Cards two rooms to either side; the event's own room while it runs or is near.</summary>
public sealed class SpecialRoomsBundleInfoHandler(AssetBundleManager bundleManager) : RoomsBundleInfoHandler(bundleManager, RoomType.Special)
{
    const string ManifestGroup = "special_event";

    static SpecialRoomEventData Event => DataManager<EventDataManager>.Data.GetEvent<SpecialRoomEventData>();

    public override IEnumerable<BundleInfo> GetActiveRoomLoadingOperation(BaseRoomCollection collection)
    {
        var index = GetActiveRoomIndex();
        var isOffered = _bundleManager.Manifest?.GetValueOrDefault(ManifestGroup)?.Count > index;
        if (!isOffered || Event.m_RoomEventData is null || Event.GetEventStatement() is not (EventStatement.InCooldown or EventStatement.InProgress))
            return [];
        if (RoomAt(collection, index) is not { } room)
            return null;
        return Progress.RoomIsStarted(room) && !IsCompleted(room) ? ToActualize(room) : [];
    }

    public override IEnumerable<BundleInfo> GetToLoadBundleInfo(BaseRoomCollection collection, out HashSet<string> bundlesToUnload)
    {
        bundlesToUnload = [];
        Event.m_AvilibleRoomsCount = collection.Count;
        var state = Event.m_RoomEventData?.ReadStart() is not null ? Event.GetEventStatement() : (EventStatement?)null;
        DataManager<EventDataManager>.Data.SaveUnmarked();
        if (state is null)
            return [];

        var isNear = state is EventStatement.NotAvailable or EventStatement.InProgress
            || state == EventStatement.InCooldown && TimeHelper.TimeUntil(Event.m_StartEventDate) < Foresight;
        var (active, current) = (Event.m_EventIndex, Progress.GetCurrentRoomIndex(RoomType.Special));
        var wanted = new List<BundleInfo>();
        foreach (var (i, room) in RoomsOf(collection))
        {
            var (isStale, isCompleted) = (IsStale(room), IsCompleted(room));
            if (isCompleted || i >= Math.Min(active, current) - 2 && i <= Math.Max(active, current) + 2)
                wanted.Add(room.PreviewBundle());
            else if (isStale)
                bundlesToUnload.Add(room.m_PreviewBundleName);

            if (i < active && (!isCompleted || isStale && i != current))
                bundlesToUnload.Add(room.m_RoomBundleName);
            else if (i < active ? i == current : i == active && isNear)
                wanted.Add(room.RoomBundle());
        }
        // The newest come first.
        wanted.Reverse();
        return wanted;
    }
}
