using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using RorirIzido;
using RorirIzido.Extentions;

namespace Velmora.TowerOfChampions.AnimationReward;

/// <summary>The flights and fades that prizes are shown with. Places are in the world; the caller plays the tweens.</summary>
public static class TweenHelper
{
    /// <summary>The curve bends towards the middle of the screen.</summary>
    public static CTween GetTweenBezier(Transform target, Vector3 start, Vector3 end, float controlPointRadius, float time, CTweenEase ease) =>
        Along(target, start, new((end.X - start.X) / 2, (end.Y - start.Y) / 2 * (1 + controlPointRadius), 0), () => end, time, ease);

    /// <summary>To a place that may move meanwhile, on a curve that differs each time.</summary>
    public static CTween GetTweenBezier(Transform target, Vector3 start, Transform end, float controlPointRadius, float time, CTweenEase ease)
    {
        var random = World.Current.Random;
        var (sin, cos) = MathF.SinCos(random.Range(0f, MathF.Tau));
        var away = MathF.Sqrt(random.Range(0f, 1f)) * controlPointRadius;
        return Along(target, start, new(start.X + cos * away, end.Position.Y + sin * away, 0), () => end.Position, time, ease);
    }

    /// <summary>Shows the objects one after the other, each on its way to its place. Both ends are read now.</summary>
    public static CTween FlyObjectsToTransforms(Transform[] places, Transform[] objects, float flyTime, float flySpeed, CTweenEase ease) => CTween
        .Group(objects.Select((flying, i) => CTween.Queue()
            .AppendInterval(i * Step(flyTime - flySpeed, objects.Length))
            .AppendCallback(() => flying.SceneObject.Active = true)
            .Append(GetTweenBezier(flying, flying.Position, places[i].Position, 0, flyTime, ease))))
        .Join(CTween.Interval(flyTime));

    /// <summary>Fades them one shortly after the other.</summary>
    public static CTween ObjectsChangeAlpha(IReadOnlyList<SceneObject> subjects, float endValue, float durationTime)
    {
        var sequence = CTween.Sequence();
        foreach (var (i, subject) in subjects.Index())
            sequence
                .JoinCallback(() => subject.GetOrAdd<CanvasGroup>().DoFade(endValue, durationTime).Play())
                .Append(CTween.Interval(i * Step(durationTime, subjects.Count)));
        return sequence;
    }

    /// <summary>Empty boxes for the parent's layout to stand in a row.</summary>
    public static Transform[] MakePlaces(Rectangle parent, IEnumerable<string> names) => [.. names.Select(name => parent.SceneObject.AddChild(name, new Rectangle(100, 100)).Transform)];

    static float Step(float span, int count) => count < 2 ? 0 : Math.Abs(span) / (count - 1);

    static CTween Along(Transform target, Vector3 start, Vector3 control, Func<Vector3> end, float time, CTweenEase ease) =>
        CTween.DoValue(time, part => target.Position = CTweenBezier3.CalculateBezierPoint(part, start, control, end()) with { Z = 0 }).SetEase(ease).Of(target);
}
