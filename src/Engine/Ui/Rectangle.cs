using System.Numerics;

namespace Engine;

public enum Axis { Horizontal, Vertical }

/// <summary>
/// The place of an interface object: a rectangle that hangs by its anchors in the rectangle of its parent. Everything is
/// worked out when it is asked for, so that it is right on inactive objects, in templates and before the first frame.
/// </summary>
public sealed class Rectangle : Transform
{
    static readonly Vector2 middle = new(0.5f, 0.5f);

    [Stored] Vector2 anchorMin = middle;
    [Stored] Vector2 anchorMax = middle;
    [Stored] Vector2 pivot = middle;
    [Stored] Vector2 anchoredPosition;
    [Stored] Vector2 sizeDelta = new(100, 100);

    // What follows from the parent's rectangle: the own size, and the place that the anchored position counts from.
    Vector2 size;
    Vector2 origin;
    bool isSettled;

    // Twice the middle of a parent that mirrors: where the place and its image add up to.
    float? mirror;
    bool mirrorsChildren;

    /// <summary>Waits for its layout to be worked out anew.</summary>
    internal bool IsToArrange;

    Vector2 toldSize;
    bool isToTell;
    Action? sizeChanged;

    public Rectangle() { }

    public Rectangle(float width, float height) => sizeDelta = new(width, height);

    /// <summary>A rectangle that fills its parent but for these margins.</summary>
    public static Rectangle Filling(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        var made = new Rectangle();
        made.Fill(left, bottom, right, top);
        return made;
    }

    /// <summary>The corners that the rectangle hangs between, as fractions of the parent's from its lower left.</summary>
    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Change(ref anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Change(ref anchorMax, value);
    }

