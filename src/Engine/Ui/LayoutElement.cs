namespace Engine;

/// <summary>Overrules what an object asks of layouts. Values below 0 say nothing.</summary>
public sealed class LayoutElement : LayoutPart, ILayoutSize
{
    [Stored] bool ignoresLayout;
    [Stored] LayoutSize width = LayoutSize.Unsaid;
    [Stored] LayoutSize height = LayoutSize.Unsaid;

    /// <summary>Groups leave the object where it is and keep no room for it.</summary>
    public bool IgnoresLayout
    {
        get => ignoresLayout;
        set => Change(ref ignoresLayout, value);
    }

    public LayoutSize Width
    {
        get => width;
        set => Change(ref width, value);
    }

    public LayoutSize Height
    {
        get => height;
        set => Change(ref height, value);
    }

    int ILayoutSize.Priority => 1;

    LayoutSize ILayoutSize.SizeOn(Axis axis) => axis == Axis.Horizontal ? width : height;
}
