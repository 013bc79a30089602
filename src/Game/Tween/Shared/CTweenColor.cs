using System;
using Engine;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

public class CTweenColor(Func<Color> getter, Action<Color> setter, Color value, float duration) : CTween<Color>(getter, setter, value, duration)
{
    protected override Color CurrentValue(float percent) => Color.Lerp(StartValue, GoalValue, EaseMethod(percent));
}
