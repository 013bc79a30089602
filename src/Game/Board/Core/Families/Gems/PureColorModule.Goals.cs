using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Game.Foundation;
using MatchAudio;

namespace GameCore;

/// <summary>Gems that a goal asks for fly there, and count when they arrive.</summary>
partial class PureColorModule
{
    const string PrimerTip = "Primer";

    static LevelCondition Goals => LevelUIPanel.Instance.level_condition;

    /// <summary>The points of one colour that count for its goal.</summary>
    static List<Point> Counted(List<CollapseBehaviour> destroyed, int color) =>
        destroyed.FindAll(gem => gem.performed_attribute.subtype == color && !gem.tip.Contains(PrimerTip)).ConvertAll(gem => gem.coordinates);

    /// <returns>The points of the gems that fly.</returns>
    HashSet<Point> SendToGoals(List<CollapseBehaviour> destroyed, CollapseDelays delays, RealTable table, Sequence sequence)
    {
        var flying = new HashSet<Point>();
        foreach (var color in check_subtypes)
        {
            var counted = Counted(destroyed, color);
            var wanted = counted.Count == 0 ? 0 : Math.Min(Goals.ConditionLeft(new WinConditionKey(Type, color)), counted.Count);
            if (wanted <= 0)
                continue;
            // The last one always flies.
            counted.RemoveRange(wanted - 1, counted.Count - wanted);
            flying.UnionWith(counted);
            var gems = counted.ConvertAll(point => GemAt(point, table));
            sequence.InsertCallback(delays.At(counted[0]), () => DestructionFlyAway(gems, table, color)).AppendInterval(increase_time + decrease_time);
        }
        return flying;
    }

    /// <summary>The goals rise at once, but what the player reads rises with each gem that arrives.</summary>
    void ReportProgress(List<CollapseBehaviour> destroyed)
    {
        for (var i = check_subtypes.Count - 1; i >= 0; i--)
        {
            var color = check_subtypes[i];
            var counted = Counted(destroyed, color);
            if (counted.Count == 0 || Goals.GetWinConditionView(Type, color) is not { Completed: false } view)
                continue;
            var shown = view.shown_progress;
            CallConditionProgress(new WinConditionKey(Type, color), counted.Count);
            view.labelCount = shown;
            if (view.Completed)
                check_subtypes.Remove(color);
        }
    }

    /// <summary>Lets gems of one colour fly to its goal. They leave together and arrive one after the other.</summary>
    public Sequence DestructionFlyAway(List<GemRealAttribute> fly_away_attributes, RealTable table, int subtype)
    {
        var flightTime = 0.8f * fly_away_box.GetValue("test_fly_time");
        var stretchTime = fly_away_box.GetValue("test_scale_time");
        var stretch = fly_away_box.GetValue("test_scale_force");
        var step = fly_away_box.GetValue("test_step_time");
        var bend = fly_away_box.GetValue("test_random_point_mul");
        var size = table.Transform.Scale.X;
        var view = Goals.GetWinConditionView(Type, subtype);
        var goal = view.fly_point.Position;

        var sequence = new Sequence();
        var later = 0f;
        foreach (var gem in fly_away_attributes)
        {
            var copy = TakeCopy(gem);
            var flying = copy.Transform;
            var start = flying.Position;
            var control = (start + goal) / 2 + bend * Library.RandomSign() * new Vector3(World.Random.Range(-2f, 3f), World.Random.Range(-2f, 3f), 0);
            var time = flightTime + later;
            var stretched = stretchTime + later;
            sequence
                .Insert(0, flying.FlyAlong(start, control, goal, time).Eased(Ease.InQuad))
                .Insert(0, flying.ScaleTo(new Vector3(size, stretch * size, size), stretched))
                .Insert(0, flying.RotateTo(Vector3.Zero, time))
                .Insert(stretched, flying.ScaleTo(0.8f, Math.Max(0, flightTime - stretched)))
                .Insert(0.9f * flightTime + later, copy.FadeTo(0, 0.1f * flightTime))
                .InsertCallback(time, (module: this, copy, view), static x => x.module.Arrive(x.copy, x.view));
            later += step;
            step *= 0.9f;
        }
        return sequence.InsertCallback(flightTime, view, static view => view.ShowProgress());
    }

    void Arrive(SpriteRenderer copy, WinConditionView view)
    {
        WinConditionSnd.PlayOneShotIfAny();
        view.labelCount = view.shown_progress + 1;
        view.ScaleTween();
        copy.SceneObject.Destroy();
    }

    /// <summary>Lets one view fly to a place, and shrink or grow on its way.</summary>
    public Sequence FlyAwayObject(RealAttribute r_atr, Vector3 goal_point, float fly_away_time, float after_jump_scale, int layer = 0)
    {
        var copy = TakeCopy(r_atr);
        var flying = copy.Transform;
        var start = flying.Position;
        var control = new Vector3(World.Random.InsideUnitCircle * 1.5f + new Vector2(start.X + goal_point.X, start.Y + goal_point.Y) / 2, 0);
        return new Sequence()
            .Insert(0, flying.FlyAlong(start, control, goal_point, fly_away_time).Eased(Ease.InQuad))
            .Insert(0, flying.ScaleTo(after_jump_scale, fly_away_time))
            .Insert(0.9f * fly_away_time, copy.FadeTo(0, 0.1f * fly_away_time))
            .AppendCallback(copy, static copy => copy.SceneObject.Destroy());
    }

    /// <summary>The picture of a view, above everything; the view itself goes.</summary>
    SpriteRenderer TakeCopy(RealAttribute view)
    {
        var copy = World.Create("Fly Away Gem").Add<SpriteRenderer>();
        if (view != null && view.Renderer != null)
        {
            copy.CopyFrom(view.Renderer);
            copy.Transform.CopyFrom(view.Transform);
            view.Destroy();
        }
        copy.Order = RealAttribute.FlyingOrder;
        return copy;
    }
}
