using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using MatchAudio;

namespace GameCore;

/// <summary>The meter that power-ups charge until it pays for a rainbow. Every level's scene has one.</summary>
public sealed class RainbowIndicator : Component
{
    static Vector3 m_FlyPoint;
    static RainbowIndicator m_Instance;

    /// <summary>Where sparks arrive, and stars set out.</summary>
    public SceneObject fly_point;

    /// <summary>Plays when a spark arrives.</summary>
    public Particles burst_particle;

    /// <summary>At both ends of the stars' flight.</summary>
    public Particles StartBlast;

    public RainbowIndicatorEffectBase m_RinbowIndicatorEffect;

    /// <summary>One of them sounds when the meter rises.</summary>
    public List<SoundController> FillingSounds = [];

    /// <summary>A star for each.</summary>
    public Gradient[] RainbowStarGradient = [new(), new(), new(), new(), new()];

    public Trail TrailPrefab;

    static RainbowIndicator() => World.OnNewWorld(() => (m_FlyPoint, m_Instance) = (default, null));

    public static RainbowIndicator Instance => m_Instance != null ? m_Instance
        : m_Instance = World.Current.ActiveScene.Roots.Select(root => root.Find<RainbowIndicator>()).FirstOrDefault(found => found is not null);

    /// <summary>Without a meter, where the last one was.</summary>
    public static Vector3 GetFlyPoint() => Instance != null ? m_Instance.fly_point.Transform.Position : m_FlyPoint;

    protected override void OnStarted() => m_FlyPoint = fly_point.Transform.Position;

    /// <summary>Lets the meter rise, or fall.</summary>
    public Sequence RainbowFillSeq(float time, float prev_value, float value) => new Sequence()
        .AppendCallback(() =>
        {
            if (value < 1)
                FillingSounds[World.Random.Range(0, FillingSounds.Count)].PlayOneShot();
        })
        .Append(Tween.Value(prev_value, value, time, fill => m_RinbowIndicatorEffect.SetFillingValue(fill)).Eased(Ease.InOutQuad));

    public Sequence Fade() => m_RinbowIndicatorEffect.Fade(0.25f);

    /// <summary>Stars fan out from the meter and meet at the goal.</summary>
    public Sequence VortexFly(Vector3 goal_position, float time)
    {
        // The sparks need that long to come, and the meter to fill. The flight's sound begins with as much silence.
        const float wait = 1.6f;

        return new Sequence()
            .AppendInterval(wait)
            .AppendCallback(() =>
            {
                Blast(fly_point.Transform.Position);
                for (var i = 0; i < RainbowStarGradient.Length; i++)
                    SendStar(i, goal_position, time);
            })
            .AppendInterval(time)
            .Append(RainbowEndBlast(goal_position));
    }

    void SendStar(int index, Vector3 goal, float time)
    {
        var start = fly_point.Transform.Position;
        var (sin, cos) = MathF.SinCos(MathF.Tau * index / RainbowStarGradient.Length);
        var control = goal + 6 * new Vector3(cos, sin, 0);
        var star = TrailPrefab.SceneObject.Clone(start, Quaternion.Identity).Get<Trail>();
        star.Colors = RainbowStarGradient[index];
        new Sequence()
            .Append(star.Transform.FlyAlong(start, control, goal, 0.6f * time, to: 0.8f))
            .Append(star.Transform.FlyAlong(start, control, goal, 0.4f * time, from: 0.8f))
            .AppendCallback(() => star.SceneObject.Destroy(star.Time));
    }

    public Sequence RainbowEndBlast(Vector3 endPos) => new Sequence().AppendCallback(() => Blast(endPos));

    void Blast(Vector3 place) =>
        StartBlast.PlayCopy(place).Transform.LocalScale = World.Find<RealTable>().Transform.Scale;
}
