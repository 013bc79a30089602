/*
 * Shows a stone by its remaining layers: a hit throws rubble, switches to the next lower picture
 * and shakes it, and the last hit shrinks it away.
 */
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of a stone.</summary>
public sealed class StoneRealAttribute : RealAttribute, IHasDurability
{
    /// <summary>By durability, from 1 on.</summary>
    public Sprite[] m_DurabilitySprites = [];

    /// <summary>The rubble of a hit.</summary>
    public Particles m_Expl;

    public int Durability = 2;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        SetDurability(attribute.durability);
    }

    public void SetDurability(int durability)
    {
        Durability = durability;
        // Durability 2 shows index 1. Zero would fall outside the array, so the last layer must go
        // through Destruction, not Decrease.
        ren.Sprite = m_DurabilitySprites[durability - 1];
    }

    public override Tween? BlockDrag() => Transform.Waggle();

    public override Tween? Decrease()
    {
        Burst(m_Expl);
        SetDurability(Durability - 1);
        return Transform.ShakePosition(0.25f, new Vector3(0.09f, 0.05f, 0), vibrations: 30);
    }

    public override Tween? Destruction(float delay)
    {
        Burst(m_Expl);
        // The view is destroyed only once the shrinking is over, or it would vanish at once.
        return Transform.ScaleTo(0, 0.1f).Eased(Ease.InQuad).WhenCompleted(Destroy);
    }
}
