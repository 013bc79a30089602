using System;
using System.Numerics;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

public class CTweenVector3(Func<Vector3> getter, Action<Vector3> setter, Vector3 value, float duration) : CTween<Vector3>(getter, setter, value, duration)
{
    protected override Vector3 CurrentValue(float percent) => StartValue + (GoalValue - StartValue) * EaseMethod(percent);
}
