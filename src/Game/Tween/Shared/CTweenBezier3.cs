using System;
using System.Numerics;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

/// <summary>Moves a point along a quadratic Bezier curve. Eases that overshoot follow the curve beyond its ends.</summary>
public class CTweenBezier3 : CTween<Vector3>
{
    readonly Vector3 Control;

    public CTweenBezier3(Action<Vector3> setter, Func<Vector3> start, Vector3 control, Vector3 goal, float duration)
        : base(start, setter, goal, duration) => Control = control;

    /// <summary>The exact length of the curve from where it would start now.</summary>
    public double Length
    {
        get
        {
            var start = Getter();
            if (StraightLength(start) is { } straight)
                return straight;

            // The speed along the curve is the root of a t² + b t + c; this is its integral from 0 to 1.
            var speed = Control - start;
            var turn = start - 2 * Control + GoalValue;
            if (turn == Vector3.Zero)
                return 2 * speed.Length();
            double a = 4 * turn.LengthSquared(), b = 8 * Vector3.Dot(turn, speed), c = 4 * speed.LengthSquared();
            var end = Math.Sqrt(a + b + c);
            var even = (end * (2 * a + b) - Math.Sqrt(c) * b) / (4 * a);
            var bend = 4 * a * c - b * b;
            if (bend <= 1e-6 * a * c)
                return even;
            return even + bend / (8 * Math.Pow(a, 1.5))
                * Math.Log((2 * a + b + 2 * Math.Sqrt(a) * end) / (b + 2 * Math.Sqrt(a * c)));
        }
    }

    /// <summary>The length of the way that the eased steps take, sampled about every hundredth of a unit.</summary>
    public float InterpolatedLength
    {
        get
        {
            var start = Getter();
            if (StraightLength(start) is { } straight)
                return straight;

            var step = 0.01f / Vector3.Distance(start, GoalValue);
            var length = 0f;
            for (var p = step; p < 1; p += step)
                length += Vector3.Distance(CurrentValue(p - step), CurrentValue(p));
            return length;
        }
    }

    public static Vector3 CalculateBezierPoint(float t, Vector3 start, Vector3 control, Vector3 goal)
    {
        var u = 1 - t;
        return u * u * start + 2 * t * u * control + t * t * goal;
    }

    /// <summary>Points along the curve at equal steps of progress; the goal itself is not among them.</summary>
    public static Vector3[] GetBezierPath(int quality, Vector3 start, Vector3 control, Vector3 goal)
    {
        var points = new Vector3[Math.Max(2, quality)];
        for (var i = 0; i < points.Length; i++)
            points[i] = CalculateBezierPoint((float)i / points.Length, start, control, goal);
        return points;
    }

    protected override Vector3 CurrentValue(float percent) =>
        CalculateBezierPoint(EaseMethod(percent), StartValue, Control, GoalValue);

    /// <summary>The length of a curve with a control point that doesn't bend it; none for all others.</summary>
    float? StraightLength(Vector3 start)
    {
        if (IsSame(start, GoalValue))
            return Vector3.Distance(start, Control);
        if (IsSame(start, Control) || IsSame(Control, GoalValue))
            return Vector3.Distance(start, GoalValue);
        return null;
    }

    static bool IsSame(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 1e-10f;
}
