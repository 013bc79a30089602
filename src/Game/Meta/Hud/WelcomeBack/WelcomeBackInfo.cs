using System.Collections.Generic;
using System.Text.Json.Serialization;
using Engine;
using Game.Services;

namespace Velmora.WelcomeBack;

public interface IWelcomeBackInfo : ILiveOpsParams
{
    /// <summary>Counts only while the player's profile knows no such time.</summary>
    int DelayInSeconds { get; }

    Dictionary<string, int> Rewards { get; }
}

/// <summary>The gift for a player who was away for long, as the service tells it.</summary>
public class WelcomeBackInfo : IWelcomeBackInfo
{
    [JsonPropertyName("delay_in_seconds")] public int DelayInSeconds { get; set; }
    [JsonPropertyName("rewards")] public Dictionary<string, int> Rewards { get; set; }

    public bool Validate() => true;
}

/// <summary>The same as the game brings it along.</summary>
[Stored]
public class DefaultWelcomeBackInfo : IWelcomeBackInfo
{
    public int _delayInSeconds = WelcomeBackRewardPresenter.DefaultDelay;
    public Dictionary<string, int> m_Rewards = [];

    public int DelayInSeconds => _delayInSeconds;
    public Dictionary<string, int> Rewards => m_Rewards;

    public bool Validate() => m_Rewards.Count > 0 && _delayInSeconds > 0;
}
