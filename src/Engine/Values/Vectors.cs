using System.Numerics;

namespace Engine;

public static class Vectors
{
    /// <summary>The same direction with length 1. No way at all has none: it stays zero.</summary>
    public static Vector3 Heading(this Vector3 way) => way == Vector3.Zero ? way : Vector3.Normalize(way);
}
