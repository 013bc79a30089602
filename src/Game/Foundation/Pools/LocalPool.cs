using Engine;
using OvellPlugins.Patterns.Pool;

namespace Game.Foundation;

/// <summary>Copies of one object, which wait below the pool's own object between their uses.</summary>
public class LocalPool : Component
{
    public SceneObject Sample;

    readonly IdleItems<SceneObject> m_Pool = new();

    public void SetSample(SceneObject sample) => Sample = sample;

    public SceneObject Spawn()
    {
        if (!m_Pool.TryTake(out var item))
            item = CreateObject();
        item.Active = true;
        return item;
    }

    public void Despawn(SceneObject target)
    {
        if (!m_Pool.Add(target))
            return;
        target.Active = false;
        target.SetParent(SceneObject);
    }

    SceneObject CreateObject()
    {
        var copy = Sample.Clone();
        copy.Name = Sample.Name;
        return copy;
    }
}
