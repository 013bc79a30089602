using System;
using Engine;

namespace GameCore;

/// <summary>The view of a chain: one part for each layer.</summary>
public sealed class ChainRealAttribute : RealAttribute, IHasDurability
{
    public AnimatedBlocker m_AnimatedBlocker;

    /// <summary>From the innermost layer on: how it breaks, and its picture.</summary>
    public Clip[] m_DecreseClips = [];
    public SceneObject[] m_BlockerParts = [];

    public Clip m_BlockClip;
    public Particles m_Links;

    /// <summary>The player pulls at it.</summary>
    public event Action OnClickAction;

    int durability;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        SetDurability(attribute.durability);
    }

    public void SetDurability(int durability)
    {
        this.durability = durability;
        for (var layer = 0; layer < m_BlockerParts.Length; layer++)
            m_BlockerParts[layer].Active = layer < durability;
    }

    public override Tween? BlockDrag()
    {
        OnClickAction?.Invoke();
        return m_AnimatedBlocker.GetAnimationTween(m_BlockClip);
    }

    public override Tween? Decrease()
    {
        Burst(m_Links);
        return m_AnimatedBlocker.GetAnimationTween(m_DecreseClips[durability - 1]);
    }

    public override Tween? Destruction(float delay)
    {
        SetDurability(1);
        return new Sequence().Append(Decrease()).AppendCallback(Destroy);
    }

    public override Tween? HideAttribute(float fadeTime)
    {
        SetDurability(0);
        return base.HideAttribute(fadeTime);
    }
}
