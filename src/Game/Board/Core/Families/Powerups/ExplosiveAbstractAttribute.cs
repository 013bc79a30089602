using System.Numerics;
using Engine;
using Game.Foundation;

namespace GameCore;

/// <summary>The view of a power-up: a figure that lives, and goes off with a burst.</summary>
public abstract class ExplosiveAbstractAttribute : RealAttribute, IMasked
{
    const string BlackKey = "_Black";

    /// <summary>What is raised above its neighbours.</summary>
    const int m_SortingOffset = 800;

    /// <summary>Bends the picture around the blast; may be missing.</summary>
    public SceneObject shader_effect_prefab;

    /// <summary>Flies to the rainbow's meter; without it the meter doesn't move.</summary>
    public SceneObject fly_object;

    /// <summary>A child that plays when the power-up goes off.</summary>
    public Particles explosionParticle;

    /// <summary>Plays when the power-up comes to the board; may be missing.</summary>
    public Particles creation_particle;

    public float shader_max_scale = 3;
    public float shader_ttl = 1;
    public Ease shader_scale_ease;
    public Ease shader_force_ease;

    public BombSkeletonDriver BombSkeletonDriver;
    public Sprite m_MaskedSprite;

    // How it shrinks before it goes off.
    public float m_DestructTime;
    public Ease m_Ease;
    public float m_FinalScale = 0.5f;
    public float m_Overshoot = 3;

    SortingGroup m_Render;
    int m_BaseOrder;

    /// <summary>A blast still bends the picture.</summary>
    public static bool HasActiveShaders => Ripple.All.Count > 0;

    public Sprite MaskedSprite => m_MaskedSprite;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        ForceSkeletonInit();
        m_Render = Get<SortingGroup>();
        m_BaseOrder = m_Render.Order;
    }

    public void ForceSkeletonInit() => BombSkeletonDriver.ForceInitilize();

    public override Tween? Create() => new Sequence().Append(Transform.ScaleTo(1, 1));

    public override Tween? FirstCreate() => new Sequence().AppendCallback(Sparkle).Insert(0, base.FirstCreate());

    /// <summary>Lights up where the power-up comes. The sparks fall with all that the cell holds: the power-up itself grows and turns.</summary>
    public void Sparkle()
    {
        if (creation_particle != null)
            creation_particle.PlayCopy(Transform.Position, Transform.Parent.SceneObject);
    }

    // ---- selected or not

    public override Tween? Active() => new Sequence().AppendCallback(() =>
    {
        m_Render.Order = m_BaseOrder + m_SortingOffset;
        BombSkeletonDriver.PlayActive();
    });

    public override Tween? DeActive() => new Sequence().AppendCallback(() =>
    {
        m_Render.Order = m_BaseOrder;
        BombSkeletonDriver.PlayIdle();
    });

    public override Tween? HideAttribute(float fadeTime)
    {
        BombSkeletonDriver.SceneObject.Active = false;
        return null;
    }

    public override Tween? ShowAttribute() => new Sequence().AppendCallback(() => BombSkeletonDriver.SceneObject.Active = true);

    // ---- the blast

    public override float DestructionTime() => m_DestructTime;

    /// <summary>Seconds from its end until the blast is seen.</summary>
    public float m_BangDelay;

    /// <summary>Seconds that its blast takes for each step away from it.</summary>
    public virtual float StepDelay => 0;

    /// <summary>Shrinks and turns white, then goes off; the delay changes nothing.</summary>
    public override Tween? Destruction(float delay) => new Sequence()
        .Append(Transform.ScaleTo(m_FinalScale, m_DestructTime).Eased(m_Ease, m_Overshoot))
        .Insert(0, SceneObject.Find<Renderer>(inactiveToo: true).TweenProperty(BlackKey, Color.Black, Color.White, m_DestructTime))
        .AppendCallback(GoOff)
        .WhenStarted(() => BombSkeletonDriver.DestroyAnimation());

    void GoOff()
    {
        ActivateDestructionParticles();
        LetPlayOn(BombSkeletonDriver.SceneObject, null, BombSkeletonDriver.GetAfterDesstructionEventTime());
        Destroy();
    }

    /// <summary>A part stays on the scene for a while when the view goes.</summary>
    static void LetPlayOn(SceneObject part, SceneObject parent, float time)
    {
        part.SetParent(parent);
        part.Destroy(time);
    }

    public void ActivateDestructionParticles()
    {
        m_Render.Enabled = false;
        var burst = explosionParticle.SceneObject;
        LetPlayOn(burst, SceneObject.Root, explosionParticle.Duration);
        burst.Transform.LocalScale = SceneObject.Root.Transform.Scale;
        burst.Active = true;
        var group = burst.GetOrAdd<SortingGroup>();
        group.Layer = m_Render.Layer;
        group.Order = FlyingOrder;
        explosionParticle.Play();
    }

    public SceneObject CreateShader(Transform parent, Vector3 position) =>
        BendPicture(shader_effect_prefab, parent, position, shader_max_scale, shader_ttl, shader_scale_ease, shader_force_ease);

    /// <summary>Lets an effect grow and fade that bends the picture. Nothing without a template.</summary>
    internal static SceneObject BendPicture(SceneObject template, Transform parent, Vector3 position, float size, float time, Ease growth, Ease fading)
    {
        if (template == null)
            return null;
        var effect = template.Clone(position, Quaternion.Identity, parent?.SceneObject);
        effect.Transform.LocalScale = Vector3.Zero;
        var picture = effect.Find<SpriteRenderer>();
        effect.Transform.ScaleTo(size, time).Eased(growth);
        picture.FadeTo(0, time).Eased(fading).WhenCompleted(() => effect.Destroy());
        return picture.SceneObject;
    }

    /// <summary>What flies to the rainbow's meter. Nothing without a template.</summary>
    public SceneObject CreateFlyObject(Transform parent, Vector3 position, float scale)
    {
        if (fly_object == null)
            return null;
        var flying = fly_object.Clone(position, Quaternion.Identity);
        flying.Transform.LocalScale = new Vector3(scale);
        if (parent != null)
            flying.SetParent(parent.SceneObject);
        return flying;
    }
}

public sealed class PetardRealAttribute : ExplosiveAbstractAttribute
{
    public PetardRealAttribute() => (m_DestructTime, m_Ease) = (0.1f, Ease.InBack);
}

public sealed class BombRealAttribute : ExplosiveAbstractAttribute
{
    public BombRealAttribute() => (m_DestructTime, m_Ease) = (0.1f, Ease.InCirc);

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        SetOrder(2);
    }
}

public sealed class RocketRealAttribute : ExplosiveAbstractAttribute
{
    public float m_StepDelay = 0.05f;

    public RocketRealAttribute() => (m_DestructTime, m_Ease) = (0.15f, Ease.InCirc);

    public override float StepDelay => m_StepDelay;
}

public sealed class NukeRealAttribute : ExplosiveAbstractAttribute
{
    public float m_StepDelay = 0.1f;

    public NukeRealAttribute() => (m_DestructTime, m_Ease) = (0.15f, Ease.InCirc);

    public override float StepDelay => m_StepDelay;
}
