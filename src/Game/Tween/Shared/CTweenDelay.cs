#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

/// <summary>Waits.</summary>
public class CTweenDelay(float duration) : CTween<float>(static () => 0, static _ => { }, 0, duration)
{
    protected override float CurrentValue(float percent) => 0;
}
