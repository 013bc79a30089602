using System.Numerics;

namespace Engine;

public enum ImageType
{
    /// <summary>The sprite stretched to the rectangle.</summary>
    Simple,
    /// <summary>Its borders keep their size, only the middle is stretched.</summary>
    Sliced,
    /// <summary>The whole sprite, repeated in its own size.</summary>
    Tiled,
    /// <summary>Only a part of it is shown, by the fill amount.</summary>
    Filled,
}

public enum FillMethod { Horizontal, Vertical, Radial90, Radial180, Radial360 }

/// <summary>Shows a sprite in a rectangle. Without one it is a plain area of its colour.</summary>
public sealed class Image : QuadGraphic, ILayoutSize
{
    const int MostTiles = 60;

    /// <summary>Nothing shows through its sprite, so that what lies wholly behind it needn't be drawn.</summary>
    public bool IsSolid;

    [Stored] Sprite? sprite;
    [Stored] ImageType type;
    [Stored] bool preserveAspect;
    [Stored] float borderScale = 1;
    [Stored] FillMethod fillMethod = FillMethod.Radial360;
    [Stored] int fillOrigin;
    [Stored] bool fillClockwise = true;
    [Stored] float fillAmount = 1;

    public Image() { }

    /// <summary>A sprite with borders is shown sliced.</summary>
    public Image(Sprite? sprite)
    {
        this.sprite = sprite;
        type = sprite is { Border: var border } && border != Vector4.Zero ? ImageType.Sliced : ImageType.Simple;
    }

    [Operation]
    public Sprite? Sprite
    {
        get => sprite;
        set => ChangeSize(ref sprite, value);
    }

    public ImageType Type
    {
        get => type;
        set => ChangeSize(ref type, value);
    }

    /// <summary>Keeps the sprite's proportions within the rectangle, when simple or filled.</summary>
    public bool PreserveAspect
    {
        get => preserveAspect;
        set => Change(ref preserveAspect, value);
    }

    /// <summary>Makes borders and tiles larger or smaller than they were drawn.</summary>
    public float BorderScale
    {
        get => borderScale;
        set => ChangeSize(ref borderScale, value);
    }

    public FillMethod FillMethod
    {
        get => fillMethod;
        set => Change(ref fillMethod, value);
    }

    /// <summary>Where the filling begins: 0 for left or bottom, 1 for right or top; radial ones count sides or corners clockwise from the bottom or the lower left.</summary>
    public int FillOrigin
    {
        get => fillOrigin;
        set => Change(ref fillOrigin, value);
    }

    public bool FillClockwise
    {
        get => fillClockwise;
        set => Change(ref fillClockwise, value);
    }

