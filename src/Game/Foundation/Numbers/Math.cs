using System.Numerics;
using Numbers = GlobalExtentions.Math.Extentions;

namespace RarozUzod.Extentions;

/// <summary>The names by which the match code knows the number helpers.</summary>
public static class Math
{
    public static int RoundToInt(this float value) => Numbers.RoundToInt(value);
    public static int Abs(this int value) => Numbers.Abs(value);
    public static float Abs(this float value) => Numbers.Abs(value);
    public static float Sign(this float value) => Numbers.Sign(value);
    public static float RandomSign(this float value) => Numbers.RandomSign(value);
    public static bool IsNear(this float val0, float val1) => Numbers.IsNear(val0, val1);
    public static bool NearTo(this float val0, float val1) => Numbers.NearTo(val0, val1);
    public static float ToAngle(this float angle) => Numbers.ToAngle(angle);
    public static Vector2 AbsX(this Vector2 vector) => Numbers.AbsX(vector);
    public static Vector2 AbsY(this Vector2 vector) => Numbers.AbsY(vector);
    public static Vector3 AbsX(this Vector3 vector) => Numbers.AbsX(vector);
    public static Vector3 AbsY(this Vector3 vector) => Numbers.AbsY(vector);
    public static Vector3 AbsZ(this Vector3 vector) => Numbers.AbsZ(vector);
}
