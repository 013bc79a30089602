namespace Engine;

/// <summary>How the pace of a change runs. Kept in content by number: add at the end only.</summary>
public enum Ease
{
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack,
    InBounce, OutBounce, InOutBounce,
    /// <summary>To the end value and back again.</summary>
    Flash,
}

public static class Easing
{
    /// <summary>How far the back eases swing beyond the ends when nothing else is said: about a tenth of the way.</summary>
    public const float UsualOvershoot = 1.70158f;

    /// <summary>The part of the way that is done after that part of the time, both 0 to 1.</summary>
    public static float At(this Ease ease, float t, float overshoot = UsualOvershoot)
    {
        if (ease == Ease.Linear)
            return t;
        if (ease == Ease.Flash)
            return 1 - MathF.Abs(2 * t - 1);
        // The rest comes in threes: in, out, and both.
        var (family, kind) = Math.DivRem((int)ease - 1, 3);
        return kind switch
        {
            0 => In(family, t, overshoot),
            1 => 1 - In(family, 1 - t, overshoot),
            _ when t < 0.5f => In(family, 2 * t, overshoot) / 2,
            _ => 1 - In(family, 2 - 2 * t, overshoot) / 2,
        };
    }

    static float In(int family, float t, float overshoot) => family switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1)),
        4 => 1 - MathF.Sqrt(Math.Max(0, 1 - t * t)),
        5 => t * t * ((overshoot + 1) * t - overshoot),
        _ => 1 - Bounce(1 - t),
    };

    static float Bounce(float t)
    {
        const float steep = 7.5625f;
        const float step = 1 / 2.75f;
        // Each bounce is a part of the same parabola: where its middle lies, and how far from the ground.
        var (middle, lowest) = t switch
        {
            < step => (0, 0),
            < 2 * step => (1.5f * step, 0.75f),
            < 2.5f * step => (2.25f * step, 0.9375f),
            _ => (2.625f * step, 0.984375f),
        };
        return steep * (t - middle) * (t - middle) + lowest;
    }
}
