using System.Numerics;

namespace Engine;

/// <summary>A box along the axes, by centre and half size.</summary>
public record struct Bounds(Vector3 Center, Vector3 Extents)
{
    public readonly Vector3 Min => Center - Extents;
    public readonly Vector3 Max => Center + Extents;
    public readonly Vector3 Size => Extents * 2;

    public static Bounds FromCorners(Vector3 min, Vector3 max) => new((min + max) / 2, (max - min) / 2);

    public readonly bool Contains(Vector3 point)
    {
        var away = Vector3.Abs(point - Center);
        return away.X <= Extents.X && away.Y <= Extents.Y && away.Z <= Extents.Z;
    }

    public readonly Bounds Union(Bounds other) =>
        FromCorners(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));
}
