using System.Collections;
using Engine;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

/// <summary>Hosts the routine of a tween, or another one, on a scene object of its own.</summary>
public class CTweener : Component
{
    /// <summary>Runs the routine to its end, then removes the object.</summary>
    public Routine PlayAndDestorySelf(IEnumerator enumerator) => StartRoutine(RunAndLeave(enumerator));

    IEnumerator RunAndLeave(IEnumerator enumerator)
    {
        yield return enumerator;
        SceneObject.Destroy();
    }
}
