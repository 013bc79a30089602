using System;
using System.Collections.Generic;
using System.Linq;
using DataManagement;
using static Game.Services.UserProperties;

namespace Game.Services;

/// <summary>What reports say about the player, read when it is asked for.</summary>
public static class PlayerFacts
{
    internal static int ContestLeague() => DataManager<EventDataManager>.Data.TryGetEvent<Events.LeaderboardEventData>(out var contest) ? (int)contest.League : 0;

    internal static PaymentSegmentData Segment => DataManager<PurchasingDataManager>.Data.PaymentSegmentData;
    internal static int Gold => Wallet.GetCurrencyCount<Currency.Gold>();
    internal static int Crystals => Wallet.GetCurrencyCount<Currency.Cristal>();
    internal static bool IsFirstStartAfterUpdate => Profile.RegisteredVersions is [_, ..] versions && !versions.Contains($"{Globals.AppVersion}");

    /// <summary>What the service last said of the player's tests; null when it never has.</summary>
    internal static ABTestUserInfo Tests =>
        Profile.LiveOpsData is { data: { } features } answer && features.ContainsKey("aab_test")
        && answer.GetLiveOpsParameters("aab_test", typeof(ABTestUserInfo), out var tests, new Status200Validator()) ? (ABTestUserInfo)tests : null;

    static ABTest Test => Tests is { Participation: true } tests ? tests.Test : null;

    internal static IEnumerable<(string, object)> TestFacts(string prefix) => Test is { } test
        ? [(prefix + AAB_COHORT, $"{(int)test.Cohort}"), (prefix + AAB_INDEX, $"{test.Index}"), (prefix + "aab_test", test.Key)]
        : [(prefix + AAB_COHORT, "none"), (prefix + AAB_INDEX, "none"), (prefix + "aab_test", "none")];

    internal static IEnumerable<(string, object)> BoosterFacts(string prefix) =>
        Enumerable.Range(0, 6).Select(i => ($"{prefix}booster{i + 1}", (object)Profile.Boosters.GetBoosterCount(i)));

    internal static IEnumerable<(string, object)> Standard() =>
    [
        (IS_TESTER, Profile.IsTester),
        (USER_DEVICE_ID, UserProfile.UserId),
        (REGISTRATION_DATE, Profile.UtcRegistrationDateTimestamp),
        (NOTIFICATIONS_ENABLED, Notification.NotificationsAllowed),
        (GOLD, Gold),
        (GEM, Crystals),
        (PAYING_COHORT, Segment.GetUserParameterValue()),
        (AD_COUNT, $"i_{Profile.InterstitialAdsCount};r_{Profile.RewardAdsCount}"),
        (ATTRIBUTION_ID, MobileAttributionManager.AttributionId),
        (COMPLETED_LEVELS, Math.Max(0, Profile.GameLevel - 1)),
        (AAB_COHORT, Test?.Cohort.ToString() ?? "none"),
        (AAB_INDEX, Test?.Index ?? 0),
        (BOOSTERS, string.Join(';', Enumerable.Range(0, Profile.Boosters.Length).Select(i => $"b{i + 1}_{Profile.Boosters.GetBoosterCount(i)}"))),
    ];
}
