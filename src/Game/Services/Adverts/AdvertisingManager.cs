using System;
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Engine;
using Game.Foundation;
using OvellPlugins;
using OvellPlugins.Patterns;
using static System.FormattableString;
using static Game.Services.PlayerFacts;

namespace Game.Services;

public enum AdsLastGameState { None = 0, Win = 1, Lose = 2 }

public interface IInterstitialAdsParams : ILiveOpsParams
{
    bool ShowOnWin { get; }
    int WinCount { get; }
    bool ShowOnFail { get; }
    int LoseCount { get; }

    /// <summary>In seconds.</summary>
    int AfterRegistrationNoAdsInterval { get; }

    int ShowAfterLevel { get; }
}

/// <summary>After which levels an advert comes unasked: as it is made, after none.</summary>
public sealed class InterstitialAdsParams : IInterstitialAdsParams
{
    [JsonPropertyName("level_win_show")] public bool ShowOnWin { get; init; }
    [JsonPropertyName("level_win_count")] public int WinCount { get; init; } = 1;
    [JsonPropertyName("level_fail_show")] public bool ShowOnFail { get; init; }
    [JsonPropertyName("level_fail_count")] public int LoseCount { get; init; } = 3;
    [JsonPropertyName("after_registration_no_ads_interval")] public int AfterRegistrationNoAdsInterval { get; init; }
    [JsonPropertyName("show_after_level")] public int ShowAfterLevel { get; init; }

    public bool Validate() => ShowOnWin || ShowOnFail;
    public override string ToString() => $"AdsINFO: ShowOnWin: {ShowOnWin}, ShowOnFail: {ShowOnFail}, WinCount: {WinCount}, LoseCount {LoseCount}";
}

/// <summary>Decides when an advert is due, keeps the counts behind that, and plays adverts for those who ask.</summary>
public sealed class AdvertisingManager : BehaviourSingleton<AdvertisingManager>, ILiveOpsImpl, ISignatureItem
{
    const string WinsKey = "ADVERTISING_WIN_COUNT", LossesKey = "ADVERTISING_LOSE_COUNT", RewardsKey = "REWARD_AD_WATCH_COUNT";

    public AdvertisingConfig m_AdvertisingConfig = new();

    readonly Dictionary<AdType, IAdsPlayer<IRuntimeAds>> players = new()
    {
        [AdType.Interstitial] = new InterstitialAdsPlayer(),
        [AdType.Rewarded] = new RewardedAdsPlayer(),
    };

    IInterstitialAdsParams _info;
    AdsLastGameState state;
    bool isInitialized;

    public static bool IsInterAdReady => Logged("InterstitialAvailable", Instance.Controller.InterstitialAvailable());
    public static bool IsRewardedAdReady => Logged("RewardAvailable", Instance.Controller.RewardAvailable());
    public static bool IsTestBuild => false;

    /// <summary>Rewarded adverts since the count last began anew, over restarts too. A change notes its time.</summary>
    public static int RewardAdsCountInSession
    {
        get => Values.GetInt(RewardsKey);
        set
        {
            Profile.LastRewardShownDate = TimeHelper.Now;
            Profile.SaveUnmarked();
            Store(RewardsKey, value);
        }
    }

    public string ImplKey => "ads_interstitial";
    public Type ParametersType => typeof(InterstitialAdsParams);
    public string Signature => nameof(AdvertisingManager);

    static KeyValueStore Values => World.Current.Storage.Values;

    AdController Controller
    {
        get
        {
            Initialize();
            return AdController.Instance;
        }
    }

    public static void PushWinEvent() => Count(AdsLastGameState.Win, WinsKey);
    public static void PushLoseEvent() => Count(AdsLastGameState.Lose, LossesKey);
    public static bool IsLastWin() => Instance.state == AdsLastGameState.Win;
    public static bool InterstitialAdsEnabled() => Instance.CheckAdsInterstitialParams();
    public static bool RewardedAdsEnabled() => true;
    public static bool AdModeEnabled() => true;
    public static bool DeviceMemoryValid() => true;

