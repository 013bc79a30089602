using System;
using System.Collections.Generic;
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>What the view modules of many kinds do alike: show hits, and report goals.</summary>
partial class Module
{
    // ---- hits

    /// <summary>Seconds until the hits of a collapse land: a rainbow throws its bolts first.</summary>
    protected static float HitTime(CollapseResult collapse) =>
        collapse.behaviours.Exists(behaviour => behaviour.tip.Contains(RainbowModule.RainbowChainKey)) ? RainbowModule.AnimationTime : 0;

    /// <summary>When each destroyed element of the kind goes: those that a rainbow strikes wait for it.</summary>
    protected Dictionary<Point, float> BuildDelayList(CollapseResult collapse)
    {
        var delayDict = new Dictionary<Point, float>();
        foreach (var destroyed in collapse.Of(Type, ReactionType.Destroy))
            delayDict.TryAdd(destroyed.coordinates, 0);
        if (collapse.Touches(AttributeType.Rainbow))
            foreach (var struck in collapse.behaviours.FindAll(behaviour => behaviour.tip == RainbowModule.RainbowChainKey))
                delayDict[struck.coordinates] = RainbowModule.AnimationTime;
        return delayDict;
    }

    /// <summary>Lets the kind's views answer a collapse, each with <see cref="ShowHit"/> unless another answer is given.</summary>
    /// <returns>Lasts until the hits land; the answers then run by themselves. Null when nothing happened to the kind.</returns>
    protected Sequence? ShowHits(CollapseResult collapse, RealTable table, Func<CollapseBehaviour, RealAttribute, Tween?> answer = null) =>
        ShowHits(collapse.Of(Type), table, HitTime(collapse), answer);

    /// <inheritdoc cref="ShowHits(CollapseResult, RealTable, Func{CollapseBehaviour, RealAttribute, Tween?})"/>
    protected Sequence? ShowHits(List<CollapseBehaviour> hits, RealTable table, float delay, Func<CollapseBehaviour, RealAttribute, Tween?> answer = null)
    {
        if (hits.Count == 0)
            return null;
        answer ??= ShowHit;
        var sequence = new Sequence().AppendInterval(delay);
        foreach (var hit in hits)
        {
            var cell = table[hit.coordinates];
            if (cell.GetAttribute(hit.AttributeType) is not { } view)
                continue;
            if (hit.reaction == ReactionType.Destroy)
            {
                TakeOut(view, cell, table);
                if (hit.performed_attribute.data.hides_child_visuals)
                    sequence.AppendCallback(cell.ShowAttributes);
            }
            sequence.AppendCallback(view.Expect(() => answer(hit, view)));
        }
        return sequence;
    }

    /// <summary>
    /// Makes the views of elements that have come out of others, in place of the board. They stand there at once, for a later collapse may look
    /// for them, but show only after the delay.
    /// </summary>
    /// <remarks>What goes must have left its cell by then: goo lets the piece that it finds shine through.</remarks>
    /// <param name="appear">How they come; as all that is created unless another way is given.</param>
    /// <returns>Lasts until they show. It belongs to the kind's share in the collapse, which two rainbows put off until they meet.</returns>
    protected static Sequence BringForth(
        List<CollapseBehaviour> made, Predicate<CollapseBehaviour> isMeant, RealTable table, float delay, Func<RealAttribute, Tween?> appear = null)
    {
        appear ??= view => view.Create();
        var sequence = new Sequence();
        foreach (var element in made.FindAll(isMeant))
        {
            made.Remove(element);
            var cell = table[element.coordinates];
            var view = table.GetModule(element.AttributeType).CreateView(element.performed_attribute, cell);
            view.RaiseOrder(OrderOn(cell));
            view.SceneObject.Active = false;
            sequence.InsertCallback(delay, view.Expect(() =>
            {
                view.SceneObject.Active = true;
                return appear(view);
            }));
        }
        return sequence;
    }

    /// <summary>The usual answer of a kind with layers. A view is told its new durability when it has shown the hit.</summary>
    protected static Tween? ShowHit(CollapseBehaviour hit, RealAttribute view) => hit.reaction switch
    {
        ReactionType.Destroy => view.Destruction(0),
        ReactionType.Decrease or ReactionType.Refill or ReactionType.Increase =>
            new Sequence().Append(view.Decrease()).AppendCallback(() => (view as IHasDurability)?.SetDurability(hit.performed_attribute.durability)),
        _ => null,
    };

    /// <summary>Sounds once if any of the kind's elements showed the reaction.</summary>
    protected void SoundIf(CollapseResult collapse, ReactionType reaction, SoundController sound)
    {
        if (collapse.Of(Type, reaction).Count > 0)
            sound.PlayOneShotIfAny();
    }

