using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of a lantern, with the fireflies in it.</summary>
public sealed class FireflyRealAttribute : LargeRealAttribute, IHasDurability
{
    /// <summary>Has the clips "fish_drop", "destroy" and "block".</summary>
    public AnimatedBlocker m_Blocker;

    /// <summary>Holds all pictures: one cell wide and two high.</summary>
    public Transform m_BodyTransofrm;

    public Skeleton m_SkeletonAnimation;

    /// <summary>The firefly that rises from the lantern.</summary>
    public Transform m_FishTransform;

    /// <summary>By the number of fireflies.</summary>
    public List<string> m_Animations = [];

    /// <summary>Plays over that one when a firefly leaves.</summary>
    public string m_OpenAnimation;

    public Particles m_Shards;

    /// <summary>The player tried to move it; with <see cref="m_Durability"/>.</summary>
    public event Action<int> OnBlockFrag;

    /// <summary>One less than the fireflies inside.</summary>
    int m_Durability;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        SetDurability(attribute.durability);
        ShowFireflies(World.Random.Range(0, m_SkeletonAnimation.Data.Find(m_Animations[0]).Duration));
    }

    /// <summary>As large as its cells allow.</summary>
    public override void Cover(RealCell anchor)
    {
        base.Cover(anchor);
        m_BodyTransofrm.LocalScale = new Vector3(Math.Min(Footprint.Columns, Footprint.Rows / 2f));
    }

    public void SetDurability(int durability) => m_Durability = durability - 1;

    public void SetDefaultOrder() => SetOrder(DefaultOrder);

    void ShowFireflies(float time) => m_SkeletonAnimation.Play(m_Animations[Math.Clamp(m_Durability + 1, 0, m_Animations.Count - 1)], loops: true).Time = time;

    public override Tween? Decrease()
    {
        ShowFireflies(m_SkeletonAnimation.Track(0).Time);
        m_SkeletonAnimation.Play(m_OpenAnimation, track: 1);
        SetOrder(FlyingOrder);
        // Until the clip poses it, the firefly stands before the lantern, as large as that.
        return m_Blocker.GetAnimationTween("fish_drop").WhenStarted(() => m_FishTransform.SceneObject.Active = true);
    }

    /// <summary>A copy of the firefly that has risen, in the place of the view's own.</summary>
    public SceneObject GetFishClone()
    {
        var clone = m_FishTransform.SceneObject.Clone(m_FishTransform.Parent.SceneObject);
        m_FishTransform.SceneObject.Active = false;
        return clone;
    }

    public override Tween? Destruction(float delay) => new Sequence()
        .Append(m_Blocker.GetAnimationTween("destroy"))
        .AppendCallback(() =>
        {
            m_Shards.PlayCopy(m_BodyTransofrm.Position);
            Destroy();
        });

    protected override Tween? Refuse()
    {
        OnBlockFrag?.Invoke(m_Durability);
        return m_Blocker.GetAnimationTween("block");
    }
}

/// <summary>Plays a lantern's clips as those of a box are played.</summary>
public sealed class FireflyBlockerEffect : BoxBlockerEffect;
