using Engine;

namespace OvellPlugins.ContentManagement.AssetBundles;

/// <summary>Runs routines for code that is no component. Each lives in the scene in which it was made.</summary>
public class RoutineLauncher : Component
{
    public static RoutineLauncher CreateInstance() => World.Current.Create(nameof(RoutineLauncher)).Add<RoutineLauncher>();
}
