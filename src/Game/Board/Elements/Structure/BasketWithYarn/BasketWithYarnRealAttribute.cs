using Engine;

namespace GameCore;

/// <summary>The view of a basket: shut, open, torn.</summary>
public sealed class BasketWithYarnRealAttribute : RealAttribute, IHasDurability
{
    /// <summary>From the last level on: its picture, and the flash that it comes with.</summary>
    public Sprite[] m_durabilitySprites = [];
    public SpriteRenderer[] m_StateSprites = [];

    public SpriteRenderer m_Basket;
    public Particles m_DustParticles, m_IvyParticles;

    /// <summary>The place of its level among the pictures.</summary>
    int durability;

    public override void Init(Attribute attribute)
    {
        ren = m_Basket;
        base.Init(attribute);
        SetDurability(attribute.durability);
        ren.Sprite = m_durabilitySprites[durability];
    }

    public void SetDurability(int durability) => this.durability = durability - 1;

    public override Tween? BlockDrag() => ren.Transform.JellyBounce(0.15f);

    /// <summary>Comes after <see cref="SetDurability"/>.</summary>
    public override Tween? Decrease()
    {
        Burst(m_DustParticles);
        return ren.FlashTo(m_durabilitySprites[durability], m_StateSprites[durability]);
    }

    public override Tween? Destruction(float delay)
    {
        Burst(m_DustParticles);
        SetOrder(FlyingOrder);
        return ren.Transform.JellyBounce(0.2f, 0.15f).Append(base.Destruction(0)).InsertCallback(0.1f, () => Burst(m_IvyParticles));
    }
}
