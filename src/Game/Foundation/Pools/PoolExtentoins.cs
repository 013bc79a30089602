using System.Numerics;
using Engine;
using RorirIzido;

namespace GlobalExtentions;

public static class PoolExtentoins
{
    /// <summary>
    /// Makes a pause, to be played by the caller, after which the object goes back to the pool of its kind. Nothing for a
    /// missing object.
    /// </summary>
    public static CTween DespawnTween<T>(this T obj, string name, float delay) where T : Component =>
        obj == null ? null : CTween.DelayCall(delay, () =>
        {
            if (Pool<T>.HasInstance)
                Pool<T>.Instance.Despawn(name, obj);
        });

    /// <summary>Takes an object from the pool and gives it back after a time.</summary>
    public static T TemporalSpawn<T>(this IPool<T> pool, string name, float delay, Vector3? position = null, Quaternion? quaternion = null) where T : Component
    {
        var spawned = pool.Spawn(name, position ?? Vector3.Zero, quaternion ?? Quaternion.Identity);
        spawned.DespawnTween(name, delay)?.Play();
        return spawned;
    }
}
