using System.Numerics;

namespace Engine;

/// <summary>A named piece of a texture, drawn at 100 pixels to a unit unless told otherwise.</summary>
public sealed class Sprite : EngineObject
{
    readonly Rect? trimmed;

    public Sprite(string name, Texture texture, Rect region, Vector2? pivot = null)
    {
        Name = name;
        Texture = texture;
        Region = region;
        Size = region.Size;
        Pivot = pivot ?? new(0.5f, 0.5f);
    }

    public Texture Texture { get; }

    /// <summary>Pixels of the texture, from its upper left corner.</summary>
    public Rect Region { get; }

    /// <summary>Width and height of the whole picture in its own pixels, trimmed edges included.</summary>
    public Vector2 Size { get; init; }

    /// <summary>Where the region lies in the whole picture, in its own pixels: all over it, unless empty edges were trimmed.</summary>
    public Rect Trimmed
    {
        get => trimmed ?? new(Vector2.Zero, Size);
        init => trimmed = value;
    }

    /// <summary>The point that stands at the object's position, as a fraction of the size from the lower left.</summary>
    public Vector2 Pivot { get; init; }

    public float PixelsPerUnit { get; init; } = 100;

    /// <summary>Where the whole picture lies around its pivot, in units.</summary>
    public Rect Area => new(-Pivot * (Size / PixelsPerUnit), Size / PixelsPerUnit);

    /// <summary>Left, lower, right and upper border in pixels; they keep their size when the sprite is drawn sliced.</summary>
    public Vector4 Border { get; init; }

    /// <summary>The picture's outline as closed paths around the pivot, in units.</summary>
    public Vector2[][] Outline { get; init; } = [];

    /// <summary>Lays the whole picture over the area: corners and texels as <see cref="DrawBatch.Quad"/> takes them.</summary>
    public void Fill(Rect area, Span<Vector2> corners, Span<Vector2> texels)
    {
        var shown = Trimmed;
        var (low, high) = (area.Min + area.Size * (shown.Min / Size), area.Min + area.Size * (shown.Max / Size));
        (corners[0], corners[1], corners[2], corners[3]) = (low, new(low.X, high.Y), high, new(high.X, low.Y));
        (texels[0], texels[1]) = (new(Region.X, Region.Y + Region.Height), Region.Min);
        (texels[2], texels[3]) = (new(Region.X + Region.Width, Region.Y), Region.Max);
    }

    /// <summary>From the picture's own pixels, y up from its lower left corner, to those of the texture.</summary>
    public Vector2 ToTexel(Vector2 pixel)
    {
        var shown = Trimmed;
        var part = (pixel - shown.Min) / shown.Size;
        return new(Region.X + part.X * Region.Width, Region.Y + (1 - part.Y) * Region.Height);
    }
}
