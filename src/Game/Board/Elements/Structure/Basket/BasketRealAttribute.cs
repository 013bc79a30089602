using Engine;
using GameCore.Modules;

namespace GameCore;

public sealed class BasketModule : Module<BasketImagineModule>;

/// <summary>The view of a basket, which turns to the way that its belt takes it.</summary>
public sealed class BasketRealAttribute : RealAttribute
{
    public Sprite m_Horizontal, m_Vertical;

    public void Rotate(bool horizontal) => ren.Sprite = horizontal ? m_Horizontal : m_Vertical;
}
