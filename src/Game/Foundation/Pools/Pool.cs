using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using OvellPlugins.Patterns.Pool;

namespace GlobalExtentions;

public interface IPool
{
    /// <summary>Puts an item of the first name at the origin.</summary>
    void Spawn();
}

public interface IPool<T> : IPool where T : Component
{
    T Spawn(string poolName);
    T Spawn(string poolName, Vector3 position);
    T Spawn(string poolName, Vector3 position, Quaternion rotation);
    void Despawn(string poolName, T obj);

    /// <summary>Keeps a template under a name; false when the name is taken.</summary>
    bool Add(string key, T value);
}

/// <summary>
/// The game's one pool of a kind of component: copies of templates, by name, all below one container object. Whoever needs
/// it takes <see cref="Instance"/>, and makes it when there is none.
/// </summary>
public class Pool<T> : IPool<T> where T : Component
{
    static Pool<T> registered;

    protected readonly Dictionary<string, T> allObjects = [];
    protected PoolInfo containerInfo;

    readonly Dictionary<string, IdleItems<T>> poolList = [];
    readonly bool dontDestroyOnLoad;

    static Pool() => World.OnNewWorld(RemovePool);

    /// <summary>A second pool of a kind is an error and gives nothing, unless the first one's scene is gone.</summary>
    public Pool(bool dontDestroyOnLoad = false)
    {
        this.dontDestroyOnLoad = dontDestroyOnLoad;
        if (registered?.containerInfo != null)
        {
            EngineLog.Error($"Пул типа {typeof(T).FullName} уже существует!");
            return;
        }
        registered = this;
        MakeContainer();
    }

    public static bool HasInstance => registered is not null;

    /// <summary>Nothing, and a warning, when there is none.</summary>
    public static Pool<T> Instance => Type(typeof(T));

    /// <inheritdoc cref="Instance"/>
    public static Pool<T> Type(Type type)
    {
        if (HasInstance && type == typeof(T))
            return registered;
        EngineLog.Warning($"Пула для объектов типа {type.FullName} не существует!");
        return null;
    }

    /// <summary>Forgets the pool, so that another can be made. Its items stay.</summary>
    public static void RemovePool() => registered = null;

    public bool HasKey(string key) => allObjects.ContainsKey(key);

    public virtual bool Add(string key, T value) => allObjects.TryAdd(key, value);

    public virtual T Spawn(string poolName) => Spawn(poolName, Vector3.Zero);

    public virtual T Spawn(string poolName, Vector3 position) => Spawn(poolName, position, Quaternion.Identity);

    public virtual T Spawn(string poolName, Vector3 position, Quaternion rotation)
    {
        if (!allObjects.TryGetValue(poolName, out var template))
        {
            EngineLog.Error($"Объекта с именем {poolName} не существует");
            return null;
        }
        if (!HasContainer())
            return null;

        if (!IdleOf(poolName).TryTake(out var item))
            return Copy(template, position, rotation);
        item.Transform.Position = position;
        item.Transform.Rotation = rotation;
        item.SceneObject.Active = true;
        return item;
    }

    public virtual void Spawn() => Spawn(allObjects.Keys.First());

    public virtual void Despawn(string poolName, T obj)
    {
        if (obj == null)
        {
            EngineLog.Error($"{poolName} не может отключить объект {obj}");
            return;
        }
        if (!IdleOf(poolName).Add(obj))
            return;
        obj.SceneObject.Active = false;
        if (HasContainer())
            obj.SceneObject.SetParent(containerInfo.SceneObject);
    }

    T Copy(T template, Vector3 position, Quaternion rotation)
    {
        var copy = template.SceneObject.Clone(position, rotation, containerInfo.SceneObject);
        copy.Name = template.Name;
        copy.Active = true;
        return copy.Get<T>();
    }

    IdleItems<T> IdleOf(string poolName)
    {
        if (!poolList.TryGetValue(poolName, out var idle))
        {
            idle = new();
            poolList.Add(poolName, idle);
        }
        return idle;
    }

    // The container may have gone with its scene while the pool is still in use.
    bool HasContainer()
    {
        if (containerInfo is { IsDestroyed: true })
            MakeContainer();
        return containerInfo != null;
    }

    void MakeContainer()
    {
        containerInfo = World.Current.Create($"Pool of {typeof(T).Name} info").Add<PoolInfo>();
        containerInfo.Init(dontDestroyOnLoad);
    }
}
