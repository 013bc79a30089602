using System;
using Engine;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

partial class CTween
{
    /// <summary>Bends progress: 0 at the start, 1 at the goal; some shapes go beyond both.</summary>
    public delegate float EaseTypeAction(float val);

    /// <summary>The function of an ease, for use without a tween; none for an unknown kind.</summary>
    public static EaseTypeAction GetEasedMethod(CTweenEase ease, float overshoot = 2, float period = 0.3f)
    {
        if (PlainEase(ease) is { } plain)
            return plain;
        return SpringyEase(ease) is { } springy ? val => springy(val, overshoot, period) : null;
    }

    private protected static EaseTypeAction PlainEase(CTweenEase ease) => ease switch
    {
        CTweenEase.Linear => Linear,
        CTweenEase.EaseInQuad => EaseInQuad,
        CTweenEase.EaseOutQuad => EaseOutQuad,
        CTweenEase.EaseInOutQuad => EaseInOutQuad,
        CTweenEase.EaseInCubic => EaseInCubic,
        CTweenEase.EaseOutCubic => EaseOutCubic,
        CTweenEase.EaseInOutCubic => EaseInOutCubic,
        CTweenEase.EaseInQuart => EaseInQuart,
        CTweenEase.EaseOutQuart => EaseOutQuart,
        CTweenEase.EaseInOutQuart => EaseInOutQuart,
        CTweenEase.EaseInQuint => EaseInQuint,
        CTweenEase.EaseOutQuint => EaseOutQuint,
        CTweenEase.EaseInOutQuint => EaseInOutQuint,
        CTweenEase.EaseInSine => EaseInSine,
        CTweenEase.EaseOutSine => EaseOutSine,
        CTweenEase.EaseInOutSine => EaseInOutSine,
        CTweenEase.EaseInExpo => EaseInExpo,
        CTweenEase.EaseOutExpo => EaseOutExpo,
        CTweenEase.EaseInOutExpo => EaseInOutExpo,
        CTweenEase.EaseInCirc => EaseInCirc,
        CTweenEase.EaseOutCirc => EaseOutCirc,
        CTweenEase.EaseInOutCirc => EaseInOutCirc,
        CTweenEase.EaseInBounce => EaseInBounce,
        CTweenEase.EaseOutBounce => EaseOutBounce,
        CTweenEase.EaseInOutBounce => EaseInOutBounce,
        _ => null,
    };

    /// <summary>The eases that depend on an overshoot and a period.</summary>
    private protected static Func<float, float, float, float> SpringyEase(CTweenEase ease) => ease switch
    {
        CTweenEase.EaseInBack => static (val, overshoot, _) => EaseInBack(val, overshoot),
        CTweenEase.EaseOutBack => static (val, overshoot, _) => EaseOutBack(val, overshoot),
        CTweenEase.EaseInOutBack => static (val, overshoot, _) => EaseInOutBack(val, overshoot),
        CTweenEase.EaseOutElastic => EaseOutElastic,
        CTweenEase.EaseInOutElastic => EaseInOutElastic,
        CTweenEase.EaseInCircOutElastic => EaseInCircOutElastic,
        _ => null,
    };

    public static float Linear(float val) => val;

    public static float EaseInPow(float progress, int pow) => MathF.Pow(progress, pow);
    public static float EaseOutPow(float progress, int pow) => pow % 2 == 0 ? 1 - MathF.Pow(progress - 1, pow) : 1 + MathF.Pow(progress - 1, pow);
    public static float EaseInOutPow(float progress, int pow) =>
        progress < 0.5f ? EaseInPow(2 * progress, pow) / 2 : (EaseOutPow(2 * progress - 1, pow) + 1) / 2;

    public static float EaseInQuad(float progress) => EaseInPow(progress, 2);
    public static float EaseOutQuad(float progress) => EaseOutPow(progress, 2);
    public static float EaseInOutQuad(float progress) => EaseInOutPow(progress, 2);

    public static float EaseInCubic(float progress) => EaseInPow(progress, 3);
    public static float EaseOutCubic(float progress) => EaseOutPow(progress, 3);
    public static float EaseInOutCubic(float progress) => EaseInOutPow(progress, 3);

    public static float EaseInQuart(float progress) => EaseInPow(progress, 4);
    public static float EaseOutQuart(float progress) => EaseOutPow(progress, 4);
    public static float EaseInOutQuart(float progress) => EaseInOutPow(progress, 4);

