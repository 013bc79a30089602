/*
 * Shows a cube by an index into its pictures, one less than the attribute's durability. A hit
 * raises the cube above its neighbours and lets the animator run the turn, after which the next
 * lower picture is put in place. Decrease leaves the index itself as it is; SetDurability lowers
 * it.
 */
using System;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of a puzzle cube.</summary>
public sealed class RubikCubeRealAttribute : RealAttribute, IHasDurability
{
    /// <summary>By durability, from 1 on.</summary>
    public Sprite[] Sprites = [];

    /// <summary>Runs through <see cref="TurnFrame"/> during a hit; off otherwise.</summary>
    public Animator m_Animator;
    public string m_NameStepAnimation;
    public Sprite[] m_TurnFrames = [];

    public Particles m_Sparks;

    /// <summary>The place among the pictures of the one that is shown.</summary>
    public int Durability = 3;

    public float TurnFrame
    {
        // Gives -1 while the cube shows a picture that is not a turn frame.
        get => Array.IndexOf(m_TurnFrames, Renderer.Sprite);
        // Drops the fraction and wraps round: with 8 frames, 9.6 becomes 9 and shows frame 1.
        set => Renderer.Sprite = m_TurnFrames[(int)value % m_TurnFrames.Length];
    }

    public override void Init(Attribute attribute)
    {
        m_Animator.Enabled = false;
        base.Init(attribute);
        Durability = attribute.durability - 1;
        ren.Sprite = Sprites[Durability];
    }

    /// <summary>
    /// Only ever lowers the index: at 1, a durability of 3 gives min(1, 2) and it stays 1.
    /// </summary>
    public void SetDurability(int durability) => Durability = Math.Min(Durability, durability - 1);

    public override Tween? Decrease()
    {
        const int overNeighbours = 700;

        Burst(m_Sparks);
        RaiseOrder(overNeighbours);
        m_Animator.Enabled = true;
        m_Animator.Play(m_NameStepAnimation);
        return new Sequence()
            .Insert(0, Transform.ScaleTo(1.5f, 0.5f).Eased(Ease.OutQuad))
            .Insert(0, Transform.ShakeRotation(0.5f, new Vector3(0, 0, 45), randomness: 60, fades: false))
            .Insert(0.5f, Transform.ScaleTo(1, 0.5f).Eased(Ease.OutQuad))
            .AppendCallback(() =>
            {
                // Takes back exactly what was added, then stops the animator before setting the
                // picture, which a running turn could overwrite.
                RaiseOrder(-overNeighbours);
                m_Animator.Enabled = false;
                ren.Sprite = Sprites[Durability - 1];
                Transform.LocalRotation = Quaternion.Identity;
            });
    }

    public override Tween? Destruction(float delay)
    {
        Burst(m_Sparks);
        return base.Destruction(delay);
    }
}
