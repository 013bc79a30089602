namespace Engine;

/// <summary>A component that says how things are laid out: when it changes, they are laid out anew.</summary>
public abstract class LayoutPart : Component
{
    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Layouts.Changed(this);
    }

    protected internal override void OnEnabled() => Layouts.Changed(this);
    protected internal override void OnDisabled() => Layouts.Changed(this);
}
