using System.Numerics;
using Engine;

namespace Game.Ui;

/// <summary>A movement with a pause after it, once or again and again.</summary>
public abstract class LoopedView : Component
{
    public float m_Time = 1;
    public float m_EndDelay;
    public bool m_IsSequenceLoop;
    public bool m_IsPlayOnStart;
    public Ease m_TweenEase;
    public LoopKind m_LoopType;

    protected Tween tween;

    /// <summary>One that plays is left alone.</summary>
    [Operation]
    public void Play()
    {
        if (tween.IsPlaying)
            return;
        tween.Kill();
        tween = new Sequence().Append(Movement().Eased(m_TweenEase)).AppendInterval(m_EndDelay).Looped(m_IsSequenceLoop ? -1 : 1).Of(this);
    }

    [Operation] public abstract void Stop();

    protected abstract Tween Movement();

    protected override void OnStarted()
    {
        if (m_IsPlayOnStart)
            Play();
    }
}

public class LoopedScaleView : LoopedView
{
    public Vector3 m_EndScaleValue = new(1, 1, 0);
    public int m_TweenLoopCount = 1;

    /// <summary>Puts the scale back.</summary>
    public override void Stop() => tween.Rewind();

    protected override Tween Movement() => Transform.ScaleTo(m_EndScaleValue, m_Time).Looped(m_TweenLoopCount, m_LoopType);
}

public class ShakeRotationView : LoopedView
{
    public int m_Vibrato = 10;

    /// <summary>Degrees.</summary>
    public Vector3 m_ShakeStrength = Vector3.UnitZ;
    public float m_Elasticity = 1;
    public bool m_IsLoop;

    public override void Stop() => tween.Kill();

    protected override Tween Movement() => Transform.PunchRotation(m_Time, m_ShakeStrength, m_Vibrato, m_Elasticity).Looped(m_IsLoop ? -1 : 1, m_LoopType);
}
