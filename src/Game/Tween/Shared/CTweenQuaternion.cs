using System;
using System.Numerics;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

public class CTweenQuaternion(Func<Quaternion> getter, Action<Quaternion> setter, Quaternion value, float duration) : CTween<Quaternion>(getter, setter, value, duration)
{
    protected override Quaternion CurrentValue(float percent) => Quaternion.Lerp(StartValue, GoalValue, EaseMethod(percent));
}
