using System.Collections;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using GlobalExtentions.Arrays;
using RorirIzido.Extentions.Coroutines;

namespace Meta.Pool;

/// <summary>
/// A pool that is set up in content. As a collection it shows its idle items; the one that has been idle longest goes out
/// first.
/// </summary>
[Stored]
public class BehaviourPool<T> : IReadOnlyCollection<T> where T : Component, IPoolObject
{
    public T m_Template;

    /// <summary>One item more than this is made ahead.</summary>
    public int m_Preload;

    /// <summary>Makes them ahead one a frame.</summary>
    public bool m_Async;

    readonly List<T> m_Pool = [];

    public BehaviourPool() { }

    public BehaviourPool(T template, int preload = 0, bool async = false) => (m_Template, m_Preload, m_Async) = (template, preload, async);

    public int Count => m_Pool.Count;

    public T this[int index]
    {
        get
        {
            if (m_Pool.ValidateIndex(index))
                return m_Pool[index];
            EngineLog.Error($"Net objecta s index {index}.");
            return null;
        }
    }

    public bool HasTemplate() => m_Template != null;

    public void SetTemplate(T template) => m_Template = template;

    /// <summary>Makes items ahead; each further call makes one more.</summary>
    public void Preload(Transform parent = null)
    {
        var steps = MakeAhead(parent);
        if (m_Async)
            Coroutines.Play(steps);
        else
            while (steps.MoveNext())
            { }
    }

    public T Spawn(Transform parent = null) => Spawn(m_Template.Transform.Position, m_Template.Transform.Rotation, parent);

    public T Spawn(Vector3 position, Quaternion rotation, Transform parent)
    {
        var item = Take(position, rotation, parent);
        item.SceneObject.Active = true;
        item.Activate(TakeBack);
        return item;
    }

    public IEnumerator<T> GetEnumerator() => m_Pool.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    IEnumerator MakeAhead(Transform parent)
    {
        do
        {
            var item = Copy(m_Template.Transform.Position, m_Template.Transform.Rotation, null);
            item.SceneObject.Active = false;
            item.SceneObject.SetParent(ObjectOf(parent));
            m_Pool.Add(item);
            yield return null;
        }
        while (--m_Preload >= 0);
    }

    T Take(Vector3 position, Quaternion rotation, Transform parent)
    {
        m_Pool.RemoveAll(static item => item == null);
        if (m_Pool.Count == 0)
            return Copy(position, rotation, parent);

        var item = m_Pool[0];
        m_Pool.RemoveAt(0);
        item.Transform.Position = position;
        item.Transform.Rotation = rotation;
        item.SceneObject.SetParent(ObjectOf(parent));
        return item;
    }

    T Copy(Vector3 position, Quaternion rotation, Transform parent) =>
        m_Template.SceneObject.Clone(position, rotation, ObjectOf(parent)).Get<T>();

    void TakeBack(IPoolObject target)
    {
        var item = (T)target;
        item.SceneObject.Active = false;
        m_Pool.Add(item);
    }

    static SceneObject ObjectOf(Transform parent) => parent == null ? null : parent.SceneObject;
}
