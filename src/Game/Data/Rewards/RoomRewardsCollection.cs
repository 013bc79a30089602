using System;
using System.Collections.Generic;

namespace Rewards;

/// <summary>Why a room gives rewards.</summary>
public enum RewardReason { ROOM_INTERIM_REWARDS = 0, ROOM_COMPLETE = 1 }

/// <summary>The rewards of one stage of a room.</summary>
[Serializable]
public class SerializableRewardContainer
{
    /// <summary>The progress that brings the player there.</summary>
    public int lvl;

    public bool isRecived;
    public List<SerializableReward> m_stageReward = [];

    public RewardCollection Rewards => GetRewardsCollection();

    public RewardCollection GetRewardsCollection() => SerializableRewardCollection.Deserialize(m_stageReward);
}

/// <summary>The stages of a room.</summary>
[Serializable]
public class RoomRewardsCollection
{
    public List<SerializableRewardContainer> roomRewards = [];

    public int Count => roomRewards.Count;

    public SerializableRewardContainer GetRewardsContainer(int index) => roomRewards[index];
}
