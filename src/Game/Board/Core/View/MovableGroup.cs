using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>Holds the floating views of a cell: they fall, swap and shake as one.</summary>
public sealed class MovableGroup : Component
{
    [NotStored] public List<RealAttribute> attributes = [];

    readonly Dictionary<string, Tween> cached_tweens = [];

    public Vector3 position { get => Transform.Position; set => Transform.Position = value; }

    public void Center() => Transform.LocalPosition = Vector3.Zero;

    /// <summary>Takes a view along; it stays where it is.</summary>
    public void AddAttribute(RealAttribute atr)
    {
        attributes.Add(atr);
        atr.SceneObject.SetParent(SceneObject);
    }

    // ---- tweens by name

    public bool HasTween(string name)
    {
        if (!cached_tweens.TryGetValue(name, out var tween))
            return false;
        if (tween.IsActive)
            return true;
        cached_tweens.Remove(name);
        return false;
    }

    public bool TryAddTween(string name, Tween tween)
    {
        if (HasTween(name))
            return false;
        AddTween(name, tween);
        return true;
    }

    /// <summary>Brings an older one to its end first.</summary>
    public void ForceAddTween(string name, Tween tween)
    {
        Complete(name);
        AddTween(name, tween);
    }

    public void AddTween(string name, Tween tween) => cached_tweens.Add(name, tween);

    public Tween GetTween(string name) => cached_tweens[name];

    public void KillTweens()
    {
        foreach (var name in cached_tweens.Keys.ToArray())
            Complete(name);
    }

    public bool HasAnyTween()
    {
        foreach (var (name, tween) in cached_tweens.ToArray())
            if (tween.IsComplete)
                cached_tweens.Remove(name);
        return cached_tweens.Count > 0;
    }

    void Complete(string name)
    {
        if (!HasTween(name))
            return;
        cached_tweens.Remove(name, out var tween);
        tween.Kill(completes: true);
    }
}
