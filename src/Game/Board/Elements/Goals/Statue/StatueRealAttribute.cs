using Engine;
using MatchAudio;

namespace GameCore;

public sealed class StatueRealAttribute : BuriedRealAttribute
{
    /// <summary>Bursts when it comes free.</summary>
    public Particles m_Shine;

    /// <summary>Stands up in the first half of the time, and flies in the second.</summary>
    public Sequence StatueFlyAwayObject(WinConditionView goal, float time, SoundController arrival)
    {
        Burst(m_Shine);
        var half = time / 2;
        var start = SceneObject.TakeOff().Position;
        var bend = Flights.Bend(start, goal.fly_point.Position);
        return Wobble(half / 4, 0)
            .Insert(half, Transform.FlyAlong(start, bend, goal.fly_point, half).Eased(Ease.InOutSine))
            .Insert(half, Transform.ScaleTo(1.3f, 0.3f * half).Eased(Ease.OutQuad))
            .Insert(1.3f * half, Transform.ScaleTo(goal.IconScale / ScaleFactor, 0.7f * half).Eased(Ease.InQuad))
            .ThenArrive(SceneObject, goal, arrival);
    }

    /// <summary>No goal asks for it.</summary>
    public override Tween? Destruction(float delay)
    {
        Burst(m_Shine);
        return Wobble(Swing, 0).Append(base.Destruction(delay));
    }
}
