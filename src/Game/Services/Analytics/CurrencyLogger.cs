/*
 * Reports the player's gold, crystals and boosters to the product and event services.
 * CurrencyLoggerBehaviour owns one CurrencyLogger for each currency and listens to boosters
 * itself. A logger subscribes in its constructor and lets go in Dispose; its Pre handlers report
 * the movement, its After handlers the resulting balance. The fields wallet and boosters remember
 * which objects are being listened to, and OnFrame starts afresh when the current ones differ.
 */
using System;
using System.Collections.Generic;
using DataManagement;
using Engine;
using static Game.Services.Analytics;
using static Game.Services.AnalyticsUtils;

namespace Game.Services;

/// <summary>Reports all that is earned and spent of one balance, until it is disposed.</summary>
public sealed class CurrencyLogger<T> : IDisposable where T : Currency
{
    readonly string _eventEarnKey, _productEarnKey, _eventSpendKey, _productSpendKey, _eventUserProperty;
    /// <summary>
    /// Fetched once, when the logger is made. A logger thus stays with the currency of its first
    /// wallet, and a new wallet needs a new logger.
    /// </summary>
    readonly T _currency = Wallet.GetCurrency<T>();

    public CurrencyLogger(string eventEarnKey, string productEarnKey, string eventSpendKey, string productSpendKey, string eventUserProperty)
    {
        _eventEarnKey = eventEarnKey;
        _productEarnKey = productEarnKey;
        _eventSpendKey = eventSpendKey;
        _productSpendKey = productSpendKey;
        _eventUserProperty = eventUserProperty;
        _currency.OnPreEarn += ReportEarning;
        _currency.OnAfterEarn += ReportCount;
        _currency.OnPreSpend += ReportSpending;
        _currency.OnAfterSpend += ReportCount;
    }

    public void Dispose()
    {
        // Has to mirror the constructor's subscriptions one for one. Removing a handler that is no
        // longer there does nothing, so a second Dispose is harmless.
        _currency.OnPreEarn -= ReportEarning;
        _currency.OnAfterEarn -= ReportCount;
        _currency.OnPreSpend -= ReportSpending;
        _currency.OnAfterSpend -= ReportCount;
    }

    void ReportEarning(int amount, CurrencyEarnArgs args) => CurrencyLoggerBehaviour.ReportEarning(_productEarnKey, _eventEarnKey, args.AAB, new()
    {
        ["Scene"] = NoneIfEmpty(args.Scene),
        ["Reason"] = NoneIfEmpty(args.Reason),
        ["ReachValue"] = NoneIfEmpty(args.ReachValue),
        ["ReachType"] = NoneIfEmpty(args.ReachType),
        ["ReachCount"] = amount,
    });

    void ReportSpending(int amount, CurrencySpendArgs args)
    {
        // Builds a new dictionary at each call, because the two services get the time in different
        // forms: the product service as it stands, the event service as a Unix time stamp.
        Dictionary<string, object> At(object time) => new()
        {
            [Param.TIME] = time,
            [Param.SCENE] = NoneIfEmpty(args.Scene),
            [Param.TARGET_NAME] = NoneIfEmpty(args.Target),
            [Param.SPEND_COUNT] = args.Amount,
        };
        AnalyticsManager.LogEvent<ProductAnalyticsAdapter>(new(_productSpendKey, At(args.Time)));
        AnalyticsManager.LogEvent<EventAnalyticsAdapter>(new(_eventSpendKey, At(args.Time.DateTimeToUnixTimeStamp())));
    }

    /// <summary>
    /// Generic, so that one method fits both After events, whose arguments differ in type. It sends
    /// the balance and not the change: after spending 30 of 100, the property is 70.
    /// </summary>
    void ReportCount<TArgs>(int amount, TArgs args) => AnalyticsManager.SetUserProperty<EventAnalyticsAdapter>(_eventUserProperty, _currency.Count);
}

/// <summary>Reports coins, crystals and boosters. It belongs on an object that outlasts the scenes.</summary>
public sealed class CurrencyLoggerBehaviour : Component
{
    CurrencyLogger<Currency.Gold> _goldLogger;
    CurrencyLogger<Currency.Cristal> _crystalsLogger;
    CurrencyDataManager wallet;
    Repository.BoostersInfo boosters;

    internal static void ReportEarning(string productKey, string eventKey, string group, Dictionary<string, object> parameters)
    {
        // AAB goes into a copy, so that the event service, which gets the original dictionary
        // next, does not receive it.
        AnalyticsManager.LogEvent<ProductAnalyticsAdapter>(new(productKey, new(parameters) { ["AAB"] = OIfEmpty(group) }));
        AnalyticsManager.LogEvent<EventAnalyticsAdapter>(new(eventKey, parameters));
    }

    protected override void OnCreated() => Listen();

    // A copy from the cloud takes the place of the very objects that are listened to.
    protected override void OnFrame()
    {
        // Without this check the handlers would stay on objects that the profile no longer uses,
        // and later earnings would go unreported.
        if (wallet != Wallet || boosters != Profile.Boosters)
            Listen();
    }

    protected override void OnDestroyed() => StopListening();

    void Listen()
    {
        // Must come before the fields are set again, since they still point to the objects that
        // have to be let go. On the first call they are null and nothing happens.
        StopListening();
        wallet = Wallet;
        boosters = Profile.Boosters;
        // The event service's name comes first in each pair and the product service's second.
        // Swapped, the names would still compile but would reach the wrong service.
        _crystalsLogger = new(Event.CRYSTALS_REACH, Event.COINS_REACH, Event.CRYSTALS_SPEND, Event.COIN_SPEND, UserProperties.GEM);
        _goldLogger = new(Event.GOLD_REACH, Event.GOLD_REACH, Event.GOLD_SPEND, Event.GOLD_SPEND, UserProperties.GOLD);
        boosters.OnBoosterEarn += ReportBoosters;
    }

    void StopListening()
    {
        _goldLogger?.Dispose();
        _crystalsLogger?.Dispose();
        boosters?.OnBoosterEarn -= ReportBoosters;
    }

    /// <summary>
    /// Boosters are reported when earned, under one name for both services, and with BoosterType in
    /// addition to what a currency reports.
    /// </summary>
    static void ReportBoosters(BoosterEarnArgs args) => ReportEarning(Event.BOOSTERS_REACH, Event.BOOSTERS_REACH, args.AAB, new()
    {
        ["Scene"] = NoneIfEmpty(args.Scene),
        ["Reason"] = NoneIfEmpty(args.Reason),
        ["ReachValue"] = NoneIfEmpty(args.ReachValue),
        ["ReachCount"] = args.Amount,
        ["ReachType"] = NoneIfEmpty(args.ReachType),
        ["BoosterType"] = NoneIfEmpty(args.BoosterType),
    });
}
