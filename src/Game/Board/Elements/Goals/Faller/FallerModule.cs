using System.Numerics;
using Engine;
using MatchAudio;

namespace GameCore.Modules;

/// <summary>Shows fallers and their catchers; the second template is the catcher's.</summary>
public sealed partial class FallerModule : Module<FallerModule.FallerImagineModule>
{
    public SoundController CreateSound, m_FlyAwaySound, m_ConditionsAddSounds;

    protected override RealAttribute TemplateOf(Attribute attribute) => attribute_prefabs[attribute.type == Type ? 0 : 1];

    protected override void Prepare(RealAttribute view, RealCell cell)
    {
        if (view.Type == AttributeType.FallerCatcher)
            view.Transform.Position -= new Vector3(0, cell.bounds.Size.Y / 1.5f, 0);
    }

    public override Tween? CreateAttributeTween(Attribute attribute, RealCell cell, out RealAttribute real)
    {
        CreateSound.PlayOneShotIfAny();
        return base.CreateAttributeTween(attribute, cell, out real);
    }

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table) => Collect(collapse, table, (view, goal, place) => goal == null
        ? view.Destruction(0)
        : ((FallerRealAttribute)view).Lift().SwoopToGoal(goal, 0.8f + 0.07f * place, dip: 4, m_ConditionsAddSounds), _ => m_FlyAwaySound.PlayOneShotIfAny());
}

/// <summary>The view of a faller.</summary>
public sealed class FallerRealAttribute : RealAttribute, IMasked
{
    public SpriteRenderer m_Picture;
    public SceneObject m_Shadow;
    public Sprite m_MaskedSprite;

    public Sprite MaskedSprite => m_MaskedSprite;

    public override void Init(Attribute attribute)
    {
        ren = m_Picture;
        base.Init(attribute);
    }

    /// <summary>It leaves the board, without its shadow.</summary>
    public SceneObject Lift()
    {
        m_Shadow.Active = false;
        // It may still be squashed from its landing.
        Transform.LocalScale = Vector3.One;
        return SceneObject;
    }

    public override Tween? Destruction(float delay)
    {
        Lift();
        return base.Destruction(delay);
    }

    public override Tween? HideAttribute(float fadeTime)
    {
        m_Shadow.Active = false;
        return base.HideAttribute(fadeTime);
    }
}
