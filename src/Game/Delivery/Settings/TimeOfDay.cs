using System;
using System.Globalization;
using Engine;

namespace Game.Delivery;

/// <summary>When something begins each day, as the remote settings say it.</summary>
public static class TimeOfDay
{
    /// <summary>Null, and a warning, for a text that doesn't fit its format or is no time of a day.</summary>
    public static TimeSpan? Read(string text, string format)
    {
        if (TimeSpan.TryParseExact(text, format, CultureInfo.InvariantCulture, out var time) && time >= TimeSpan.Zero && time <= TimeSpan.FromDays(1))
            return time;
        EngineLog.Warning($"The remote settings' \"{text}\" is no time of day in the format \"{format}\".");
        return null;
    }
}
