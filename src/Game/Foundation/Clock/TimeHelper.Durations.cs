using System;
using System.Collections.Generic;
using Game.Delivery;

partial class TimeHelper
{
    public static class ToSeconds
    {
        public const int Minute = 60;
        public const int Hour = 60 * Minute;
        public const int Day = 24 * Hour;
        public const int Week = 7 * Day;

        public static int ConvertToSeconds(int seconds, int minutes, int hours = 0, int days = 0) => seconds + minutes * Minute + hours * Hour + days * Day;
    }

    public const string MSMask = "{0:00}:{1:00}";
    public const string HMSMask = "{0:00}:{1:00}:{2:00}";

    /// <summary>Two numbers, then their units.</summary>
    public const string LocalizedDHMask = "{0:0}{2} {1:00}{3}";

    /// <inheritdoc cref="LocalizedDHMask"/>
    public const string LocalizedHMMask = "{0:00}{2} {1:00}{3}";

    public static readonly LocalizedString daysString = Texts.UiGeneral.Time.Days;
    public static readonly LocalizedString hoursString = Texts.UiGeneral.Time.Hours;
    public static readonly LocalizedString minString = Texts.UiGeneral.Time.Minutes;
    public static readonly LocalizedString secString = Texts.UiGeneral.Time.Seconds;

    public static void ToTimeFromSeconds(int total, out int seconds, out int minutes, out int hours, out int days)
    {
        var time = Seconds(total);
        (seconds, minutes, hours, days) = (time.Seconds, time.Minutes, time.Hours, time.Days);
    }

    /// <summary>"01:05", "01:02:05" or "1:00:00:05": what comes before the first number that counts is left out.</summary>
    public static string ConvertToDate(int seconds) => Seconds(seconds) switch
    {
        { Days: > 0 } time => $@"{time.Days}:{time:hh\:mm\:ss}",
        { Hours: > 0 } time => $@"{time:hh\:mm\:ss}",
        var time => Clock(time),
    };

    /// <summary>"1d 5min": all that isn't 0.</summary>
    public static string ConvertToDateLocalizeShort(int seconds, bool hideSeconds = false)
    {
        var time = Seconds(seconds);
        return Join((time.Days > 0, time.Days, daysString), (time.Hours > 0, time.Hours, hoursString),
            (time.Minutes > 0, time.Minutes, minString), (time.Seconds > 0 && !hideSeconds, time.Seconds, secString));
    }

    /// <summary>"1d 0h", "2h 5min" or "0min 5s": the two numbers that count most.</summary>
    public static string ConvertToDateLocalize(int seconds)
    {
        var time = Seconds(seconds);
        return Join((time.TotalDays >= 1, time.Days, daysString), (time.TotalHours >= 1, time.Hours, hoursString),
            (time.TotalDays < 1, time.Minutes, minString), (time.TotalHours < 1, time.Seconds, secString));
    }

    /// <summary>"1d 05h", "2h 05min" or "05:09".</summary>
    public static string ToLocalizedString(int seconds) => Seconds(seconds) switch
    {
        { Days: > 0 } time => DaysAndHours(time),
        { Hours: > 0 } time => string.Format(LocalizedDHMask, time.Hours, time.Minutes, hoursString, minString),
        var time => Clock(time),
    };

    /// <summary>" 1d 05h", " 02h 05min" or " 05:09", with a blank in front.</summary>
    public static string FormateSeconds(double seconds) => " " + Seconds(Math.Round(seconds)) switch
    {
        { Days: > 0 } time => DaysAndHours(time),
        { Hours: > 0 } time => string.Format(LocalizedHMMask, time.Hours, time.Minutes, hoursString, minString),
        var time => Clock(time),
    };

    /// <summary>" 47:59:59", and from two days on " 2d 00h", with a blank in front.</summary>
    public static string FormatSecondsToHours(double seconds) => " " + Seconds(Math.Round(seconds)) switch
    {
        { Days: >= 2 } time => DaysAndHours(time),
        var time => HoursClock(time),
    };

    internal static string DaysAndHours(TimeSpan time) => string.Format(LocalizedDHMask, time.Days, time.Hours, daysString, hoursString);
    internal static string HoursClock(TimeSpan time) => string.Format(HMSMask, (int)time.TotalHours, time.Minutes, time.Seconds);
    internal static string Clock(TimeSpan time) => string.Format(MSMask, time.Minutes, time.Seconds);

    static TimeSpan Seconds(double seconds) => TimeSpan.FromSeconds(seconds);

    static string Join(params ReadOnlySpan<(bool IsShown, int Number, LocalizedString Unit)> parts)
    {
        var shown = new List<string>();
        foreach (var part in parts)
            if (part.IsShown)
                shown.Add($"{part.Number}{part.Unit}");
        return string.Join(' ', shown);
    }
}
