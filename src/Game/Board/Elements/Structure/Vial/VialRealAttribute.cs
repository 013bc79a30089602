using Engine;
using GameCore.Modules;

namespace GameCore;

/// <summary>The view of a flask, whose cap lifts while it fills.</summary>
public sealed class VialRealAttribute : RealAttribute
{
    /// <summary>The liquid, by colour.</summary>
    public Sprite[] m_Colors = [];

    public SpriteRenderer m_Flask, m_ColorRenderer, m_CapRender;
    public Particles m_Drops;

    /// <summary>Seconds in which it is pressed down, springs back, and fills.</summary>
    public float T0 = 0.1f, T1 = 0.14f, T2 = 0.15f;

    public override void Init(Attribute attribute)
    {
        ren = m_Flask;
        base.Init(attribute);
        m_ColorRenderer.Sprite = attribute.durability <= VialImagineModule.Filled ? m_Colors[attribute.subtype] : null;
    }

    public override Tween? BlockDrag() => ren.Transform.Squash(T0, T1);

    /// <summary>Fills it with a colour.</summary>
    public Sequence CustomDecrease(int subtype)
    {
        m_ColorRenderer.Sprite = m_Colors[subtype];
        m_ColorRenderer.SetFade(1);
        return ren.Transform.Squash(T0, T1)
            .Insert(T0 + T1 - 0.1f, m_CapRender.Transform.MoveLocalYTo(0.3f, T1).Eased(Ease.OutCirc))
            .AppendCallback(() => Burst(m_Drops))
            .Append(m_ColorRenderer.FillCell(1, 0, T2))
            .Append(m_CapRender.Transform.MoveLocalYTo(0, T1).Eased(Ease.OutExpo));
    }

    public override Tween? Destruction(float delay)
    {
        Burst(m_Drops);
        return base.Destruction(delay);
    }

    public override Tween? HideAttribute(float fadeTime) => ren.Transform.ScaleTo(0, fadeTime);
}
