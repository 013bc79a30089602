using System.Numerics;

namespace Engine;

/// <summary>A graphic made of quads of one texture, which are worked out only when its size or looks change.</summary>
public abstract class QuadGraphic : Graphic
{
    readonly QuadMesh mesh = new();
    Vector2 builtSize;
    bool isBuilt;

    private protected abstract Texture? Source { get; }

    private protected abstract void Build(QuadMesh into);

    protected sealed override void DrawPicture(DrawBatch batch, Material? material)
    {
        var size = Rectangle.Size;
        if (!isBuilt || builtSize != size)
        {
            (isBuilt, builtSize) = (true, size);
            mesh.Clear();
            if (size is { X: > 0, Y: > 0 })
                Build(mesh);
        }
        mesh.Draw(batch, Source ?? Texture.White, material, Transform);
    }

    protected override void OnLooksChanged()
    {
        isBuilt = false;
        PrepareTexture(Source);
    }

    protected internal override void OnEnabled() => PrepareTexture(Source);

    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        OnLooksChanged();
    }
}
