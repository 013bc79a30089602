using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace RarozUzod;

/// <summary>Turns objects into paths, their names from the top joined by "/", and finds them again.</summary>
public static class SceneHierarchyController
{
    /// <summary>From the root, or else the top of the scene, down to the component's object.</summary>
    public static string GetSceneHierarchy<T>(T component, Transform root = null) where T : Component =>
        component.Transform != root && component.Transform.Parent.IfAlive() is { } parent ? $"{GetSceneHierarchy(parent, root)}/{component.Name}" : component.Name;

    public static T ReturnSceneObjectByPath<T>(string path, string error_message = null) where T : class => Find(path, error_message)?.Get<T>();

    public static Component ReturnSceneObjectByPath(string path, Type type, string error_message = null) =>
        Find(path, error_message)?.Components.FirstOrDefault(type.IsInstanceOfType);

    /// <summary>Looks below these roots alone, and only warns when nothing is there.</summary>
    public static SceneObject ReturnSceneObjectByPath(string path, IEnumerable<SceneObject> roots) => Walk(path, roots, EngineLog.Warning, null);

    /// <summary>The path may begin with the root's own name.</summary>
    public static SceneObject FindChildIncludeSubChildren(SceneObject root, string path)
    {
        if (string.IsNullOrEmpty(path))
            return null;
        var names = path.Split('/');
        return Descend(root, names.Skip(names[0] == root.Name ? 1 : 0));
    }

    static SceneObject Find(string path, string errorMessage) =>
        World.Current.FindObject(path) ?? Walk(path, World.Current.ActiveScene.Roots, EngineLog.Error, errorMessage);

    static SceneObject Walk(string path, IEnumerable<SceneObject> roots, Action<string> complain, string errorMessage)
    {
        var names = path.Split('/');
        if (roots.LastOrDefault(root => root.Name == names[0]) is not { } start)
        {
            complain("Nothing found by the given path!");
            return null;
        }
        if (Descend(start, names.Skip(1)) is { } found)
            return found;

        complain($"Nothing found by the given path: {path}");
        if (!string.IsNullOrEmpty(errorMessage))
            complain(errorMessage);
        return null;
    }

    static SceneObject Descend(SceneObject from, IEnumerable<string> names) => names.Aggregate(from, (at, name) => at?.Child(name));
}
