using System.Numerics;

namespace RarozUzod.Extentions;

public static class Vectors
{
    public static Vector3 Middle(this Vector3 v0, Vector3 v1) => (v0 + v1) * 0.5f;
    public static Vector2 Middle(this Vector2 v0, Vector2 v1) => (v0 + v1) * 0.5f;
    public static bool IsNear(this Vector3 val0, Vector3 val1, float? epsilon = null) => GlobalExtentions.Math.Extentions.IsNear(val0, val1, epsilon);
}
