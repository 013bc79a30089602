using System;
using System.Numerics;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

/// <summary>Moves a point along a cubic Bezier curve. Eases that overshoot follow the curve beyond its ends.</summary>
public class CTweenBezier4 : CTween<Vector3>
{
    readonly Vector3 Control0;
    readonly Vector3 Control2;

    public CTweenBezier4(Action<Vector3> setter, Func<Vector3> start, Vector3 control0, Vector3 control1, Vector3 goal, float duration)
        : base(start, setter, goal, duration)
    {
        Control0 = control0;
        Control2 = control1;
    }

    public static Vector3 CalculateBezierPoint(float t, Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3)
    {
        var u = 1 - t;
        return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
    }

    /// <summary>Points along the curve at equal steps of progress; the goal itself is not among them.</summary>
    public static Vector3[] GetBezierPath(int quality, Vector3 start, Vector3 control0, Vector3 control1, Vector3 goal)
    {
        var points = new Vector3[Math.Max(2, quality)];
        for (var i = 0; i < points.Length; i++)
            points[i] = CalculateBezierPoint((float)i / points.Length, start, control0, control1, goal);
        return points;
    }

    protected override Vector3 CurrentValue(float percent) =>
        CalculateBezierPoint(EaseMethod(percent), StartValue, Control0, Control2, GoalValue);
}
