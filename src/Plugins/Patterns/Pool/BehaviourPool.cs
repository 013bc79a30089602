/*
 * Joins a factory of template copies to an inner Pool, which keeps the idle items. The
 * constructors narrow down from a sample to a loader to a factory, and Get and Return go straight
 * to the inner pool.
 */
using Engine;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory;
using OvellPlugins.Patterns.Factory.Scene;

namespace OvellPlugins.Patterns.Pool;

/// <summary>A pool of copies of a template, whose objects are active only while they are in use.</summary>
public class BehaviourPool<T> : IPool<T> where T : class
{
    readonly Pool<T> _pool;

    public BehaviourPool(T sample, Transform parent, bool async = false) : this(new DefaultContentLoader(sample), parent, async) { }

    public BehaviourPool(IContentLoader contentLoader, Transform parent, bool async = false) : this(new BehaviourFactory<T>(contentLoader, parent), async) { }

    /// <summary>
    /// With async, Get gives null if no item is idle and the new copy doesn't arrive during the
    /// call.
    /// </summary>
    public BehaviourPool(IFactory<T> objectFactory, bool async = false) =>
        _pool = async ? new(objectFactory.CreateAsync, Activate) : new(objectFactory.Create, Activate);

    public virtual T Get() => _pool.Get();
    public virtual void Return(T item) => _pool.Return(item);

    static void Activate(T item, bool active)
    {
        // An item that is not a Component goes in and out without being switched.
        if (item is Component part)
            part.SceneObject.Active = active;
    }
}
