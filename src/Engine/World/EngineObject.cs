using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>
/// Everything that has a name and can be destroyed: scene objects, components, pictures, records.
/// A destroyed one equals null, while its plain fields stay readable.
/// </summary>
public abstract class EngineObject
{
    static int lastId;

    string name = "";

    public int InstanceId { get; } = Interlocked.Increment(ref lastId);

    public virtual string Name
    {
        get => name;
        set => name = value ?? "";
    }

    /// <summary>True once the object is gone. Usually asked as <c>thing == null</c>, or by <see cref="Alive.Is"/> behind an interface.</summary>
    public bool IsDestroyed { get; private protected set; }

    /// <summary>Ends the object: it and every reference to it count as missing from now on.</summary>
    public virtual void DestroyNow() => IsDestroyed = true;

    public override string ToString() => $"{Name} ({GetType().Name})";
    public override bool Equals(object? other) => ReferenceEquals(this, other);
    public override int GetHashCode() => InstanceId;

    public static bool operator ==(EngineObject? a, EngineObject? b) =>
        ReferenceEquals(a, b) || (a is null || a.IsDestroyed) && (b is null || b.IsDestroyed);

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);
}

public static class Alive
{
    /// <summary>Whether the reference is set and, if it is an engine object, still lives; also behind an interface.</summary>
    public static bool Is([NotNullWhen(true)] object? thing) => thing is not (null or EngineObject { IsDestroyed: true });

    /// <summary>The object, or a real null once it is gone: only <c>==</c> sees that by itself, <c>?.</c> and <c>??</c> don't.</summary>
    public static T? IfAlive<T>(this T? thing) where T : class => Is(thing) ? thing : null;
}
