using System.Numerics;

namespace Engine;

/// <summary>Draws a mesh with a picture on it. It may turn in all directions; only flat or bulging bodies look right.</summary>
public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh;

    /// <summary>Lies on the mesh without its empty edges.</summary>
    public Sprite? Sprite;

    /// <summary>Triangles that face away are left out: for closed bodies about the object's place. A plate shows its back too.</summary>
    public bool HidesBack;

    Vector2[] points = [];
    Vector2[] texels = [];
    uint[] colors = [];
    ushort[] shown = [];

    public override Bounds Bounds
    {
        get
        {
            if (Mesh is not { Points.Length: > 0 } mesh)
                return new(Transform.Position, Vector3.Zero);
            var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
            foreach (var point in mesh.Points)
            {
                var place = Transform.PointToWorld(point);
                (low, high) = (Vector3.Min(low, place), Vector3.Max(high, place));
            }
            return Bounds.FromCorners(low, high);
        }
    }

    protected internal override void Draw(DrawBatch batch)
    {
        if (Mesh is not { } mesh || Sprite is { IsDestroyed: true })
            return;
        var count = mesh.Points.Length;
        if (points.Length != count)
            (points, texels, colors) = (new Vector2[count], new Vector2[count], new uint[count]);
        for (var i = 0; i < count; i++)
        {
            var place = Transform.PointToWorld(mesh.Points[i]);
            points[i] = new(place.X, place.Y);
            texels[i] = Sprite is null ? new(Texture.White.Width / 2f) : TexelAt(Sprite.Region, mesh.PicturePoints[i]);
        }
        if (HidesBack)
            SoftenRim(mesh.Points);
        else
            colors.AsSpan().Fill(Color.Argb);
        batch.Triangles(Sprite?.Texture ?? Texture.White, Material, points, texels, colors, HidesBack ? Front(mesh.Indices) : mesh.Indices);
    }

    static Vector2 TexelAt(Rect region, Vector2 point) =>
        new(region.X + point.X * region.Width, region.Y + (1 - point.Y) * region.Height);

    // Where the body turns away from the eye it fades, else its outline would be jagged.
    void SoftenRim(Vector3[] body)
    {
        const float rim = 0.12f;
        for (var i = 0; i < body.Length; i++)
        {
            var outwards = Vector3.TransformNormal(body[i], Transform.ToWorld);
            var facing = -outwards.Z / Math.Max(outwards.Length(), 1e-6f);
            colors[i] = Color.WithAlpha(Color.A * Math.Clamp(facing / rim, 0, 1)).Argb;
        }
    }

    ReadOnlySpan<ushort> Front(ushort[] all)
    {
        if (shown.Length != all.Length)
            shown = new ushort[all.Length];
        var count = 0;
        for (var i = 0; i < all.Length; i += 3)
        {
            var (a, b, c) = (points[all[i]], points[all[i + 1]], points[all[i + 2]]);
            if ((b.X - a.X) * (c.Y - a.Y) >= (b.Y - a.Y) * (c.X - a.X))
                continue;
            all.AsSpan(i, 3).CopyTo(shown.AsSpan(count));
            count += 3;
        }
        return shown.AsSpan(0, count);
    }
}
