using System.Numerics;

namespace Engine;

/// <summary>Cuts everything on and below its object to the shape of a sprite.</summary>
public sealed class SpriteMask : DrawGroup
{
    /// <summary>Without one nothing shows.</summary>
    public Sprite? Sprite;

    internal override bool IsVisible => Sprite != null;

    protected internal override void Begin(DrawBatch batch)
    {
        Span<Vector2> corners = stackalloc Vector2[4], texels = stackalloc Vector2[4];
        Place(corners, texels);
        batch.BeginMasked(corners);
    }

    protected internal override void End(DrawBatch batch)
    {
        Span<Vector2> corners = stackalloc Vector2[4], texels = stackalloc Vector2[4];
        Place(corners, texels);
        batch.EndMasked(Sprite!.Texture, corners, texels);
    }

    void Place(Span<Vector2> corners, Span<Vector2> texels)
    {
        Sprite!.Fill(Sprite.Area, corners, texels);
        foreach (ref var corner in corners)
            corner = Vector2.Transform(corner, Transform.ToWorld);
    }
}