    public static float EaseInQuint(float progress) => EaseInPow(progress, 5);
    public static float EaseOutQuint(float progress) => EaseOutPow(progress, 5);
    public static float EaseInOutQuint(float progress) => EaseInOutPow(progress, 5);

    public static float EaseInSine(float progress) => 1 - MathF.Cos(progress * MathF.PI / 2);
    public static float EaseOutSine(float progress) => MathF.Sin(progress * MathF.PI / 2);
    public static float EaseInOutSine(float progress) => (1 - MathF.Cos(progress * MathF.PI)) / 2;

    // Begins a thousandth above 0, and ends as much below 1.
    public static float EaseInExpo(float progress) => MathF.Pow(2, 10 * (progress - 1));
    public static float EaseOutExpo(float progress) => 1 - MathF.Pow(2, -10 * progress);
    public static float EaseInOutExpo(float progress) =>
        progress < 0.5f ? EaseInExpo(2 * progress) / 2 : (EaseOutExpo(2 * progress - 1) + 1) / 2;

    public static float EaseInCirc(float progress) => 1 - MathF.Sqrt(1 - progress * progress);
    public static float EaseOutCirc(float progress) => MathF.Sqrt(1 - (progress - 1) * (progress - 1));
    public static float EaseInOutCirc(float progress) =>
        progress < 0.5f ? EaseInCirc(2 * progress) / 2 : (EaseOutCirc(2 * progress - 1) + 1) / 2;

    public static float EaseInBounce(float val) => 1 - EaseOutBounce(1 - val);
    public static float EaseInOutBounce(float val) =>
        val < 0.5f ? EaseInBounce(2 * val) / 2 : (EaseOutBounce(2 * val - 1) + 1) / 2;

    public static float EaseOutBounce(float val)
    {
        // Four hops: where the curve touches 1, and how deep it falls between.
        var (middle, floor) = val switch
        {
            < 1 / 2.75f => (0, 0),
            < 2 / 2.75f => (1.5f / 2.75f, 0.75f),
            < 2.5f / 2.75f => (2.25f / 2.75f, 0.9375f),
            _ => (2.625f / 2.75f, 0.984375f),
        };
        return 7.5625f * (val - middle) * (val - middle) + floor;
    }

    public static float EaseInBack(float val, float overshoot = 1)
    {
        var swing = overshoot * 1.70158f;
        return val * val * ((swing + 1) * val - swing);
    }

    public static float EaseOutBack(float val, float overshoot = 1) => 1 - EaseInBack(1 - val, overshoot);

    public static float EaseInOutBack(float val, float overshoot = 1) =>
        val < 0.5f ? EaseInBack(2 * val, overshoot * 1.525f) / 2 : (EaseOutBack(2 * val - 1, overshoot * 1.525f) + 1) / 2;

    public static float EaseOutElastic(float val, float overshoot = 1, float period = 0.3f)
    {
        if (val <= 0)
            return 0;
        if (val == 1)
            return 1;

        if (val < 0.4f && overshoot > 1)
            overshoot = 1 + val / 0.4f * (overshoot - 1);
        return 1 + overshoot * MathF.Pow(2, -10 * val) * Swing(val, period);
    }

    public static float EaseInOutElastic(float val, float overshoot = 1, float period = 0.3f)
    {
        if (val == 0)
            return 0;
        if (val == 1)
            return 1;

        // The overshoot grows, and from there on shrinks until the end, below zero too.
        var twice = 2 * val;
        if (overshoot > 1 && twice < 0.2f)
            overshoot = 1 + twice / 0.2f * (overshoot - 1);
        else if (overshoot > 1 && twice > 0.8f)
            overshoot = 1 + (1 - twice) / 0.2f * (overshoot - 1);

        var swing = overshoot * Swing(twice - 1, period) / 2;
        return twice < 1 ? -swing * MathF.Pow(2, 10 * (twice - 1)) : 1 + swing * MathF.Pow(2, -10 * (twice - 1));
    }

    public static float EaseInCircOutElastic(float val, float overshoot = 1, float period = 0.3f) =>
        val < 0.5f ? EaseInOutCirc(val) : EaseInOutElastic(val, overshoot, period);

    public static float EaseCurve(float val, Curve curve) => curve.At(val);

    static float Swing(float val, float period) => MathF.Sin((val - period / 4) * MathF.Tau / period);
}
