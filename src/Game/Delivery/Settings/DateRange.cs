using System;

namespace Game.Delivery;

/// <summary>A span between two dates, as the remote settings write them: "25 12 2026 09:00". Both ends lie outside.</summary>
[Serializable]
public struct DateRange
{
    public enum RelativityType { Before = -1, Now = 0, After = 1 }

    public string start_date_string;
    public string end_date_string;

    public DateRange(string start, string end) => (start_date_string, end_date_string) = (start, end);

    public DateRange(DateTime start, DateTime end) : this(start.DateToString(TimeHelper.SimpleDateFormat), end.DateToString(TimeHelper.SimpleDateFormat)) { }

    /// <exception cref="FormatException">The text is no date.</exception>
    public readonly DateTime Start => start_date_string.RemoteSettingsDateStringToDateTime();

    /// <inheritdoc cref="Start"/>
    public readonly DateTime End => end_date_string.RemoteSettingsDateStringToDateTime();

    public readonly bool GetStartDate(out DateTime date) => start_date_string.RemoteStringToDate(out date);
    public readonly bool GetEndDate(out DateTime date) => end_date_string.RemoteStringToDate(out date);

    public readonly bool Contains(DateTime date) => GetStartDate(out var start) && GetEndDate(out var end) && start < date && date < end;

    public readonly bool Intersect(DateRange other) =>
        GetStartDate(out var start) && GetEndDate(out var end) && other.GetStartDate(out var otherStart) && other.GetEndDate(out var otherEnd)
        && start < otherEnd && otherStart < end;

    /// <inheritdoc cref="Start"/>
    public static bool Intersect(DateRange a, DateRange b) => a.Start < b.End && b.Start < a.End;

    /// <summary>False at the very start, and when that can't be read. The end counts as after.</summary>
    public readonly bool TryGetDateRelativity(DateTime date, out RelativityType relativity)
    {
        relativity = RelativityType.Now;
        if (!GetStartDate(out var start) || date == start)
            return false;
        relativity = date < start ? RelativityType.Before : Contains(date) ? RelativityType.Now : RelativityType.After;
        return true;
    }

    public readonly RelativityType DateRelativity(DateTime date) => TryGetDateRelativity(date, out var relativity) ? relativity : RelativityType.Before;
}

/// <summary>A span between two moments in unix seconds. Both ends lie outside.</summary>
[Serializable]
public struct UnixDateRange(DateTime start, DateTime end)
{
    public enum RelativityType { Before = -1, Now = 0, After = 1 }

    public long start_date_string = start.DateTimeToUnixTimeStamp();
    public long end_date_string = end.DateTimeToUnixTimeStamp();

    public readonly DateTime Start => start_date_string.UnixTimeStampToUtcDateTime();
    public readonly DateTime End => end_date_string.UnixTimeStampToUtcDateTime();

    public readonly bool Contains(DateTime date) => Start < date && date < End;
    public readonly bool Intersect(DateRange range) => Start < range.End && range.Start < End;
    public static bool Intersect(DateRange a, DateRange b) => DateRange.Intersect(a, b);

    /// <summary>False at the very start and at the very end.</summary>
    public readonly bool TryGetDateRelativity(DateTime date, out RelativityType relativity)
    {
        relativity = date < Start ? RelativityType.Before : date > End ? RelativityType.After : RelativityType.Now;
        return relativity != RelativityType.Now || Contains(date);
    }

    public readonly RelativityType DateRelativity(DateTime date) => TryGetDateRelativity(date, out var relativity) ? relativity : RelativityType.Before;
}
