namespace Engine;

/// <summary>A component that draws something.</summary>
public abstract class Renderer : Drawable
{
    [Stored] Color color = Color.White;
    [Stored] Parameters? parameters;

    /// <summary>How it is drawn; null for the plain way.</summary>
    public Material? Material;

    /// <summary>Shader values for this renderer alone; they win over those of the material.</summary>
    public Parameters Parameters => parameters ??= new();

    [Operation]
    public Color Color
    {
        get => color;
        set
        {
            if (color == value)
                return;
            color = value;
            OnLooksChanged();
        }
    }

    /// <summary>The box around what is drawn, in the world; right also while inactive.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Starts to read what the next frame shows: all its textures at once, not one by one as they are drawn.</summary>
    private protected void PrepareTexture(Texture? texture)
    {
        if (IsActive && World.IsWatched)
            texture?.Prepare();
    }

    /// <summary>What was worked out for drawing must be worked out anew.</summary>
    protected virtual void OnLooksChanged() { }

    /// <summary>Makes the letters that it will draw for a camera.</summary>
    private protected virtual void LayOut(Camera seenBy) { }

    internal void LayOutSafely(Camera seenBy)
    {
        if (!HasFailed)
            HasFailed = !Guard.Run(this, (renderer: this, seenBy), static work => work.renderer.LayOut(work.seenBy));
    }

    /// <summary>Only reads the world: the same frame may be drawn several times.</summary>
    protected internal abstract void Draw(DrawBatch batch);

    private protected sealed override void DrawNow(DrawBatch batch)
    {
        batch.RendererParameters = parameters;
        Draw(batch);
    }
}
