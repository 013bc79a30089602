using System;
using Engine;

namespace GameCore;

/// <summary>The view of glass: one bubble for each layer.</summary>
public sealed class GlassRealAttribute : RealAttribute, IHasDurability, IMasked
{
    public BubbleEffect BubbleEffect;

    /// <summary>By durability, from 1 on.</summary>
    public SkeletonData[] m_SkeletonDatas = [];
    public Sprite[] maskSprites = [];

    public Particles m_Drops;

    int durability;

    public Sprite MaskedSprite => maskSprites[Math.Clamp(durability - 1, 0, 1)];

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        durability = attribute.durability;
        BubbleEffect.SetSpineByDurability(m_SkeletonDatas[durability - 1]);
    }

    public void SetDurability(int durability) => this.durability = durability;

    public Tween ClickAction() => BubbleEffect.BlockerAnimation();

    public override Tween? Active() => ClickAction();

    public override Tween? Decrease() => Pop().AppendCallback(() => BubbleEffect.SetSpineByDurability(m_SkeletonDatas[0]));

    public override Tween? Destruction(float delay) => Pop().AppendCallback(Destroy);

    public override Tween? HideAttribute(float fadeTime) => Destruction(0);

    Sequence Pop() => BubbleEffect.DestroyAnimation().InsertCallback(0.1f, () => Burst(m_Drops));
}

/// <summary>Plays the animations of a bubble's figure.</summary>
public sealed class BubbleEffect : Component
{
    public Skeleton m_Animation;

    // The names of the animations.
    public string Idle, Block, Destict;

    public Skeleton Animation => m_Animation;

    public void SetSpineByDurability(SkeletonData data)
    {
        m_Animation.Data = data;
        m_Animation.TimeScale = 1;
        m_Animation.Initialize(again: true);
        // No two wobble in step.
        m_Animation.Play(Idle, loops: true).Time = World.Random.Range(0, data.Find(Idle).Duration);
    }

    public Sequence BlockerAnimation()
    {
        var playing = Play(Block);
        m_Animation.Queue(Idle, loops: true);
        return playing;
    }

    public Sequence DestroyAnimation()
    {
        m_Animation.TimeScale = 2;
        return Play(Destict);
    }

    Sequence Play(string animation) => new Sequence().AppendInterval(m_Animation.Play(animation).Animation.Duration / m_Animation.TimeScale);
}
