using System.Collections.Generic;
using Engine;

namespace Game.Services;

public enum AdEventType { AdRevenuePaid = 0, AdReceivedReward = 1 }

public interface IAnalyticsEventPresenter
{
    void SendEventByType(AdEventType eventType, AdvertInfo adInfo);
}

public interface IAnalyticsAdEventSender
{
    void SendEvent(AdvertInfo adInfo);
}

/// <summary>Tells the platform's services, if it has them, what adverts have brought in.</summary>
public sealed class AnalyticsEventPresenter : IAnalyticsEventPresenter
{
    readonly Dictionary<AdEventType, IAnalyticsAdEventSender> senders = new()
    {
        [AdEventType.AdRevenuePaid] = new AnalyticsRevenuePaidEventSender(),
        [AdEventType.AdReceivedReward] = new AnalyticsRewardAdsEventSender(),
    };

    public void SendEventByType(AdEventType eventType, AdvertInfo adInfo)
    {
        if (senders.TryGetValue(eventType, out var sender))
            sender.SendEvent(adInfo);
        else
            EngineLog.Error("Analytics event not found");
    }
}

public sealed class AnalyticsRevenuePaidEventSender : IAnalyticsAdEventSender
{
    public void SendEvent(AdvertInfo adInfo)
    {
        World.Current.Outside.Attribution?.LogAdRevenue(adInfo.Network, AdController.Sdk.Name, adInfo.Revenue, "USD");
        World.Current.Outside.EventAnalytics?.LogEvent("ad_impression",
        [
            new("ad_platform", AdController.Sdk.Name), new("ad_source", adInfo.Network), new("ad_unit_name", adInfo.UnitId),
            new("ad_format", adInfo.Format), new("value", adInfo.Revenue), new("currency", "USD"),
        ]);
    }
}

public sealed class AnalyticsRewardAdsEventSender : IAnalyticsAdEventSender
{
    public void SendEvent(AdvertInfo adInfo) => InstallAttributionTracker.Send("af_ad_view_rewarded");
}

/// <summary>For content to report a watched advert with.</summary>
public sealed class AdvertisingObject : Record
{
    [Operation]
    public void InterstitialCallback() => Report(AdType.Interstitial);

    [Operation]
    public void RewardCallback() => Report(AdType.Rewarded);

    static void Report(AdType type) =>
        Guard.Run("a watched advert", () => World.Current.Outside.EventAnalytics?.LogEvent(Analytics.Event.AD_WATCH, [new(Analytics.Param.AD_TYPE, $"{type}")]));
}
