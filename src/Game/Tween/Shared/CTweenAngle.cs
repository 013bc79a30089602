using System;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

/// <summary>Turns an angle, in degrees, the shorter way round. A duration of NaN stands for one full turn a second.</summary>
public class CTweenAngle(Func<float> getter, Action<float> setter, float value, float duration) : CTween<float>(getter, setter, value, duration)
{
    protected override void Start()
    {
        base.Start();
        if (float.IsNaN(m_Duration))
            m_Duration = MathF.Abs(Way) / 360;
    }

    // Eases that overshoot stop at both ends.
    protected override float CurrentValue(float percent) => StartValue + Way * Math.Clamp(EaseMethod(percent), 0, 1);

    /// <summary>From the start to the goal, -180 to 180; half a turn goes the positive way.</summary>
    float Way
    {
        get
        {
            var difference = GoalValue - StartValue;
            difference -= 360 * MathF.Floor(difference / 360);
            return difference > 180 ? difference - 360 : difference;
        }
    }
}
