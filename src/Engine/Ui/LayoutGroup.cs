namespace Engine;

/// <summary>Distances from the four edges of a rectangle.</summary>
public record struct Margins(float Left, float Right, float Top, float Bottom)
{
    public Margins(float all) : this(all, all, all, all) { }

    public readonly float Along(Axis axis) => axis == Axis.Horizontal ? Left + Right : Top + Bottom;

    /// <summary>The left or the upper one.</summary>
    public readonly float Before(Axis axis) => axis == Axis.Horizontal ? Left : Top;
}

/// <summary>Places the objects directly below its own: the base of all groups. Switched off, it leaves them where they are.</summary>
public abstract class LayoutGroup : LayoutPart, ILayoutSize, ILayoutArranger
{
    [Stored] Margins padding;
    [Stored] TextAnchor childAlignment;

    readonly List<Rectangle> children = [];
    readonly LayoutSize[] sizes = new LayoutSize[2];
    System.Numerics.Vector2 arrangedSize;

    public Margins Padding
    {
        get => padding;
        set => Change(ref padding, value);
    }

    /// <summary>Where the children stand as a whole when there is more room than they need.</summary>
    public TextAnchor ChildAlignment
    {
        get => childAlignment;
        set => Change(ref childAlignment, value);
    }

    /// <summary>The active children that don't ignore layouts, as they were when the group was last measured.</summary>
    protected List<Rectangle> Children => children;

    /// <summary>Says how large the group would like to be on that axis. Each child already knows what it asks for.</summary>
    protected abstract LayoutSize MeasureChildren(Axis axis);

    /// <summary>Sets the children's sizes and places on that axis.</summary>
    protected abstract void ArrangeChildren(Axis axis);

    /// <summary>How far from the left or upper edge the children begin if they need that much room.</summary>
    protected float StartOffset(Axis axis, float needed)
    {
        var alignment = (axis == Axis.Horizontal ? (int)childAlignment % 3 : (int)childAlignment / 3) / 2f;
        return padding.Before(axis) + (Length(Rectangle, axis) - padding.Along(axis) - needed) * alignment;
    }

    protected static float Length(Rectangle rectangle, Axis axis) => axis == Axis.Horizontal ? rectangle.Width : rectangle.Height;

    protected internal override void OnEnabled()
    {
        Rectangle.SizeChanged += OnSizeChanged;
        base.OnEnabled();
    }

    protected internal override void OnDisabled()
    {
        Rectangle.SizeChanged -= OnSizeChanged;
        base.OnDisabled();
    }

    void OnSizeChanged()
    {
        if (Rectangle.Size != arrangedSize)
            Layouts.Changed(this);
    }

    void ILayoutSize.Measure(Axis axis)
    {
        if (axis == Axis.Horizontal)
            FindChildren();
        sizes[(int)axis] = MeasureChildren(axis);
    }

    LayoutSize ILayoutSize.SizeOn(Axis axis) => sizes[(int)axis];

    void ILayoutArranger.Arrange(Axis axis)
    {
        ArrangeChildren(axis);
        arrangedSize = Rectangle.Size;
    }

    /// <summary>Brings <see cref="Children"/> up to date, for groups that also arrange them at other times.</summary>
    protected void FindChildren()
    {
        children.Clear();
        foreach (var child in SceneObject.ChildList)
            if (child is { Active: true, Transform: Rectangle rectangle } && child.Get<LayoutElement>() is not { Enabled: true, IgnoresLayout: true })
                children.Add(rectangle);
    }
}
