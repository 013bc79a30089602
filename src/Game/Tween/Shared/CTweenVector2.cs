using System;
using System.Numerics;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

public class CTweenVector2(Func<Vector2> getter, Action<Vector2> setter, Vector2 value, float duration) : CTween<Vector2>(getter, setter, value, duration)
{
    protected override Vector2 CurrentValue(float percent) => StartValue + (GoalValue - StartValue) * EaseMethod(percent);
}
