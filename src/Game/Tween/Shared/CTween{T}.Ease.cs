using Engine;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

partial class CTween<T>
{
    /// <summary>Factor of how far the back and elastic eases go beyond the goal.</summary>
    public float Overshoot = 1;

    /// <summary>Length of an elastic swing, as part of the way.</summary>
    public float Period = 0.3f;

    protected CTweenEase m_EaseType;
    protected EaseTypeAction EaseMethod = Linear;

    public CTweenEase EaseType
    {
        get => m_EaseType;
        set => SetEase(value);
    }

    /// <summary>Does nothing at all when the tween has that ease already, not even to overshoot and period.</summary>
    public CTween<T> SetEase(CTweenEase ease, float? overshoot = null, float? period = null)
    {
        if (ease == m_EaseType)
            return this;

        Overshoot = overshoot ?? Overshoot;
        Period = period ?? Period;
        m_EaseType = ease;
        if (PlainEase(ease) is { } plain)
            EaseMethod = plain;
        else if (SpringyEase(ease) is { } springy)
            EaseMethod = val => springy(val, Overshoot, Period);
        return this;
    }

    /// <summary>Leaves <see cref="EaseType"/> as it is: setting that same ease afterwards keeps the curve.</summary>
    public CTween<T> SetEase(Curve curve)
    {
        EaseMethod = curve == null ? Linear : curve.At;
        return this;
    }

    public CTween<T> SetOvershoot(float overshoot)
    {
        Overshoot = overshoot;
        return this;
    }

    public CTween<T> SetPeriod(float period)
    {
        Period = period;
        return this;
    }
}
