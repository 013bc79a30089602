using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of a target tile.</summary>
public sealed class TargetRealAttribute : RealAttribute, IHasDurability
{
    /// <summary>By durability, from 1 on.</summary>
    public Sprite[] m_FillDurabilitySprites = [];

    /// <summary>The shards, by the layers that a hit leaves.</summary>
    public Particles[] m_BangParticles = [];

    /// <summary>A mark in the middle.</summary>
    public Sprite m_CenterRomb;
    public SpriteRenderer m_RombRenderer;

    /// <summary>Only for its end: plain tiles are all drawn in one go.</summary>
    public Material m_Dissolving;

    int durability;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        SetDurability(attribute.durability);
    }

    public void SetDurability(int durability)
    {
        if (durability <= 0)
            return;
        this.durability = durability;
        ren.Sprite = m_FillDurabilitySprites[durability - 1];
    }

    public void SwitchRomb(bool active) => (m_RombRenderer.Sprite, m_RombRenderer.Enabled) = (m_CenterRomb, active);

    /// <summary>Comes after <see cref="SetDurability"/>.</summary>
    public override Tween? Decrease()
    {
        Burst(m_BangParticles[durability]);
        return null;
    }

    public override Tween? Increase()
    {
        Transform.LocalScale = Vector3.Zero;
        return new Sequence().Insert(0.1f, Transform.ScaleTo(1, 0.5f).Eased(Ease.OutQuad));
    }

    public override Tween? Destruction(float delay)
    {
        Burst(m_BangParticles[0]);
        ren.Material = m_Dissolving;
        return new Sequence().Append(ren.FillCell(0, 1, 0.2f)).AppendCallback(Destroy);
    }
}
