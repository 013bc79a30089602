using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A recorded movement: values of an object, and of those below it, over time; with events.</summary>
public sealed class Clip : Record
{
    /// <summary>Seconds.</summary>
    public float Length;

    public ClipTrack[] Tracks = [];

    /// <summary>In order of time.</summary>
    public ClipEvent[] Events = [];

    readonly ConditionalWeakTable<SceneObject, BoundTrack[]> bound = [];

    public Clip() { }

    public Clip(string name, float length, params ClipTrack[] tracks)
    {
        Name = name;
        Length = length;
        Tracks = tracks;
    }

    /// <summary>Poses the object as the clip is at that time; it plays nothing and raises no event.</summary>
    public void Pose(SceneObject target, float time)
    {
        time = Math.Clamp(time, 0, Length);
        if (!bound.TryGetValue(target, out var tracks))
        {
            tracks = Bind(target);
            bound.Add(target, tracks);
        }
        foreach (var track in tracks)
            track.Set(time);
    }

    /// <summary>Raises the events after one time up to another, that one included.</summary>
    internal void RaiseEvents(SceneObject target, float after, float upTo)
    {
        foreach (var happening in Events)
            if (happening.Time > after && happening.Time <= upTo)
                happening.Raise(target);
    }

    BoundTrack[] Bind(SceneObject target)
    {
        var found = new List<BoundTrack>(Tracks.Length);
        foreach (var track in Tracks)
            if (track.Bind(target) is { } one)
                found.Add(one);
            else
                EngineLog.Warning($"Clip {Name}: {target} has no {track}");
        return [.. found];
    }
}

/// <summary>Something that happens at one time of a clip: a call of the components on the object that it plays on.</summary>
public sealed class ClipEvent
{
    public float Time;

    /// <summary>The operation that is called on every component that has it, with the one of the values below that it takes.</summary>
    public string Function = "";

    public int Int;
    public float Float;
    public string Text = "";
    public EngineObject? Object;

    public ClipEvent() { }

    public ClipEvent(float time, string function)
    {
        Time = time;
        Function = function;
    }

    public void Raise(SceneObject target)
    {
        var isHeard = false;
        // The called ones may add or remove components.
        foreach (var component in target.ComponentList.ToArray())
        {
            if (Array.Find(component.GetType().GetMethods(), IsCalled) is not { } method)
                continue;
            isHeard = true;
            Guard.Run($"clip event {Function} on {component}", () =>
                method.Invoke(component, method.GetParameters() is [var parameter] ? [ValueFor(parameter.ParameterType)] : null));
        }
        if (!isHeard)
            EngineLog.Warning($"Clip event {Function}: no component of {target} has such a method marked [Operation]");
    }

    bool IsCalled(MethodInfo method) => method.Name == Function && method.GetParameters().Length <= 1 && Binding.IsOperation(method);

    object? ValueFor(Type type) =>
        type == typeof(int) ? Int : type == typeof(float) ? Float : type == typeof(string) ? Text : Object;
}
