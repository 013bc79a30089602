/*
 * Holds the remote settings' sections for funds, the first purchase bonus and offers as plain
 * public fields. Times are whole hours, and the properties beside them turn these into a TimeSpan
 * at each read, so a changed field shows at once. In CustomizableFundInfo the Is properties tell
 * whether an hour field differs from 0. MiniOfferInfo is a JsonData of its own, which can fill
 * itself with a sample and save it.
 */
using System;
using System.Collections.Generic;
using OvellPlugins.DataManagement;

namespace Game.Delivery;

// Sections of the remote settings for funds and offers. The names of their fields are those of the settings.

[Serializable]
public class FundInfo
{
    public int reset_cooldown_in_hours;

    /// <summary>
    /// Worked out at each read: 36 gives one day and twelve hours.
    /// </summary>
    public TimeSpan ResetCooldown => TimeSpan.FromHours(reset_cooldown_in_hours);
}

[Serializable]
public class CustomizableFundInfo
{
    public int cooldown_even_in_hours;
    public int duration_even_in_hours;
    public int first_duration_in_hours;
    public string start_date_string;

    /// <summary>
    /// Only 0 counts as not set; a negative number passes here and gives a negative TimeSpan below.
    /// </summary>
    public bool IsCooldownEven => cooldown_even_in_hours != 0;
    public bool IsDurationEvent => duration_even_in_hours != 0;
    public bool IsFirstDuration => first_duration_in_hours != 0;
    public TimeSpan CooldownEvent => TimeSpan.FromHours(cooldown_even_in_hours);
    public TimeSpan DurationEvent => TimeSpan.FromHours(duration_even_in_hours);
    public TimeSpan FirstDuration => TimeSpan.FromHours(first_duration_in_hours);

    /// <exception cref="FormatException">The text is no date.</exception>
    public DateTime StartData => start_date_string.RemoteSettingsDateStringToDateTime();
}

/// <summary>All in hours; the first appearance counts from the player's registration.</summary>
[Serializable]
public class FirstPurchaseBonusInfo
{
    public int duration_time;
    public int cooldown_time;
    public int first_appear_time;
}

[Serializable]
public class HolidayOffer
{
    public string datetime_format;
    public string start_date;
    public int duration_in_hours;
}

public class MiniOfferInfo : JsonData<MiniOfferInfo>
{
    public List<MiniOfferItem> items = [];

    /// <summary>
    /// Replaces the whole list before it saves, so items held until then are lost.
    /// </summary>
    public void CreateSampleData()
    {
        RewardCollectionInfo[] rewards = [new() { reward_index = 0, reward_count = 1 }, new() { reward_index = 1, reward_count = 1 }];
        // The id and reward_discount_price aren't given, so both stay 0 in the sample.
        items = [new() { rewards = rewards, reward_price = 120, reward_discount = 0.25f, Weight = 1 }];
        Save();
    }
}

[Serializable]
public class MiniOfferItem : IHasWeight
{
    public int id;
    public RewardCollectionInfo[] rewards;
    public int reward_price;
    public int reward_discount_price;
    public float reward_discount;

    /// <summary>
    /// The attribute goes to the backing field, since the property itself has no storage to mark.
    /// </summary>
    [field: Engine.Stored] public float Weight { get; set; }
}

[Serializable]
public class RewardCollectionInfo
{
    public int reward_index;
    public int reward_count;
}
