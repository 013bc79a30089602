using System.Numerics;

namespace Engine;

/// <summary>A box along the axes, by centre and half size.</summary>
public record struct Bounds(Vector3 Center, Vector3 Extents)
{
    public readonly Vector3 Min => Center - Extents;
    public readonly Vector3 Max => Center + Extents;
    public readonly Vector3 Size => Extents * 2;

    public static Bounds FromCorners(Vector3 min, Vector3 max) => new((min + max) / 2, (max - min) / 2);

    /// <summary>The smallest one that holds all points.</summary>
    public static Bounds Around(ReadOnlySpan<Vector3> points)
    {
        if (points.IsEmpty)
            return default;
        var (min, max) = (points[0], points[0]);
        foreach (var point in points)
            (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        return FromCorners(min, max);
    }

    /// <summary>The box in the world around a rectangle of an object.</summary>
    public static Bounds Around(Rect area, Transform transform) => Around([
        transform.PointToWorld(new(area.Min, 0)),
        transform.PointToWorld(new(area.X, area.Max.Y, 0)),
        transform.PointToWorld(new(area.Max, 0)),
        transform.PointToWorld(new(area.Max.X, area.Y, 0))]);

    public readonly bool Contains(Vector3 point)
    {
        var away = Vector3.Abs(point - Center);
        return away.X <= Extents.X && away.Y <= Extents.Y && away.Z <= Extents.Z;
    }

    public readonly Bounds Union(Bounds other) =>
        FromCorners(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));
}
