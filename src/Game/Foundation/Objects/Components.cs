using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Objects = GlobalExtentions.Components.Extentions;

namespace RarozUzod.Extentions;

/// <summary>The names by which the match code knows the helpers for components.</summary>
public static class Components
{
    public static T AddMissingComponent<T>(this SceneObject obj) where T : Component, new() => Objects.AddMissingComponent<T>(obj);
    public static Transform AddMissingChildren(this Transform transform, string name) => Objects.AddMissingChildren(transform, name);
    public static T FindChildRecursive<T>(this Transform parent, Func<T, bool> match, Func<Transform, bool> skip = null) where T : class => Objects.FindChildRecursive(parent, match, skip);
    public static List<T> FindAllChildsRecursive<T>(this Transform parent, Func<T, bool> match, Func<Transform, bool> skip = null) where T : class => Objects.FindAllChildsRecursive(parent, match, skip);

    /// <summary>Looks at the direct children only.</summary>
    public static T FindChild<T>(this Transform parent, Func<T, bool> match) where T : class =>
        parent.SceneObject.Children.Select(child => child.Get<T>()).FirstOrDefault(found => found is not null && match(found));
}
