using System;
using System.Numerics;

namespace GlobalExtentions.Math;

public static partial class Extentions
{
    /// <summary>No further apart than that; without a distance, practically equal.</summary>
    public static bool IsNear(this Vector3 val0, Vector3 val1, float? epsilon = null) =>
        Vector3.Distance(val0, val1) <= (epsilon ?? float.Epsilon);

    /// <summary>Equal but for rounding.</summary>
    public static bool IsNear(this float val0, float val1) => NearTo(val0, val1);

    /// <inheritdoc cref="IsNear(float, float)"/>
    public static bool NearTo(this float val0, float val1) =>
        MathF.Abs(val1 - val0) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(val0), MathF.Abs(val1)), 8 * float.Epsilon);

    /// <summary>Halves go to the even neighbour.</summary>
    public static int RoundToInt(this float value) => (int)MathF.Round(value);

    public static int Abs(this int value) => System.Math.Abs(value);

    public static float Abs(this float value) => MathF.Abs(value);

    /// <summary>1 or -1; zero counts as positive.</summary>
    public static float Sign(this float value) => value >= 0 ? 1 : -1;

    public static float RandomSign(this float value) => Library.FlipCoin() ? value : -value;

    /// <summary>The angle brought into one turn, in degrees; a full turn backwards stays 360.</summary>
    public static float ToAngle(this float angle) => angle < 0 ? angle % 360 + 360 : angle % 360;

    public static Vector2 AbsX(this Vector2 vector) => vector with { X = MathF.Abs(vector.X) };
    public static Vector2 AbsY(this Vector2 vector) => vector with { Y = MathF.Abs(vector.Y) };
    public static Vector3 AbsX(this Vector3 vector) => vector with { X = MathF.Abs(vector.X) };
    public static Vector3 AbsY(this Vector3 vector) => vector with { Y = MathF.Abs(vector.Y) };
    public static Vector3 AbsZ(this Vector3 vector) => vector with { Z = MathF.Abs(vector.Z) };
}
