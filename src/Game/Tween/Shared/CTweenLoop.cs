#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

/// <summary>What a value tween does at the end of a pass.</summary>
public enum CTweenLoop
{
    /// <summary>Ends.</summary>
    None = 0,

    /// <summary>Starts again from the beginning.</summary>
    Clamp = 1,

    /// <summary>A pass goes to the goal and back.</summary>
    PingPong = 2,
}
