using System.Collections.Generic;
using System.Text.Json.Serialization;
using Game.Services;

namespace Velmora.WhatsNew;

public interface IWhatNewInfo : ILiveOpsParams
{
    string NewVersionNumber { get; }

    /// <summary>The key of a general text.</summary>
    string NewVersionNewsText { get; }

    int MinLevel { get; }
    Dictionary<string, int> NewVersionRewards { get; }
}

/// <summary>The news of one version of the game, and its gift.</summary>
public class WhatsNewInfo : IWhatNewInfo
{
    [JsonPropertyName("version")] public string NewVersionNumber { get; set; }
    [JsonPropertyName("text_id")] public string NewVersionNewsText { get; set; }
    [JsonPropertyName("min_level")] public int MinLevel { get; set; } = 3;
    [JsonPropertyName("reward")] public Dictionary<string, int> NewVersionRewards { get; set; }

    public bool Validate() => !string.IsNullOrEmpty(NewVersionNewsText);
}

public interface IWhatsNewVersionLog
{
    Game.App.ApplicationInfoType Platform { get; }
    string PlatformValue { get; }
    string NewVersionNumber { get; }
    string NewVersionNewsText { get; }
    Dictionary<string, int> NewVersionRewards { get; }
}

/// <summary>The news of a version on one platform, or from one store, for a service that keeps such a log.</summary>
public class WhatsNewVersionLog : IWhatsNewVersionLog
{
    [JsonPropertyName("app_type")] public Game.App.ApplicationInfoType Platform { get; set; }
    [JsonPropertyName("app_type_value")] public string PlatformValue { get; set; }
    [JsonPropertyName("version_number")] public string NewVersionNumber { get; set; }
    [JsonPropertyName("news_text")] public string NewVersionNewsText { get; set; }
    [JsonPropertyName("rewards")] public Dictionary<string, int> NewVersionRewards { get; set; }
}
