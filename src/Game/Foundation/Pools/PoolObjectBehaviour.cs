using Engine;

namespace Meta.Pool;

public delegate void PoolCallback(IPoolObject target);

/// <summary>Something that goes back to its pool by itself.</summary>
public interface IPoolObject
{
    /// <summary>The pool hands it out, and says how it comes back.</summary>
    void Activate(PoolCallback return_to_stack);

    void Deactivate();
}

public abstract class PoolObjectBehaviour : Component, IPoolObject
{
    PoolCallback DeactivationCallback;

    public virtual void Activate(PoolCallback return_to_stack_method)
    {
        DeactivationCallback = return_to_stack_method;
        OnActivate();
    }

    /// <summary>Harmless on one that is back already.</summary>
    public virtual void Deactivate()
    {
        DeactivationCallback?.Invoke(this);
        DeactivationCallback = null;
        OnDeactivate();
    }

    protected abstract void OnActivate();
    protected virtual void OnDeactivate() { }
}

/// <summary>An effect that plays each time it is taken from its pool.</summary>
public class PoolObjectTemplate : PoolObjectBehaviour
{
    public Particles m_Particles;

    protected override void OnActivate()
    {
        if (m_Particles != null)
            m_Particles.Play();
    }
}
