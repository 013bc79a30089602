using System;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of a clump of reeds: one head for each layer.</summary>
public sealed class CattailRealAttribute : RealAttribute, IHasDurability
{
    /// <summary>By durability, from 1 on: the picture, and what flies when that layer is lost.</summary>
    public Sprite[] Sprites = [];
    public Particles[] Particles = [];

    /// <summary>The place in both of what is shown.</summary>
    int durability = 3;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        durability = attribute.durability - 1;
        ren.Sprite = Sprites[durability];
    }

    public void SetDurability(int durability)
    {
        this.durability = Math.Min(this.durability, durability - 1);
        ren.Sprite = Sprites[this.durability];
    }

    public void PushParticles() => Burst(Particles[Math.Max(durability, 0)]);

    public override Tween? BlockDrag() => World.Tweens.AnyOf(Transform) ? null : Transform.PunchRotation(0.4f, new Vector3(0, 0, 8), vibrations: 12);

    public override Tween? Decrease()
    {
        PushParticles();
        return Shake(0.1f);
    }

    public override Tween? Destruction(float delay) => new Sequence().Append(Shake(0.2f)).AppendCallback(PushParticles).AppendCallback(Destroy);

    Tween Shake(float time) => Transform.ShakeScale(time, new Vector3(0.1f), vibrations: 30);
}
