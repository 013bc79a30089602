using System;
using System.Collections.Generic;
using Engine;
using Game.Services;

/// <summary>What a player answered to a request.</summary>
public enum UserResponceType { None = 0, Accept = 1, Reject = 2 }

partial class Repository
{
    const int RequestStep = 25;
    const int FirstRequestLevel = 25;

    // ---- visits

    /// <summary>Notes the visit with the server's time; without a connection with the device's, or who plays on alone would count as away.</summary>
    /// <param name="forced">Without that time, the device's will do.</param>
    public void RegisterUserVisit(bool forced)
    {
        if (!World.Current.IsOnline)
        {
            RegisterVisit(Now);
            return;
        }
        if (TimeHelper.StoredNetTime(out var time))
        {
            RegisterVisit(time);
            return;
        }
        TimeHelper.UpdateNetTime((netTime, isKnown) => RegisterVisit(isKnown ? netTime : forced ? Now : m_LastVisitDate));
    }

    /// <param name="seconds">The absence that counts as long, where none is set.</param>
    public bool WasAbsentForALongTime(float seconds)
    {
        if (m_LastVisitDate == default)
            return false;
        if (m_CritIntervalBetweenVisits == TimeSpan.Zero)
            m_CritIntervalBetweenVisits = TimeSpan.FromSeconds(seconds);
        return TimeHelper.NetNow > m_LastVisitDate + m_CritIntervalBetweenVisits;
    }

    public void SetCritIntervalBetweenVisits(TimeSpan timeSpan) => m_CritIntervalBetweenVisits = timeSpan;

    void RegisterVisit(DateTime date)
    {
        m_LastVisitDate = date;
        SaveUnmarked();
    }

    // ---- adverts

    public int InterstitialAdsCount => interstitialAdsCount;
    public int RewardAdsCount => rewardAdsCount;

    public void WatchInterstitialAds(string source)
    {
        interstitialAdsCount++;
        AnalyticsManager.LogEvent<EventAnalyticsAdapter>(new AnalyticsArgs("AdWatch", new Dictionary<string, object> { ["AdType"] = "Interstitial" }));
        UpdateAdsUserParameter();
    }

    public void WatchRewardedAds(string source, string reward)
    {
        rewardAdsCount++;
        UpdateAdsUserParameter();
    }

    public void UpdateAdsUserParameter()
    {
        var counts = $"i_{interstitialAdsCount};r_{rewardAdsCount}";
        AnalyticsManager.SetUserProperty<EventAnalyticsAdapter>("ad_count", counts);
        AnalyticsManager.SetUserProperty<ProductAnalyticsAdapter>("ad_count", counts);
    }

    // ---- requests to the player

    public UserResponceType UserNotificationsResponceType() => m_UserNotificationsRespnceType;
    public int GetAllowNotificationsRequestDeclineCount() => m_NotificationsRequestDeclineCount;
    public void SetNotificationsAccepted() => m_UserNotificationsRespnceType = UserResponceType.Accept;
    public void SetNotificationsRejected() => m_UserNotificationsRespnceType = UserResponceType.Reject;

    public void DeclineNotificationPermissionRequest(int count)
    {
        SetNotificationsRejected();
        m_NotificationsRequestDeclineCount = count;
    }

    /// <summary>The level at which to ask for a rating; later after every refusal.</summary>
    public int CurrentRateUsLevel() => m_RequestDeclineCount * RequestStep + FirstRequestLevel;

    public int GetRequestDeclineCount() => m_RequestDeclineCount;
    public void SetDeclineCount(int count) => m_RequestDeclineCount = count;
    public void DeclineRateUsRequest() => m_RequestDeclineCount++;
    public bool IsUserRateUs() => m_DidTheUserRateUs;
    public void SetUserRated() => m_DidTheUserRateUs = true;
}
