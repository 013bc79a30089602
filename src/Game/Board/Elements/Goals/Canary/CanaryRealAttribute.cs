using System;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of a canary.</summary>
public sealed class CanaryRealAttribute : RealAttribute
{
    /// <summary>Seconds.</summary>
    public const float TakeOffTime = 0.3f;

    /// <summary>Looks to the left.</summary>
    public Skeleton skeletonAnimation;

    /// <summary>By colour.</summary>
    public string[] m_SkeletonSkins = [];

    /// <summary>At rest, and ready to fly.</summary>
    public string[] m_IdleAnimations = [];

    /// <summary>Take-off, flight and landing.</summary>
    public string[] m_FlyAnimations = [];

    public string m_TapAnimation;

    public event Action OnClickCallback;

    /// <summary>What it goes back to after a tap or a flight.</summary>
    string m_PrevAnimation;

    Tween flight;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        InitColor(attribute.ColorSubtype);
    }

    public void InitColor(PureGemColors color)
    {
        skeletonAnimation.Skin = skeletonAnimation.StartSkin = m_SkeletonSkins[(int)color];
        SetIdleAnimation(0);
    }

    public void SetIdleAnimation(int index)
    {
        m_PrevAnimation = m_IdleAnimations[index];
        if (!flight.IsComplete)
            return;
        // No two move in step.
        var idle = skeletonAnimation.Play(m_PrevAnimation, loops: true);
        idle.Time = World.Random.Range(0, idle.Animation.Duration);
    }

    public Sequence MoveCanary(float x, float y, float flightTime)
    {
        skeletonAnimation.Transform.LocalScale = new Vector3(Transform.Position.X < x ? -1 : 1, 1, 1);
        SetOrder(Order);
        m_PrevAnimation = m_IdleAnimations[0];
        skeletonAnimation.Play(m_FlyAnimations[0]);
        var sequence = new Sequence()
            .InsertCallback(TakeOffTime, () => skeletonAnimation.Play(m_FlyAnimations[1], loops: true))
            .Insert(TakeOffTime, Transform.MoveTo(new Vector3(x, y, 0), flightTime).Eased(Ease.InOutSine))
            .AppendCallback(() => PlayOnce(m_FlyAnimations[2]));
        flight = sequence;
        return sequence;
    }

    public override Tween? BlockDrag()
    {
        OnClickCallback?.Invoke();
        if (flight.IsComplete)
            PlayOnce(m_TapAnimation);
        return null;
    }

    void PlayOnce(string animation)
    {
        skeletonAnimation.Play(animation);
        skeletonAnimation.Queue(m_PrevAnimation, loops: true);
    }
}
