using System.Collections.Generic;
using Engine;

namespace OvellPlugins.Patterns.Pool;

/// <summary>What a pool holds ready: the item that came back last goes out first. Items destroyed meanwhile never go out.</summary>
public sealed class IdleItems<T>
{
    readonly Stack<T> items = [];

    /// <summary>False when the item is here already: a second return must not hand it out twice.</summary>
    public bool Add(T item)
    {
        if (items.Contains(item))
            return false;
        items.Push(item);
        return true;
    }

    public bool TryTake(out T item)
    {
        while (items.TryPop(out item))
            if (Alive.Is(item))
                return true;
        return false;
    }
}
