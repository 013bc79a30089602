using System;
using System.Collections;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of a butterfly. It sways and beats its wings, and a light flickers on it.</summary>
public sealed class ButterflyRealAttribute : RealAttribute
{
    /// <summary>Holds the pictures; it is what bounces.</summary>
    public Transform m_Body;

    public SpriteRenderer m_Wings, m_LanternLight;
    public Color m_Min = new(1, 1, 1, 0.3f), m_Mid = new(1, 1, 1, 0.7f);

    public event Action OnBalloonClick;

    Tween idleTween, bounce;
    bool m_Flickering;

    public override void Init(Attribute attribute)
    {
        ren = m_Wings;
        base.Init(attribute);
        StartIdleTween();
        StartRoutine(LightFlicker());
    }

    public void StartIdleTween() => idleTween = GetIdleTween().Looped();

    public void KillIdleTween() => idleTween.Kill();

    public Sequence GetIdleTween() => m_Wings.Transform.Sway().Of(this);

    public IEnumerator LightFlicker()
    {
        for (m_Flickering = true; m_Flickering;)
        {
            var from = Color.Lerp(m_Mid, Color.White, World.Random.Value);
            var to = Color.Lerp(m_Min, m_Mid, World.Random.Value);
            var length = World.Random.Value;
            for (var time = 0f; time <= length && m_Flickering; time += World.Time.Delta)
            {
                m_LanternLight.Color = Color.Lerp(from, to, length > 0 ? time / length : 1);
                yield return null;
            }
        }
    }

    /// <summary>Beats its wings as in flight from now on.</summary>
    public SceneObject Flutter()
    {
        m_Wings.Get<ClipPlayer>().States[0].Speed = 7;
        return SceneObject;
    }

    /// <summary>Bounces where it arrives; before an escape it also flaps to and fro.</summary>
    public void Settle(bool wobbles)
    {
        bounce.Complete();
        var sequence = new Sequence()
            .Insert(0, m_Body.MoveLocalYTo(0.05f, 0.25f))
            .Insert(0.2f, m_Body.ScaleTo(new Vector3(1.2f, 0.8f, 1), 0.15f))
            .Insert(0.4f, m_Body.ScaleTo(new Vector3(0.95f, 1.05f, 1), 0.2f))
            .Insert(0.4f, m_Body.MoveLocalYTo(-0.07f, 0.25f));
        if (wobbles)
        {
            Pose(sequence, 0.7f, 0.3f, new(-0.07f, 0.05f, 0), stretch: 0.1f, angle: 15);
            Pose(sequence, 1, 0.3f, new(0.1f, -0.05f, 0), stretch: -0.1f, angle: -15);
            Pose(sequence, 1.3f, 0.4f, default, stretch: 0, angle: 0);
        }
        else
            Pose(sequence, 0.65f, 0.25f, default, stretch: 0, angle: 0);
        bounce = sequence;
    }

    void Pose(Sequence sequence, float at, float time, Vector3 place, float stretch, float angle) => sequence
        .Insert(at, m_Body.MoveLocalTo(place, time))
        .Insert(at, m_Body.ScaleTo(new Vector3(1 + stretch, 1 - stretch, 1), time))
        .Insert(at, m_Body.RotateTo(new Vector3(0, 0, angle), time).Eased(Ease.OutSine));

    public override Tween? Active()
    {
        OnBalloonClick?.Invoke();
        bounce.Complete();
        return bounce = m_Body.JellyBounce(World.Random.Range(0.1f, 0.2f));
    }

    public override Tween? Destruction(float delay)
    {
        KillIdleTween();
        PutOutLight();
        return base.Destruction(delay);
    }

    public override Tween? HideAttribute(float fadeTime)
    {
        PutOutLight();
        return base.HideAttribute(fadeTime);
    }

    void PutOutLight() => m_Flickering = m_LanternLight.Enabled = false;
}
