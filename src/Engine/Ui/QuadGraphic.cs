namespace Engine;

/// <summary>A graphic made of quads of one texture, which are worked out only when its rectangle or looks change.</summary>
public abstract class QuadGraphic : Graphic
{
    readonly QuadMesh mesh = new();
    Rect builtArea;
    bool isBuilt;

    private protected abstract Texture? Source { get; }

    private protected abstract void Build(QuadMesh into, Rect area);

    protected sealed override void DrawPicture(DrawBatch batch, Material? material)
    {
        var area = Rectangle.LocalRect;
        if (!isBuilt || builtArea != area)
        {
            (isBuilt, builtArea) = (true, area);
            mesh.Clear();
            if (area is { Width: > 0, Height: > 0 })
                Build(mesh, area);
            for (var i = 0; i < SceneObject.Components.Count; i++)
                if (SceneObject.Components[i] is MeshEffect { Enabled: true } effect)
                    mesh.Tint(effect, area);
        }
        mesh.Draw(batch, Source ?? Texture.White, material, Transform);
    }

    internal void Refresh() => isBuilt = false;

    protected override void OnLooksChanged()
    {
        isBuilt = false;
        PrepareTexture(Source);
    }

    protected internal override void OnEnabled() => PrepareTexture(Source);

    /// <summary>Returns whether the value is another one.</summary>
    private protected bool Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return false;
        field = value;
        OnLooksChanged();
        return true;
    }
}
