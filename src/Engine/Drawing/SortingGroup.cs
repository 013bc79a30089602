namespace Engine;

/// <summary>Draws its object and all below it as one unit, at one place among the others. Groups nest.</summary>
public sealed class SortingGroup : Component
{
    [Stored] SortingLayer layer;
    [Stored] int order;

    public SortingLayer Layer
    {
        get => layer;
        set
        {
            layer = value;
            World.NoteOrderChanged();
        }
    }

    public int Order
    {
        get => order;
        set
        {
            if (order == value)
                return;
            order = value;
            World.NoteOrderChanged();
        }
    }

    protected internal override void OnEnabled() => World.NoteOrderChanged();
    protected internal override void OnDisabled() => World.NoteOrderChanged();
}
