using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using MatchAudio;

namespace GameCore;

/// <summary>The view of a duck, with what it carries in its basket.</summary>
public sealed class DuckRealAttribute : RealAttribute
{
    static readonly Vector3 tilted = new(0, 0, -45);

    public Particles particles;

    /// <summary>Shown while it comes and goes; it can dissolve.</summary>
    public SpriteRenderer body;

    /// <summary>Shown at rest.</summary>
    public SceneObject bonusContainer;

    /// <summary>Seconds in which it comes or goes.</summary>
    public float animationTime = 0.1f;

    /// <summary>The two places in the basket, and their pictures.</summary>
    public Transform m_BonusTemplate, m_Bonus2Template;

    public SpriteRenderer[] m_BonusSpriteRenderers = [];
    public SoundController ClickSound;
    public AttributeInfo[] Images = [];

    List<Attribute> attributes = [];

    public IReadOnlyList<Attribute> Attributes => attributes;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        attributes = attribute.SpecialDuck.attributes?.ConvertAll(type => new Attribute(type)) ?? [];
    }

    /// <summary>Draws one or two bonuses unless the level has named them, and their colours and strengths.</summary>
    public void GenerateBonus(Func<Attribute> getAttribute, List<AttributeWeight> weigthGroup)
    {
        if (attributes.Count == 0)
            attributes = [.. Enumerable.Range(0, World.Random.Range(1, 3)).Select(_ => getAttribute()).OfType<Attribute>()];
        var colors = weigthGroup.Where(color => color is { weight: > 0, attribute.ColorSubtype: not PureGemColors.Garden });
        foreach (var bonus in attributes)
        {
            if (bonus.IsColorable)
                bonus.subtype = colors.Random()?.attribute.subtype ?? bonus.subtype;
            else if (bonus.type == AttributeType.BangPowerup)
                bonus.PowerupSubtype = Enum.GetValues<BangType>().Random();
        }
        foreach (var (place, picture) in m_BonusSpriteRenderers.Index())
            picture.Sprite = place < attributes.Count ? GetSprite(attributes[place]) : null;
    }

    /// <summary>A kind without a picture here shows its goal's.</summary>
    public Sprite GetSprite(Attribute attribute)
    {
        var pictures = Array.Find(Images, info => info.Type == attribute.type)?.Colors ?? [.. attribute.data.presentation_image];
        return pictures.ElementAtOrDefault(attribute.subtype);
    }

    public override Tween? Create() => CreateTween();

    public Sequence CreateTween() => new Sequence()
        .AppendCallback(() => ShowBody(tilted, fade: 1))
        .Append(body.FillCell(1, 0, animationTime))
        .Join(body.Transform.RotateTo(Vector3.Zero, animationTime).Eased(Ease.OutBack))
        .AppendCallback(() =>
        {
            body.Enabled = false;
            bonusContainer.Active = true;
            m_BonusTemplate.LocalScale = m_Bonus2Template.LocalScale = Vector3.Zero;
            m_BonusTemplate.ScaleTo(1, 0.3f).Eased(Ease.OutBack);
            m_Bonus2Template.ScaleTo(1, 0.3f).Eased(Ease.OutBack).Delayed(0.1f);
        })
        .Of(this);

    public Sequence DestroyTween() => new Sequence()
        .AppendCallback(() => ShowBody(Vector3.Zero, fade: 0))
        .Append(body.FillCell(0, 1, animationTime))
        .Join(body.Transform.RotateTo(tilted, animationTime).Eased(Ease.OutBack))
        .AppendCallback(() => body.Enabled = false);

    void ShowBody(Vector3 angles, float fade)
    {
        body.Enabled = true;
        body.Transform.LocalAngles = angles;
        bonusContainer.Active = false;
        body.SetFade(fade);
        Burst(particles);
    }

    public override Tween? Destruction(float delay) => DestroyTween().AppendCallback(Destroy);

    public override Tween? HideAttribute(float fadeTime) => Transform.ScaleTo(0, fadeTime);

    public override Tween? BlockDrag()
    {
        if (ClickSound != null && !ClickSound.IsPlaying())
            ClickSound.Play();
        return Transform.Waggle();
    }

    /// <summary>The pictures of one kind of bonus, by subtype.</summary>
    public sealed class AttributeInfo
    {
        public AttributeType Type;
        public Sprite[] Colors = [];
    }
}
