/*
 * Builds the sequence in which a glove flies from its button to the first cell and carries that
 * piece to the second, while the other piece moves back. SwapSlotGems sets up the glove, the
 * button and the lifted pieces at once; the cells exchange their contents only in the callback
 * after the move. The glove's frames run beside the sequence as a routine, which disabling the
 * component stops.
 */
using System.Numerics;
using Engine;
using Game.Foundation;
using MatchAudio;
using RorirIzido;

namespace GameCore;

/// <summary>Flies to a cell and changes what it holds for what its neighbour holds.</summary>
public sealed class SwapGlove : BoosterBehavior
{
    const float LeaveTime = 0.5f;

    public SpriteRenderer m_GloveRenderer;

    // Seconds.
    public float m_FlightTime, m_FrameTime1, m_FrameTime2;

    /// <summary>When it begins to grab.</summary>
    public float m_OffsetTime;

    /// <summary>It flies, and it grabs.</summary>
    public Sprite[] m_GloveSprites1 = [], m_GloveSprites2 = [];

    /// <summary>From its button, whose place depends on the window's shape.</summary>
    public Vector2 m_StartTweenPosition;

    /// <summary>The curve's control points, from the start and from the cell.</summary>
    public Vector2 m_BezierOffset1 = new(1, 5), m_BezierOffset2 = new(1, 5);

    public Ease m_FlightEase;
    public SoundController m_Sound;

    protected override void OnDisabled() => StopAllRoutines();

    public Sequence SwapSlotGems(RealCell first, RealCell second, Image icon, SoundController sound)
    {
        const float swap = GameDefines.swap_time;
        var glove = m_GloveRenderer.Transform;
        var one = first.MoveTrans;
        var other = second.MoveTrans;
        // Taken from the cells, not from the pieces, which an earlier tween may have left off
        // their places.
        var from = first.Transform.Position;
        var to = second.Transform.Position;
        // Older tweens would pull the pieces and the glove against the new ones.
        World.Tweens.KillOf(one);
        World.Tweens.KillOf(other);
        World.Tweens.KillOf(glove);
        // Kept for the callback after the move, where Lower takes them back.
        var lifts = (RealTable.Lift(one, 1), RealTable.Lift(other, 0));
        var start = icon.Transform.Position + new Vector3(m_StartTweenPosition, 0);
        var rise = start + new Vector3(m_BezierOffset1, 0);
        var fall = from + new Vector3(m_BezierOffset2, 0);
        glove.Position = start;
        // Needs at least one flight frame.
        m_GloveRenderer.Sprite = m_GloveSprites1[0];
        m_GloveRenderer.SceneObject.Active = true;
        Leave(icon);
        m_Sound.PlayIfAny();
        PlayFrames(m_GloveSprites1, m_FrameTime1);

        // With a flight of 0.5 and a swap of 0.2 seconds, the pieces move from 0.5 to 0.7, the
        // contents change at 0.7, and the glove has faded by 1.2.
        return new Sequence()
            .Insert(0, m_GloveRenderer.FadeTo(1, 0.15f))
            .Insert(0, Tween.Value(0, 1, m_FlightTime, Fly).Eased(m_FlightEase))
            .InsertCallback(m_OffsetTime, () => PlayFrames(m_GloveSprites2, m_FrameTime2))
            .InsertCallback(m_FlightTime, () => sound.PlayIfAny())
            .Insert(m_FlightTime, glove.MoveTo(to, swap).Eased(Ease.OutQuad))
            .Insert(m_FlightTime, one.MoveTo(to, swap).Eased(Ease.OutQuad))
            .Insert(m_FlightTime, other.MoveTo(from, swap).Eased(Ease.OutQuad))
            .Insert(m_FlightTime, one.ScaleTo(1.3f, swap / 2).Eased(Ease.OutQuad).Looped(2, LoopKind.ThereAndBack))
            .Insert(m_FlightTime, other.ScaleTo(0.7f, swap / 2).Eased(Ease.OutQuad).Looped(2, LoopKind.ThereAndBack))
            .InsertCallback(m_FlightTime + swap, () =>
            {
                RealTable.Lower(lifts);
                // Comes before the centring, so that each cell centres the piece it has just
                // received.
                first.SwapMovable(second);
                first.Movable.Center();
                second.Movable.Center();
                glove.MoveYTo(to.Y + 0.5f, LeaveTime).Eased(Ease.OutSine);
                PlayFrames(m_GloveSprites2, m_FrameTime2, reverse: true);
                icon.FadeTo(1, LeaveTime);
            })
            .Insert(m_FlightTime + swap, m_GloveRenderer.FadeTo(0, LeaveTime));

        // At 0 the glove is at its start, at 1 on the first cell; rise and fall only bend the way.
        void Fly(float way) => glove.Position = CTweenBezier4.CalculateBezierPoint(way, start, rise, fall, from);
    }

    void PlayFrames(Sprite[] frames, float frameTime, bool reverse = false)
    {
        // Flight and grab frames set the same sprite, so the earlier animation must end first.
        StopAllRoutines();
        StartRoutine(m_GloveRenderer.PlayFrameAnimation(frames, frameTime, reverse));
    }
}
