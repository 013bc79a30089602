/*
 * Keeps one list of components whose start callback is due and one of those called each frame.
 * Component.SetRunning feeds both through Track; Advance runs the due starts, then the frame
 * callbacks in tracking order. Each loop fixes its count beforehand, since callbacks may track
 * further components meanwhile.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>Starts new components and runs the per-frame callbacks, only of those types that have one.</summary>
sealed class Callbacks
{
    static readonly ConcurrentDictionary<Type, (bool Starts, bool Frames)> kinds = [];

    readonly List<Component> toStart = [];
    readonly List<Component?> framed = [];
    int gaps;

    public void Track(Component component, bool running)
    {
        var (starts, frames) = kinds.GetOrAdd(component.GetType(), static type =>
            (Overrides(type, nameof(Component.OnStarted)), Overrides(type, nameof(Component.OnFrame))));
        if (running)
        {
            if (!component.IsStarted)
            {
                if (starts)
                    toStart.Add(component);
                else
                    component.IsStarted = true;
            }
            if (frames)
                framed.Add(component);
        }
        else if (frames && framed.IndexOf(component) is >= 0 and var index)
        {
            // Advance may be walking the list, so a gap keeps the other indexes in place until its
            // loop ends.
            framed[index] = null;
            gaps++;
        }
    }

    public void Advance()
    {
        // What is created by a start callback starts in the next frame.
        var count = toStart.Count;
        for (var i = 0; i < count; i++)
        {
            var component = toStart[i];
            // Switched off and on before its start, a component is listed twice; only the first
            // entry starts it.
            if (component.IsStarted || !component.IsRunning)
                continue;
            // Set first, so that switching off and on inside OnStarted doesn't queue it again.
            component.IsStarted = true;
            Guard.Run(component, static c => c.OnStarted());
        }
        toStart.RemoveRange(0, count);

        count = framed.Count;
        for (var i = 0; i < count; i++)
            if (framed[i] is { IsStarted: true } component)
                Guard.Run(component, static c => c.OnFrame());
        if (gaps > 0)
        {
            framed.RemoveAll(static component => component is null);
            gaps = 0;
        }
    }

    /// <summary>
    /// An override inherited from a class in between counts too.
    /// </summary>
    static bool Overrides(Type type, string callback) =>
        type.GetMethod(callback, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, Type.EmptyTypes)!
            .DeclaringType != typeof(Component);
}
