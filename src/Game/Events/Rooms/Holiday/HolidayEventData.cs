using System;
using System.Collections.Generic;
using Engine;
using Game.Delivery;
using Game.Services;
using Meta.Rooms;
using Testing.Extentions;
using Velmora.Notifications;

namespace DataManagement;

/// <summary>The event of a holiday: one room between two dates.</summary>
[Serializable]
public class HolidayEventData : EventData
{
    const int LastLevelWithout = 18;

    public enum EventStatement { NotAvailable = 0, InCooldown = 1, InProgress = 2, Completed = 3 }

    /// <summary>The room's place among the holiday rooms; -1 before the first.</summary>
    public int m_Index = -1;

    public List<EventStatement> m_InfoIsShown = [];
    public bool m_TutorialIsShown;
    public EventStatement m_EventStatement;
    public Holiday m_HolidayInfo;

    /// <summary>Only testers can change it.</summary>
    public int Index { get => m_Index; set => m_Index = Utils.PasswordIsActual() ? value : m_Index; }

    public Holiday HolidayInfo => m_HolidayInfo;

    /// <summary>A holiday with new dates is announced anew, also under the same index.</summary>
    public void PushSpecialRoomEventData(Holiday info)
    {
        if (m_HolidayInfo is not null && info is not null && info.holiday_range.start_date_string != m_HolidayInfo.holiday_range.start_date_string)
            m_InfoIsShown = [];
        m_HolidayInfo = info;
    }

    public bool GetData(out Holiday info)
    {
        info = m_HolidayInfo;
        return info is not null;
    }

    public bool EventActivityConditions() => Profile.GameLevel > LastLevelWithout;
    public bool NeedToShowTutorial() => !m_TutorialIsShown && EventActivityConditions();
    public void SetTutorialIsShown() => m_TutorialIsShown = true;

    public bool NeedToShowPreview(EventStatement state) => !(m_InfoIsShown ??= []).Contains(state);

    public void SetPreviewIsShown(EventStatement state)
    {
        if (NeedToShowPreview(state))
            m_InfoIsShown.Add(state);
    }

    public EventStatement GetEventStatement()
    {
        if (m_HolidayInfo is null)
            return EventStatement.NotAvailable;
        return m_EventStatement = m_HolidayInfo.GetDates(out var start, out var end) ? GetEventStatement(start, end) : EventStatement.NotAvailable;
    }

    public EventStatement GetEventStatement(DateTime start, DateTime end)
    {
        var now = TimeHelper.Now;
        if (!EventActivityConditions())
            return EventStatement.NotAvailable;
        if (now >= end)
        {
            if (Progress.LeaveRoomOf(RoomType.Holiday))
                EngineLog.Warning("Can't load current holiday room because holiday isn't completed! Reset current room type to STORY!");
            return EventStatement.Completed;
        }
        if (now < start)
        {
            Notification.PushUniqueNotification<HolidayStartNotificationArgs>(Notification.UniqueNotifications.HolidayStart, start);
            return EventStatement.InCooldown;
        }
        if (m_HolidayInfo is not null && !Progress.RoomIsCompleted(RoomType.Holiday, m_HolidayInfo.index))
            ScheduleReminders(now, end);
        return EventStatement.InProgress;
    }

    /// <summary>A newer holiday takes the place of the old, whose coins are gone.</summary>
    public bool UpgradeEventIndex(int value)
    {
        if (m_Index >= value)
            return false;
        if (Globals.SendBuildLogs)
            EngineLog.Info($"Holiday event index upgraded to [{value}]");
        m_Index = value;
        DropCurrency();
        Progress.UnsafeSetCurrentRoomForType(RoomType.Holiday, value);
        Progress.SaveUnmarked();
        return true;
    }

    public void DropCurrency()
    {
        Wallet.GetCurrency<Currency.HolidayCoin>().SetCount(0);
        Wallet.SaveUnmarked();
    }

    static void ScheduleReminders(DateTime now, DateTime end)
    {
        var reminder = now.Date.AddHours(13);
        if (reminder <= now)
            reminder = reminder.AddDays(1);
        Notification.PushUniqueNotification<HolidayReminderNotificationArgs>(Notification.UniqueNotifications.HolidayEverydayReminder, reminder);
        Notification.PushUniqueNotification<HolidayEndNotificationArgs>(Notification.UniqueNotifications.HolidayEndRemainder, end.AddHours(-1.5));
    }
}
