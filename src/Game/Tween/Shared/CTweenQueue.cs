using System;
using System.Collections.Generic;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

/// <summary>Runs its members one after another. Any number of instant ones fits into one frame.</summary>
public class CTweenQueue : CTweenComposite<CTween>
{
    public Action OnProgress;

    public CTweenQueue(params IEnumerable<CTween> group) => Append(group);

    public CTweenQueue Append(CTween tween)
    {
        Add(tween);
        return this;
    }

    /// <summary>The getter is called at once.</summary>
    public CTweenQueue Append(Func<CTween> tween_getter) => Append(tween_getter());

    public CTweenQueue Append(IEnumerable<CTween> tweens)
    {
        foreach (var tween in tweens)
            Add(tween);
        return this;
    }

    public CTweenQueue AppendCallback(Action action) => Append(Action(action));

    public CTweenQueue AppendInterval(float duration) => Append(Interval(duration));

    public static CTweenQueue operator +(CTweenQueue queue, CTween tween) => queue.Append(tween);
    public static CTweenQueue operator +(CTweenQueue queue, IEnumerable<CTween> tweens) => queue.Append(tweens);

    /// <summary>NaN when that of one member is unknown.</summary>
    public override float Duration() => TotalDuration;

    protected override bool Validate()
    {
        OnProgress?.Invoke();
        return StepInTurn();
    }
}
