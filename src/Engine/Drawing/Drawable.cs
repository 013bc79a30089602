namespace Engine;

/// <summary>A component that has a place among all that is drawn: by layer, then by order, then by its place in the hierarchy.</summary>
public abstract class Drawable : Component
{
    [Stored] SortingLayer layer;
    [Stored] int order;

    /// <summary>One that fails is reported once and left out from then on.</summary>
    private protected bool HasFailed { get; set; }

    public SortingLayer Layer
    {
        get => layer;
        set
        {
            if (layer == value)
                return;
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

    private protected sealed override bool CountsForDrawing => true;

    private protected abstract void DrawNow(DrawBatch batch);

    /// <summary>Whether it leaves nothing to be seen of what lies behind it.</summary>
    internal virtual bool Covers(Camera camera) => false;

    /// <summary>Draws it, unless that has failed before.</summary>
    internal void DrawSafely(DrawBatch batch)
    {
        if (HasFailed)
            return;
        var before = batch.State;
        HasFailed = !Guard.Run(this, (drawable: this, batch), static work => work.drawable.DrawNow(work.batch));
        if (HasFailed)
            batch.Reset(before);
    }
}
