using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of a balloon. Its basket swings while it is tied.</summary>
public sealed class BalloonRealAttribute : RealAttribute
{
    public Skeleton m_Animator;
    public string m_NameBalloonAnimation;

    /// <summary>Whether it is tied.</summary>
    [NotStored] public new bool IsActive;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        if (attribute.SpecialBalloon.Active)
            CheckActivBalloon();
    }

    public override Tween? BlockDrag() => m_Animator.Transform.JellyBounce(0.15f);

    /// <summary>Shows that it is tied.</summary>
    public Sequence CheckActivBalloon()
    {
        IsActive = true;
        m_Animator.Play(m_NameBalloonAnimation, loops: true);
        var body = m_Animator.Transform;
        return new Sequence()
            .Insert(0, body.ScaleTo(1.3f, 0.1f))
            .Insert(0, body.ShakeRotation(0.2f, new Vector3(0, 0, 45), 10, 60, fades: false))
            .Insert(0.3f, body.ScaleTo(1, 0.1f));
    }
}

/// <summary>The view of a rope, which reaches from its cell to its balloon.</summary>
public sealed class BalloonRopeRealAttribute : RealAttribute
{
    public BalloonRopeSidesDictionary m_BalloonRopeSides = [];
    public Particles m_Snap;

    public event Action OnShown;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        ren.Sprite = m_BalloonRopeSides[(BalloonRopeSides)attribute.SpecialInt];
        ren.Color = Color.White.WithAlpha(0);
    }

    /// <summary>It shows, and twangs, when its balloon has jumped; the board doesn't wait for that.</summary>
    public override Tween? Create()
    {
        Expect(() => new Sequence()
            .AppendInterval(0.5f)
            .AppendCallback(() => OnShown?.Invoke())
            .Append(ren.FadeTo(1, 0.2f))
            .Join(Transform.Waggle()))();
        return null;
    }

    public override Tween? Destruction(float delay)
    {
        Burst(m_Snap);
        return base.Destruction(delay);
    }
}

public sealed class BalloonRopeSidesDictionary : Dictionary<BalloonRopeSides, Sprite>;
