using System;
using Engine;

namespace GameCore;

/// <summary>The view of a gift box: it loses its bow, then its lid, in confetti of its colour.</summary>
public sealed class FestivalBoxRealAttribute : RealAttribute, IHasDurability
{
    /// <summary>The confetti, by colour.</summary>
    public Particles[] Particles = [];

    public AnimatedBlocker Blocker;
    public Skeleton skeletonAnimation;

    /// <summary>By colour.</summary>
    public string[] skinNames = [];

    /// <summary>By durability, from 1 on: what it plays at rest, and while that layer flies off.</summary>
    public string[] durabilityStates = [], leavingStates = [];

    /// <summary>The place in both of what is shown.</summary>
    public int Durability = 3;

    int colorInt;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        colorInt = attribute.subtype;
        SetDurability(attribute.durability);
        skeletonAnimation.Skin = skeletonAnimation.StartSkin = skinNames[colorInt];
        skeletonAnimation.Play(durabilityStates[Durability], loops: true);
        ((BoxBlockerEffect)Blocker).OnMaxScale += ChangeBodySprite;
    }

    public void SetDurability(int durability) => Durability = Math.Min(Durability, durability - 1);

    public override Tween? BlockDrag() => Blocker.GetAnimationTween(Blocker.BlockKey);

    public override Tween? Decrease()
    {
        skeletonAnimation.Play(leavingStates[Durability]);
        skeletonAnimation.Queue(durabilityStates[Durability - 1], loops: true);
        return Blocker.GetAnimationTween(Blocker.BreakKey);
    }

    public override Tween? Destruction(float delay) =>
        new Sequence().Append(Blocker.GetAnimationTween(Blocker.DestroyKey)).AppendCallback(ChangeBodySprite).AppendCallback(Destroy);

    public void ChangeBodySprite() => Burst(Particles[colorInt]);

    public override Tween? HideAttribute(float fadeTime) => skeletonAnimation.Transform.ScaleTo(0, fadeTime);
}
