using System;
using Engine;

namespace GameCore;

/// <summary>The view of a box. It changes its picture in the midst of a hit, when it is at its largest.</summary>
public sealed class BoxRealAttribute : RealAttribute, IHasDurability
{
    /// <summary>By durability, from 1 on: the picture, and what flies when that layer is lost.</summary>
    public Sprite[] Sprites = [];
    public Particles[] Particles = [];

    public AnimatedBlocker Blocker;

    /// <summary>The place in both of what is shown.</summary>
    public int Durability = 3;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        Durability = attribute.durability - 1;
        ren.Sprite = Sprites[Durability];
        ((BoxBlockerEffect)Blocker).OnMaxScale += ChangeBodySprite;
    }

    public void SetDurability(int durability) => Durability = Math.Min(Durability, durability - 1);

    public override Tween? BlockDrag() => Blocker.GetAnimationTween(Blocker.BlockKey);

    public override Tween? Decrease() => Blocker.GetAnimationTween(Blocker.BreakKey);

    public override Tween? Destruction(float delay)
    {
        SetDurability(0);
        return Decrease()?.WhenCompleted(Destroy);
    }

    public void ChangeBodySprite()
    {
        ren.Sprite = Durability > 0 ? Sprites[Durability - 1] : null;
        Burst(Particles[Math.Max(Durability, 0)]);
    }
}
