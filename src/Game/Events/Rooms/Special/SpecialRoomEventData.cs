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
    KeptPeriod m_Week;

    /// <summary>The time is over and the room was begun, but not finished.</summary>
    [field: NonSerialized] public event Action OnRoomEnds;

    /// <summary>An event that nobody has begun is one of the calendar. Once begun, it lasts as long as it may, whatever the clock does.</summary>
    public DateTime CompleteEventDate => IsBegun ? m_Week.EndOnThisClock(EndOfWeek) : EndOfWeek;

    /// <summary>When the event closes to the player: for one who hasn't begun the room, as long before its end as the room needs.</summary>
    public DateTime ClosingDate => ClosingDateWith(m_RoomEventData?.min_duration ?? 0);

    public bool IsBegun => Progress.RoomIsStarted(RoomType.Special, m_EventIndex);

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
        if (NeedToShowPreview(state))
            m_InfoIsShown.Add(state);
    }

    public bool EventActivityConditions() => Profile.GameLevel >= FirstLevel && m_EventIndex < m_AvilibleRoomsCount;

    /// <summary>Also ends a week that is over, and saves that.</summary>
    public EventStatement GetEventStatement() => m_RoomEventData is null ? m_EventStatement : m_EventStatement = ValidateEventStatement();

    /// <inheritdoc cref="GetEventStatement"/>
    public bool EventInProgress() =>
        m_RoomEventData is not null && ValidateEventStatement() == EventStatement.InProgress && !Progress.RoomIsCompleted(RoomType.Special, m_EventIndex);

    EventStatement ValidateEventStatement() => m_RoomEventData.ReadStart() is { } start
        ? ValidateEventStatement(m_RoomEventData.day_of_week, start, m_RoomEventData.duration_in_hours, m_RoomEventData.min_duration, out _, out _)
        : EventStatement.NotAvailable;

    /// <summary>Moves on to the next date when one has passed, and then tells the state.</summary>
    public EventStatement ValidateEventStatement(int dayOfWeek, TimeSpan timeOfDay, int duration, int minDuration, out DateTime start, out DateTime end)
    {
        var now = TimeHelper.Now;
        if (EventActivityConditions())
            KeepDateAhead(now, dayOfWeek, timeOfDay, duration);
        if (!EventActivityConditions())
        {
            start = NextStart(now, dayOfWeek, timeOfDay, duration);
            end = start.AddHours(duration);
            return EventStatement.NotAvailable;
        }
        (start, end) = (m_StartEventDate, ClosingDateWith(minDuration));
        // Nobody could begin, so nothing is announced.
        if (!IsBegun && end <= start)
            return EventStatement.NotAvailable;
        // Whoever has begun the room and is early has only set the clock back.
        if (now < start && !IsBegun)
        {
            ScheduleReminders();
            return EventStatement.InCooldown;
        }
        if (CheckNeedDurationToStart(minDuration))
        {
            Progress.LeaveRoomOf(RoomType.Special);
            return EventStatement.NotAvailable;
        }
        if (now < start.AddDays(1))
            ScheduleSecondReminder();
        return EventStatement.InProgress;
    }

    /// <summary>The event is about to close and the player hasn't begun: too late.</summary>
    public bool CheckNeedDurationToStart(int minDuration) => !IsBegun && TimeHelper.Now >= ClosingDateWith(minDuration);

    /// <summary>Sets the next date and leaves the room, if it was begun. Whoever calls saves the record.</summary>
    public void ResetEvent(DateTime now, int dayOfWeek, TimeSpan timeOfDay, int duration)
    {
        EngineLog.Info($"{GetType().Name}: ResetEvent!");
        Reset(NextStart(now, dayOfWeek, timeOfDay, duration), duration, isBegun: IsBegun);
    }

    /// <summary>The same with a date that surely lies ahead, as the player has just finished the room.</summary>
    public void HardResetEventDates(IRoomInfo room, int dayOfWeek, TimeSpan timeOfDay, int duration)
    {
        var (now, start) = (TimeHelper.Now, Slot(TimeHelper.Now.Date, dayOfWeek, timeOfDay));
        Reset(BehindHoliday(start > now ? start : start.AddDays(7), dayOfWeek, timeOfDay, duration), duration, Progress.RoomIsStarted(room));
        if (Globals.SendBuildLogs)
            EngineLog.Info($"BUILD LOG: HardResetEventDates; now: {now}; Reseted m_StartEventDate: {m_StartEventDate}");
    }

    /// <summary>Takes the event's coins away and remembers how many there were.</summary>
    public void DropCurrency()
    {
        var bolts = Wallet.GetCurrency<Currency.Bolt>();
        if (bolts.Count > 0)
            m_NotRefundCurrency = bolts.Count;
        bolts.SetCount(0);
        Wallet.SaveUnmarked();
    }

    public void DropNotRefundedCurrency() => m_NotRefundCurrency = 0;

    public void SendEndAnalytics() => OnRoomEnds.Tell();

    void KeepDateAhead(DateTime now, int dayOfWeek, TimeSpan timeOfDay, int duration)
    {
        FollowClock();
        var isOver = m_StartEventDate == default || now >= CompleteEventDate || MeetsHoliday(m_StartEventDate, CompleteEventDate);
        if (!isOver && (IsBegun || !IsOutOfReach(now, dayOfWeek, timeOfDay)))
            return;
        DataBase.SaveTogether(() =>
        {
            if (isOver)
                ResetEvent(now, dayOfWeek, timeOfDay, duration);
            else
            {
                m_StartEventDate = NextStart(now, dayOfWeek, timeOfDay, duration);
                m_DurationInHours = duration;
            }
            DataManager<EventDataManager>.Data.SaveUnmarked();
        });
    }

    void Reset(DateTime start, int duration, bool isBegun)
    {
        m_StartEventDate = start;
        m_DurationInHours = duration;
        m_InfoIsShown = [];
        DropCurrency();
        if (isBegun)
        {
            if (!Progress.RoomIsFurnished(RoomType.Special, m_EventIndex))
                SendEndAnalytics();
            m_EventIndex++;
        }
        Progress.LeaveRoomOf(RoomType.Special);
        if (Progress.GetCurrentRoomType() != RoomType.Special)
            Progress.SetCurrentRoomForType(RoomType.Special, m_EventIndex);
        Progress.SaveUnmarked();
        if (m_EventIndex < m_AvilibleRoomsCount)
            ScheduleReminders();
    }

    void ScheduleReminders()
    {
        Notification.PushUniqueNotification<SpecialStartNotificationArgs>(Notification.UniqueNotifications.SpecialEventStart, m_StartEventDate);
        ScheduleSecondReminder();
    }

    void ScheduleSecondReminder() =>
        Notification.PushUniqueNotification<SpecialReminderNotificationArgs>(Notification.UniqueNotifications.SpecialEventReminder, m_StartEventDate.AddDays(1));

    // ---- dates

    DateTime EndOfWeek => m_StartEventDate.AddHours(m_DurationInHours);

    void FollowClock()
    {
        if (!IsBegun)
            m_Week.Begin();
        else if (m_Week.FollowClock(EndOfWeek, longest: EndOfWeek.ToUniversalTime() - m_StartEventDate.ToUniversalTime()))
            DataManager<EventDataManager>.Data.SaveUnmarked();
    }

    DateTime ClosingDateWith(int minDuration) => IsBegun || m_StartEventDate == default ? CompleteEventDate : CompleteEventDate.AddSeconds(-minDuration);

    static (DateTime Start, DateTime End)? HolidayRange
    {
        get
        {
            if (!DataManager<EventDataManager>.Data.TryGetEvent<HolidayEventData>(out var record) || !record.GetData(out var holiday))
                return null;
            return holiday.GetDates(out var start, out var end) ? (start, end) : null;
        }
    }

    static bool MeetsHoliday(DateTime start, DateTime end) => HolidayRange is { } holiday && start < holiday.End && holiday.Start < end;

    /// <summary>The start of the event that runs or comes next.</summary>
    static DateTime NextStart(DateTime now, int dayOfWeek, TimeSpan timeOfDay, int duration)
    {
        var start = Slot(now.Date.AddDays(-7), dayOfWeek, timeOfDay);
        while (start.AddHours(duration) <= now)
            start = start.AddDays(7);
        return BehindHoliday(start, dayOfWeek, timeOfDay, duration);
    }

    // A clock that was ahead for a while must not keep the event away for as long.
    bool IsOutOfReach(DateTime now, int dayOfWeek, TimeSpan timeOfDay) =>
        m_StartEventDate > now.AddDays(8) && !(HolidayRange is { } holiday && m_StartEventDate == Slot(holiday.End, dayOfWeek, timeOfDay));

    static DateTime BehindHoliday(DateTime start, int dayOfWeek, TimeSpan timeOfDay, int duration) =>
        MeetsHoliday(start, start.AddHours(duration)) ? Slot(HolidayRange.Value.End, dayOfWeek, timeOfDay) : start;

    static DateTime Slot(DateTime from, int dayOfWeek, TimeSpan timeOfDay) =>
        from.AddDays((dayOfWeek - (int)from.DayOfWeek + 7) % 7) + timeOfDay;
}
