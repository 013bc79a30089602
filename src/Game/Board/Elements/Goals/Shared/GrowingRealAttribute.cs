using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of something that grows by a stage with every hit, until it throws out what it holds.</summary>
public abstract class GrowingRealAttribute : RealAttribute, IHasDurability
{
    public SceneObject[] GrowStatus = [];
    public Particles DecreaseParticles;

    /// <summary>Seconds in which it stretches, is squashed, and springs back.</summary>
    public float T0 = 0.1f, T1 = 0.14f, T2 = 0.15f;

    public int Durability = 3;

    /// <summary>Holds all pictures.</summary>
    public Transform m_Body;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        SetDurability(attribute.durability);
        SetGrowLevel(Durability);
    }

    public void SetDurability(int durability) => Durability = durability;

    public void SetGrowLevel(int durability)
    {
        for (var stage = 0; stage < GrowStatus.Length; stage++)
            GrowStatus[stage].Active = IsShown(stage, durability);
    }

    protected abstract bool IsShown(int stage, int durability);

    public override Tween? BlockDrag() => m_Body.Waggle();

    public override Tween? Decrease() => DecreaseTween();

    /// <summary>Lasts until the next stage shows; the body then springs back by itself.</summary>
    public Sequence DecreaseTween()
    {
        World.Tweens.CompleteOf(m_Body);
        return new Sequence()
            .Append(m_Body.ScaleTo(new Vector3(0.9f, 1.15f, 1), T0).Eased(Ease.OutQuad))
            .Join(m_Body.MoveLocalYTo(0.15f, T0).Eased(Ease.OutQuad))
            .Append(m_Body.ScaleTo(new Vector3(1.2f, 0.8f, 1), T1).Eased(Ease.InQuad))
            .Join(m_Body.MoveLocalYTo(-0.2f, T1).Eased(Ease.InQuad))
            .AppendCallback(() =>
            {
                Burst(DecreaseParticles);
                SetGrowLevel(Durability - 1);
                m_Body.ScaleTo(1, T2).Eased(Ease.OutBack, 3.5f);
                m_Body.MoveLocalYTo(0, T2).Eased(Ease.OutBack, 3.5f);
            });
    }

    public override Tween? HideAttribute(float fadeTime) => m_Body.ScaleTo(0, fadeTime);
}
