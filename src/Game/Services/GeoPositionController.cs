using System;
using System.Collections;
using Engine;
using Game.Foundation;
using OvellPlugins.Patterns;

namespace Game.Services;

public class GeoPositionInfo : DefaultServerResponseJson<GeoPositionData>;

public class GeoPositionData
{
    public string ipNumber;
    public int ipVersion;
    public string ipAddress, countryName, countryCode, cityName, regionName, latitude, longitude;
}

/// <summary>Asks the service in which country the player is, and keeps that in the profile.</summary>
public class GeoPositionController : BehaviourSingleton<GeoPositionController>
{
    const string m_Url = "geoip";
    const int m_Timeout = 5;

    /// <summary>An answer came. Who subscribes later has to look at <see cref="IsInitialize"/>.</summary>
    public event Action OnInitialize;

    public GeoPositionInfo Info { get; private set; }
    public bool IsInitialize => Info is not null;

    /// <summary>Waits for the answer only while no country is known.</summary>
    public IEnumerator LoadGeoPositionInfo()
    {
        if (string.IsNullOrEmpty(Profile.CountryCode))
        {
            EngineLog.Info("[TEST LOG] Start Load Geo");
            yield return StartRoutine(UpdateInfo());
            yield break;
        }
        StartUpdateInfo();
        yield return null;
    }

    public void StartUpdateInfo() => StartRoutine(UpdateInfo());

    public IEnumerator UpdateInfo() => WebManager.RequestRoutine<GeoPositionInfo>(m_Url, m_Timeout, onComplete: Take);

    protected override void OnDisabled() => StopAllRoutines();

    void Take(GeoPositionInfo info, bool result, string error)
    {
        if (!result)
        {
            EngineLog.Warning(error);
            return;
        }
        Info = info;
        var country = Profile.CountryCode = info.data?.countryCode ?? "";
        Profile.SaveUnmarked();
        OnInitialize.Tell();
        EngineLog.Info($"[TEST LOG] Complete Load Geo [{country}]");
    }
}
