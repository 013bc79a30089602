/*
 * Lays children out in a row or a column, with subclasses only naming the direction. Measuring and
 * arranging both take each child's wishes from SizeOf and their total from SizeOfAll, so that the
 * group asks for the same sizes it later hands out. Along the direction the children share the
 * room; across it each is sized and aligned by itself. The base class fills Children when the
 * width is measured, so that has to come first.
 */
namespace Engine;

/// <summary>What a group does with the size of its children on one axis.</summary>
public enum ChildSizing
{
    /// <summary>Leaves it.</summary>
    Keep,
    /// <summary>Gives them what they ask for, less if there is not enough room.</summary>
    Preferred,
    /// <summary>Shares all room among them.</summary>
    Fill,
}

/// <summary>Places children one after the other, from the left or from the top.</summary>
public abstract class LineLayoutGroup : LayoutGroup
{
    [Stored] float spacing;
    [Stored] ChildSizing childWidth;
    [Stored] ChildSizing childHeight;

    public float Spacing
    {
        get => spacing;
        set => Change(ref spacing, value);
    }

    public ChildSizing ChildWidth
    {
        get => childWidth;
        set => Change(ref childWidth, value);
    }

    public ChildSizing ChildHeight
    {
        get => childHeight;
        set => Change(ref childHeight, value);
    }

    private protected abstract Axis Direction { get; }

    protected override LayoutSize MeasureChildren(Axis axis)
    {
        var (min, preferred, flexible) = SizeOfAll(axis);
        var fixedPart = Padding.Along(axis) + (axis == Direction ? Gaps : 0);
        // Padding and gaps can't shrink, so they count towards both minimum and preferred size.
        return new(min + fixedPart, preferred + fixedPart, flexible);
    }

    protected override void ArrangeChildren(Axis axis)
    {
        if (axis == Direction)
            ArrangeAlong(axis);
        else
            ArrangeAcross(axis);
    }

    float Gaps => spacing * Math.Max(Children.Count - 1, 0);

    ChildSizing SizingOn(Axis axis) => axis == Axis.Horizontal ? childWidth : childHeight;

    LayoutSize SizeOf(Rectangle child, Axis axis)
    {
        var sizing = SizingOn(axis);
        // The present length serves as minimum and preferred size, so arranging gives back the
        // same length.
        if (sizing == ChildSizing.Keep)
            return new(Length(child, axis), Length(child, axis));
        var size = Layouts.SizeOf(child, axis);
        // A share of at least 1 lets children that ask for no extra room take part in the surplus.
        return sizing == ChildSizing.Fill ? size with { Flexible = Math.Max(size.Flexible, 1) } : size;
    }

    /// <summary>What the children ask for together, without the gaps between them.</summary>
    LayoutSize SizeOfAll(Axis axis)
    {
        var (min, preferred, flexible) = (0f, 0f, 0f);
        foreach (var child in Children)
        {
            var size = SizeOf(child, axis);
            if (axis == Direction)
            {
                min += size.Min;
                preferred += size.Preferred;
                flexible += size.Flexible;
            }
            else
            {
                min = Math.Max(min, size.Min);
                preferred = Math.Max(preferred, size.Preferred);
                flexible = Math.Max(flexible, size.Flexible);
            }
        }
        return new(min, preferred, flexible);
    }

    void ArrangeAlong(Axis axis)
    {
        var (min, preferred, flexible) = SizeOfAll(axis);
        var room = Length(Rectangle, axis) - Padding.Along(axis) - Gaps;
        // Says how far children grow from minimum to preferred size. Two with 20 and 50 in a room
        // of 80 get 40 / 60, so each is 40 long. Below the minimum it is 0 and they overflow;
        // equal sizes would divide by zero, hence the 1.
        var granted = preferred > min ? Math.Clamp((room - min) / (preferred - min), 0, 1) : 1;
        var surplus = flexible > 0 ? Math.Max(room - preferred, 0) / flexible : 0;

        // A surplus uses up all room, which leaves nothing for the alignment to shift.
        var at = StartOffset(axis, (surplus > 0 ? room : min + (preferred - min) * granted) + Gaps);
        foreach (var child in Children)
        {
            var size = SizeOf(child, axis);
            var length = size.Min + (size.Preferred - size.Min) * granted + size.Flexible * surplus;
            child.Inset(axis, at, length);
            at += length + spacing;
        }
    }

    void ArrangeAcross(Axis axis)
    {
        var room = Length(Rectangle, axis) - Padding.Along(axis);
        foreach (var child in Children)
        {
            var size = SizeOf(child, axis);
            var length = SizingOn(axis) == ChildSizing.Keep ? size.Preferred
                : size.Flexible > 0 ? Math.Max(room, size.Min)
                : Math.Clamp(room, size.Min, size.Preferred);
            child.Inset(axis, StartOffset(axis, length), length);
        }
    }
}

public sealed class HorizontalLayoutGroup : LineLayoutGroup
{
    private protected override Axis Direction => Axis.Horizontal;
}

public sealed class VerticalLayoutGroup : LineLayoutGroup
{
    private protected override Axis Direction => Axis.Vertical;
}
