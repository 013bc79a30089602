using System;
using System.Numerics;
using Engine;

namespace GameCore;

public sealed class HoneycombsRealAttribute : RealAttribute
{
    public SpriteRenderer m_Combs;
    public Particles burstParticles;
    public float m_ShakeDuration = 0.2f, m_ShakeStrength = 0.2f;

    /// <summary>The player tries to move it.</summary>
    public event Action OnTouched;

    public override void Init(Attribute attribute)
    {
        ren = m_Combs;
        base.Init(attribute);
    }

    public Tween Shake()
    {
        Rest();
        return ren.Transform.ShakePosition(m_ShakeDuration, new Vector3(m_ShakeStrength, 0, 0), 20);
    }

    public override Tween? BlockDrag()
    {
        Rest();
        OnTouched?.Invoke();
        return ren.Transform.JellyBounce(World.Random.Range(0.1f, 0.2f));
    }

    void Rest()
    {
        Burst(burstParticles);
        (ren.Transform.LocalPosition, ren.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
    }
}
