using System.Numerics;

namespace Engine;

/// <summary>Shows what lies on and below its object only within the rectangle, or within a picture's shape stretched to it.</summary>
public sealed class Mask : DrawGroup
{
    /// <summary>Cuts to where this picture is opaque; null for the whole rectangle.</summary>
    public Sprite? Shape;

    internal override bool LetsPointerIn(Vector2 point) => Rectangle.Contains(point);

    protected internal override void Begin(DrawBatch batch)
    {
        Span<Vector2> corners = stackalloc Vector2[4], texels = stackalloc Vector2[4];
        Place(corners, texels);
        if (Shape == null)
            batch.BeginClip(corners);
        else
            batch.BeginMasked(corners);
    }

    protected internal override void End(DrawBatch batch)
    {
        if (Shape == null)
        {
            batch.EndClip();
            return;
        }
        Span<Vector2> corners = stackalloc Vector2[4], texels = stackalloc Vector2[4];
        Place(corners, texels);
        batch.EndMasked(Shape.Texture, corners, texels);
    }

    void Place(Span<Vector2> corners, Span<Vector2> texels)
    {
        var rect = Rectangle.LocalRect;
        if (Shape == null)
            rect.GetCorners(corners);
        else
            Shape.Fill(rect, corners, texels);
        foreach (ref var corner in corners)
            corner = Vector2.Transform(corner, Transform.ToWorld);
    }
}
