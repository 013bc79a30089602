using System;
using System.Linq;
using Engine;

namespace RarozUzod.Extentions;

public static class Curves
{
    /// <summary>When the last key comes; 0 without keys.</summary>
    public static float Time(this Curve curve) => curve.Keys is [.., var last] ? last.Time : 0;

    /// <summary>Moves the curve so that it starts at value 0.</summary>
    public static Curve Normilized(this Curve curve)
    {
        curve.Keys = [.. curve.Keys.Select(key => key with { Value = key.Value - curve.Keys[0].Value })];
        return curve;
    }

    /// <summary>Moves the curve so that it starts at value 0 and stretches it so that it ends at that time; slopes stay.</summary>
    public static Curve Normilized(this Curve curve, float scale)
    {
        var stretch = scale / curve.Time();
        curve.Keys = [.. curve.Normilized().Keys.Select(key => key with { Time = key.Time * stretch })];
        return curve;
    }

    /// <summary>Whether all keys have the same value; the sign doesn't count.</summary>
    public static bool IsLinearAndPlane(this Curve curve) =>
        curve.Keys.All(key => MathF.Abs(key.Value) == MathF.Abs(curve.Keys[0].Value));
}
