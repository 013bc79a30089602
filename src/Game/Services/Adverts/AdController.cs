using System;
using Engine;
using OvellPlugins.Patterns;

namespace Game.Services;

public enum AdType { Interstitial = 0, Rewarded = 1 }

/// <summary>The ids by which the platform knows the two kinds of adverts.</summary>
public sealed class AdvertisingSettings : Record
{
    public string m_InterstitialUnitID = "interstitial";
    public string m_RewardUnitID = Interludes.UnitId;

    public string GetInterstitialID() => m_InterstitialUnitID;
    public string GetRewardID() => m_RewardUnitID;
}

public sealed class AdvertisingConfig : Record
{
    public AdvertisingSettings m_IOS = new();
    public AdvertisingSettings m_Android = new();

    public AdvertisingSettings GetAdvertisingSettings() => m_Android;
}

/// <summary>Keeps one advert of each kind loaded, and shows it.</summary>
public sealed class AdController : BehaviourSingleton<AdController>
{
    /// <summary>For a build with real adverts to fill in.</summary>
    public string SDK_KEY = "";

    readonly IAnalyticsEventPresenter analytics = new AnalyticsEventPresenter();
    InterstitialUnitImpl interstitial;
    RewardUnitImpl rewarded;

    /// <summary>The platform's adverts; where it has none, interludes from the house take their place.</summary>
    public static IAdverts Sdk => World.Current.Outside.Adverts ??= new Interludes();

    public bool IsShowingReward => rewarded is { IsShowing: true };

    public static void ShowInterstitial(Action callback, bool skip = false) => Instance.interstitial?.ShowAd(callback, skip);
    public static void ShowReward(Action<bool> callback, bool skip = false) => Instance.rewarded?.ShowAd(callback, skip);

    public void Initialize(string interstitialId, string rewardId)
    {
        (interstitial, rewarded) = (new(interstitialId, this), new(rewardId, this));
        rewarded.OnShowCallback += info => analytics.SendEventByType(AdEventType.AdReceivedReward, info);
        rewarded.OnAdRevenuePaid += info => analytics.SendEventByType(AdEventType.AdRevenuePaid, info);
        Sdk.Initialized += RequestBoth;
        if (Sdk.NeedsKey && string.IsNullOrEmpty(SDK_KEY))
            EngineLog.Error("SDK KEY is NULL or EMPTY!!!");
        Sdk.Initialize(SDK_KEY);
    }

    public bool InterstitialAvailable() => interstitial?.AdAvailable() ?? false;
    public bool RewardAvailable() => rewarded?.AdAvailable() ?? false;
    public void ShowDebugger() => Sdk.ShowDebugger();

    /// <summary>Loads anew, for when one was wanted and none was there.</summary>
    public void RequestAd(AdType adType)
    {
        AdvertisingUnit unit = adType switch { AdType.Interstitial => interstitial, AdType.Rewarded => rewarded, _ => null };
        unit?.DisposeAd();
        unit?.RequestAd();
    }

    protected override void OnDestroyed()
    {
        Sdk.Initialized -= RequestBoth;
        interstitial?.DisposeAd();
        rewarded?.DisposeAd();
    }

    void RequestBoth(bool isReady)
    {
        RequestAd(AdType.Interstitial);
        RequestAd(AdType.Rewarded);
    }
}
