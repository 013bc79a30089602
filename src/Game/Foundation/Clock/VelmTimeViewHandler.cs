using System;
using Engine;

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
    public string Handle(double seconds) => Handle(TimeSpan.FromSeconds(seconds));

    public string Handle(TimeSpan time) => (int)time.TotalHours switch
    {
        > 48 => TimeHelper.DaysAndHours(time),
        < 1 => TimeHelper.Clock(time),
        _ => TimeHelper.HoursClock(time),
    };
}
