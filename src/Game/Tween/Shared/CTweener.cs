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
    /// <summary>The tween that runs here, if any.</summary>
    internal CTween Guest;

    /// <summary>Runs the routine to its end, then removes the object.</summary>
    public Routine PlayAndDestorySelf(IEnumerator enumerator) => StartRoutine(RunAndLeave(enumerator));

    // A tween whose scene has gone steps no more until it is reset, and would be known by its id for ever.
    protected override void OnDestroyed()
    {
        if (Guest is { IsTweening: true })
            Guest.Forget();
    }

    IEnumerator RunAndLeave(IEnumerator enumerator)
    {
        yield return enumerator;
        SceneObject.Destroy();
    }
}
