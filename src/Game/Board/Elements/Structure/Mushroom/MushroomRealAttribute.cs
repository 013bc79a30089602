using Engine;

namespace GameCore;

/// <summary>The view of a mushroom: it fills up at one hit, and foams at the last.</summary>
public sealed class MushroomRealAttribute : RealAttribute, IHasDurability
{
    /// <summary>Seconds in which it is pressed down, and springs back.</summary>
    public float T0 = 0.1f, T1 = 0.14f;

    public int Durability = 3;
    public Particles m_FoamParticles, m_HitParticles, m_ExplosionParticles;
    public SpriteRenderer m_Mushroom, m_LiquidRenderer, m_FoamRenderer;

    public override void Init(Attribute attribute)
    {
        ren = m_Mushroom;
        base.Init(attribute);
        SetDurability(attribute.durability);
    }

    public void SetDurability(int durability)
    {
        Durability = durability;
        m_LiquidRenderer.Enabled = durability <= 2;
        m_FoamRenderer.Enabled = m_FoamParticles.SceneObject.Active = durability <= 1;
    }

    public override Tween? BlockDrag() => ren.Transform.Squash(T0, T1);

    public override Tween? Decrease()
    {
        Burst(m_HitParticles);
        var sequence = ren.Transform.Squash(T0, T1);
        if (Durability > 2)
        {
            m_LiquidRenderer.Enabled = true;
            m_LiquidRenderer.SetFade(1);
            return sequence.Insert(T0, m_LiquidRenderer.FillCell(1, 0, T1));
        }
        m_FoamRenderer.Enabled = true;
        m_FoamRenderer.Color = m_FoamRenderer.Color.WithAlpha(0);
        m_FoamRenderer.Transform.LocalPosition = new(0, -0.12f, 0);
        return sequence.Insert(0, m_FoamRenderer.FadeTo(1, T0)).Insert(T0, m_FoamRenderer.Transform.MoveLocalYTo(0, T1));
    }

    public override Tween? Destruction(float delay)
    {
        Burst(m_ExplosionParticles);
        return base.Destruction(delay);
    }
}
