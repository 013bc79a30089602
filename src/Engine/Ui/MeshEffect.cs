using System.Numerics;

namespace Engine;

/// <summary>Tints the picture on its object corner by corner, for as long as it is enabled.</summary>
public abstract class MeshEffect : Component
{
    /// <summary>What a place of the rectangle is multiplied with; 0 to 1 from the lower left.</summary>
    public abstract Color TintAt(Vector2 place);

    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Refresh();
    }

    protected internal override void OnEnabled() => Refresh();

    protected internal override void OnDisabled() => Refresh();

    void Refresh() => SceneObject?.Get<QuadGraphic>()?.Refresh();
}

/// <summary>Runs from one colour at the top to another at the bottom.</summary>
public sealed class ColorGradient : MeshEffect
{
    [Stored] Color top = Color.White;
    [Stored] Color bottom = Color.White;

    public Color Top { get => top; set => Change(ref top, value); }

    public Color Bottom { get => bottom; set => Change(ref bottom, value); }

    public override Color TintAt(Vector2 place) => Color.Lerp(bottom, top, place.Y);
}

/// <summary>Runs from one opacity at the left to another at the right.</summary>
public sealed class AlphaGradient : MeshEffect
{
    [Stored] float left = 1;
    [Stored] float right = 1;

    public float Left { get => left; set => Change(ref left, Math.Clamp(value, 0, 1)); }

    public float Right { get => right; set => Change(ref right, Math.Clamp(value, 0, 1)); }

    public override Color TintAt(Vector2 place) => Color.White.WithAlpha(float.Lerp(left, right, place.X));
}
