using Engine;

namespace Animations;

/// <summary>A sparkle on a gem.</summary>
public sealed class GemSprk : Component
{
    public SpriteRenderer circle;
    public Particles big_particle;
    public Particles small_particle;

    /// <summary>Glows for that long, and is gone after a second.</summary>
    public Sequence DoSpark(float time, Color col) => new Sequence()
        .Insert(0, circle.FadeTo(1, time / 2).Looped(2, LoopKind.ThereAndBack))
        .InsertCallback(0, () =>
        {
            big_particle.SceneObject.Active = true;
            big_particle.StartColor = col;
            big_particle.Play();
        })
        .InsertCallback(1, () => SceneObject.Destroy());
}
