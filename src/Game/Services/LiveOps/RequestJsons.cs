using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Game.Services;

/// <summary>The body of a request for live-ops parameters: who asks, and what the game knows about them.</summary>
public interface IRequestJson
{
    void SetJsonProperty(string key, object value);
}

public class UserParamsJson : IRequestJson
{
    [JsonPropertyOrder(-1)] public Dictionary<string, object> m_Parameters = [];

    public void SetJsonProperty(string key, object value) => m_Parameters[key] = value;
}

public class LiveOpsRequestJson(string playerId, string attributionId) : UserParamsJson
{
    public string m_PlayerId = playerId;
    public string m_ApsFlyerId = attributionId;
}

/// <summary>The older form, with its properties in a list.</summary>
public class LiveOpsRequestJsonLegacy(string playerId, string attributionId) : IRequestJson
{
    public record struct Parameter(string key, object value);

    public string m_PlayerId = playerId;
    public string m_ApsFlyerId = attributionId;
    public List<Parameter> m_Parameters;

    public virtual void SetJsonProperty(string key, object value)
    {
        var index = (m_Parameters ??= []).FindIndex(parameter => parameter.key == key);
        if (index < 0)
            m_Parameters.Add(new(key, value));
        else
            m_Parameters[index] = new(key, value);
    }
}

/// <summary>Lists a property as often as it was set.</summary>
public class OrvixLiveOpsRequestJson(string playerId, string attributionId) : LiveOpsRequestJsonLegacy(playerId, attributionId)
{
    public override void SetJsonProperty(string key, object value) => (m_Parameters ??= []).Add(new(key, value));
}

public class VelmLiveOpsRequestJsonLegacy(string playerId = null, string attributionId = null) : LiveOpsRequestJsonLegacy(playerId, attributionId);
