using System.Linq;
using DataManagement;
using Game.Delivery;
using Meta.Rooms;

namespace Game.Events;

/// <summary>The saved records of the two events that open a room.</summary>
static class RoomEvents
{
    public static HolidayEventData Holiday => DataManager<EventDataManager>.Data.GetEvent<HolidayEventData>();
    public static SpecialRoomEventData Special => DataManager<EventDataManager>.Data.GetEvent<SpecialRoomEventData>();

    /// <summary>A furnished room that still owes its end and its gift: the game was closed before. Null when there is none.</summary>
    public static BundleContainerInfo RoomWithoutItsEnd => new[] { RoomType.Special, RoomType.Holiday }
        .SelectMany(BundleRoomCollection.RoomsOf)
        .FirstOrDefault(room => room is not null && Progress.RoomIsFurnished(room) && !Progress.RoomIsCompleted(room) && room.IsAtHand());

    /// <summary>The event runs and its room is unfinished. One that is begun stays open, whatever the gate says.</summary>
    public static bool IsPlayable(RoomType kind, bool isGateOpen)
    {
        var (runs, index) = kind == RoomType.Holiday
            ? (Holiday.GetEventStatement() == HolidayEventData.EventStatement.InProgress, Holiday.m_Index)
            : (Special.EventInProgress(), Special.m_EventIndex);
        return runs && index >= 0 && !Progress.RoomIsCompleted(kind, index) && (isGateOpen || Progress.RoomIsStarted(kind, index));
    }
}
