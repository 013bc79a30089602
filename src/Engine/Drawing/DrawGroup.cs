using System.Numerics;

namespace Engine;

/// <summary>
/// Draws everything on and below its object as one unit, at one place among the others. Inside it, things are sorted among
/// themselves; where none has a layer or order of its own, that is the order of the hierarchy. Groups nest.
/// </summary>
public abstract class DrawGroup : Drawable
{
    internal readonly DrawList Contents = new();

    /// <summary>Sorted among the outermost groups and renderers, wherever it is in the hierarchy.</summary>
    protected internal virtual bool StandsAlone => false;

    /// <summary>Runs before the contents are drawn: the place to begin a clip or a mask.</summary>
    protected internal virtual void Begin(DrawBatch batch) { }

    /// <summary>Runs after the contents were drawn, also when one of them failed.</summary>
    protected internal virtual void End(DrawBatch batch) { }

    /// <summary>While false, nothing of it is drawn.</summary>
    internal virtual bool IsVisible => true;

    /// <summary>Whether the pointer can meet what the group holds at a point of the world.</summary>
    internal virtual bool LetsPointerIn(Vector2 point) => true;

    private protected sealed override void DrawNow(DrawBatch batch)
    {
        if (!IsVisible)
            return;
        Begin(batch);
        Contents.Draw(batch);
        End(batch);
    }
}
