/*
 * Tells tablets by width over height: 4:3 (1.33) passes, 16:9 (1.78) does not.
 */
using Engine;

namespace Meta.Other;

public static class TabletChecker
{
    public const float TABLET_ASPECT = 1.4f;

    public static bool IsTablet() => World.Current.ScreenSize.X / World.Current.ScreenSize.Y <= TABLET_ASPECT;
}
