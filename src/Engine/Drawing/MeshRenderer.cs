using System.Numerics;

namespace Engine;

/// <summary>Draws a mesh with a picture on it. It may turn in all directions; only flat or bulging bodies look right.</summary>
public sealed class MeshRenderer : Renderer
{
    /// <summary>The value of a material that tints what is drawn with it, where no shader does.</summary>
    public const string PartColor = "_Color";

    public Mesh? Mesh;

    /// <summary>Lies on the mesh without its empty edges.</summary>
    public Sprite? Sprite;

    /// <summary>How each part of the mesh is drawn; a part without one is drawn like <see cref="Renderer.Material"/>.</summary>
    public Material?[] Materials = [];

    /// <summary>Triangles that face away are left out: for closed bodies about the object's place. A plate shows its back too.</summary>
    public bool HidesBack;

    Vector2[] points = [];
    Vector2[] texels = [];
    uint[] colors = [];
    ushort[] shown = [];

    public override Bounds Bounds => Mesh is { Points.Length: > 0 } mesh
        ? Bounds.Around(Array.ConvertAll(mesh.Points, Transform.PointToWorld))
        : new(Transform.Position, Vector3.Zero);

    protected internal override void Draw(DrawBatch batch)
    {
        if (Mesh is not { } mesh || Sprite is { IsDestroyed: true })
            return;
        Place(mesh.Points);
        for (var part = 0; part < mesh.Parts.Length; part++)
        {
            var material = Materials.ElementAtOrDefault(part) ?? Material;
            var texture = LayPicture(mesh.PicturePoints, PictureOf(batch.RendererParameters) ?? PictureOf(material?.Parameters));
            var indices = mesh.IndicesOf(part);
            Paint(mesh.Points, material is { Shader: null } && material.Parameters.TryGet(PartColor, out Vector4 tint) ? Color * (Color)tint : Color);
            batch.Triangles(texture, material, points, texels, colors, HidesBack ? Front(indices) : indices);
        }
    }

    void Place(Vector3[] body)
    {
        if (points.Length != body.Length)
        {
            points = new Vector2[body.Length];
            texels = new Vector2[body.Length];
            colors = new uint[body.Length];
        }
        for (var i = 0; i < body.Length; i++)
        {
            var place = Transform.PointToWorld(body[i]);
            points[i] = new(place.X, place.Y);
        }
    }

    void Paint(Vector3[] body, Color color)
    {
        if (HidesBack)
            SoftenRim(body, color);
        else
            colors.AsSpan().Fill(color.Argb);
    }

    /// <summary>The texture that a shader would find under the name of the one that is drawn.</summary>
    static Texture? PictureOf(Parameters? parameters) =>
        parameters is not null && parameters.TryGet(Shader.MainTexture, out Texture? own) ? own : null;

    /// <summary>Lays a texture of the material's over the mesh, else the sprite, else plain white.</summary>
    Texture LayPicture(Vector2[] places, Texture? own)
    {
        var texture = own ?? Sprite?.Texture ?? Texture.White;
        var region = own is null && Sprite is not null ? Sprite.Region : new(0, 0, texture.Width, texture.Height);
        for (var i = 0; i < texels.Length; i++)
            texels[i] = new(region.X + places[i].X * region.Width, region.Y + (1 - places[i].Y) * region.Height);
        return texture;
    }

    // Where the body turns away from the eye it fades, else its outline would be jagged.
    void SoftenRim(Vector3[] body, Color color)
    {
        const float rim = 0.12f;
        for (var i = 0; i < body.Length; i++)
        {
            var outwards = Vector3.TransformNormal(body[i], Transform.ToWorld);
            var facing = -outwards.Z / Math.Max(outwards.Length(), 1e-6f);
            colors[i] = color.WithAlpha(color.A * Math.Clamp(facing / rim, 0, 1)).Argb;
        }
    }

    ReadOnlySpan<ushort> Front(ReadOnlySpan<ushort> all)
    {
        if (shown.Length < all.Length)
            shown = new ushort[all.Length];
        var count = 0;
        for (var i = 0; i < all.Length; i += 3)
        {
            var (a, b, c) = (points[all[i]], points[all[i + 1]], points[all[i + 2]]);
            if ((b.X - a.X) * (c.Y - a.Y) >= (b.Y - a.Y) * (c.X - a.X))
                continue;
            all.Slice(i, 3).CopyTo(shown.AsSpan(count));
            count += 3;
        }
        return shown.AsSpan(0, count);
    }
}
