using System;
using System.Linq;
using Engine;

namespace Game.Services;

// The least that the player's data needs of services that are still to be built. Whoever builds one takes its class out of here.

/// <summary>Has no service behind it yet and only writes events to the log.</summary>
public sealed class EventAnalyticsAdapter : IAnalyticsAdapter
{
    public void LogEvent(AnalyticsArgs args) =>
        EngineLog.Info($"Log event '{args.Key}':\n{string.Join('\n', args.Params.Select((pair, i) => $"{i}.\t'{pair.Key}': '{pair.Value}'"))}");

    public void SetUserProperty(string propertyName, object propertyValue) { }
}

/// <summary>Has no service behind it yet.</summary>
public sealed class ProductAnalyticsAdapter : IAnalyticsAdapter
{
    public void LogEvent(AnalyticsArgs args) { }
    public void SetUserProperty(string propertyName, object propertyValue) { }
}

/// <summary>Has no service behind it yet.</summary>
public sealed class EngineAnalyticsAdapter : IAnalyticsAdapter
{
    public void LogEvent(AnalyticsArgs args) { }
    public void SetUserProperty(string propertyName, object propertyValue) { }
}

/// <summary>Has no tracker behind it yet.</summary>
public static class MobileAttributionManager
{
    public static string AttributionId => "";
}

/// <summary>Reminders that the device shows while the game is closed.</summary>
public static class Notification
{
    public enum UniqueNotifications
    {
        Life = 0, FarAlone = 1, Room = 2, DayTime1 = 3, DayTime2 = 4, DayTime3 = 5, Offer = 6, SpecialEventStart = 7, SpecialEventReminder = 8,
        HolidayStart = 11, HolidayEverydayReminder = 12, HolidayEndRemainder = 13, HolidayChristmasOfferEnding = 14,
    }

    static Notification() => World.OnNewWorld(() => Schedule = (_, _) => { });

    /// <summary>Who hands reminders to the device.</summary>
    public static Action<UniqueNotifications, DateTime> Schedule { get; set; }

    /// <summary>Takes the place of an earlier one of the same kind.</summary>
    public static void PushUniqueNotification(UniqueNotifications notification, DateTime pushDate) => Schedule(notification, pushDate);
}
