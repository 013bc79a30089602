using System;
using Engine;

namespace Game.Delivery;

// Sections of the remote settings that the player's data keeps. The names of their fields are those of the settings.

[Serializable]
public class OfferInfo
{
    public bool test_mode;
    public string holiday_offer_type = "";
    public DateRange holiday_date_range;

    public DateRange HolidayDateRange => holiday_date_range;
    public string HolidayOfferType => holiday_offer_type;
}

[Serializable]
public class Holiday
{
    /// <summary>The place of its room among the holiday rooms.</summary>
    public int index;

    public string holiday_type;
    public int bolts_count;
    public float drop_chance;
    public string icon_postfix;
    public DateRange holiday_range;

    /// <summary>False, and a warning, for dates that can't be read or that never end.</summary>
    public bool GetDates(out DateTime start, out DateTime end)
    {
        var areReadable = holiday_range.GetStartDate(out start) & holiday_range.GetEndDate(out end);
        if (areReadable && end.Year < DateTime.MaxValue.Year)
            return true;
        EngineLog.Warning($"The remote settings' holiday from \"{holiday_range.start_date_string}\" to \"{holiday_range.end_date_string}\" can't be held.");
        return false;
    }
}

/// <summary>The weekly event of the special rooms.</summary>
[Serializable]
public class SpecialEventInfo
{
    public int bolts_count;
    public float drop_chance;

    /// <summary>0 is Sunday.</summary>
    public int day_of_week;

    public int duration_in_hours;
    public string timespan_format;
    public string time_of_day;

    /// <summary>In seconds: with less left, nobody may begin any more.</summary>
    public int min_duration;

    /// <summary>The time of its day at which it opens. Null, and a warning, for a plan that can't be kept each week.</summary>
    public TimeSpan? ReadStart()
    {
        if (day_of_week is >= 0 and < 7 && duration_in_hours is > 0 and <= 7 * 24)
            return TimeOfDay.Read(time_of_day, timespan_format);
        EngineLog.Warning($"The remote settings' special room of {duration_in_hours} hours from day {day_of_week} on can't be kept each week.");
        return null;
    }
}

[Serializable]
public class DailyBonusInfo
{
    public bool global_enable_rule;
    public DateRange[] disable_range_dates;
    public string timespan_format;
    public string refresh_time;
}

[Serializable]
public class FeedKittenEventInfo
{
    public bool enable;
    public int max_streak;
    public int[] gift_indexes;
    public string timespan_format;
    public string time_of_day;
    public int duration_in_hours;
    public DateRange[] disable_range_dates;
}

[Serializable]
public class WinStreakEventInfo
{
    public bool enable;
    public int start_level;
    public int duration_in_hours;
    public int cooldown_duration;
    public DateRange[] disable_dates;
}
