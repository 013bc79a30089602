using System;

namespace GlobalExtentions.TimeUtils;

public enum TimeStep { Seconds = 0, Minutes = 1, Hours = 2, Days = 3 }

public static class TimeExtentions
{
    public static TimeSpan ToTimeSpanFromSeconds(this int value) => TimeSpan.FromSeconds(value);
    public static TimeSpan ToTimeSpanFromMinutes(this int value) => TimeSpan.FromMinutes(value);
    public static TimeSpan ToTimeSpanFromHours(this int value) => TimeSpan.FromHours(value);
    public static TimeSpan ToTimeSpanFromDays(this int value) => TimeSpan.FromDays(value);

    public static TimeSpan ToTimeSpan(this int value, TimeStep timeStep) => timeStep switch
    {
        TimeStep.Seconds => value.ToTimeSpanFromSeconds(),
        TimeStep.Minutes => value.ToTimeSpanFromMinutes(),
        TimeStep.Hours => value.ToTimeSpanFromHours(),
        TimeStep.Days => value.ToTimeSpanFromDays(),
        _ => TimeSpan.Zero,
    };
}
