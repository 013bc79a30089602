using System.Numerics;

namespace Engine;

/// <summary>Changes one value of one thing. Numbers, vectors, rotations and colours all travel as four numbers.</summary>
/// <param name="read">Null where the way knows its start.</param>
sealed class RunningChange<T>(T thing, float seconds, Func<T, Vector4>? read, Action<T, Vector4> write, Way way) : RunningTween
{
    internal override double Length { get; } = Math.Max(seconds, 0);

    private protected override void ReadStart() => way.Begin(read?.Invoke(thing));

    private protected override void Apply()
    {
        var (pass, time) = Split(Position);
        var progress = Eased(pass, time);
        if (LoopKind == LoopKind.Onward)
            progress += pass;
        if (!Guard.Run(write, (write, thing, value: way.At(progress)), static change => change.write(change.thing, change.value)))
            End();
    }
}
