using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Game.Foundation;
using MatchAudio;
using RorirIzido;

namespace GameCore;

/// <summary>Flies in an arc, nose first, and bursts on a cell.</summary>
public sealed class Torpedo : BoosterBehavior
{
    static readonly Vector3 arc = new(1, 5, 0);

    /// <summary>Its nose points up.</summary>
    public SpriteRenderer m_TorpedoRenderer;

    // Seconds.
    public float m_RocketTime, m_FrameTime;

    public Sprite[] m_TorpedoSprites = [];

    /// <summary>From its button, whose place depends on the window's shape.</summary>
    public Vector2 m_StartTweenPosition;

    public Ease m_FlightEase;
    public WaveEffectComponent m_Wave;
    public Particles m_ExplosionParticles;
    public SoundController m_Sound, m_FlightSound;

    Routine m_FrameAnimationRoutine;

    protected override void OnDisabled() => m_FrameAnimationRoutine?.Stop();

    public Sequence TorpedoTween(Vector3 targetPos, Image icon, List<RealCell> waveCells)
    {
        var start = icon.Transform.Position + new Vector3(m_StartTweenPosition, 0);
        Vector3 At(float way) => CTweenBezier4.CalculateBezierPoint(way, start, start + arc, targetPos + arc, targetPos);
        void Fly(float way)
        {
            var heading = At(way + 0.01f) - At(way);
            m_TorpedoRenderer.Transform.Position = At(way);
            m_TorpedoRenderer.Transform.SetLocalZAngle(MathF.Atan2(heading.Y, heading.X) / Angles.Degree + 270);
        }

        Fly(0);
        m_TorpedoRenderer.Sprite = m_TorpedoSprites[0];
        m_TorpedoRenderer.SceneObject.Active = true;
        Leave(icon);
        m_Wave.Init();
        m_FlightSound.PlayIfAny();
        m_FrameAnimationRoutine?.Stop();
        m_FrameAnimationRoutine = StartRoutine(m_TorpedoRenderer.PlayFrameAnimation(m_TorpedoSprites, m_FrameTime));
        return new Sequence()
            .Insert(0, m_TorpedoRenderer.FadeTo(1, 0.15f))
            .Insert(0, Tween.Value(0, 1, m_RocketTime, Fly).Eased(m_FlightEase))
            .InsertCallback(m_RocketTime - 0.05f, () =>
            {
                m_ExplosionParticles.Transform.Position = m_Wave.Transform.Position = targetPos;
                m_ExplosionParticles.Play();
                m_Sound.PlayIfAny();
            })
            .InsertCallback(m_RocketTime, () =>
            {
                m_Wave.WaveTween();
                icon.FadeTo(1, 0.5f);
                m_TorpedoRenderer.SceneObject.Active = false;
            });
    }
}

/// <summary>The ring that runs outwards from a burst.</summary>
public sealed class WaveEffectComponent : Component
{
    const string Intensity = "_Intensity";

    public SpriteRenderer m_Ren;
    public float m_ScaleValue, m_TimeValue, m_StartIntensity;

    public void Init() => m_Ren.Parameters.Set(Intensity, 0);

    public Sequence WaveTween() => new Sequence()
        .Insert(0, Transform.ScaleTo(m_ScaleValue, m_TimeValue).Eased(Ease.OutQuad))
        .Insert(0, m_Ren.TweenProperty(Intensity, 0, m_StartIntensity, m_TimeValue / 2))
        .Insert(m_TimeValue / 2, m_Ren.TweenProperty(Intensity, m_StartIntensity, 0, m_TimeValue / 2))
        .AppendCallback(() => Transform.LocalScale = Vector3.Zero);
}
