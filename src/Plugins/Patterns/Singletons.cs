using System.Linq;
using Engine;

namespace OvellPlugins.Patterns;

static class Singletons
{
    /// <summary>An active one of any scene, else an inactive one of the active scene, else a new one that survives scene changes.</summary>
    public static T Find<T>(bool orCreate) where T : Component, new()
    {
        var world = World.Current;
        return world.Find<T>()
            ?? world.ActiveScene.Roots.Select(root => root.Find<T>(inactiveToo: true)).FirstOrDefault(found => found != null)
            ?? (orCreate ? world.Kept.Add(new SceneObject(typeof(T).Name)).Add<T>() : null);
    }
}
