using System.Collections.Generic;
using DataManagement;
using Meta.Rooms;
using EventStatement = DataManagement.HolidayEventData.EventStatement;

namespace Game.Delivery;

/// <summary>The room of the holiday that runs or is near, and those of earlier ones that the player has taken part in.</summary>
public sealed class HolidayRoomsBundleInfoHandler(AssetBundleManager bundleManager) : RoomsBundleInfoHandler(bundleManager, RoomType.Holiday)
{
    static HolidayEventData Event => DataManager<EventDataManager>.Data.GetEvent<HolidayEventData>();

    public override IEnumerable<BundleInfo> GetActiveRoomLoadingOperation(BaseRoomCollection collection)
    {
        if (!Event.GetData(out var holiday) || Event.GetEventStatement() is not (EventStatement.InCooldown or EventStatement.InProgress))
            return [];
        var room = RoomAt(collection, holiday.index);
        return room is null || !IsCompleted(room) ? ToActualize(room) : [];
    }

    public override IEnumerable<BundleInfo> GetToLoadBundleInfo(BaseRoomCollection collection, out HashSet<string> bundlesToUnload)
    {
        bundlesToUnload = [];
        List<BundleInfo> wanted =
            [new(ProjectRemoteSettings.SERVER_ROOT_DIRECTORY, HolidayEventConstants.CommonBundleName, HolidayEventConstants.CommonBundleSize, BundleLoadingType.Server)];
        if (!Event.GetData(out var holiday))
            return wanted;

        if (Event.UpgradeEventIndex(holiday.index))
            DataManager<EventDataManager>.Data.SaveUnmarked();
        foreach (var (i, room) in RoomsOf(collection))
        {
            var (isStarted, isCompleted) = (Progress.RoomIsStarted(room), IsCompleted(room));
            if (i == holiday.index || i < holiday.index && isStarted || isCompleted)
                wanted.Add(room.PreviewBundle());
            else if (i < holiday.index)
                bundlesToUnload.Add(room.m_PreviewBundleName);

            if (i < holiday.index ? isCompleted && !IsStale(room) : i == holiday.index && IsInPlay(holiday, isCompleted))
                wanted.Add(room.RoomBundle());
            else if (i < holiday.index)
                bundlesToUnload.Add(room.m_RoomBundleName);
        }
        return wanted;
    }

    static bool IsInPlay(Holiday holiday, bool isCompleted) => Event.GetEventStatement() switch
    {
        EventStatement.InCooldown => holiday.GetDates(out var start, out _) && TimeHelper.TimeUntil(start) < Foresight,
        EventStatement.Completed => isCompleted,
        _ => true,
    };
}
