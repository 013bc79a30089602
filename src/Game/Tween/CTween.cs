using System;

namespace RorirIzido;

// What this copy of the tween engine has for itself; the plug-ins' copy has a file of the same name.
partial class CTween
{
    const string HostName = "CTweener";

    /// <summary>Whether a tween that never began runs its start callbacks too when it is destroyed with completion.</summary>
    const bool BeginsToComplete = true;

    /// <summary>A step that is only put together when its turn comes.</summary>
    public static CTween Later(Func<CTween> build)
    {
        var queue = Queue();
        return queue.AppendCallback(() => queue.Append(build()));
    }

    public static bool IsInProgress(Guid id) => Tweens.TryGetValue(id, out var tween) && tween.IsTweening;
}
