using Engine;
using GameCore.Modules;

namespace GameCore;

public sealed class WallModule : Module<WallImagineModule>;

/// <summary>The view of a wall, on the border of its cell.</summary>
public sealed class WallRealAttribute : RealAttribute
{
    /// <summary>The shadow is the wall's child.</summary>
    public SpriteRenderer m_WallRenderer, m_ShadowRenderer;

    /// <summary>For the right and the left side.</summary>
    public Sprite Horizontal, m_HorizontalShadow;

    /// <summary>For the upper and the lower side.</summary>
    public Sprite Vertical, m_VerticalShadow;

    /// <summary>Hundredths of a unit.</summary>
    public float m_CellSize = 151;

    public override void Init(Attribute attribute)
    {
        ren = m_WallRenderer;
        base.Init(attribute);
        var side = attribute.SpecialDirection;
        (ren.Sprite, m_ShadowRenderer.Sprite) = side is Direction.Right or Direction.Left ? (Horizontal, m_HorizontalShadow) : (Vertical, m_VerticalShadow);
        ren.Transform.LocalPosition = Point.FromDirection(side).ToVector3() * m_CellSize / 200;
    }
}
