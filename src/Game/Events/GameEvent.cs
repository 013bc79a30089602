using Engine;
using Rewards;

namespace Game.Events;

/// <summary>The rules by which an event begins and is completed.</summary>
public abstract class GameEvent : Record
{
    public abstract bool EventStartCondition();

    public abstract bool EventCompleteCondition();

    public abstract RewardCollection GetReward();

    /// <summary>False, and no reward, while it isn't complete.</summary>
    public virtual bool CompleteEvent(out RewardCollection reward)
    {
        reward = null;
        if (!EventCompleteCondition())
            return false;
        reward = GetReward();
        OnEventComplete();
        return true;
    }

    public abstract void OnEventComplete();

    public abstract bool TheEventIsInRestoring();
}
