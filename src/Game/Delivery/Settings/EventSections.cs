using System;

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
