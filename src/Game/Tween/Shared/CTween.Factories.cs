using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

// What these make doesn't run yet, unless the name says that it plays.
partial class CTween
{
    /// <summary>A tween that ends in its first step.</summary>
    public static CTween Empty => new CTweenEmpty();

    public static CTween<float> Do(Func<float> getter, Action<float> setter, float value, float duration) => new CTweenFloat(getter, setter, value, duration);
    public static CTween<Vector2> Do(Func<Vector2> getter, Action<Vector2> setter, Vector2 value, float duration) => new CTweenVector2(getter, setter, value, duration);
    public static CTween<Vector3> Do(Func<Vector3> getter, Action<Vector3> setter, Vector3 value, float duration) => new CTweenVector3(getter, setter, value, duration);
    public static CTween<Color> Do(Func<Color> getter, Action<Color> setter, Color value, float duration) => new CTweenColor(getter, setter, value, duration);

    public static CTween<float> Do(float start, float goal, float duration, Action<float> setter) => new CTweenFloat(() => start, setter, goal, duration);
    public static CTween<Vector3> Do(Vector3 getter, Vector3 value, float duration, Action<Vector3> setter) => new CTweenVector3(() => getter, setter, value, duration);
    public static CTween<Quaternion> Do(Quaternion start, Quaternion end, float duration, Action<Quaternion> setter) => new CTweenQuaternion(() => start, setter, end, duration);
    public static CTween<Color> Do(Color start, Color goal, float duration, Action<Color> setter) => new CTweenColor(() => start, setter, goal, duration);

    public static CTween<float> Play(Func<float> getter, Action<float> setter, float value, float duration) => Played(Do(getter, setter, value, duration));
    public static CTween<Vector2> Play(Func<Vector2> getter, Action<Vector2> setter, Vector2 value, float duration) => Played(Do(getter, setter, value, duration));
    public static CTween<Vector3> Play(Func<Vector3> getter, Action<Vector3> setter, Vector3 value, float duration) => Played(Do(getter, setter, value, duration));
    public static CTween<Color> Play(Func<Color> getter, Action<Color> setter, Color value, float duration) => Played(Do(getter, setter, value, duration));

    /// <summary>From 0 to 1.</summary>
    public static CTween<float> DoValue(float duration, Action<float> setter) => Do(0, 1, duration, setter);

    /// <summary>From 1 to 0.</summary>
    public static CTween<float> DoValueInvert(float duration, Action<float> setter) => Do(1, 0, duration, setter);

    /// <summary>Along a quadratic Bezier curve with <paramref name="p1"/> as its control point.</summary>
    public static CTween<float> DoBezier(Vector3 p0, Vector3 p1, Vector3 p2, float duration, Action<Vector3> setter) =>
        DoValue(duration, t => setter(CTweenBezier3.CalculateBezierPoint(t, p0, p1, p2)));

    /// <inheritdoc cref="DoBezier(Vector3, Vector3, Vector3, float, Action{Vector3})"/>
    public static CTween<float> DoBezier(Vector2 p0, Vector2 p1, Vector2 p2, float duration, Action<Vector2> setter) =>
        DoValue(duration, t => setter(BezierPoint(t, p0, p1, p2)));

    /// <summary>Along a quadratic Bezier curve; also tells the direction of travel in degrees.</summary>
    public static CTween<float> DoBezier(Vector2 p0, Vector2 p1, Vector2 p2, float duration, Action<Vector2> setter, Action<float> z_rot) =>
        DoValue(duration, t =>
        {
            var point = BezierPoint(t, p0, p1, p2);
            setter(point);
            z_rot(GetAngleFromDirection(BezierPoint(t + 0.01f, p0, p1, p2) - point));
        });

    /// <summary>Degrees, counter-clockwise from the right.</summary>
    public static float GetAngleFromDirection(Vector2 dir) => MathF.Atan2(dir.Y, dir.X) * 180 / MathF.PI;

    public static CTweenDelay Interval(float duration) => new(duration);

    public static CTweenDelay DelayCall(float duration, Action onComplete) => new(duration) { OnComplete = onComplete };

    public static CTweenDelay PlayDelayCall(float duration, Action onComplete) => Played(DelayCall(duration, onComplete));

    /// <summary>An instant step.</summary>
    public static CTween Action(Action onComplete) => new CTweenEmpty { OnComplete = onComplete };

    public static CTween WaitWhile(Func<bool> predicate, Action onComplete = null) => new CTweenWaitWhilePredicate(predicate) { OnComplete = onComplete };

    public static CTween WaitUntil(Func<bool> predicate, Action onComplete = null) => new CTweenWaitUntilPredicate(predicate) { OnComplete = onComplete };

    /// <summary>An instant step that writes to the log when its turn comes.</summary>
    public static CTween Log(object message) => Action(() => EngineLog.Info($"{message}"));

    /// <inheritdoc cref="Log"/>
    public static CTween LogFormat(string format, params object[] message) => Action(() => EngineLog.Info(string.Format(format, message)));

    public static CTweenQueue Queue(params IEnumerable<CTween> tweens) => new(tweens);

    public static CTweenGroup Group(params IEnumerable<CTween> tweens) => new(tweens);

    public static CTweenSequence Sequence() => new();

    static T Played<T>(T tween) where T : CTween
    {
        tween.Play();
        return tween;
    }

    static Vector2 BezierPoint(float t, Vector2 p0, Vector2 p1, Vector2 p2)
    {
        var point = CTweenBezier3.CalculateBezierPoint(t, new(p0, 0), new(p1, 0), new(p2, 0));
        return new Vector2(point.X, point.Y);
    }
}
