using Engine;

namespace GameCore;

/// <summary>The view of fireworks: a pot with three lamps.</summary>
public sealed class FireworksRealAttribute : RealAttribute, IMasked
{
    public Skeleton m_Animation;

    /// <summary>The last one shows the pot alone.</summary>
    public string IdleAnim, ActiveAnim, LaunchAnim;

    /// <summary>Hidden until they take the place of those in the picture.</summary>
    public Projectile[] lamps = [];

    // By colour.
    public string[] skinNames = [];
    public Sprite[] lampColors = [], m_Pictures = [];

    public Particles explodeParticles;

    int colorInt;

    public Sprite MaskedSprite => m_Pictures[colorInt];

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        colorInt = attribute.subtype;
        m_Animation.Skin = m_Animation.StartSkin = skinNames[colorInt];
        // No two sway in step.
        m_Animation.Play(IdleAnim, loops: true).Time = World.Random.Range(0f, 10f);
        foreach (var lamp in lamps)
            lamp.Picture.Sprite = lampColors[colorInt];
    }

    public override Tween? Active()
    {
        m_Animation.Play(ActiveAnim, loops: true);
        return base.Active();
    }

    public override Tween? DeActive()
    {
        m_Animation.Play(IdleAnim, loops: true);
        return base.DeActive();
    }

    /// <summary>The lamps light up and swell, ready to fly.</summary>
    public Sequence PlayParticles()
    {
        Burst(explodeParticles);
        SetOrder(1200);
        m_Animation.Play(LaunchAnim);
        var sequence = new Sequence().Of(this);
        foreach (var lamp in lamps)
        {
            lamp.SceneObject.Active = true;
            sequence.Insert(0, lamp.Transform.ScaleTo(lamp.Transform.LocalScale * 1.25f, 0.25f).Eased(Ease.OutBack));
        }
        return sequence;
    }
}
