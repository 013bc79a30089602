using System.Globalization;

namespace Service;

/// <param name="Number">Grows by one from each to the next.</param>
public readonly record struct Occurrence(int Number, DateTime Start, DateTime End);

/// <summary>An event of the calendar, which comes again for ever.</summary>
public sealed class Recurrence
{
    static readonly string[] kinds = ["yearly", "weekly", "every_days"];
    static readonly DateTime firstSunday = new(2023, 12, 31, 0, 0, 0, DateTimeKind.Utc);

    readonly DateTime first;
    readonly int days;

    /// <summary>Null for one that comes each year.</summary>
    readonly int? period;

    public Recurrence(Setting rule)
    {
        if (rule.Names.Except([.. kinds, "days"]).FirstOrDefault() is { } unknown)
            throw rule[unknown].Mistake("is not known");
        if (rule.Names.Intersect(kinds).ToArray() is not [var kind])
            throw rule.Mistake($"needs exactly one of {string.Join(", ", kinds)}");
        (first, period) = kind switch
        {
            "yearly" => (DayOfYear(rule[kind]), (int?)null),
            "weekly" => (firstSunday.AddDays(Weekday(rule[kind])), 7),
            _ => (firstSunday, rule[kind].Number(1, 365)),
        };
        days = rule["days"].Number(1, period ?? 365);
    }

    /// <summary>The one that runs, or else the next.</summary>
    public Occurrence At(DateTime now)
    {
        var number = period is { } length ? (int)Math.Floor((now - first).TotalDays / length) : now.Year - first.Year - 1;
        while (this[number].End <= now)
            number++;
        return this[number];
    }

    public Occurrence this[int number]
    {
        get
        {
            var start = period is { } length ? first.AddDays((long)number * length) : first.AddYears(number);
            return new(number, start, start.AddDays(days));
        }
    }

    static DateTime DayOfYear(Setting day) =>
        DateTime.TryParseExact($"{firstSunday.Year}-{day.Text}", "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
            ? DateTime.SpecifyKind(date, DateTimeKind.Utc)
            : throw day.Mistake("has to be a month and a day that every year has, such as \"12-10\"");

    static int Weekday(Setting day) =>
        Array.IndexOf(Enum.GetNames<DayOfWeek>(), day.Text) is >= 0 and var index ? index : throw day.Mistake("has to be a day such as \"Monday\"");
}
