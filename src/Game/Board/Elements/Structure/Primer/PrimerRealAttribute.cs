/*
 * Draws a primer that bounces in when created, raises an event and throws particles when tapped,
 * and bursts into other particles when destroyed.
 */
using System;
using System.Numerics;
using Engine;

namespace GameCore;

public sealed class PrimerRealAttribute : RealAttribute
{
    public SpriteRenderer m_Primer;
    public Particles destroyParticles, tapParticles;
    public string destroyParticlesKey = "PrimerDestroy_Key", tapParticlesKey = "PrimerTap_Key";

    public event Action onClick;

    public override void Init(Attribute attribute)
    {
        // Comes before base.Init, so that ren already points to the primer's own renderer there.
        ren = m_Primer;
        base.Init(attribute);
        SharedParticles.Add(destroyParticlesKey, destroyParticles);
        SharedParticles.Add(tapParticlesKey, tapParticles);
    }

    public override Tween? Create()
    {
        // ScaleTo runs from the present scale to 1, so without this the primer would not grow.
        ren.Transform.LocalScale = Vector3.Zero;
        return ren.Transform.ScaleTo(1, 0.2f).Eased(Ease.OutBounce);
    }

    public override Tween? OnClick()
    {
        onClick?.Invoke();
        SpawnNPlayNDespawnDrops(SharedParticles, tapParticlesKey);
        return null;
    }

    public override Tween? Destruction(float delay)
    {
        SpawnNPlayNDespawnDrops(SharedParticles, destroyParticlesKey);
        return base.Destruction(delay);
    }
}
