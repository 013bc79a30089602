using Engine;
using Game.Ui;

namespace GameCore;

/// <summary>Plays clips that move the points of a rope, and draws it anew for every pose.</summary>
public sealed class RopeBlockerEffect : AnimatedBlocker
{
    TransformBezierRope m_Rope;

    public TransformBezierRope Rope => m_Rope != null ? m_Rope : m_Rope = Get<TransformBezierRope>();

    public override Tween GetAnimationTween(Clip clip, float time) => Tween.Value(0, clip.Length, time, at =>
    {
        clip.Pose(SceneObject, at);
        Rope.RedrawLine();
    }).Of(this);
}