    /// <summary>A view that is about to go stays where it is, whatever its cell does, and no later collapse finds it there.</summary>
    protected static void TakeOut(RealAttribute view, RealCell cell, RealTable table)
    {
        cell.Release(view);
        view.SceneObject.SetParent(table.SceneObject);
    }

    protected Tween? SimpleDecreaseAndDestruction(List<CollapseBehaviour> destroyed_behaviours, RealTable table) => ShowHits(destroyed_behaviours, table, 0);

    /// <summary>Shrinks the kind's destroyed views, all together; the board waits for that.</summary>
    protected Tween? SimpleDestruction(CollapseResult collapse, RealTable table) => SimpleDestruction(collapse.Of(Type, ReactionType.Destroy), table);

    protected Tween? SimpleDestruction(List<CollapseBehaviour> destroyed_behaviours, RealTable table)
    {
        if (destroyed_behaviours.Count == 0)
            return null;
        var sequence = new Sequence();
        foreach (var behaviour in destroyed_behaviours)
            sequence.Insert(0, table[behaviour.coordinates].GetAttribute(Type)?.Destruction(0));
        return sequence;
    }

    // ---- goals

    protected void CallConditionProgress(WinConditionKey key, int progress) => OnConditionProgress?.Invoke(key, progress);

    /// <summary>Reports the kind's goals from now on, if the level has any, until they are reached.</summary>
    protected void ActivateSimpleWinConditionCheck()
    {
        if (imagine_module is IWinConditionModule { WinConditions.Count: > 0 })
            progress_check_active = true;
    }

    /// <summary>Counts what the collapse destroyed of the kind, on the label too.</summary>
    protected void SimpleWinConditionCheck(CollapseResult collapse, int special = 0)
    {
        var count = collapse.Of(Type, ReactionType.Destroy).Count;
        if (!progress_check_active || count == 0)
            return;
        CallConditionProgress(new WinConditionKey(Type, special), count);
        GoalView(special)?.ScaleTween();
    }

    /// <summary>For a kind that spreads: what has come is added to the goal's target, until that is reached once.</summary>
    protected void CountSpreading(CollapseResult collapse) => CountSpreading(collapse.CountCreated(Type), collapse.Of(Type, ReactionType.Destroy).Count);

    /// <inheritdoc cref="CountSpreading(CollapseResult)"/>
    protected void CountSpreading(int come, int cleared)
    {
        if (!progress_check_active || GoalView() is not { } goal)
            return;
        foreach (var progress in Array.FindAll([-come, cleared], progress => progress != 0))
        {
            CallConditionProgress(new WinConditionKey(Type, 0), progress);
            goal.ScaleTween();
        }
        progress_check_active = !goal.Completed;
    }

    /// <summary>Counts what the collapse destroyed of the kind, and lets each view leave the board when it is hit.</summary>
    /// <param name="leave">Gets the view, its goal and its number among those that fly. The first ones get no goal if there are too many.</param>
    /// <returns>The board doesn't wait for the flights.</returns>
    protected Sequence? Collect(CollapseResult collapse, RealTable table, Func<RealAttribute, WinConditionView, int, Tween?> leave)
    {
        var collected = collapse.Of(Type, ReactionType.Destroy);
        if (collected.Count == 0)
            return null;
        var surplus = Math.Max(collected.Count - (GoalView()?.Remaining ?? 0), 0);
        var goal = HoldProgress(collected.Count);
        var delays = BuildDelayList(collapse);
        var sequence = new Sequence();
        for (var i = 0; i < collected.Count; i++)
        {
            var cell = table[collected[i].coordinates];
            var place = i - surplus;
            if (cell.GetAttribute(Type) is not { } view)
                continue;
            TakeOut(view, cell, table);
            sequence.InsertCallback(delays[cell.coordinates], view.Expect(() => leave(view, place < 0 ? null : goal, place)));
        }
        return sequence.AppendInterval(collected[0].performed_attribute.data.destroyTime);
    }

    /// <summary>The kind's goal on the panel, or null.</summary>
    protected WinConditionView GoalView(int special = 0) => LevelUIPanel.Instance.level_condition.GetWinConditionView(Type, special);

    /// <summary>Counts pieces for the kind's goal at once, but holds its label back: each is to <see cref="Flights.Arrive"/> there.</summary>
    /// <returns>The goal; null when none asks for them, and they go where they are.</returns>
    protected WinConditionView HoldProgress(int count, int special = 0)
    {
        if (!progress_check_active || count == 0 || GoalView(special) is not { } goal)
            return null;
        var shown = goal.shown_progress;
        CallConditionProgress(new WinConditionKey(Type, special), count);
        goal.labelCount = shown;
        return goal;
    }
}