    /// <summary>The count of what led to an advert begins anew.</summary>
    public static void RefreshAdsCounter()
    {
        if (Instance.state != AdsLastGameState.None)
            Store(IsLastWin() ? WinsKey : LossesKey, 0);
    }

    /// <summary>What it gives may be completed already, and need never be: see <see cref="ShowRewarded"/>.</summary>
    public static T ShowAds<T>(IAdsRequestArgs requestArgs) where T : IRuntimeAds
    {
        EngineLog.Info($"[Advertising Manager]: Request ads with type {requestArgs.AdType}; source {requestArgs.DemoSource}");
        Instance.Initialize();
        return (T)Instance.players[requestArgs.AdType].ShowAds(requestArgs);
    }

    /// <summary>Shows an advert and, if it is watched to its end and who asked is still there, gives the reward once.</summary>
    /// <param name="asker">The window or controller with the button.</param>
    /// <param name="place">For reports: "out_of_moves".</param>
    /// <param name="rewards">For reports: "extra_turn_3".</param>
    /// <param name="reward">Gives it and saves.</param>
    public static void ShowRewarded(Component asker, string place, string rewards, Action reward)
    {
        var advert = ShowAds<RewardedRuntimeAds>(new RewardedAdsRequestArgs(place, rewards));
        void Give()
        {
            if (advert.IsSucceeded && asker != null)
                reward();
        }
        if (advert.IsCompleted)
            Give();
        else
            advert.OnAdsCompleted += Give;
    }

    public void UpdateParameters(ILiveOpsParams liveOpsParams)
    {
        if (liveOpsParams is not IInterstitialAdsParams info)
            return;
        _info = info;
        Initialize();
    }

    public void SetDefaultParameters() => UpdateParameters(new InterstitialAdsParams());

    public void Initialize()
    {
        if (isInitialized)
            return;
        isInitialized = true;
        var units = m_AdvertisingConfig.GetAdvertisingSettings();
        AdController.Instance.Initialize(units.GetInterstitialID(), units.GetRewardID());
    }

    protected override void OnCreated() => LiveOpsPresenter.RegisterImpl(this, updateParameters: true);

    static void Count(AdsLastGameState result, string key)
    {
        Instance.state = result;
        Store(key, Values.GetInt(key) + 1);
    }

    static void Store(string key, int count)
    {
        Values.Set(key, count);
        Values.Save();
    }

    static bool Logged(string what, bool isSo)
    {
        Instance.Log($"{what} is {isSo}");
        return isSo;
    }

    bool CheckAdsInterstitialParams()
    {
        if (WhyNone() is not { } reason)
            return state switch
            {
                AdsLastGameState.Win => _info.ShowOnWin && Values.GetInt(WinsKey) >= _info.WinCount,
                AdsLastGameState.Lose => _info.ShowOnFail && Values.GetInt(LossesKey) >= _info.LoseCount,
                _ => false,
            };
        this.Log(reason);
        return false;
    }

    string WhyNone()
    {
        if (_info is null)
            return "InterstitialAdsParams is null!";
        if (Profile.GameLevel <= _info.ShowAfterLevel)
            return $"_info.ShowAfterLevel is {_info.ShowAfterLevel} and GameLevel {Profile.GameLevel}!";
        var registration = Profile.RegistrationDate;
        var now = TimeHelper.Now;
        var interval = _info.AfterRegistrationNoAdsInterval;
        if (!KeptPeriod.IsOver(registration, interval, now))
            return Invariant($"nowDateTime is {now}\nRegistrationDate is {registration}\n_info.AfterRegistrationNoAdsInterval is {interval} and diffInSeconds {(now - registration).TotalSeconds}!");
        if (!Segment.AdsEnabled || Segment.AdsEnableTime > now)
            return Invariant($"nowDateTime is {now}\nsegmentData.AdsEnabled is {Segment.AdsEnabled}\nsegmentData.AdsEnableTime is {Segment.AdsEnableTime}");
        return null;
    }
}
