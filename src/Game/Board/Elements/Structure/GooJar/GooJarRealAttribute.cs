using System;
using Engine;

namespace GameCore;

/// <summary>The view of a jar, which sways where it stands.</summary>
public sealed class GooJarRealAttribute : RealAttribute, IMasked
{
    public SpriteRenderer m_Jar;
    public Particles burstParticles, destroyParticles;

    public event Action OnSelected;

    Tween idleTween;

    public Sprite MaskedSprite => m_Jar.Sprite;

    public override void Init(Attribute attribute)
    {
        ren = m_Jar;
        base.Init(attribute);
        StartIdleTween();
    }

    public void StartIdleTween() => idleTween = GetIdleTween().Looped(-1).Of(this);

    public Sequence GetIdleTween() => m_Jar.Transform.Sway();

    public void KillIdleTween() => idleTween.Kill();

    public override Tween? Active()
    {
        OnSelected?.Invoke();
        Burst(burstParticles);
        return m_Jar.Transform.Parent.JellyBounce(World.Random.Range(0.1f, 0.2f));
    }

    public override Tween? Destruction(float delay)
    {
        KillIdleTween();
        Burst(destroyParticles);
        return new Sequence().Append(Transform.ScaleTo(1.2f, 0.1f)).Append(base.Destruction(delay));
    }
}
