using DataManagement;
using Meta.Rooms;

namespace Game.Events;

/// <summary>The saved records of the two events that open a room.</summary>
static class RoomEvents
{
    public static HolidayEventData Holiday => DataManager<EventDataManager>.Data.GetEvent<HolidayEventData>();
    public static SpecialRoomEventData Special => DataManager<EventDataManager>.Data.GetEvent<SpecialRoomEventData>();

    /// <summary>The event runs and its room is unfinished. One that is begun stays open, whatever the gate says.</summary>
    public static bool IsPlayable(RoomType kind, bool isGateOpen)
    {
        var (runs, index) = kind == RoomType.Holiday
            ? (Holiday.GetEventStatement() == HolidayEventData.EventStatement.InProgress, Holiday.m_Index)
            : (Special.EventInProgress(), Special.m_EventIndex);
        var rooms = DataManager<FurnitureDataManager>.Data;
        return runs && index >= 0 && !rooms.RoomIsCompleted(kind, index) && (isGateOpen || rooms.RoomIsStarted(kind, index));
    }
}
