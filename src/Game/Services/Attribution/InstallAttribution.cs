using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Game.Shop;
using Testing.Extentions;

namespace Game.Services;

/// <summary>For a build that has such a service to fill in.</summary>
public sealed class InstallAttributionSettings : Record
{
    public string m_DevKey = "";
    public string m_AppID = "";

    public string DevKey => m_DevKey;
    public string AppID => m_AppID;
}

/// <summary>Starts the service, and notes in the profile where it says that the player came from.</summary>
public sealed class InstallAttributionAdapter : MobileAttributionAdapter, IAttributionListener
{
    public const string ORGANIC_MEDIA_SOURCE = "organic";

    public InstallAttributionSettings m_Settings = new();

    bool _initialized;

    public override void Initialize()
    {
        if (_initialized)
            return;
        _initialized = true;
        World.Outside.Attribution?.Start(m_Settings.DevKey, m_Settings.AppID, Utils.AttributionIsDebug, this);
    }

    public void OnConversionData(IReadOnlyDictionary<string, object> data)
    {
        var source = $"{data.GetValueOrDefault("af_status")}" == "Non-organic" ? $"{data.GetValueOrDefault("media_source")}" : "";
        Profile.SetConversionMediationSource(source == "" ? ORGANIC_MEDIA_SOURCE : source);
        DataManager<Repository>.Save();
    }

    public void OnAppOpenAttribution(IReadOnlyDictionary<string, object> data)
    {
        foreach (var key in data.Keys)
            EngineLog.Info($" attribution data key {key}");
        foreach (var value in data.Values)
            EngineLog.Info($" attribution data value {value}");
    }

    public void OnConversionDataFailed(string error) => EngineLog.Error($"didReceiveConversionDataWithError: {error}");
    public void OnAppOpenAttributionFailed(string error) => EngineLog.Error($"onAppOpenAttributionFailure: {error}");
}

public sealed class InstallAttributionTracker : MobileAttributionTracker
{
    public int[] m_TrackedRooms = [0, 1, 3, 5, 7, 9];
    public int[] m_TrackedLevels = [18, 41, 51, 80, 99, 285];

    public override string AttributionID => World.Current.Outside.Attribution?.Id ?? "";

    public override void TrackChamber(int i)
    {
        if (m_TrackedRooms.Contains(i))
            Send($"chamber_complete_{i + 1}");
    }

    public override void TrackLevel(int i)
    {
        if (m_TrackedLevels.Contains(i))
            Send($"level_complete_{i}");
    }

    public override void TrackInterstitial() => Send("af_ad_view", ("af_adrev_ad_type", "interstitial"));
    public override void TrackRewarded() => Send("af_ad_view", ("af_adrev_ad_type", "rewarded"));

    public override void TrackRevenue(IStoreProduct product) =>
        Send("af_purchase", ("af_revenue", Analytics.TextOf(product.LocalizedPrice)), ("af_currency", product.IsoCurrencyCode), ("af_content_id", product.Id));

    internal static void Send(string name, params (string, string)[] values) => World.Current.Outside.Attribution?.SendEvent(name, values.ToDictionary());
}
