using System.Numerics;

namespace Engine;

/// <summary>Changes one value of one thing. Numbers, vectors, rotations and colours all travel as four numbers.</summary>
sealed class RunningChange<T> : RunningTween
{
    T thing = default!;
    Func<T, Vector4>? read;
    Action<T, Vector4> write = null!;
    Way way = null!;
    double length;

    /// <param name="read">Null where the way knows its start.</param>
    internal static RunningChange<T> Start(T thing, float seconds, Func<T, Vector4>? read, Action<T, Vector4> write, Way way)
    {
        var change = Spare<RunningChange<T>>.Take();
        (change.thing, change.read, change.write, change.way, change.length) = (thing, read, write, way, Math.Max(seconds, 0));
        change.Enter();
        return change;
    }

    internal override void Leave()
    {
        base.Leave();
        way.Leave();
        (thing, read, write, way) = (default!, null, null!, null!);
        Spare<RunningChange<T>>.Give(this);
    }

    internal override double Length => length;

    private protected override void ReadStart() => way.Begin(read?.Invoke(thing));

    private protected override void Apply()
    {
        var (pass, time) = Split(Position);
        var progress = Eased(pass, time);
        if (LoopKind == LoopKind.Onward)
            progress += pass;
        try
        {
            write(thing, way.At(progress));
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, $"tween of {thing}");
            End();
        }
    }
}
