using System;
using Engine;
using Game.Delivery;

/// <summary>Writes how much time is left.</summary>
public interface ITimeViewHandler
{
    string Handle(double seconds);
    string Handle(TimeSpan time);
}

/// <summary>"05:09", "47:59:59", and after 48 hours "2d 01h".</summary>
[Stored]
public class VelmTimeViewHandler : ITimeViewHandler
{
    public LocalizedString m_DaysString = TimeHelper.daysString;
    public LocalizedString m_HoursString = TimeHelper.hoursString;

    public string Handle(double seconds) => Handle(TimeSpan.FromSeconds(seconds));

    public string Handle(TimeSpan time) => (int)time.TotalHours switch
    {
        > 48 => string.Format(TimeHelper.LocalizedDHMask, time.Days, time.Hours, m_DaysString, m_HoursString),
        < 1 => TimeHelper.Clock(time),
        _ => TimeHelper.HoursClock(time),
    };
}
