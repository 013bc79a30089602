using System.Numerics;
using Engine;
using Game.Foundation;
using GlobalExtentions;

namespace GameCore;

/// <summary>The view of a colour gem. It pops with a flash, sparkles, and drops of its colour.</summary>
public sealed class GemRealAttribute : RealAttribute
{
    // In a level all gems take theirs from the first that was shown.
    const string ShineParticleKey = "ShineParticleKey";
    const string DropsParticleKey = "DropsParticleKey";

    /// <summary>Seconds of the pop.</summary>
    public const float TweenTime = 0.2f;

    /// <summary>Flashes over the gem when it pops. Without a picture of its own it has the gem's shape.</summary>
    public SpriteRenderer ShinePrefab;

    public Particles ShineSparkelsPrefab;
    public Particles DropsPrefab;

    /// <summary>The drops' colour.</summary>
    public Color HtmlColor = Color.White;

    /// <summary>Seconds in which the flash comes, and goes.</summary>
    public float InTime = TweenTime * 0.6f;
    public float OutTime = TweenTime * 0.4f;

    SpriteRenderer m_Shine;
    float StartAlpha;
    Particles m_Particles;
    Pool<Particles> ParticlesPool;

    public Color GetDropsColor() => HtmlColor;
    public void SetDropsColor(Color color) => HtmlColor = color;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        ParticlesPool = Pool<Particles>.HasInstance ? Pool<Particles>.Instance : new Pool<Particles>();
        ParticlesPool.Add(ShineParticleKey, ShineSparkelsPrefab);
        ParticlesPool.Add(DropsParticleKey, DropsPrefab);
    }

    /// <summary>Pops; the delay changes nothing. One that a booster has taken in has nothing left to show.</summary>
    public override Tween? Destruction(float delay)
    {
        const float overshoot = 1.5f;

        if (Transform.LocalScale == Vector3.Zero)
            return new Sequence().AppendInterval(TweenTime).WhenCompleted(Destroy);
        var shine = Shine();
        var sparkles = ShineParticles();
        shine.Color = Color.White.WithAlpha(0);
        return new Sequence()
            .Insert(0, Transform.ScaleTo(0, TweenTime).Eased(Ease.InBack, overshoot))
            .Insert(TweenTime * 0.8f, ren.FadeTo(0, TweenTime * 0.2f))
            .Insert(0, shine.Transform.ScaleTo(0, TweenTime).Eased(Ease.InBack, overshoot))
            .Insert(0, shine.FadeTo(StartAlpha, InTime).Eased(Ease.OutCirc))
            .Insert(InTime, shine.FadeTo(0, OutTime).Eased(Ease.OutCirc))
            .InsertCallback(InTime + 0.3f * OutTime, () => SpawnNPlayNDespawnDrops())
            .WhenStarted(() => sparkles.Play())
            .WhenCompleted(Destroy);
    }

    // It stays where the gem pops.
    SpriteRenderer Shine()
    {
        if (m_Shine != null)
            return m_Shine;
        m_Shine = ShinePrefab.SceneObject.Clone(SceneObject.Root).Get<SpriteRenderer>();
        m_Shine.Transform.Position = Transform.Position;
        m_Shine.Sprite = ShinePrefab.Sprite.IfAlive() ?? ren.Sprite;
        StartAlpha = m_Shine.Color.A;
        return m_Shine;
    }

    Particles ShineParticles() =>
        m_Particles != null ? m_Particles : m_Particles = ParticlesPool.Spawn(ShineParticleKey).SetAnIdenticalParent(Transform);

    /// <summary>Lets drops burst, from the gem unless another place is given.</summary>
    public Particles SpawnNPlayNDespawnDrops(Vector3? position = null)
    {
        PlayAndDespawn(out var drops, DropsParticleKey, position);
        return drops;
    }

    /// <summary>The same with other particles of the pool; false when it has none under that key.</summary>
    public bool PlayAndDespawn(out Particles particles, string key, Vector3? position = null)
    {
        particles = null;
        if (!ParticlesPool.HasKey(key))
            return false;
        var spawned = particles = ParticlesPool.Spawn(key, position ?? Transform.Position, DropsPrefab.Transform.Rotation);
        particles.Transform.LocalScale = SceneObject.Root.Transform.Scale;
        particles.StartColor = HtmlColor;
        particles.Play();
        Tween.After(particles.Duration, () => ParticlesPool.Despawn(key, spawned));
        return true;
    }

    /// <summary>Pushes something to the place that lies so far from the world's middle.</summary>
    public Sequence PushTween(Transform trans, Vector3 direction, Curve curve, float power, float duration)
    {
        var way = Vector3.Normalize(direction) * power;
        return new Sequence().Append(trans.MoveTo(way with { Z = 0 }, duration).Eased(curve));
    }

    public override void Destroy()
    {
        if (m_Particles != null)
            ParticlesPool.Despawn(ShineParticleKey, m_Particles);
        if (m_Shine != null)
            m_Shine.SceneObject.Destroy();
        (m_Particles, m_Shine) = (null, null);
        base.Destroy();
    }
}
