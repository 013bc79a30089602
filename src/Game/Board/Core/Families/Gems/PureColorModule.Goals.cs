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
    readonly List<Point> counted = [];

    void CountForGoal(int color)
    {
        counted.Clear();
        foreach (var behaviour in destroyed)
            if (behaviour.performed_attribute.subtype == color && !behaviour.tip.Contains(PrimerTip))
                counted.Add(behaviour.coordinates);
    }

    void SendToGoals(RealTable table, Sequence sequence)
    {
        foreach (var color in check_subtypes)
        {
            CountForGoal(color);
            var wanted = counted.Count == 0 ? 0 : Math.Min(Goals.ConditionLeft(new WinConditionKey(Type, color)), counted.Count);
            if (wanted == 0)
                continue;
            // The last one always flies.
            counted.RemoveRange(wanted - 1, counted.Count - wanted);
            var gems = Spare<List<GemRealAttribute>>.Take();
            foreach (var point in counted)
            {
                gems.Add(GemAt(point, table));
                done.Add(point);
            }
            sequence.InsertCallback(DelayAt(counted[0]), (module: this, gems, table, color), static x =>
            {
                x.module.DestructionFlyAway(x.gems, x.table, x.color);
                x.gems.Clear();
                Spare<List<GemRealAttribute>>.Give(x.gems);
            });
            sequence.AppendInterval(increase_time + decrease_time);
        }
    }

    /// <summary>The goals rise at once, but what the player reads rises with each gem that arrives.</summary>
    void ReportProgress()
    {
        for (var i = check_subtypes.Count - 1; i >= 0; i--)
        {
            var color = check_subtypes[i];
            CountForGoal(color);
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

    /// <summary>What flies in the place of a view.</summary>
    readonly SceneObject flyer = new("Fly Away Gem");

    public PureColorModule() => flyer.Add<SpriteRenderer>();

    /// <summary>The picture of a view, above everything; the view itself goes.</summary>
    SpriteRenderer TakeCopy(RealAttribute view)
    {
        var copy = flyer.Borrow().Get<SpriteRenderer>();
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
