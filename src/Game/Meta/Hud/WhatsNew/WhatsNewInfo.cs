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
