using System;
using System.Collections.Generic;
using System.Linq;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

/// <summary>Runs its members side by side, until the last has ended.</summary>
public class CTweenGroup : CTweenComposite<CTween>
{
    public CTweenGroup(params IEnumerable<CTween> group) => Join(group);

    public CTweenGroup Join(CTween tween)
    {
        Add(tween);
        return this;
    }

    public CTweenGroup Join(IEnumerable<CTween> tweens)
    {
        foreach (var tween in tweens)
            Add(tween);
        return this;
    }

    /// <summary>Takes over the other group's members; its own callbacks stay behind.</summary>
    public CTweenGroup Join(CTweenGroup group) => Join(group.Members);

    public CTweenGroup JoinCallback(Action action) => Join(Action(action));

    public static CTweenGroup operator +(CTweenGroup group, CTween tween) => group.Join(tween);
    public static CTweenGroup operator +(CTweenGroup group, IEnumerable<CTween> tweens) => group.Join(tweens);

    /// <summary>The longest member's; NaN when that of one is unknown.</summary>
    public override float Duration() => Members.Select(member => member.Duration()).Aggregate(0f, MathF.Max);

    protected override bool Validate()
    {
        var goesOn = false;
        for (var i = 0; i < Members.Count; i++)
            goesOn |= Members[i].MoveNext();
        return goesOn;
    }
}
