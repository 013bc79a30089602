using System;
using System.Collections.Generic;
using Engine;
using Game.Delivery;
using Game.Foundation;
using Game.Services;
using Meta.Rooms;
using Testing.Extentions;
using Velmora.Notifications;

namespace DataManagement;

/// <summary>The weekly event: one special room after the other, each open from a certain weekday on.</summary>
[Serializable]
public class SpecialRoomEventData : EventData
{
    const int FirstLevel = 19;

    public enum EventStatement { NotAvailable = 0, InCooldown = 1, InProgress = 2, Completed = 3, Wasted = 4 }

    /// <summary>The room's place among the special rooms.</summary>
    public int m_EventIndex;

    public DateTime m_StartEventDate;
    public int m_DurationInHours;
    public SpecialEventInfo m_RoomEventData;
    public int m_AvilibleRoomsCount;

    /// <summary>Event coins that the last end took away, to be made good.</summary>
    public int m_NotRefundCurrency;

    public List<EventStatement> m_InfoIsShown = [];
    public bool m_TutorialIsShown;
    public EventStatement m_EventStatement;

    /// <summary>The time is over and the room was begun, but not finished.</summary>
    [field: NonSerialized] public event Action OnRoomEnds;

    static FurnitureDataManager Rooms => DataManager<FurnitureDataManager>.Data;

    public DateTime CompleteEventDate => m_StartEventDate.AddHours(m_DurationInHours);
    public int NotRefundCurrency => m_NotRefundCurrency;

    // Only testers can change these three.
    public int EventIndex { get => m_EventIndex; set => m_EventIndex = Utils.PasswordIsActual() ? value : m_EventIndex; }
    public DateTime StartEventDate { get => m_StartEventDate; set => m_StartEventDate = Utils.PasswordIsActual() ? value : m_StartEventDate; }
    public int DurationInHours { get => m_DurationInHours; set => m_DurationInHours = Utils.PasswordIsActual() ? value : m_DurationInHours; }

    public void PushSpecialRoomEventData(SpecialEventInfo info) => m_RoomEventData = info;

    public bool PeekSpecialRoomEventData(out SpecialEventInfo info)
    {
        info = m_RoomEventData;
        return info is not null;
    }

    public int GetAvailableRoomsCount() => m_AvilibleRoomsCount;
    public void SetAvailableRoomsCount(int n) => m_AvilibleRoomsCount = n;

    public bool NeedToShowTutorial() => !m_TutorialIsShown && m_EventIndex < 1;
    public void SetTutorialIsShown() => m_TutorialIsShown = true;

    public bool NeedToShowPreview(EventStatement state) => !(m_InfoIsShown ??= []).Contains(state);

    public void SetPreviewIsShown(EventStatement state)
    {
        if (NeedToShowPreview(state)) m_InfoIsShown.Add(state);
    }

    public bool EventActivityConditions() => DataManager<Repository>.Data.GameLevel >= FirstLevel && m_EventIndex < m_AvilibleRoomsCount;

    public EventStatement GetEventStatement() => m_RoomEventData is null ? m_EventStatement : m_EventStatement = ValidateEventStatement();

    public bool EventInProgress() =>
        m_RoomEventData is not null && ValidateEventStatement() == EventStatement.InProgress && !Rooms.RoomIsCompleted(RoomType.Special, m_EventIndex);

    EventStatement ValidateEventStatement() => TimeOfDay.Read(m_RoomEventData.time_of_day, m_RoomEventData.timespan_format) is { } start
        ? ValidateEventStatement(m_RoomEventData.day_of_week, start, m_RoomEventData.duration_in_hours, m_RoomEventData.min_duration, out _, out _)
        : EventStatement.NotAvailable;

