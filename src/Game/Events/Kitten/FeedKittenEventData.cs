using System;
using Engine;
using Game.Delivery;
using Game.Foundation;
using Testing.Extentions;

namespace DataManagement;

/// <summary>Every day from a certain hour on, levels won feed the kitten, which gives presents on the way.</summary>
[Serializable]
public class FeedKittenEventData : EventData
{
    const int LastLevelWithout = 8;
    const int MostHours = 366 * 24;

    int m_EventProgress;
    int m_MaxEventProgressValue;

    /// <summary>The progress at which there is a present.</summary>
    int[] m_GiftIndexes = [];

    DateTime m_StartEventDate;
    int m_DurationInHours;
    FeedKittenEventInfo m_json_data;
    public bool IsFinished;
    KeptPeriod m_Day;

    /// <summary>Only testers can change it.</summary>
    public int EventProgress { get => m_EventProgress; set => m_EventProgress = Utils.PasswordIsActual() ? value : m_EventProgress; }

    /// <summary>A day without food in the bowl is one of the calendar. Once there is some, it stays for that day's length, whatever the clock does.</summary>
    public DateTime CompleteEventDate => m_EventProgress > 0 ? m_Day.EndOnThisClock(EndOfDay) : EndOfDay;

    DateTime EndOfDay => m_StartEventDate.AddHours(m_DurationInHours);

    public int[] GetGifts() => m_GiftIndexes;
    public int GetEventMaxValue() => m_MaxEventProgressValue;

    public void AppendProgress(int n)
    {
        m_EventProgress += n;
        Save();
    }

    public void PushEventData(FeedKittenEventInfo info) => m_json_data = info ?? m_json_data;

    public bool PeekEventData(out FeedKittenEventInfo info)
    {
        info = m_json_data;
        return info is not null;
    }

    /// <summary>Without presents there is nothing to play for.</summary>
    public bool UserActivityConditions() =>
        Profile.GameLevel > LastLevelWithout && m_json_data is { enable: true, gift_indexes: [.., > 0] };

    public bool EventInProgress() =>
        m_json_data is { } info
        && TimeOfDay.Read(info.time_of_day, info.timespan_format) is { } start
        && ValidateEventStatement(start, info.duration_in_hours, out _, out _, false) == EventStatement.InProgress
        && m_EventProgress < m_MaxEventProgressValue;

    /// <param name="timeOfDay">When a day's event begins.</param>
    /// <param name="duration">In hours.</param>
    /// <param name="start">Of the event that the answer is about.</param>
    /// <param name="end">Of the same.</param>
    /// <param name="complete">Lets the next event begin when this one's goal is reached.</param>
    public EventStatement ValidateEventStatement(TimeSpan timeOfDay, int duration, out DateTime start, out DateTime end, bool complete)
    {
        var now = TimeHelper.Now;
        duration = Math.Clamp(duration, 0, MostHours);
        if (!UserActivityConditions())
        {
            start = TimeHelper.Today + timeOfDay;
            end = start.AddHours(duration);
            EngineLog.Info($"Feed the Kitten m_StartEventDate: {start}");
            return EventStatement.NotAvailable;
        }
        var state = Advance(now, timeOfDay, duration, complete);
        (start, end) = (m_StartEventDate, CompleteEventDate);
        return state;
    }

    EventStatement Advance(DateTime now, TimeSpan timeOfDay, int duration, bool complete)
    {
        if (m_MaxEventProgressValue >= 1 && m_EventProgress >= m_MaxEventProgressValue)
        {
            IsFinished = true;
            if (complete)
                CompleteEvent(now, timeOfDay, duration);
            DataManager<EventDataManager>.Data.SaveUnmarked();
            return EventStatement.Completed;
        }
        IsFinished = false;
        FollowClock();
        // Who looks in before today's event has begun must not lose it.
        var todays = TimeHelper.Today + timeOfDay;
        var next = now < todays ? todays : todays.AddHours(duration).Date + timeOfDay;
        if (now >= CompleteEventDate || m_EventProgress == 0 && m_StartEventDate > next)
        {
            ResetEvent(now, timeOfDay, duration);
            DataManager<EventDataManager>.Data.SaveUnmarked();
        }
        if (now >= m_StartEventDate || m_EventProgress > 0)
            return now < CompleteEventDate ? EventStatement.InProgress : EventStatement.Completed;
        m_StartEventDate = next;
        return EventStatement.InCooldown;
    }

    void FollowClock()
    {
        if (m_EventProgress == 0)
            m_Day.Begin();
        else if (m_Day.FollowClock(EndOfDay, longest: EndOfDay.ToUniversalTime() - m_StartEventDate.ToUniversalTime()))
            DataManager<EventDataManager>.Data.SaveUnmarked();
    }

    public void CompleteEvent(DateTime now, TimeSpan timeOfDay, int duration)
    {
        var day = CompleteEventDate.Day != TimeHelper.Today.Day ? CompleteEventDate : now;
        Begin(day.Date + timeOfDay, duration);
    }

    public void ResetEvent(DateTime now, TimeSpan timeOfDay, int duration)
    {
        var isFirst = m_StartEventDate == default;
        var today = TimeHelper.Today;
        var yesterdays = today.AddDays(-1) + timeOfDay;
        var start = yesterdays.AddHours(duration) > now ? yesterdays : today + timeOfDay;
        if (isFirst && duration % 24 <= 1)
            start = today + timeOfDay > now ? today + timeOfDay : today.AddDays(1) + timeOfDay;
        Begin(start, duration);
    }

    void Begin(DateTime start, int duration)
    {
        m_StartEventDate = start;
        m_DurationInHours = duration;
        m_EventProgress = 0;
        m_GiftIndexes = m_json_data?.gift_indexes ?? [];
        m_MaxEventProgressValue = m_GiftIndexes is [.., var last] ? last : 0;
    }

    static void Save() => DataManager<EventDataManager>.Save();
}