    /// <summary>0 to 1.</summary>
    [Operation]
    public float FillAmount
    {
        get => fillAmount;
        set => Change(ref fillAmount, float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1));
    }

    /// <summary>Shown instead of the sprite while a control is in a certain state.</summary>
    internal Sprite? StateSprite
    {
        get;
        set => Change(ref field, value);
    }

    Sprite? Shown => StateSprite ?? sprite;

    internal override bool Covers(Camera camera)
    {
        if (!IsSolid || Color.A < 1 || Tint.A < 1 || Shown?.Texture is not { IsDestroyed: false, IsReady: true })
            return false;
        // The middles of the outermost pixels.
        var (first, last) = (new Vector2(0.5f), camera.PixelSize - new Vector2(0.5f));
        return Holds(first) && Holds(last) && Holds(new(first.X, last.Y)) && Holds(new(last.X, first.Y));

        bool Holds(Vector2 pixel)
        {
            var place = camera.ScreenToWorld(pixel);
            return Rectangle.Contains(new(place.X, place.Y));
        }
    }

    public override Vector2 NativeSize =>
        Shown == null ? Rectangle.Size : Shown.Size / Shown.PixelsPerUnit * Canvas.PixelsPerUnitAt(SceneObject);

    private protected override Texture? Source => Shown?.Texture;

    /// <summary>Its own size, or room for its borders if the middle is stretched.</summary>
    LayoutSize ILayoutSize.SizeOn(Axis axis)
    {
        if (sprite == null)
            return LayoutSize.Unsaid;
        var size = type is ImageType.Sliced or ImageType.Tiled ? SizeOfBorders(sprite) : NativeSize;
        return new(0, axis == Axis.Horizontal ? size.X : size.Y);
    }

    Vector2 SizeOfBorders(Sprite sprite)
    {
        var pixels = new Vector2(sprite.Border.X + sprite.Border.Z, sprite.Border.Y + sprite.Border.W);
        return pixels * borderScale * Canvas.PixelsPerUnitAt(SceneObject) / sprite.PixelsPerUnit;
    }

    /// <summary>Sets what <see cref="ILayoutSize.SizeOn"/> depends on.</summary>
    void ChangeSize<T>(ref T field, T value)
    {
        if (Change(ref field, value))
            Layouts.Changed(this);
    }

    private protected override void Build(QuadMesh into, Rect rect)
    {
        if (preserveAspect && Shown != null && type is ImageType.Simple or ImageType.Filled)
        {
            var size = Shown.Size * Math.Min(rect.Width / Shown.Size.X, rect.Height / Shown.Size.Y);
            rect = new(rect.Min + (rect.Size - size) * Rectangle.Pivot, size);
        }
        if (type != ImageType.Filled || fillAmount == 1)
            AddPicture(into, rect, []);
        else if (fillMethod is FillMethod.Horizontal or FillMethod.Vertical)
            AddPicture(into, rect, [LinearCut(rect)]);
        else
            AddQuarters(into, rect);
    }

    void AddPicture(QuadMesh into, Rect rect, ReadOnlySpan<Vector3> cuts)
    {
        if (Shown == null)
        {
            into.Add(rect, default, Color.Argb, cuts);
            return;
        }
        Span<Vector2> corners = stackalloc Vector2[SpriteGrid.Points], texels = stackalloc Vector2[SpriteGrid.Points];
        var scale = borderScale * Canvas.PixelsPerUnitAt(SceneObject) / Shown.PixelsPerUnit;
        if (type == ImageType.Tiled)
            AddTiles(into, rect, Shown.Size * scale);
        else if (type == ImageType.Simple || Shown.Border == Vector4.Zero)
        {
            Shown.Fill(rect, corners, texels);
            into.Add(corners, texels, Color.Argb, cuts);
        }
        else
        {
            SpriteGrid.Fill(Shown, rect, scale, corners, texels);
            for (var i = 0; i < 11; i++)
                if (i % 4 != 3)
                    into.Add([corners[i], corners[i + 4], corners[i + 5], corners[i + 1]], [texels[i], texels[i + 4], texels[i + 5], texels[i + 1]], Color.Argb, cuts);
        }
    }

    /// <summary>Repeats the sprite from the lower left on; the last ones are cut off.</summary>
    void AddTiles(QuadMesh into, Rect rect, Vector2 tile)
    {
        tile = Vector2.Max(tile, rect.Size / MostTiles);
        Span<Vector2> corners = stackalloc Vector2[4];
        Span<Vector2> texels = stackalloc Vector2[4];
        ReadOnlySpan<Vector3> cuts = [new(-1, 0, rect.Max.X), new(0, -1, rect.Max.Y)];
        for (var y = rect.Y; y < rect.Max.Y; y += tile.Y)
            for (var x = rect.X; x < rect.Max.X; x += tile.X)
            {
                Shown!.Fill(new(new(x, y), tile), corners, texels);
                into.Add(corners, texels, Color.Argb, cuts);
            }
    }

    Vector3 LinearCut(Rect rect)
    {
        var along = fillMethod == FillMethod.Horizontal ? Vector2.UnitX : Vector2.UnitY;
        var filled = Vector2.Dot(rect.Size, along) * fillAmount;
        return fillOrigin == 0
            ? new(-along, Vector2.Dot(rect.Min, along) + filled)
            : new(along, filled - Vector2.Dot(rect.Max, along));
    }

    /// <summary>Fills the quarters around a centre in turn; in the last one a hand turns from its first side towards the second.</summary>
    void AddQuarters(QuadMesh into, Rect rect)
    {
        var quarters = fillMethod switch { FillMethod.Radial90 => 1, FillMethod.Radial180 => 2, _ => 4 };
        // The middle of the rectangle, of a side, or a corner.
        var centre = new Vector2(0.5f);
        if (quarters <= 2)
            centre += Way(fillOrigin) / 2;
        if (quarters == 1)
            centre += Way(fillOrigin + 1) / 2;
        var first = fillOrigin + 2 / quarters + (fillClockwise ? 0 : quarters);
        var turn = fillClockwise ? 1 : -1;
        for (var i = 0; i < quarters && fillAmount * quarters > i; i++)
        {
            var start = Side(Way(first + i * turn));
            var end = Side(Way(first + (i + 1) * turn));
            var (sin, cos) = MathF.SinCos(Math.Min(fillAmount * quarters - i, 1) * MathF.PI / 2);
            AddPicture(into, rect, [start, end, start * sin - end * cos]);
        }

        // 0 on the line through the centre, 1 at the rectangle's edge that lies that way.
        Vector3 Side(Vector2 way)
        {
            var reach = Vector2.Dot(way, way.X + way.Y > 0 ? Vector2.One - centre : -centre);
            var normal = way / reach / rect.Size;
            return new(normal, -Vector2.Dot(normal, rect.Min + centre * rect.Size));
        }
    }

    /// <summary>Clockwise from downwards.</summary>
    static Vector2 Way(int index) => (index & 3) switch { 0 => new(0, -1), 1 => new(-1, 0), 2 => new(0, 1), _ => new(1, 0) };
}
