using System.Collections;
using Engine;

namespace Meta.Other;

public static class TabletChecker
{
    public const float TABLET_ASPECT = 1.4f;

    public static bool IsTablet() => World.Current.ScreenSize.X / World.Current.ScreenSize.Y <= TABLET_ASPECT;
}

/// <summary>Lays its parent out anew, one frame after it starts.</summary>
public class LayoutRebuilder : Component
{
    protected override void OnStarted() => StartRoutine(RebuildLater());

    IEnumerator RebuildLater()
    {
        yield return null;
        if (Transform.Parent is Rectangle parent) Layouts.Rebuild(parent);
    }
}
