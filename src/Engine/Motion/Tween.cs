using System.Numerics;

namespace Engine;

/// <summary>
/// A change that runs over time, and the handle to it. It starts by itself with the next advance of tweens, unless it
/// was placed in a <see cref="Sequence"/> before. A routine can wait for it.
/// </summary>
public readonly struct Tween : ITween
{
    internal Tween(RunningTween running) => Running = running;

    internal RunningTween? Running { get; }
    RunningTween? ITween.Running => Running;

    // ---- tweens of no object in particular

    /// <summary>Hands all values from one to the other to the action.</summary>
    public static Tween Value(float from, float to, float seconds, Action<float> use) =>
        TweenMakers.Make(null, use, seconds, null, static (use, v) => use(v.X), StraightWay.Between(new(from, 0, 0, 0), new(to, 0, 0, 0)));

    /// <inheritdoc cref="Value(float, float, float, Action{float})"/>
    public static Tween Value(Vector3 from, Vector3 to, float seconds, Action<Vector3> use) =>
        TweenMakers.Make(null, use, seconds, null, static (use, v) => use(new(v.X, v.Y, v.Z)), StraightWay.Between(new(from, 0), new(to, 0)));

    /// <inheritdoc cref="Value(float, float, float, Action{float})"/>
    public static Tween Value(Color from, Color to, float seconds, Action<Color> use) =>
        TweenMakers.Make(null, use, seconds, null, static (use, v) => use(v), StraightWay.Between(from, to));

    /// <summary>Calls the action that many seconds later, also when the wait is completed before its time.</summary>
    public static Tween After(float seconds, Action action) => new Sequence().AppendInterval(seconds).WhenLooped(action);
}

/// <summary>A tween or a sequence: see <see cref="TweenControls"/> and <see cref="TweenSettings"/> for what they share.</summary>
public interface ITween
{
    /// <summary>Null for a handle that was never given a tween.</summary>
    internal RunningTween? Running { get; }
}
