using System;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

public class CTweenFloat(Func<float> getter, Action<float> setter, float value, float duration) : CTween<float>(getter, setter, value, duration)
{
    protected override float CurrentValue(float percent) => StartValue + (GoalValue - StartValue) * EaseMethod(percent);
}
