using System;
using DataManagement;
using Engine;
using Game.Foundation;
using Game.Shop;
using Testing.Extentions;

namespace Game.Services;

public interface IAdsRequestArgs
{
    AdType AdType { get; }

    /// <summary>The place that asks, for reports.</summary>
    string DemoSource { get; }
}

public sealed class InterstitialAdsRequestArgs : IAdsRequestArgs
{
    public InterstitialAdsRequestArgs(AdType adType, string demoSource) => DemoSource = demoSource;

    public AdType AdType => AdType.Interstitial;
    public string DemoSource { get; }
}

public sealed class RewardedAdsRequestArgs(string demoSource, string rewards) : IAdsRequestArgs
{
    public AdType AdType => AdType.Rewarded;
    public string DemoSource => demoSource;

    /// <summary>What it gives, for reports.</summary>
    public string Rewards => rewards;
}

/// <summary>An advert that was asked for.</summary>
public interface IRuntimeAds
{
    event Action OnAdsCompleted;

    bool IsCompleted { get; }
}

public sealed class InterstitialRuntimeAds : IRuntimeAds
{
    public event Action OnAdsCompleted;

    public bool IsCompleted { get; private set; }

    public void SetCompleted()
    {
        IsCompleted = true;
        OnAdsCompleted.Tell();
    }
}

public sealed class RewardedRuntimeAds : IRuntimeAds
{
    public event Action OnAdsCompleted;

    public bool IsSucceeded { get; private set; }
    public bool IsCompleted { get; private set; }

    public void SetCompleted(bool result)
    {
        (IsCompleted, IsSucceeded) = (true, result);
        OnAdsCompleted.Tell();
    }
}

public interface IAdsPlayer<out T> where T : IRuntimeAds
{
    T ShowAds(IAdsRequestArgs requestArgs);
}

public sealed class InterstitialAdsPlayer : IAdsPlayer<InterstitialRuntimeAds>
{
    public InterstitialRuntimeAds ShowAds(IAdsRequestArgs requestArgs)
    {
        var advert = new InterstitialRuntimeAds();
        AdController.ShowInterstitial(Complete, Utils.SkipADS);
        if (!Utils.SkipADS)
            AdvertisingManager.RefreshAdsCounter();
        return advert;

        void Complete()
        {
            advert.SetCompleted();
            Profile.WatchInterstitialAds(requestArgs.DemoSource);
            DataManager<Repository>.Save();
            EngineLog.Info($"[Advertising Manager]: Interstitial ads from '{requestArgs.DemoSource}' completed.");
        }
    }
}

public sealed class RewardedAdsPlayer : IAdsPlayer<RewardedRuntimeAds>
{
    public RewardedRuntimeAds ShowAds(IAdsRequestArgs requestArgs)
    {
        var advert = new RewardedRuntimeAds();
        var request = (RewardedAdsRequestArgs)requestArgs;
        if (Utils.SkipADS)
            Complete(true);
        else if (AdController.Instance.IsShowingReward)
            EngineLog.Info("[Advertising Manager]: An advert is being shown already.");
        else if (WebManager.internetReachability == NetworkReachability.NotReachable)
            IAPConnectionPresenter.Instance.Open();
        else if (AdvertisingManager.IsRewardedAdReady)
            AdController.ShowReward(Complete);
        else
            Apologize();
        return advert;

        void Complete(bool result)
        {
            advert.SetCompleted(result);
            EngineLog.Info($"[Advertising Manager]: Rewarded ads from '{request.DemoSource}' completed with result: '{result}'. Ads rewards: '{request.Rewards}'");
            Profile.WatchRewardedAds(request.DemoSource, request.Rewards);
            DataManager<Repository>.Save();
        }
    }

    static void Apologize()
    {
        IAPConnectionPresenter.Instance.Open();
        AdController.Instance.RequestAd(AdType.Rewarded);
        EngineLog.Info("BUILD LOG: ADS NOT LOADED");
    }
}
