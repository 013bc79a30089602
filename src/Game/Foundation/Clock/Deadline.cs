using System;
using Engine;

namespace Game.Foundation;

/// <summary>Ends of periods on the device's clock. They are kept in UTC, so that neither a journey nor summer time changes how long they take.</summary>
public static class Deadline
{
    public static DateTime After(TimeSpan span) => World.Current.Time.UtcNow + span;

    /// <summary>That much later; counted from now when the time is over.</summary>
    public static DateTime Extended(this DateTime end, TimeSpan span) => After(end.TimeLeft() is { Ticks: > 0 } left ? left + span : span);

    /// <summary>Zero or less when the time is over. Saves of older versions hold local dates.</summary>
    public static TimeSpan TimeLeft(this DateTime end) => end.ToUniversalTime() - World.Current.Time.UtcNow;
}
