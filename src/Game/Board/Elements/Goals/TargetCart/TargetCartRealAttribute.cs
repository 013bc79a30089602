using System;
using Engine;

namespace GameCore;

/// <summary>The view of a cart: whole, cracked, broken.</summary>
public sealed class TargetCartRealAttribute : LargeRealAttribute, IHasDurability
{
    /// <summary>From the last state on: its picture, and the flash that it comes with.</summary>
    public Sprite[] m_durabilitySprites = [];
    public SpriteRenderer[] m_StateSprites = [];

    public SpriteRenderer m_Cart;
    public Particles m_DustParticles, m_TileParticles;

    public event Action OnRefused;

    /// <summary>The place of its state among the pictures.</summary>
    public int Durability = 3;

    public override void Init(Attribute attribute)
    {
        ren = m_Cart;
        base.Init(attribute);
        SetDurability(attribute.durability);
        ren.Sprite = m_durabilitySprites[Durability];
    }

    public void SetDurability(int durability) => Durability = Math.Min(Durability, durability - 1);

    protected override Tween? Refuse()
    {
        OnRefused?.Invoke();
        return ren.Transform.JellyBounce(World.Random.Range(0.1f, 0.2f));
    }

    /// <summary>Comes after <see cref="SetDurability"/>.</summary>
    public override Tween? Decrease()
    {
        Burst(m_DustParticles);
        return ren.FlashTo(m_durabilitySprites[Durability], m_StateSprites[Durability]);
    }

    public override Tween? Destruction(float delay)
    {
        Burst(m_DustParticles);
        return ren.Transform.JellyBounce(0.2f, 0.15f).Append(base.Destruction(0)).InsertCallback(0.1f, () => Burst(m_TileParticles));
    }
}
