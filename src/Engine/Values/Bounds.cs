using System.Numerics;

namespace Engine;

/// <summary>A box along the axes, by centre and half size.</summary>
public record struct Bounds(Vector3 Center, Vector3 Extents)
{
    public readonly Vector3 Min => Center - Extents;
    public readonly Vector3 Max => Center + Extents;
    public readonly Vector3 Size => Extents * 2;

    public static Bounds FromCorners(Vector3 min, Vector3 max) => new((min + max) / 2, (max - min) / 2);

    /// <summary>The box in the world around a rectangle of an object.</summary>
    public static Bounds Around(Rect area, Transform transform)
    {
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var corner in (ReadOnlySpan<Vector2>)[area.Min, new(area.X, area.Max.Y), area.Max, new(area.Max.X, area.Y)])
        {
            var point = transform.PointToWorld(new(corner, 0));
            low = Vector3.Min(low, point);
            high = Vector3.Max(high, point);
        }
        return FromCorners(low, high);
    }

    public readonly bool Contains(Vector3 point)
    {
        var away = Vector3.Abs(point - Center);
        return away.X <= Extents.X && away.Y <= Extents.Y && away.Z <= Extents.Z;
    }

    public readonly Bounds Union(Bounds other) =>
        FromCorners(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));
}
