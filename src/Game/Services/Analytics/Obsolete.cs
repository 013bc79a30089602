using System.Collections.Generic;
using Engine;

namespace Game.Services;

// What older content may still be bound to. None of it sends anything.

public sealed class AnalyticsParametersDictionary : Dictionary<string, string>;

[Stored]
public sealed class AnalyticsEventInfo
{
    public string m_EventKey = "";
    public AnalyticsParametersDictionary m_Parameters = [];

    public string EventKey => m_EventKey;
    public AnalyticsParametersDictionary Parameters => m_Parameters;
}

public abstract class AnalyticsContainerObject : Record
{
    public AnalyticsEvent m_AnalyticsEvent = new();

    string Warning => $"[AnalyticsContainerObject]: Try to use Obsolete object [{this}]!\n";

    public abstract bool TryGetEvent(int index, out AnalyticsEventInfo info);

    [Operation]
    public void SendAnalyticsFor(int index) =>
        EngineLog.Warning($"{Warning}Fired event index: [{index}];\nEvent key: [{(TryGetEvent(index, out var info) ? info.EventKey : "Unknown")}];");

    public void SendAnalyticsFor(string key, Dictionary<string, object> parameters) => EngineLog.Warning($"{Warning}Event key: [{key}];");
}

public sealed class GameStartAnalyticsContainerObject : AnalyticsContainerObject
{
    public string m_EventKey = "TutorialStart";
    public string m_ParameterKey = "tutorial_n";
    public List<string> m_ParametersValues = [];

    public override bool TryGetEvent(int index, out AnalyticsEventInfo info)
    {
        info = null;
        return false;
    }
}

public sealed class EventAnalyticsAdLogger : Record
{
    [Operation]
    public void InterstitialCallback() => EngineLog.Warning("An interstitial advert was reported on the legacy way of event analytics.");

    [Operation]
    public void RewardCallback() => EngineLog.Warning("A rewarded advert was reported on the legacy way of event analytics.");
}
