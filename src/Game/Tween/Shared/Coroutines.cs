using System.Collections;
using Engine;

#if PLUGINS
namespace OvellPlugins.Tweens.Extentions.Coroutines;
#else
namespace RorirIzido.Extentions.Coroutines;
#endif

public static class Coroutines
{
    /// <summary>Runs a routine on an object of its own, which survives scene changes and goes when the routine ends.</summary>
    public static Routine Play(IEnumerator enumerator)
    {
        var host = World.Current.Create("twenner");
        World.Current.Keep(host);
        return host.Add<CTweener>().PlayAndDestorySelf(enumerator);
    }

    /// <summary>Lets the routine end by itself: callers tell it to by a flag of their own and rely on its last step.</summary>
    public static void Stop(Routine coroutine) { }
}
