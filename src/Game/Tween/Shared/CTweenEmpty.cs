#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

/// <summary>Ends in its first step; its completion callback does the work.</summary>
public class CTweenEmpty : CTween
{
    public override float Duration() => 0;

    protected override bool Validate() => false;
}
