using System;
using System.Linq;
using Engine;

namespace SceneManagement.Navigation;

/// <summary>Scene paths: the names from a root object down to another, joined by "/". They don't name the scene.</summary>
public static class SceneHierarchyController
{
    public static string GetSceneHierarchy(SceneObject obj)
    {
        if (obj == null)
        {
            EngineLog.Error("Given object is null!");
            return "";
        }
        return obj.Parent.IfAlive() is { } parent ? $"{GetSceneHierarchy(parent)}/{obj.Name}" : obj.Name;
    }

    /// <summary>An active object of any scene, else one of this scene, inactive ones included.</summary>
    public static SceneObject Find(Scene scene, string path) => scene.World.FindObject(path) ?? Walk(scene, path, string.Equals);

    /// <summary>Looks from the active scene, as <see cref="Find"/> does. Says in the log when nothing is there.</summary>
    public static T ReturnSceneObjectByPath<T>(string path, string error_message = null) where T : class
    {
        if (Find(World.Current.ActiveScene, path) is { } found)
            return found.Get<T>();

        EngineLog.Error($"Nothing found by the given path: {path}");
        if (!string.IsNullOrEmpty(error_message))
            EngineLog.Error(error_message);
        return null;
    }

    public static bool TryGetSceneObjectByPath<T>(string path, out T obj) where T : class => Alive.Is(obj = ReturnSceneObjectByPath<T>(path));

    /// <summary>
    /// Follows a path through a scene, inactive objects included: from the last root that fits, then always to the first child.
    /// </summary>
    /// <param name="fits">Takes an object's name and a piece of the path.</param>
    public static SceneObject Walk(Scene scene, string path, Func<string, string, bool> fits)
    {
        var pieces = path.Split('/');
        return pieces.Skip(1).Aggregate(
            scene.Roots.LastOrDefault(root => fits(root.Name, pieces[0])),
            (at, piece) => at?.Children.FirstOrDefault(child => fits(child.Name, piece)));
    }
}
