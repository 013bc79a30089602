using System.Numerics;

namespace Engine;

/// <summary>Cuts everything on and below its object to the shape of a sprite.</summary>
public sealed class SpriteMask : DrawGroup
{
    /// <summary>Without one nothing shows.</summary>
    public Sprite? Sprite;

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
        batch.BeginShape();
        if (Sprite is { } sprite)
            batch.Quad(sprite.Texture, null, corners, texels, uint.MaxValue);
        batch.EndMasked();
    }

    void Place(Span<Vector2> corners, Span<Vector2> texels)
    {
        if (Sprite is not { } sprite)
            return;
        var size = sprite.Size / sprite.PixelsPerUnit;
        sprite.Fill(new(-sprite.Pivot * size, size), corners, texels);
        foreach (ref var corner in corners)
            corner = Vector2.Transform(corner, Transform.ToWorld);
    }
}
