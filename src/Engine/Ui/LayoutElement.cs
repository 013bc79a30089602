namespace Engine;

/// <summary>Overrules what an object asks of layouts. Values below 0 say nothing.</summary>
public sealed class LayoutElement : Component, ILayoutSize
{
    [Stored] bool ignoresLayout;
    [Stored] LayoutSize width = LayoutSize.Unsaid;
    [Stored] LayoutSize height = LayoutSize.Unsaid;

    /// <summary>Groups leave the object where it is and keep no room for it.</summary>
    public bool IgnoresLayout
    {
        get => ignoresLayout;
        set
        {
            ignoresLayout = value;
            Layouts.Changed(this);
        }
    }

    public LayoutSize Width
    {
        get => width;
        set
        {
            width = value;
            Layouts.Changed(this);
        }
    }

    public LayoutSize Height
    {
        get => height;
        set
        {
            height = value;
            Layouts.Changed(this);
        }
    }

    int ILayoutSize.Priority => 1;

    LayoutSize ILayoutSize.SizeOn(Axis axis) => axis == Axis.Horizontal ? width : height;

    protected internal override void OnEnabled() => Layouts.Changed(this);
    protected internal override void OnDisabled() => Layouts.Changed(this);
}
