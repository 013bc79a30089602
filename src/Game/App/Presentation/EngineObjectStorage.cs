/*
 * Keeps engine objects by key in a record and disposes of those it replaces, so whoever stores an
 * object leaves its lifetime to the storage.
 */
using System.Collections.Generic;
using Engine;

namespace Game.App;

public sealed class EngineObjectDictionary : Dictionary<string, EngineObject>;

/// <summary>Carries pictures from one scene to another.</summary>
public sealed class EngineObjectStorage : Record
{
    public EngineObjectDictionary m_Dictionary = [];

    /// <summary>Under its name.</summary>
    [Operation]
    public void AddObject(EngineObject thing)
    {
        if (thing != null)
            AddObject(thing.Name, thing);
    }

    /// <summary>What the key held before is destroyed.</summary>
    public void AddObject(string key, EngineObject thing)
    {
        // Storing the same object again under its key must not destroy it.
        if (m_Dictionary.TryGetValue(key, out var old) && !ReferenceEquals(old, thing))
            old?.DestroyNow();
        m_Dictionary[key] = thing;
    }

    public T TryGetObject<T>(string key, out T value) where T : EngineObject
    {
        // A missing key, another type and a destroyed object all give null.
        value = m_Dictionary.GetValueOrDefault(key) is T { IsDestroyed: false } found ? found : null;
        return value;
    }
}
