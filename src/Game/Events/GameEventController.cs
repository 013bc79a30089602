using System.Collections.Generic;
using Engine;
using GameCore;
using Rewards;
using RorirIzido;

namespace Game.Events;

/// <summary>What a live event does within a level. The level calls it at fixed moments; one that isn't active is only initialized.</summary>
public abstract class GameEventController : Component
{
    /// <summary>What the event adds to a won level.</summary>
    public abstract RewardCollection Rewards { get; set; }

    /// <summary>Asked on a win, after the progress was added.</summary>
    public virtual RewardCollection GetCollection() => Rewards;

    public abstract bool EventIsActive { get; }

    /// <summary>The logic board stands, its views don't yet.</summary>
    public abstract void Initialize(ImagineTable table, List<Module> modules);

    /// <summary>Before the first move. True lets the player wait for the animation.</summary>
    public virtual bool DoSomethingWithTable(RealTable table, out Tween tween)
    {
        tween = default;
        return false;
    }

    /// <summary>A level is won. What this changes reaches the disk together with the win.</summary>
    public abstract void AppendEventProgress(int progress);

    public virtual void DiscardProgressOnLose(bool spendLive) { }

    // Each gives null for none.

    public virtual CTween OpenEventTween() => null;

    /// <summary>Plays in the reward window, once the rewards are shown.</summary>
    public virtual CTween EarnRewardQueueTween() => null;

    public virtual CTween EarnRewardGroupTween() => null;

    /// <summary>Plays while the reward window closes.</summary>
    public virtual CTween CloseEventTween() => null;

    public virtual CTween BeforeFinishTween() => null;

    /// <summary>A collapse took so many of the event's collectables.</summary>
    public virtual void EarnEventCurrency(int value) { }

    /// <summary>Which look the event's collectables have.</summary>
    public virtual int GetAttributeIndex() => -1;

    public void UpdateEventStatementOnWin(int progress)
    {
        if (EventIsActive)
            AppendEventProgress(progress);
    }

    public void UpdateEventStatementOnLose(bool spendLive)
    {
        if (EventIsActive)
            DiscardProgressOnLose(spendLive);
    }
}
