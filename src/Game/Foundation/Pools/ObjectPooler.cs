using System.Collections.Generic;
using Engine;
using OvellPlugins.Patterns.Pool;

namespace Game.Foundation;

/// <summary>Copies of one template, some of them made ahead. They are handed out inactive.</summary>
public class ObjectPooler<T> where T : Component
{
    protected readonly HashSet<T> m_Instances = [];
    protected readonly T m_Prefab;

    readonly IdleItems<T> idle = new();

    public ObjectPooler(int count, T prefab)
    {
        m_Prefab = prefab;
        for (var i = 0; i < count; i++)
            idle.Add(CreateNew());
    }

    public T GetNew() => idle.TryTake(out var item) ? item : CreateNew();

    public void Free(T obj)
    {
        if (!m_Instances.Contains(obj))
        {
            EngineLog.Error($"{obj} doesn't come from this pool of {m_Prefab}");
            return;
        }
        idle.Add(obj);
        obj.SceneObject.Active = false;
    }

    T CreateNew()
    {
        var copy = m_Prefab.SceneObject.Clone();
        copy.Active = false;
        var item = copy.Get<T>();
        m_Instances.Add(item);
        return item;
    }
}
