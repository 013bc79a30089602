using System.Collections.Generic;
using System.Linq;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

/// <summary>A tween that steps others, its members, within its own step.</summary>
public abstract class CTweenComposite<TMember> : CTween where TMember : CTween
{
    private protected readonly List<TMember> Members = [];

    public int Count => Members.Count;

    public override void Reset()
    {
        base.Reset();
        foreach (var member in Members)
            member.Reset();
    }

    /// <summary>Destroys the members first, in order.</summary>
    public override void Destroy(bool complete)
    {
        // A callback of one may add others.
        for (var i = 0; i < Members.Count; i++)
            Members[i].Destroy(complete);
        base.Destroy(complete);
    }

    internal override void Forget()
    {
        Members.ForEach(member => member.Forget());
        base.Forget();
    }

    /// <summary>Missing tweens are passed over: what fades a missing picture is one.</summary>
    private protected void Add(TMember member)
    {
        if (member != null)
            Members.Add(member);
    }

    /// <summary>Steps the first member that isn't over yet; one that ends hands over within the same step.</summary>
    private protected bool StepInTurn()
    {
        for (var i = 0; i < Members.Count; i++)
            if (Members[i].MoveNext())
                return true;
        return false;
    }

    private protected float TotalDuration => Members.Sum(member => member.Duration());
}
