using System.Numerics;

namespace Engine;

/// <summary>Draws a sprite at the object's place: as it is, or stretched to a size, where a sprite with borders keeps them.</summary>
public sealed class SpriteRenderer : Renderer
{
    [Stored] Sprite? sprite;
    [Stored] Vector2? size;
    [Stored] bool flipX;
    [Stored] bool flipY;

    // The corners of one quad, or the points of a grid: against the object, in the world, and in the texture.
    Vector2[] local = [];
    Vector2[] points = [];
    Vector2[] texels = [];
    bool isShaped;
    int placedVersion;

    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (sprite == value)
                return;
            sprite = value;
            isShaped = false;
            PrepareTexture(sprite?.Texture);
        }
    }

    /// <summary>Width and height in units; null for those of the sprite.</summary>
    public Vector2? Size
    {
        get => size;
        set
        {
            size = value;
            isShaped = false;
        }
    }

    public bool FlipX
    {
        get => flipX;
        set
        {
            flipX = value;
            isShaped = false;
        }
    }

    public bool FlipY
    {
        get => flipY;
        set
        {
            flipY = value;
            isShaped = false;
        }
    }

    public override Bounds Bounds
    {
        get
        {
            if (sprite is null)
                return new(Transform.Position, Vector3.Zero);
            var area = Area(sprite);
            return Bounds.Around(new(area.Min * Mirror, area.Size * Mirror), Transform);
        }
    }

    protected internal override void OnEnabled() => PrepareTexture(sprite?.Texture);

    bool IsGrid => size.HasValue && sprite!.Border != Vector4.Zero;

    /// <summary>Flipping turns about the pivot.</summary>
    Vector2 Mirror => new(flipX ? -1 : 1, flipY ? -1 : 1);

    protected internal override void Draw(DrawBatch batch)
    {
        if (sprite is not { IsDestroyed: false })
            return;
        if (!isShaped)
            Shape(sprite);
        if (placedVersion != Transform.Version)
            Place();
        if (!IsGrid)
        {
            batch.Quad(sprite.Texture, Material, points, texels, Color.Argb);
            return;
        }
        Span<uint> colors = stackalloc uint[SpriteGrid.Points];
        colors.Fill(Color.Argb);
        batch.Triangles(sprite.Texture, Material, points, texels, colors, SpriteGrid.Indices);
    }

    Rect Area(Sprite sprite) => size is { } own ? new(-sprite.Pivot * own, own) : sprite.Area;

    void Shape(Sprite sprite)
    {
        var count = IsGrid ? SpriteGrid.Points : 4;
        if (local.Length != count)
        {
            local = new Vector2[count];
            points = new Vector2[count];
            texels = new Vector2[count];
        }
        var area = Area(sprite);
        if (IsGrid)
            SpriteGrid.Fill(sprite, area, 1 / sprite.PixelsPerUnit, local, texels);
        else
            sprite.Fill(area, local, texels);
        foreach (ref var point in local.AsSpan())
            point *= Mirror;
        isShaped = true;
        placedVersion = -1;
    }

    void Place()
    {
        ref readonly var toWorld = ref Transform.ToWorld;
        var (right, up, place) = (toWorld.X.AsVector2(), toWorld.Y.AsVector2(), toWorld.W.AsVector2());
        var into = points.AsSpan(0, local.Length);
        for (var i = 0; i < into.Length; i++)
            into[i] = place + right * local[i].X + up * local[i].Y;
        placedVersion = Transform.Version;
    }
}
