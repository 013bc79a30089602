/*
 * Offers m_Reward for a level if, at Initialize, all conditions hold and the bird waits for feed.
 * The answer is kept in isActive, so a later change of status counts only at the next Initialize.
 */
using System.Collections.Generic;
using DataManagement;
using Game.Events;
using GameCore;
using Meta.Story;
using Rewards;

namespace Velmora.BirdCollect;

/// <summary>While the bird is hungry, a won level brings feed.</summary>
public sealed class BirdCollectionGameEventController : GameEventController
{
    public Reward m_Reward;
    public List<ICondition> m_ConditionFeed = [];

    bool isActive;

    public override RewardCollection Rewards { get; set; }
    public override bool EventIsActive => isActive;

    public override void Initialize(ImagineTable table, List<Module> modules)
    {
        isActive = m_ConditionFeed.TrueForAll(condition => condition.IsValid()) && BirdCollectionHandler.BirdEventData.BirdStatus == BirdStatus.WaitFeed;
        if (isActive)
            Rewards = new() { m_Rewards = [m_Reward] };
    }

    public override RewardCollection GetCollection()
    {
        // The collection made in Initialize holds this same object, so it is handed out with a
        // count of one.
        m_Reward.Count = 1;
        return Rewards;
    }

    public override void AppendEventProgress(int progress) { }
    public override int GetAttributeIndex() => 0;
}
