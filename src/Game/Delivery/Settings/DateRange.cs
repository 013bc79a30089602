using System;

namespace Game.Delivery;

/// <summary>A span between two dates, as the remote settings write them: "25 12 2026 09:00". Both ends lie outside.</summary>
[Serializable]
public struct DateRange
{
    public string start_date_string;
    public string end_date_string;

    public DateRange(string start, string end) => (start_date_string, end_date_string) = (start, end);

    public DateRange(DateTime start, DateTime end) : this(start.DateToString(TimeHelper.SimpleDateFormat), end.DateToString(TimeHelper.SimpleDateFormat)) { }

    public readonly bool GetStartDate(out DateTime date) => start_date_string.RemoteStringToDate(out date);
    public readonly bool GetEndDate(out DateTime date) => end_date_string.RemoteStringToDate(out date);

    public readonly bool Contains(DateTime date) => GetStartDate(out var start) && GetEndDate(out var end) && start < date && date < end;

    public readonly bool Intersect(DateRange other) =>
        GetStartDate(out var start) && GetEndDate(out var end) && other.GetStartDate(out var otherStart) && other.GetEndDate(out var otherEnd)
        && start < otherEnd && otherStart < end;
}
