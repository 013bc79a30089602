using System;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of a sheet that is folded step by step, with a puff of cloud at each.</summary>
public sealed class OrigamiRealAttribute : RealAttribute, IHasDurability
{
    /// <summary>The folds that are still to come.</summary>
    public int Durability = 3;

    public AnimatedBlocker m_Blocker;

    /// <summary>The frames of each fold, by how many come after it.</summary>
    public SpritesDictionary m_Dictionary = [];

    public SpriteRenderer m_Paper;
    public SpriteRenderer m_Cloud;
    public float m_CloudScaleValue;
    public float m_CloudScaleTime;
    public Color m_CloudColor;

    /// <summary>Seconds.</summary>
    public float m_FrameTime = 0.02f;

    public override void Init(Attribute attribute)
    {
        ren = m_Paper;
        base.Init(attribute);
        Durability = attribute.durability - 1;
        m_Cloud.Color = m_CloudColor.WithAlpha(0);
        ren.Sprite = Durability > 0 ? m_Dictionary[Durability - 1][0] : m_Dictionary[0][^1];
    }

    public void SetDurability(int durability) => Durability = Math.Min(Durability, durability - 1);

    public override Tween? BlockDrag() => m_Blocker.GetAnimationTween(m_Blocker.BlockKey);

    public override Tween? Decrease() => Puff().Insert(0, ren.PlayFrames(m_Dictionary[Durability - 1], m_FrameTime));

    public override Tween? Destruction(float delay) => Puff().Append(ren.Transform.ScaleTo(0, 0.2f)).AppendCallback(Destroy);

    Sequence Puff()
    {
        m_Cloud.Color = m_CloudColor.WithAlpha(1);
        m_Cloud.Transform.LocalScale = Vector3.Zero;
        return new Sequence()
            .Insert(0, m_Blocker.GetAnimationTween(m_Blocker.BreakKey))
            .Insert(0, m_Cloud.Transform.ScaleTo(m_CloudScaleValue, m_CloudScaleTime).Eased(Ease.OutQuad))
            .Insert(m_CloudScaleTime / 2, m_Cloud.FadeTo(0, m_CloudScaleTime / 2));
    }

    /// <summary>A copy of the paper, in the place of the view's own.</summary>
    public SceneObject GetFlyObject()
    {
        var copy = ren.SceneObject.Clone(ren.Transform.Position, Quaternion.Identity);
        ren.Enabled = false;
        return copy;
    }
}
