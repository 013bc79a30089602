namespace Engine;

public enum FitMode { Unconstrained, MinSize, PreferredSize }

/// <summary>Makes its rectangle as large as what it holds asks for.</summary>
public sealed class SizeFitter : Component, ILayoutArranger
{
    [Stored] FitMode horizontal;
    [Stored] FitMode vertical;

    public SizeFitter() { }

    public SizeFitter(FitMode horizontal, FitMode vertical) => (this.horizontal, this.vertical) = (horizontal, vertical);

    public FitMode Horizontal
    {
        get => horizontal;
        set
        {
            horizontal = value;
            Layouts.Changed(this);
        }
    }

    public FitMode Vertical
    {
        get => vertical;
        set
        {
            vertical = value;
            Layouts.Changed(this);
        }
    }

    /// <summary>Gives a rectangle the size on one axis that it asks for; its anchors meet there.</summary>
    public static void Fit(Rectangle rectangle, Axis axis, FitMode mode)
    {
        if (mode == FitMode.Unconstrained)
            return;
        var size = Layouts.SizeOf(rectangle, axis);
        var length = mode == FitMode.MinSize ? size.Min : size.Preferred;
        if (axis == Axis.Horizontal)
        {
            rectangle.AnchorMax = rectangle.AnchorMax with { X = rectangle.AnchorMin.X };
            rectangle.SizeDelta = rectangle.SizeDelta with { X = length };
        }
        else
        {
            rectangle.AnchorMax = rectangle.AnchorMax with { Y = rectangle.AnchorMin.Y };
            rectangle.SizeDelta = rectangle.SizeDelta with { Y = length };
        }
    }

    bool ILayoutArranger.ArrangesItself => true;

    void ILayoutArranger.Arrange(Axis axis) => Fit(Rectangle, axis, axis == Axis.Horizontal ? horizontal : vertical);

    protected internal override void OnEnabled() => Layouts.Changed(this);
}