    /// <summary>The point that positions count to and that scale and rotation turn about, as a fraction of the size.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set => Change(ref pivot, value);
    }

    /// <summary>How much larger the rectangle is than the space between its anchors.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set => Change(ref sizeDelta, value);
    }

    /// <summary>From the pivot's place between the anchors to the pivot.</summary>
    [Operation]
    public Vector2 AnchoredPosition
    {
        get => anchoredPosition;
        set
        {
            if (anchoredPosition == value)
                return;
            anchoredPosition = value;
            Invalidate();
        }
    }

    /// <summary>From the lower anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => anchoredPosition - pivot * sizeDelta;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>From the upper anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => anchoredPosition + (Vector2.One - pivot) * sizeDelta;
        set => SetOffsets(OffsetMin, value);
    }

    /// <summary>The size as it comes out; setting it keeps the anchors.</summary>
    public Vector2 Size
    {
        get
        {
            Settle();
            return size;
        }
        set => SizeDelta += value - Size;
    }

    public float Width
    {
        get => Size.X;
        set => Size = Size with { X = value };
    }

    public float Height
    {
        get => Size.Y;
        set => Size = Size with { Y = value };
    }

    /// <summary>Shows each child as far from the other side as it says. What lies within the child stays as it is.</summary>
    public bool MirrorsChildren
    {
        get => mirrorsChildren;
        set
        {
            if (mirrorsChildren == value)
                return;
            mirrorsChildren = value;
            foreach (var child in SceneObject.ChildList)
                (child.Transform as Rectangle)?.Unsettle();
        }
    }

    /// <summary>The rectangle as seen from its own pivot.</summary>
    public Rect LocalRect => new(-pivot * Size, Size);

    /// <summary>Where the pivot is against the parent's; writing it moves the anchored position.</summary>
    public override Vector3 LocalPosition
    {
        get
        {
            Settle();
            return new(Mirrored(origin + anchoredPosition), base.LocalPosition.Z);
        }
        set
        {
            Settle();
            AnchoredPosition = Mirrored(new(value.X, value.Y)) - origin;
            base.LocalPosition = new(0, 0, value.Z);
        }
    }

    /// <summary>Raised before the next frame is drawn, or by <see cref="Layouts.Rebuild"/>, when the size came out differently.</summary>
    public event Action SizeChanged
    {
        add
        {
            if (sizeChanged is null)
                toldSize = Size;
            sizeChanged += value;
        }
        remove => sizeChanged -= value;
    }

    public void SetAnchors(Vector2 min, Vector2 max)
    {
        AnchorMin = min;
        AnchorMax = max;
    }

    /// <summary>Fills the parent's rectangle but for these margins.</summary>
    public void Fill(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        SetAnchors(Vector2.Zero, Vector2.One);
        SetOffsets(new(left, bottom), new(-right, -top));
    }

    /// <summary>Places the rectangle on one axis at a distance from the parent's left or upper edge.</summary>
    public void Inset(Axis axis, float distance, float length)
    {
        if (axis == Axis.Horizontal)
        {
            SetAnchors(AnchorMin with { X = 0 }, AnchorMax with { X = 0 });
            SizeDelta = SizeDelta with { X = length };
            AnchoredPosition = AnchoredPosition with { X = distance + length * Pivot.X };
        }
        else
        {
            SetAnchors(AnchorMin with { Y = 1 }, AnchorMax with { Y = 1 });
            SizeDelta = SizeDelta with { Y = length };
            AnchoredPosition = AnchoredPosition with { Y = -distance - length * (1 - Pivot.Y) };
        }
    }

    /// <summary>Turns pivot and anchors to the other side of the parent on one axis; children stay as they are.</summary>
    public void Mirror(Axis axis)
    {
        var keep = axis == Axis.Horizontal ? Vector2.UnitY : Vector2.UnitX;
        var turn = Vector2.One - keep;
        var (min, max) = (AnchorMin, AnchorMax);
        Pivot = Pivot * keep + (Vector2.One - Pivot) * turn;
        SetAnchors(min * keep + (Vector2.One - max) * turn, max * keep + (Vector2.One - min) * turn);
        AnchoredPosition *= keep - turn;
    }

    /// <summary>The corners in the world: lower left, upper left, upper right, lower right.</summary>
    public void GetCorners(Span<Vector3> corners)
    {
        var rect = LocalRect;
        corners[0] = PointToWorld(new(rect.Min, 0));
        corners[1] = PointToWorld(new(rect.X, rect.Max.Y, 0));
        corners[2] = PointToWorld(new(rect.Max, 0));
        corners[3] = PointToWorld(new(rect.Max.X, rect.Y, 0));
    }

    /// <summary>Whether a point of the world lies within.</summary>
    public bool Contains(Vector2 point) => TryToLocal(point, out var local) && LocalRect.Contains(local);

    void SetOffsets(Vector2 min, Vector2 max)
    {
        SizeDelta = max - min;
        AnchoredPosition = min + pivot * sizeDelta;
    }

    void Change(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        Unsettle();
        Layouts.Changed(this);
    }

    void Settle()
    {
        if (isSettled)
            return;
        var parent = Parent is Rectangle above ? above.LocalRect : default;
        var low = parent.Min + anchorMin * parent.Size;
        var between = (anchorMax - anchorMin) * parent.Size;
        size = between + sizeDelta;
        origin = low + pivot * between;
        mirror = Parent is Rectangle { mirrorsChildren: true } ? 2 * parent.Min.X + parent.Size.X + (2 * pivot.X - 1) * size.X : null;
        isSettled = true;
    }

    Vector2 Mirrored(Vector2 place) => mirror is { } sum ? place with { X = sum - place.X } : place;

    // What is not settled has no settled children: they settle their parents first.
    void Unsettle()
    {
        if (!isSettled)
            return;
        isSettled = false;
        Invalidate();
        if (sizeChanged is not null && !isToTell && SceneObject?.World is { } world)
        {
            isToTell = true;
            world.Layouts.NoteSize(this);
        }
        if (SceneObject is null)
            return;
        foreach (var child in SceneObject.ChildList)
            (child.Transform as Rectangle)?.Unsettle();
    }

    internal override void OnParentChanged()
    {
        base.OnParentChanged();
        Unsettle();
    }

    internal void TellSize()
    {
        isToTell = false;
        if (IsDestroyed || Size == toldSize)
            return;
        toldSize = size;
        sizeChanged?.Invoke();
    }
}
