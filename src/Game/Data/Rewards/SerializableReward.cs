using System;
using Engine;

namespace Rewards;

/// <summary>A reward as it is stored and sent: the key of its kind, and the count.</summary>
[Serializable]
public class SerializableReward : IGameContent
{
    public string m_key;
    public int m_count;

    public SerializableReward() { }
    public SerializableReward(string key, int count) => (m_key, m_count) = (key, count);

    public string Key => m_key;
    public Sprite Icon => null;
    public int Count => m_count;

    public static SerializableReward Create<T>(int count) where T : Reward => new(Reward.TypeToKey<T>(), count);

    public string GetCountLabel() => "Not implemented";

    /// <summary>False for a key that names no kind.</summary>
    public bool TryDeserialize(out Reward reward)
    {
        reward = Reward.GetRewardType(m_key, out var type) ? Reward.Create(type, RewardsIconAsset.IconOf(m_key), m_count) : null;
        return reward is not null;
    }
}
