using System;
using Engine;

namespace Game.Foundation;

/// <summary>
/// Raises events whose listeners must not hold up who raises them: what the player earns and pays has to be finished and saved.
/// An error is reported, and the next listener runs.
/// </summary>
public static class Listeners
{
    public static void Tell(this Action listeners) => ForEach(listeners, listener => listener());
    public static void Tell<T>(this Action<T> listeners, T news) => ForEach(listeners, listener => listener(news));
    public static void Tell<T1, T2>(this Action<T1, T2> listeners, T1 first, T2 second) => ForEach(listeners, listener => listener(first, second));

    static void ForEach<TListener>(TListener listeners, Action<TListener> tell) where TListener : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            Guard.Run(listener, tell);
    }
}
