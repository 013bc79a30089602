using System;
using System.Collections.Generic;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

/// <summary>Runs stages one after another; the tweens of a stage run side by side.</summary>
public class CTweenSequence : CTweenComposite<CTweenGroup>
{
    public CTweenSequence AppendGroup(CTweenGroup group)
    {
        Add(group);
        return this;
    }

    public CTweenSequence AppendGroup(IEnumerable<CTween> tweens) => AppendGroup(new CTweenGroup(tweens));

    public CTweenSequence Append(CTween tween) => AppendGroup(new CTweenGroup(tween));

    /// <summary>Each tween becomes a stage.</summary>
    public CTweenSequence Append(IEnumerable<CTween> tweens)
    {
        foreach (var tween in tweens)
            Append(tween);
        return this;
    }

    public CTweenSequence AppendCallback(Action action) => Append(Action(action));

    /// <summary>The group's members run with the last stage.</summary>
    public CTweenSequence JoinGroup(CTweenGroup group)
    {
        if (Count == 0)
            return AppendGroup(group);
        Members[^1].Join(group);
        return this;
    }

    public CTweenSequence JoinGroup(IEnumerable<CTween> tweens) => Count == 0 ? AppendGroup(tweens) : Join(tweens);

    /// <summary>The tween runs with the last stage.</summary>
    public CTweenSequence Join(CTween tween)
    {
        if (Count == 0)
            return Append(tween);
        Members[^1].Join(tween);
        return this;
    }

    public CTweenSequence Join(IEnumerable<CTween> tweens)
    {
        foreach (var tween in tweens)
            Join(tween);
        return this;
    }

    public CTweenSequence JoinCallback(Action action) => Join(Action(action));

    /// <summary>Runs when the last stage begins.</summary>
    public CTweenSequence SetOnGroupStart(Action action)
    {
        if (Count > 0)
            Members[^1].OnStart += action;
        return this;
    }

    /// <summary>Runs when the last stage has ended.</summary>
    public CTweenSequence SetOnGroupComplete(Action action)
    {
        if (Count > 0)
            Members[^1].OnComplete += action;
        return this;
    }

    /// <summary>NaN when that of one stage is unknown.</summary>
    public override float Duration() => TotalDuration;

    protected override bool Validate() => StepInTurn();
}
