using System;
using System.Numerics;
using Engine;

namespace Animations;

/// <summary>A gust that sweeps gems together.</summary>
public sealed class WindAnimation : Component
{
    public SpriteRenderer wind1;

    /// <summary>A second streak, which only half of the gusts have.</summary>
    public SpriteRenderer wind2;

    public SpriteRenderer circle;

    /// <summary>Blows once towards the place and is gone.</summary>
    public Sequence DoWind(Vector3 target, float time)
    {
        var way = target - Transform.Position;
        Transform.LocalAngles = new(0, 0, MathF.Atan2(way.Y, way.X) / Angles.Degree);
        var gust = new Sequence();
        Blow(gust, circle, target, time);
        BlowStreak(gust, wind1, target, time);
        if (World.Random.Value > 0.5f)
        {
            wind2.SceneObject.Active = true;
            BlowStreak(gust, wind2, target, time);
        }
        return gust.WhenCompleted(() => SceneObject.Destroy());
    }

    static void BlowStreak(Sequence gust, SpriteRenderer streak, Vector3 target, float time)
    {
        gust.Insert(0, streak.Transform.ScaleXTo(1.5f, time));
        Blow(gust, streak, target, time);
    }

    static void Blow(Sequence gust, SpriteRenderer part, Vector3 target, float time) => gust
        .Insert(0, part.Transform.MoveTo(target, time))
        .Insert(0, part.FadeTo(1, time / 2))
        .Insert(time / 2, part.FadeTo(0, time / 2));
}
