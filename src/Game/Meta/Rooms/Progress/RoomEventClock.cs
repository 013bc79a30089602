using System;
using DataManagement;
using Engine;
using RorirIzido;

namespace Meta.Rooms;

/// <summary>How long the event of a room still runs, or how long it is until it begins.</summary>
static class RoomEventClock
{
    static EventDataManager Events => DataManager<EventDataManager>.Data;

    // Whoever is in the room has begun it, or is about to.
    public static TimeSpan Special()
    {
        var record = Events.GetEvent<SpecialRoomEventData>();
        var isToCome = record.GetEventStatement() == SpecialRoomEventData.EventStatement.InCooldown;
        return TimeHelper.TimeUntil(isToCome ? record.m_StartEventDate : record.CompleteEventDate);
    }

    /// <summary>Zero when no holiday runs or is to come.</summary>
    public static TimeSpan Holiday()
    {
        var record = Events.GetEvent<HolidayEventData>();
        if (!record.GetData(out var holiday) || !holiday.GetDates(out var start, out var end))
            return TimeSpan.Zero;
        return record.GetEventStatement() switch
        {
            HolidayEventData.EventStatement.InCooldown => TimeHelper.TimeUntil(start),
            HolidayEventData.EventStatement.InProgress => TimeHelper.TimeUntil(end),
            _ => TimeSpan.Zero,
        };
    }

    /// <summary>Whether the event of that kind is on, not only to come.</summary>
    public static bool IsRunning(RoomType kind) => kind switch
    {
        RoomType.Special => Events.GetEvent<SpecialRoomEventData>().GetEventStatement() == SpecialRoomEventData.EventStatement.InProgress,
        RoomType.Holiday => Events.GetEvent<HolidayEventData>().GetEventStatement() == HolidayEventData.EventStatement.InProgress,
        _ => false,
    };

    /// <summary>Counts down on a label, for an event's room that isn't finished. Else it is over at once, and there is no timer.</summary>
    public static CTween.RealTimer Start(BundleContainerInfo room, Text label, Action onOver)
    {
        var left = room.RoomType switch { RoomType.Special => Special(), RoomType.Holiday => Holiday(), _ => TimeSpan.Zero };
        if (left <= TimeSpan.Zero || Progress.RoomIsCompleted(room))
        {
            onOver();
            return null;
        }
        var timer = new CTween.RealTimer((float)left.TotalSeconds, 1) { OnComplete = onOver };
        timer.OnTimerTick += seconds => label.Content = TimeHelper.FormateSeconds(seconds);
        timer.Play();
        return timer;
    }
}
