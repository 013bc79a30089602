using System.Numerics;

namespace Engine;

/// <summary>Quads of one texture in a rectangle, kept ready to be drawn wherever the rectangle goes.</summary>
sealed class QuadMesh
{
    const int MostCuts = 4;

    Vector2[] places = new Vector2[4];
    Vector2[] points = new Vector2[4];
    Vector2[] texels = new Vector2[4];
    uint[] colors = new uint[4];
    int count;
    int drawnVersion = -1;

    public void Clear()
    {
        count = 0;
        drawnVersion = -1;
    }

    void Add(ReadOnlySpan<Vector2> corners, ReadOnlySpan<Vector2> cornerTexels, uint color)
    {
        if (count == DrawBatch.MostQuads * 4)
            return;
        if (count == places.Length)
        {
            Array.Resize(ref places, count * 2);
            Array.Resize(ref points, count * 2);
            Array.Resize(ref texels, count * 2);
            Array.Resize(ref colors, count * 2);
        }
        corners[..4].CopyTo(places.AsSpan(count));
        cornerTexels[..4].CopyTo(texels.AsSpan(count));
        colors.AsSpan(count, 4).Fill(color);
        count += 4;
    }

    /// <summary>Lays a part of the texture over an area.</summary>
    public void Add(Rect area, Rect part, uint color, ReadOnlySpan<Vector3> cuts = default)
    {
        Span<Vector2> corners = stackalloc Vector2[4], cornerTexels = stackalloc Vector2[4];
        area.GetCorners(corners);
        part.GetCorners(cornerTexels);
        Add(corners, cornerTexels, color, cuts);
    }

    /// <summary>Adds what of the quad lies on the right side of some lines: where x * X + y * Y + Z is not below 0.</summary>
    public void Add(ReadOnlySpan<Vector2> corners, ReadOnlySpan<Vector2> cornerTexels, uint color, ReadOnlySpan<Vector3> cuts)
    {
        if (cuts.IsEmpty)
        {
            Add(corners, cornerTexels, color);
            return;
        }
        Span<(Vector2 Place, Vector2 Texel)> polygon = stackalloc (Vector2, Vector2)[4 + MostCuts];
        Span<(Vector2 Place, Vector2 Texel)> before = stackalloc (Vector2, Vector2)[4 + MostCuts];
        var sides = 4;
        for (var i = 0; i < 4; i++)
            polygon[i] = (corners[i], cornerTexels[i]);
        foreach (var cut in cuts)
        {
            polygon[..sides].CopyTo(before);
            var all = sides;
            sides = 0;
            for (var i = 0; i < all; i++)
            {
                var (from, to) = (before[i], before[(i + 1) % all]);
                var (start, end) = (Side(cut, from.Place), Side(cut, to.Place));
                if (start >= 0)
                    polygon[sides++] = from;
                if (start >= 0 == end >= 0)
                    continue;
                var part = start / (start - end);
                polygon[sides++] = (Vector2.Lerp(from.Place, to.Place, part), Vector2.Lerp(from.Texel, to.Texel, part));
            }
        }
        for (var i = 1; i < sides - 1; i += 2)
        {
            var (a, b, c, d) = (polygon[0], polygon[i], polygon[i + 1], polygon[Math.Min(i + 2, sides - 1)]);
            Add([a.Place, b.Place, c.Place, d.Place], [a.Texel, b.Texel, c.Texel, d.Texel], color);
        }
    }

    public void Tint(MeshEffect effect, Rect area)
    {
        for (var i = 0; i < count; i++)
            colors[i] = (Color.FromArgb(colors[i]) * effect.TintAt((places[i] - area.Min) / area.Size)).Argb;
    }

    public void Draw(DrawBatch batch, Texture texture, Material? material, Transform transform)
    {
        if (count == 0)
            return;
        if (drawnVersion != transform.Version)
        {
            ref readonly var toWorld = ref transform.ToWorld;
            for (var i = 0; i < count; i++)
                points[i] = Vector2.Transform(places[i], toWorld);
            drawnVersion = transform.Version;
        }
        batch.Quads(texture, material, points.AsSpan(0, count), texels.AsSpan(0, count), colors.AsSpan(0, count));
    }

    static float Side(Vector3 cut, Vector2 point) => cut.X * point.X + cut.Y * point.Y + cut.Z;
}
