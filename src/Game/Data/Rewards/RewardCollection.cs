using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Rewards;

/// <summary>Rewards in an order, of which those of one kind add up.</summary>
public class RewardCollection : Record, IEnumerable<Reward>
{
    public List<Reward> m_Rewards = [];

    public int Count => m_Rewards?.Count ?? 0;

    /// <summary>Null outside the list.</summary>
    public Reward this[int index] => (uint)index < Count ? m_Rewards[index] : null;

    public bool TryGetReward<T>(out T reward) where T : Reward
    {
        reward = m_Rewards?.OfType<T>().FirstOrDefault();
        return reward is not null;
    }

    /// <summary>Adds the count to the first reward of the same kind; without one, the reward itself joins.</summary>
    public virtual void Merge(Reward other)
    {
        if (!m_Rewards.Exists(reward => reward.Merge(other)))
            m_Rewards.Add(other);
    }

    public void Merge(RewardCollection other)
    {
        foreach (var reward in other?.m_Rewards.ToArray() ?? [])
            Merge(reward);
    }

    /// <summary>Holds copies of the rewards.</summary>
    public static RewardCollection Create(IEnumerable<Reward> rewards) => new() { m_Rewards = [.. rewards.Select(reward => reward.Clone())] };

    public IEnumerable<IRewardPreviewInfo> GetPreviews() => m_Rewards;

    public IEnumerator<Reward> GetEnumerator() => m_Rewards.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
