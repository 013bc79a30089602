using System;
using System.Collections.Generic;
using Engine;

namespace GameCore;

/// <summary>A goal of the level that is played, with its progress.</summary>
public interface IWinCondition
{
    WinCondition Condition { get; }
    int Current { get; set; }
    int Remaining { get; }
    bool Completed { get; set; }

    /// <summary>Lowers the target by the number.</summary>
    void EditCount(int diff);
}

/// <summary>The goals of the level that is played.</summary>
public sealed class ConditionCalculator
{
    public List<IWinCondition> nodes = [];

    public bool AllCompleted => nodes.TrueForAll(static node => node.Completed);

    /// <summary>The share of all goals that is reached, 0 to 1.</summary>
    public float CompletePercent
    {
        get
        {
            float reached = 0, asked = 0;
            foreach (var node in nodes)
            {
                reached += node.Current;
                asked += node.Condition.count;
            }
            return asked == 0 ? 0 : reached / asked;
        }
    }

    /// <summary>The first goal with that key, or null.</summary>
    public IWinCondition Find(WinConditionKey key)
    {
        foreach (var node in nodes)
            if (node.Condition.Key == key)
                return node;
        return null;
    }

    /// <summary>Counts for the first goal with that key; a value below 1 changes its target instead.</summary>
    public void Progress(WinConditionKey key, int value)
    {
        var node = Find(key);
        if (node == null)
            EngineLog.Warning($"No goal asks for {key.type} {key.special}: its progress of {value} is left out.");
        else if (value >= 1)
            node.Current += value;
        else
            node.EditCount(value);
    }
}

/// <summary>A goal that nothing shows.</summary>
public sealed class WinConditionNode : IWinCondition
{
    public int current;
    public WinCondition condition;

    public WinConditionNode(WinCondition condition) => this.condition = condition;

    public WinCondition Condition { get => condition; set => condition = value; }
    public int Current { get => current; set => current = Math.Clamp(value, 0, condition.count); }
    public int Remaining => condition.count - current;
    public bool Completed { get => current >= condition.count; set { } }

    public void EditCount(int diff) { }
}
