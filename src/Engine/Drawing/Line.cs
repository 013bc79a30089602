using System.Numerics;

namespace Engine;

/// <summary>Draws a band through points.</summary>
public sealed class Line() : Ribbon(width: 0.1f)
{
    [Stored] Vector3[] points = [];
    [Stored] int count;

    /// <summary>The points are places in the world; else against the object.</summary>
    public bool IsInWorld;

    Vector2[] way = [];

    /// <summary>How many points there are; new ones lie at zero.</summary>
    public int Count
    {
        get => count;
        set
        {
            if (points.Length < value)
                Array.Resize(ref points, value);
            if (count < value)
                Array.Clear(points, count, value - count);
            count = value;
        }
    }

    public Vector3 this[int index]
    {
        get => points[index];
        set => points.AsSpan(0, count)[index] = value;
    }

    public void SetPoints(ReadOnlySpan<Vector3> points)
    {
        Count = points.Length;
        points.CopyTo(this.points);
    }

    public override Bounds Bounds
    {
        get
        {
            if (count == 0)
                return new(Transform.Position, Vector3.Zero);
            var places = points[..count];
            var around = Bounds.Around(IsInWorld ? places : Array.ConvertAll(places, Transform.PointToWorld));
            return around with { Extents = around.Extents + new Vector3(Width / 2, Width / 2, 0) };
        }
    }

    protected internal override void Draw(DrawBatch batch)
    {
        if (way.Length < count)
            way = new Vector2[points.Length];
        for (var i = 0; i < count; i++)
        {
            var place = IsInWorld ? points[i] : Transform.PointToWorld(points[i]);
            way[i] = new(place.X, place.Y);
        }
        Draw(batch, way.AsSpan(0, count));
    }
}