    /// <summary>Tells the state, and moves on to the next date when one has passed.</summary>
    public EventStatement ValidateEventStatement(int dayOfWeek, TimeSpan timeOfDay, int duration, int minDuration, out DateTime start, out DateTime end)
    {
        var now = TimeHelper.Now;
        if (!EventActivityConditions())
        {
            start = NextStart(now, dayOfWeek, timeOfDay, duration);
            end = start.AddHours(duration);
            EngineLog.Info($"m_StartEventDate: [{start}]");
            return EventStatement.NotAvailable;
        }

        (start, end) = (default, default);
        var result = EventStatement.NotAvailable;
        if (m_StartEventDate == default || IsOutOfReach(now, dayOfWeek, timeOfDay)) ResetAndSave(now, dayOfWeek, timeOfDay, duration);
        if (MeetsHoliday(m_StartEventDate, CompleteEventDate))
        {
            ResetAndSave(now, dayOfWeek, timeOfDay, duration);
            result = EventStatement.Completed;
        }
        if (now < m_StartEventDate)
        {
            ScheduleReminders();
            result = EventStatement.InCooldown;
        }
        else if (CheckNeedDurationToStart(dayOfWeek, timeOfDay, duration, minDuration))
        {
            return EventStatement.NotAvailable;
        }
        else if (now < CompleteEventDate)
        {
            if (now < m_StartEventDate.AddDays(1)) ScheduleSecondReminder();
            result = EventStatement.InProgress;
        }
        else
        {
            ResetAndSave(now, dayOfWeek, timeOfDay, duration);
        }
        (start, end) = (m_StartEventDate, CompleteEventDate);
        return result;
    }

    /// <summary>The event is about to close and the player hasn't begun: too late.</summary>
    public bool CheckNeedDurationToStart(int dayOfWeek, TimeSpan timeOfDay, int duration, int minDuration)
    {
        var now = TimeHelper.Now;
        var end = ThisWeeksStart(now, dayOfWeek, timeOfDay, duration).AddHours(duration);
        return (end - now).TotalSeconds < minDuration && !Rooms.RoomIsStarted(RoomType.Special, m_EventIndex);
    }

    /// <summary>Sets the next date and leaves the room, if it was begun. Whoever calls saves the record.</summary>
    public void ResetEvent(DateTime now, int dayOfWeek, TimeSpan timeOfDay, int duration)
    {
        EngineLog.Info($"{GetType().Name}: ResetEvent!");
        m_StartEventDate = NextStart(now, dayOfWeek, timeOfDay, duration);
        m_DurationInHours = duration;
        DropCurrency();
        m_InfoIsShown = [];
        if (Rooms.RoomIsStarted(RoomType.Special, m_EventIndex))
        {
            LeaveRoom(Rooms.RoomIsCompleted(RoomType.Special, m_EventIndex));
            Rooms.SetCurrentRoom(RoomType.Special, m_EventIndex);
            DataManager<FurnitureDataManager>.Save();
        }
        EndReset();
    }

    /// <summary>The same with a date that surely lies ahead, as the player has just finished the room.</summary>
    public void HardResetEventDates(IRoomInfo room, int dayOfWeek, TimeSpan timeOfDay, int duration)
    {
        var now = TimeHelper.Now;
        m_StartEventDate = Slot(TimeHelper.Today, dayOfWeek, timeOfDay);
        if (m_StartEventDate <= now) m_StartEventDate = m_StartEventDate.AddDays(7);
        DropCurrency();
        if (m_RoomEventData is not null && HolidayRange is { } holiday && (holiday.Contains(m_StartEventDate) || holiday.Contains(CompleteEventDate)))
            m_StartEventDate = SlotAfter(holiday, dayOfWeek, timeOfDay);
        if (Globals.SendBuildLogs) EngineLog.Info($"BUILD LOG: HardResetEventDates; today: {TimeHelper.Today}; Reseted m_StartEventDate: {m_StartEventDate}");
        m_DurationInHours = duration;
        m_InfoIsShown = [];
        if (Rooms.RoomIsStarted(room))
        {
            LeaveRoom(Rooms.RoomIsCompleted(room));
            Rooms.SetCurrentRoomForType(RoomType.Special, m_EventIndex);
            DataManager<FurnitureDataManager>.Save();
        }
        EndReset();
    }

