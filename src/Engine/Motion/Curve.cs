namespace Engine;

/// <summary>A point of a curve, with the slope that the curve has before and after it.</summary>
public record struct CurveKey(float Time, float Value, float SlopeIn = 0, float SlopeOut = 0);

/// <summary>A smooth line through keys, which has a value at any time. Before the first and after the last key it runs level.</summary>
public sealed class Curve
{
    /// <summary>In order of time.</summary>
    public CurveKey[] Keys = [];

    public Curve() { }

    public Curve(params CurveKey[] keys) => Keys = keys;

    /// <summary>Straight from one value to another within one second.</summary>
    public static Curve Line(float from, float to) => new(new(0, from, to - from, to - from), new(1, to, to - from, to - from));

    /// <summary>From one value to another within one second, gently at both ends.</summary>
    public static Curve Smooth(float from, float to) => new(new CurveKey(0, from), new CurveKey(1, to));

    /// <summary>Through all these points of time and value, without overshooting any.</summary>
    public static Curve Through(params (float Time, float Value)[] points)
    {
        var keys = new CurveKey[points.Length];
        for (var i = 0; i < keys.Length; i++)
            keys[i] = new(points[i].Time, points[i].Value, SlopeAt(points, i), SlopeAt(points, i));
        return new(keys);
    }

    // Level at the ends and at every top and bottom, else between the slopes on both sides.
    static float SlopeAt((float Time, float Value)[] points, int index)
    {
        if (index == 0 || index == points.Length - 1)
            return 0;
        var before = SlopeAfter(points, index - 1);
        var after = SlopeAfter(points, index);
        return before * after <= 0 ? 0 : 2 * before * after / (before + after);
    }

    static float SlopeAfter((float Time, float Value)[] points, int index) =>
        (points[index + 1].Value - points[index].Value) / (points[index + 1].Time - points[index].Time);

    public float At(float time)
    {
        var keys = Keys;
        if (keys.Length == 0)
            return 0;
        if (time <= keys[0].Time)
            return keys[0].Value;
        var next = 1;
        while (next < keys.Length && keys[next].Time <= time)
            next++;
        if (next == keys.Length)
            return keys[^1].Value;

        ref readonly var a = ref keys[next - 1];
        ref readonly var b = ref keys[next];
        var span = b.Time - a.Time;
        // An endless slope makes a step.
        if (float.IsInfinity(a.SlopeOut) || float.IsInfinity(b.SlopeIn))
            return a.Value;
        var t = (time - a.Time) / span;
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * span * a.SlopeOut
            + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * span * b.SlopeIn;
    }
}
