using System;
using System.Numerics;
using Engine;
using GlobalExtentions;

namespace GameCore;

/// <summary>What the views of many kinds do alike when they are hit.</summary>
partial class RealAttribute
{
    Func<Tween?> awaitedAnswer;
    Tween runningAnswer;

    /// <summary>The pool of the bursts that a kind shows again and again.</summary>
    protected static Pool<Particles> SharedParticles => Pool<Particles>.HasInstance ? Pool<Particles>.Instance : new Pool<Particles>();

    /// <summary>Makes ready to show something. What the view still had to show is played to its end first: so quick hits never cross.</summary>
    /// <returns>What starts it.</returns>
    public Action Expect(Func<Tween?> answer)
    {
        Start(awaitedAnswer);
        runningAnswer.Hurry();
        awaitedAnswer = answer;
        return () => Start(answer);
    }

    void Start(Func<Tween?> answer)
    {
        if (answer is null || !ReferenceEquals(answer, awaitedAnswer) || this == null)
            return;
        awaitedAnswer = null;
        // Some answers expect another one, and give none themselves.
        if (answer() is { } running)
            runningAnswer = running.Of(this);
    }

    /// <summary>Plays a copy of the effect where the view is; it outlives the view.</summary>
    protected void Burst(Particles template)
    {
        if (template != null)
            template.PlayCopy(Transform.Position);
    }

    /// <summary>Plays an effect of the pool above everything, where the view is unless another place is given.</summary>
    public Particles SpawnNPlayNDespawnDrops(Pool<Particles> pool, string key, Vector3? position = null)
    {
        var drops = pool.Spawn(key, position ?? Transform.Position);
        drops.Transform.LocalScale = SceneObject.Root.Transform.Scale;
        var group = drops.SceneObject.GetOrAdd<SortingGroup>();
        (group.Layer, group.Order) = (GameDefines.AttributesLayer, FlyingOrder);
        drops.Play();
        Tween.After(drops.Duration, () => pool.Despawn(key, drops)).Of(drops);
        return drops;
    }
}
