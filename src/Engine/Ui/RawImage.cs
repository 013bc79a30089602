using System.Numerics;

namespace Engine;

/// <summary>Shows a texture, or a part of it, in a rectangle.</summary>
public sealed class RawImage : QuadGraphic
{
    [Stored] Texture? texture;
    [Stored] Rect part = new(0, 0, 1, 1);

    public Texture? Texture
    {
        get => texture;
        set => Change(ref texture, value);
    }

    /// <summary>What is shown, as fractions of the texture from its lower left.</summary>
    public Rect Part
    {
        get => part;
        set => Change(ref part, value);
    }

    public override Vector2 NativeSize => texture == null ? Rectangle.Size : new Vector2(texture.Width, texture.Height) * part.Size;

    private protected override Texture? Source => texture;

    private protected override void Build(QuadMesh into, Rect area)
    {
        var size = texture == null ? Vector2.One : new(texture.Width, texture.Height);
        var (low, high) = (new Vector2(part.X, 1 - part.Y) * size, new Vector2(part.Max.X, 1 - part.Max.Y) * size);
        into.Add(area, Rect.FromCorners(low, high), Color.Argb);
    }
}
