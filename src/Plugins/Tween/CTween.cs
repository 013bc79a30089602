using System.Globalization;
using Engine;

namespace OvellPlugins.Tweens;

// What this copy of the tween engine has for itself; the game's copy has a file of the same name.
partial class CTween
{
    const string HostName = "COtweener";

    /// <summary>Whether a tween that never began runs its start callbacks too when it is destroyed with completion.</summary>
    const bool BeginsToComplete = false;

    partial void NoteDelay(float delay) => EngineLog.Info(delay.ToString(CultureInfo.InvariantCulture));
}
