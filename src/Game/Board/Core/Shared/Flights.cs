using System.Numerics;
using Engine;
using MatchAudio;
using RorirIzido;

namespace GameCore;

/// <summary>The ways of what flies over the board.</summary>
public static class Flights
{
    /// <summary>Flies along a curve that bends towards the control point: all of it, or from one part of it to another, 0 to 1.</summary>
    public static Tween FlyAlong(this Transform flying, Vector3 start, Vector3 control, Vector3 goal, float time, float from = 0, float to = 1) => Tween
        .Value(from, to, time, (flying, start, control, goal), static (x, way) => x.flying.Position = CTweenBezier3.CalculateBezierPoint(way, x.start, x.control, x.goal))
        .Of(flying);

    /// <summary>Flies on a curve of chance, turns upright, swells on its way, and ends at that scale. It is to have no parent.</summary>
    public static Sequence FlyAway(this Transform flying, Vector3 goal, float time, float scale)
    {
        var start = flying.Position;
        var middle = ((start + goal) / 2 + new Vector3(World.Current.Random.InsideUnitCircle * 1.5f, 0)) with { Z = 0 };
        return new Sequence()
            .Insert(0, flying.FlyAlong(start, middle, goal, time).Eased(Ease.InOutSine))
            .Insert(0, flying.RotateTo(Vector3.Zero, time).Eased(Ease.InOutSine))
            .Insert(0, flying.ScaleTo(scale * 1.3f, 0.3f * time).Eased(Ease.OutQuad))
            .Insert(0.3f * time, flying.ScaleTo(scale, 0.7f * time));
    }

    /// <summary>Lets an object leave the board, fly over everything to a goal, count there and go.</summary>
    public static Sequence FlyToGoal(this SceneObject flying, WinConditionView goal, float time, SoundController arrival = null) => flying.TakeOff()
        .FlyAway(goal.fly_point.Position, time, goal.IconScale)
        .AppendCallback(() =>
        {
            goal.Arrive(arrival);
            flying.Destroy();
        });

    /// <summary>Takes an object out of what it belongs to, and draws it above everything.</summary>
    public static Transform TakeOff(this SceneObject flying)
    {
        flying.SetParent(null);
        flying.Active = true;
        var group = flying.GetOrAdd<SortingGroup>();
        (group.Enabled, group.Layer, group.Order) = (true, GameDefines.AttributesLayer, RealAttribute.FlyingOrder);
        return flying.Transform;
    }

    /// <summary>A piece has reached its goal: the label, which was held back, counts it.</summary>
    public static void Arrive(this WinConditionView goal, SoundController sound = null)
    {
        sound.PlayOneShotIfAny();
        goal.labelCount++;
        goal.ScaleTween();
        goal.ShowProgress();
    }
}
