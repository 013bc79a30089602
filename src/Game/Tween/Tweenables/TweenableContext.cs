/*
 * Guards a tween's reads and writes of an engine object's value by checking first that the object
 * still exists. Subclasses supply the bare accessor Value; with the object gone, a read yields the
 * fallback and a write is dropped. Either one then destroys the tween named by TweenID if
 * AutoDestroyTween is set.
 */
using System;
using Engine;

namespace RorirIzido.Extentions;

/// <param name="missing">What is read once the object is gone.</param>
public abstract class TweenableContext<TValue, TContext>(TContext context, TValue missing) : ITweenableContext<TValue> where TContext : EngineObject
{
    protected readonly TContext Context = context;

    public bool AutoDestroyTween { get; set; }
    public Guid TweenID { get; set; }

    protected bool HasContext => Context != null;
    protected abstract TValue Value { get; set; }

    public TValue GetValue()
    {
        if (HasContext)
            return Value;
        if (AutoDestroyTween)
            DestroyTween();
        return missing;
    }

    public void SetValue(TValue value)
    {
        if (HasContext)
            Value = value;
        else if (AutoDestroyTween)
            DestroyTween();
    }

    protected void DestroyTween() => CTween.Destroy(TweenID, true);
}
