using System.Numerics;

namespace Engine;

public enum FitMode { Unconstrained, MinSize, PreferredSize }

/// <summary>Makes its rectangle as large as what it holds asks for.</summary>
public sealed class SizeFitter : LayoutPart, ILayoutArranger
{
    [Stored] FitMode horizontal;
    [Stored] FitMode vertical;

    public SizeFitter() { }

    public SizeFitter(FitMode horizontal, FitMode vertical) => (this.horizontal, this.vertical) = (horizontal, vertical);

    public FitMode Horizontal
    {
        get => horizontal;
        set => Change(ref horizontal, value);
    }

    public FitMode Vertical
    {
        get => vertical;
        set => Change(ref vertical, value);
    }

    /// <summary>Gives a rectangle the size on one axis that it asks for; its anchors meet there.</summary>
    public static void Fit(Rectangle rectangle, Axis axis, FitMode mode)
    {
        if (mode == FitMode.Unconstrained)
            return;
        var size = Layouts.SizeOf(rectangle, axis);
        var length = mode == FitMode.MinSize ? size.Min : size.Preferred;
        rectangle.AnchorMax = rectangle.AnchorMax.WithElement((int)axis, rectangle.AnchorMin[(int)axis]);
        rectangle.SizeDelta = rectangle.SizeDelta.WithElement((int)axis, length);
    }

    bool ILayoutArranger.ArrangesItself => true;

    void ILayoutArranger.Arrange(Axis axis) => Fit(Rectangle, axis, axis == Axis.Horizontal ? horizontal : vertical);
}
