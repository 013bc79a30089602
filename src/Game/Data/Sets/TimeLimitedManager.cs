using System;
using System.Collections.Generic;
using Game.Foundation;

namespace Velmora;

/// <summary>Something that is unlimited for a while, such as a booster.</summary>
public interface ITimeLimitedItem
{
    string Name { get; }

    /// <summary>The end has moved.</summary>
    event Action OnChangeStatus;

    /// <summary>False when no time is left.</summary>
    bool TryGetItemDuration(out TimeSpan time);

    void AppendDuration(TimeSpan time);
    bool IsInfinite();
}

[Serializable]
public class SimpleTimeLimitedItem : ITimeLimitedItem
{
    string m_Name;
    DateTime m_EndingInfinityDateTime;
    KeptPeriod m_Period;

    public SimpleTimeLimitedItem(string name) => m_Name = name;

    [field: NonSerialized] public event Action OnChangeStatus;

    public string Name => m_Name;

    public bool TryGetItemDuration(out TimeSpan time)
    {
        time = m_Period.TimeLeft(m_EndingInfinityDateTime);
        return time > TimeSpan.Zero;
    }

    public void AppendDuration(TimeSpan time)
    {
        m_EndingInfinityDateTime = m_Period.Extend(m_EndingInfinityDateTime, time);
        OnChangeStatus.Tell();
    }

    public bool IsInfinite() => TryGetItemDuration(out _);
}

/// <summary>What is unlimited for a while, by name.</summary>
[Serializable]
public class TimeLimitedManager
{
    [Serializable]
    public class DictionaryTimeLimitedItem : Dictionary<string, ITimeLimitedItem>;

    Dictionary<string, ITimeLimitedItem> m_ManagedLimitedTimeItems = [];

    public bool TryGetItem(string name, out ITimeLimitedItem item) => m_ManagedLimitedTimeItems.TryGetValue(name, out item);

    /// <summary>An item of a known name only gives its time to the one that is there.</summary>
    public void AddItem(ITimeLimitedItem item)
    {
        if (!TryGetItem(item.Name, out var held))
            m_ManagedLimitedTimeItems.Add(item.Name, item);
        else if (item.TryGetItemDuration(out var time))
            held.AppendDuration(time);
    }
}
