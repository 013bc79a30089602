using System.Numerics;

namespace Engine;

/// <summary>Copies of templates.</summary>
partial class SceneObject
{
    /// <summary>
    /// Copies the object with everything below it. References inside the tree point into the copy; those to the outside stay shared.
    /// Under a parent the copy keeps the template's local placement; without one it is a new root of the active scene.
    /// </summary>
    public SceneObject Clone(SceneObject? parent = null) => Copy().Enter(parent);

    /// <summary>A copy at a place in the world, with or without a parent.</summary>
    public SceneObject Clone(Vector3 position, Quaternion rotation, SceneObject? parent = null) => Copy().Place(parent, position, rotation).Enter(parent);

    /// <summary>A copy that is in no scene: a new template.</summary>
    public SceneObject CopyTemplate() => Cloner.Copy(this);

    SceneObject Copy()
    {
        var copy = Cloner.Copy(this);
        copy.Name = Name + "(Clone)";
        return copy;
    }

    SceneObject Enter(SceneObject? parent)
    {
        Attach(parent, parent is null ? World.Current.ActiveScene : parent.scene);
        return this;
    }

    // The place is set before the copy enters the scene, so that its creation callbacks see it.
    SceneObject Place(SceneObject? parent, Vector3 position, Quaternion rotation)
    {
        Parent = parent;
        Transform.OnParentChanged();
        Transform.Rotation = rotation;
        Transform.Position = position;
        Parent = null;
        return this;
    }
}
