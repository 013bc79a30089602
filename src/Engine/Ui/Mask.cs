using System.Numerics;

namespace Engine;

/// <summary>Shows what lies on and below its object only within the rectangle, or within a picture's shape stretched to it.</summary>
public sealed class Mask : DrawGroup
{
    /// <summary>Cuts to where this picture is opaque; null for the whole rectangle.</summary>
    public Sprite? Shape;

    readonly QuadMesh mesh = new();

    protected internal override void Begin(DrawBatch batch)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        Rectangle.GetCorners(corners);
        ReadOnlySpan<Vector2> flat = [Flat(corners[0]), Flat(corners[1]), Flat(corners[2]), Flat(corners[3])];
        if (Shape == null)
            batch.BeginClip(flat);
        else
            batch.BeginMasked(flat);
    }

    protected internal override void End(DrawBatch batch)
    {
        if (Shape == null)
        {
            batch.EndClip();
            return;
        }
        batch.BeginShape();
        mesh.Clear();
        Span<Vector2> corners = stackalloc Vector2[4];
        Span<Vector2> texels = stackalloc Vector2[4];
        Shape.Fill(Rectangle.LocalRect, corners, texels);
        mesh.Add(corners, texels, Color.White.Argb);
        mesh.Draw(batch, Shape.Texture, null, Transform);
        batch.EndMasked();
    }

    internal override bool LetsPointerIn(Vector2 point) => Rectangle.Contains(point);

    static Vector2 Flat(Vector3 point) => new(point.X, point.Y);
}
