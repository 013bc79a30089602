using System.Numerics;

namespace Engine;

/// <summary>Copies of templates, for good or on loan.</summary>
partial class SceneObject
{
    /// <summary>The template that lent this copy, and will lend it again.</summary>
    SceneObject? lender;

    /// <summary>
    /// Copies the object with everything below it. References inside the tree point into the copy; those to the outside stay shared.
    /// Under a parent the copy keeps the template's local placement; without one it is a new root of the active scene.
    /// </summary>
    public SceneObject Clone(SceneObject? parent = null) => Copy().Enter(parent);

    /// <summary>A copy at a place in the world, with or without a parent.</summary>
    public SceneObject Clone(Vector3 position, Quaternion rotation, SceneObject? parent = null) => Copy().Place(parent, position, rotation).Enter(parent);

    /// <summary>A copy that is in no scene: a new template.</summary>
    public SceneObject CopyTemplate() => Cloner.Copy(this);

    /// <summary>
    /// A copy like that of <see cref="Clone(SceneObject?)"/>, for what comes and goes all the time. Destroying it lets it rest, and
    /// some time later it is lent again: so it makes no garbage.
    /// </summary>
    /// <remarks>
    /// It comes back with its template's places, switches and looks. Whatever else changes in it, the borrower sets each time.
    /// Its components are told when they are enabled and disabled, but created, started and destroyed only once.
    /// </remarks>
    public SceneObject Borrow(SceneObject? parent = null) => Lend(parent).Enter(parent);

    /// <inheritdoc cref="Borrow(SceneObject?)"/>
    public SceneObject Borrow(Vector3 position, Quaternion rotation, SceneObject? parent = null) => Lend(parent).Place(parent, position, rotation).Enter(parent);

    SceneObject Copy()
    {
        var copy = Cloner.Copy(this);
        copy.Name = Name + "(Clone)";
        return copy;
    }

    SceneObject Enter(SceneObject? parent)
    {
        Attach(parent, SceneUnder(parent));
        return this;
    }

    static Scene? SceneUnder(SceneObject? parent) => parent is null ? World.Current.ActiveScene : parent.scene;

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

    // ---- on loan

    SceneObject Lend(SceneObject? parent)
    {
        if (SceneUnder(parent)?.Resting.Take(this) is { } rested)
        {
            if (rested.IsLike(this))
            {
                rested.Renew(this);
                return rested;
            }
            // It came apart and is of no use any more.
            rested.EndForGood();
        }
        var copy = Copy();
        copy.lender = this;
        return copy;
    }

    /// <summary>Lets a lent copy leave the scene as if it were destroyed.</summary>
    bool TryRest()
    {
        if (lender is null || scene is not { IsLoaded: true, IsEnding: false } home)
            return false;
        Active = false;
        Attach(null, null);
        CountAsDestroyed(true);
        home.Resting.Add(lender, this);
        return true;
    }

    /// <summary>Ends a resting copy; only now its components are told that they are destroyed.</summary>
    internal void EndForGood()
    {
        CountAsDestroyed(false);
        End();
    }

    /// <summary>Whether all parts are where the template has them. Components that were added stay.</summary>
    bool IsLike(SceneObject template)
    {
        if (ComponentList.Count < template.ComponentList.Count || ChildList.Count != template.ChildList.Count)
            return false;
        for (var i = 0; i < template.ComponentList.Count; i++)
            if (ComponentList[i].GetType() != template.ComponentList[i].GetType())
                return false;
        for (var i = 0; i < ChildList.Count; i++)
            if (!ChildList[i].IsLike(template.ChildList[i]))
                return false;
        return true;
    }

    void CountAsDestroyed(bool destroyed)
    {
        IsDestroyed = destroyed;
        foreach (var component in ComponentList)
            component.CountAsDestroyed(destroyed);
        foreach (var child in ChildList)
            child.CountAsDestroyed(destroyed);
    }

    void Renew(SceneObject template)
    {
        IsDestroyed = IsEnding = false;
        active = template.active;
        for (var i = 0; i < ComponentList.Count; i++)
        {
            ComponentList[i].CountAsDestroyed(false);
            if (i < template.ComponentList.Count)
                ComponentList[i].Renew(template.ComponentList[i]);
        }
        for (var i = 0; i < ChildList.Count; i++)
            ChildList[i].Renew(template.ChildList[i]);
    }
}
