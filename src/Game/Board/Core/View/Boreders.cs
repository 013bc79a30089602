using System.Numerics;
using Engine;
using RorirIzido;

namespace GameCore;

/// <summary>One piece of the board's frame.</summary>
public sealed class Boreders : Component
{
    Vector3 scale;
    Color color;
    SpriteRenderer SpRenderer;

    public void Init(Vector3 scale)
    {
        this.scale = scale;
        SpRenderer = Get<SpriteRenderer>();
        color = SpRenderer.Color;
    }

    /// <summary>Lets the piece spring up.</summary>
    public CTweenGroup Create(float delay)
    {
        SpRenderer.Color = color.WithAlpha(0);
        return new CTweenGroup(
            new CTweenVector3(() => Transform.LocalScale, value => Transform.LocalScale = value, scale, 0.1f).SetEase(CTweenEase.EaseOutBack).SetDelay(delay),
            new CTweenColor(() => SpRenderer.Color, value => SpRenderer.Color = value, color, 0.2f).SetDelay(delay));
    }
}