    /// <summary>Takes the event's coins away and remembers how many there were.</summary>
    public void DropCurrency()
    {
        var bolts = DataManager<CurrencyDataManager>.Data.GetCurrency<Currency.Bolt>();
        if (bolts.Count > 0) m_NotRefundCurrency = bolts.Count;
        bolts.SetCount(0);
        DataManager<CurrencyDataManager>.Save();
    }

    public void DropNotRefundedCurrency() => m_NotRefundCurrency = 0;

    public void SendEndAnalytics() => OnRoomEnds.Tell();

    void ResetAndSave(DateTime now, int dayOfWeek, TimeSpan timeOfDay, int duration)
    {
        using (DataBase.SaveTogether())
        {
            ResetEvent(now, dayOfWeek, timeOfDay, duration);
            DataManager<EventDataManager>.Save();
        }
    }

    void LeaveRoom(bool isCompleted)
    {
        if (!isCompleted)
        {
            if (Globals.SendBuildLogs) EngineLog.Info($"Event room [{m_EventIndex}] isn't completed! Send spec analytics.");
            SendEndAnalytics();
        }
        m_EventIndex++;
    }

    void EndReset()
    {
        if (m_EventIndex < m_AvilibleRoomsCount) ScheduleReminders();
        if (Rooms.m_CurrentRoomType != RoomType.Special) return;
        Rooms.m_CurrentRoomType = RoomType.Story;
        DataManager<FurnitureDataManager>.Save();
    }

    void ScheduleReminders()
    {
        Notification.PushUniqueNotification<SpecialStartNotificationArgs>(Notification.UniqueNotifications.SpecialEventStart, m_StartEventDate);
        ScheduleSecondReminder();
    }

    void ScheduleSecondReminder() =>
        Notification.PushUniqueNotification<SpecialReminderNotificationArgs>(Notification.UniqueNotifications.SpecialEventReminder, m_StartEventDate.AddDays(1));

    // ---- dates

    static DateRange? HolidayRange =>
        DataManager<EventDataManager>.Data.TryGetEvent<HolidayEventData>(out var holiday) ? holiday.HolidayInfo?.holiday_range : null;

    static bool MeetsHoliday(DateTime start, DateTime end) => HolidayRange is { } holiday && holiday.Intersect(new DateRange(start, end));

    /// <summary>The start of the event that runs or comes next, moved behind a holiday that it would meet.</summary>
    DateTime NextStart(DateTime now, int dayOfWeek, TimeSpan timeOfDay, int duration)
    {
        var start = ThisWeeksStart(now, dayOfWeek, timeOfDay, duration);
        return m_RoomEventData is not null && MeetsHoliday(start, start.AddHours(duration)) ? SlotAfter(HolidayRange.Value, dayOfWeek, timeOfDay) : start;
    }

    // A clock that was ahead for a while must not keep the event away for as long.
    bool IsOutOfReach(DateTime now, int dayOfWeek, TimeSpan timeOfDay) =>
        m_StartEventDate > now.AddDays(8) && !(HolidayRange is { } holiday && m_StartEventDate == SlotAfter(holiday, dayOfWeek, timeOfDay));

    static DateTime ThisWeeksStart(DateTime now, int dayOfWeek, TimeSpan timeOfDay, int duration)
    {
        var start = Slot(TimeHelper.Today, dayOfWeek, timeOfDay);
        var weekBefore = start.AddDays(-7);
        return weekBefore < now && weekBefore.AddHours(duration) > now ? weekBefore : start;
    }

    static DateTime SlotAfter(DateRange holiday, int dayOfWeek, TimeSpan timeOfDay)
    {
        holiday.GetEndDate(out var end);
        return Slot(end, dayOfWeek, timeOfDay);
    }

    static DateTime Slot(DateTime from, int dayOfWeek, TimeSpan timeOfDay) =>
        from.AddDays((dayOfWeek - (int)from.DayOfWeek + 7) % 7) + timeOfDay;
}
