using System;
using System.Collections.Generic;
using Engine;

namespace DataManagement;

/// <summary>How an event stands.</summary>
public enum EventStatement
{
    NotAvailable = 0,

    /// <summary>It has a date and hasn't begun.</summary>
    InCooldown = 1,

    InProgress = 2,
    Completed = 3,

    /// <summary>It ended before the player had finished.</summary>
    Wasted = 4,
}

/// <summary>What the player has reached in one event.</summary>
[Serializable]
public abstract class EventData;

/// <summary>The records of all events, each made when it is first asked for.</summary>
[Serializable]
public class EventDataManager : DataManager<EventDataManager>
{
    public Dictionary<Type, EventData> m_Events = new() { [typeof(SpecialRoomEventData)] = new SpecialRoomEventData() };

    public EventDataManager() { }
    public EventDataManager(FieldDataRepository repository) : base(repository) { }

    public T GetEvent<T>() where T : EventData, new()
    {
        if (!TryGetEvent<T>(out var record))
            m_Events[typeof(T)] = record = new T();
        return record;
    }

    /// <summary>Null for a type that is no event's record.</summary>
    public EventData GetEvent(Type type)
    {
        if (m_Events.TryGetValue(type, out var record))
            return record;
        if (!type.IsSubclassOf(typeof(EventData)))
        {
            EngineLog.Error($"{type} is no event record!");
            return null;
        }
        return m_Events[type] = (EventData)Activator.CreateInstance(type);
    }

    /// <summary>Makes none.</summary>
    public bool TryGetEvent<T>(out T record) where T : EventData
    {
        record = m_Events.GetValueOrDefault(typeof(T)) as T;
        return record is not null;
    }

    public void DeleteEvent<T>() where T : EventData => m_Events.Remove(typeof(T));

    public override int[] ComparstionValues() => [m_Events.Count, GetEvent<SpecialRoomEventData>().m_EventIndex];
}
