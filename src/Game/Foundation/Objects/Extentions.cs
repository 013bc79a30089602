using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using SceneManagement.Navigation;

namespace GlobalExtentions.Components;

public static class Extentions
{
    public static T AddMissingComponent<T>(this SceneObject obj) where T : Component, new() => IsThere(obj) ? obj.GetOrAdd<T>() : null;

    /// <param name="name">May be a path to an object further down; a missing one is made as a direct child.</param>
    public static Transform AddMissingChildren(this Transform transform, string name)
    {
        if (!IsThere(transform))
            return null;
        if (transform.SceneObject.Child(name) is { } child)
            return child.Transform;
        var made = new SceneObject(name);
        made.SetParent(transform.SceneObject);
        return made.Transform;
    }

    /// <summary>Looks at the object first, then below it. Of an object to skip, the children still count.</summary>
    public static T FindChildRecursive<T>(this Transform parent, Func<T, bool> match, Func<Transform, bool> skip = null) where T : class
    {
        if (skip?.Invoke(parent) != true && parent.Get<T>() is { } own && match(own))
            return own;
        return parent.SceneObject.Children.Select(child => child.Transform.FindChildRecursive(match, skip)).FirstOrDefault(found => found is not null);
    }

    /// <summary>Unlike the search for one, leaves out all below an object to skip.</summary>
    public static List<T> FindAllChildsRecursive<T>(this Transform parent, Func<T, bool> match, Func<Transform, bool> skip = null) where T : class
    {
        if (skip?.Invoke(parent) == true)
            return [];
        var found = parent.SceneObject.Children.SelectMany(child => child.Transform.FindAllChildsRecursive(match, skip));
        return parent.Get<T>() is { } own && match(own) ? [own, .. found] : [.. found];
    }

    public static string GetObjectScenePath<T>(this T component) where T : Component => SceneHierarchyController.GetSceneHierarchy(component.SceneObject);

    /// <inheritdoc cref="SceneHierarchyController.ReturnSceneObjectByPath"/>
    public static T ReturnSceneObjectByPath<T>(string path, string error_message = null) where T : class =>
        SceneHierarchyController.ReturnSceneObjectByPath<T>(path, error_message);

    static bool IsThere(EngineObject obj)
    {
        if (obj != null)
            return true;
        EngineLog.Error("object is null");
        return false;
    }
}
