/*
 * Plays on screen what the rules have noted about butterflies. ExecuteCollapse goes by the kind of
 * collapse: at the end of a turn ShowTurnEnd plays climbs, pushes, escapes and spawns together,
 * and otherwise the butterflies that were hit go to their goal or are destroyed in place.
 * ShowTurnEnd has Take release the moving views from their cells, then passes them to Carry or
 * Escape, and new butterflies to Drop. The rules have changed their table beforehand, except for
 * an escape, which Escape carries out there when the flight ends.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows butterflies with their spawners and catchers: they climb, escape, come down from above, and fly to their goal.</summary>
public sealed class ButterflyModule : Module<ButterflyImagineModule>
{
    // Seconds.
    const float ClimbTime = 0.25f, PushTime = 0.348f, EscapeTime = 0.7f, DropTime = 0.4f;

    /// <summary>Units above its cell from which a new one comes.</summary>
    const float DropHeight = 3;

    public SoundController WinConditionSnd, PopTouchSoundController, PopMoveSoundController, PopLoseSoundController;

    /// <summary>By colour. Of the other templates the second is the spawner, and the third the catcher.</summary>
    public ButterflyRealAttribute[] m_ButterflyPrefabs = [];

    /// <summary>
    /// Butterflies take their template by subtype, which is their colour, so m_ButterflyPrefabs
    /// needs an entry for each colour in play.
    /// </summary>
    protected override RealAttribute TemplateOf(Attribute attribute) => attribute.type switch
    {
        AttributeType.ButterflySpawner => attribute_prefabs[1],
        AttributeType.ButterflyCatcher => attribute_prefabs[2],
        _ => m_ButterflyPrefabs[attribute.subtype],
    };

    /// <summary>
    /// A catcher hangs above its cell by two thirds of the cell's height: 0.8 units for a height of
    /// 1.2.
    /// </summary>
    protected override void Prepare(RealAttribute view, RealCell cell)
    {
        if (view is ButterflyRealAttribute butterfly)
            butterfly.OnBalloonClick += PopTouchSoundController.PlayOneShotIfAny;
        else if (view.Type == AttributeType.ButterflyCatcher)
            view.Transform.Position += new Vector3(0, cell.bounds.Size.Y / 1.5f, 0);
    }

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table) => collapse.collapse_type == CollapseResultType.TurnEnd
        ? ShowTurnEnd(collapse, table)
        : Collect(collapse, table, (view, goal, _) => goal == null
            ? view.Destruction(0)
            : ((ButterflyRealAttribute)view).Flutter().FlyToGoal(goal, 0.5f, WinConditionSnd));

    /// <summary>
    /// Gives null when nothing moves or spawns. All parts start at time 0, so the sequence lasts as
    /// long as its longest part.
    /// </summary>
    Sequence? ShowTurnEnd(CollapseResult collapse, RealTable table)
    {
        var moves = collapse.moves.FindAll(move => move.groupType is TransactionGroup.ButterflyClimb or TransactionGroup.ButterflyPush);
        var spawns = collapse.create.FindAll(made => made.AttributeType == Type);
        if (moves.Count + spawns.Count == 0)
            return null;

        // ConvertAll runs Take for all moves before the loop begins. A lazy Select would mix
        // taking with placing, and a view just carried into a cell could be taken again by a later
        // move that starts there.
        var sequence = new Sequence();
        // All cells are emptied before any is filled.
        foreach (var (move, views) in moves.ConvertAll(move => (move, Take(move, table[move.StartPoint]))))
            foreach (var view in views)
                sequence.Insert(0, move.moved_attributes == null
                    ? Escape(view, table[move.StartPoint], table)
                    : Carry(view, move, table[move.EndPoint]));
        foreach (var spawn in spawns)
            sequence.Insert(0, Drop(spawn.performed_attribute, table[spawn.coordinates]));
        // Sounds once, however many move. A turn with escapes alone has just the sound that Escape
        // plays.
        if (spawns.Count > 0 || moves.Exists(move => move.groupType == TransactionGroup.ButterflyPush))
            PopMoveSoundController.PlayIfAny();
        return sequence;
    }

    List<RealAttribute> Take(TransactionGroup move, RealCell cell)
    {
        // Without moved elements, as in an escape, the comparison gives null and the butterfly's
        // own type decides, so the catcher stays. ToList ends the search before Release changes
        // the cell.
        var views = cell.Views.Where(view => move.moved_attributes?.Any(element => element.type == view.Type) ?? view.Type == Type).ToList();
        views.ForEach(cell.Release);
        return views;
    }

    static Tween Carry(RealAttribute view, TransactionGroup move, RealCell cell)
    {
        // The view joins the new cell but keeps its place on screen, which leaves it a way to
        // slide to the cell's middle.
        cell.AddAttribute(view, savePosition: true);
        // On a catcher it wobbles, as it will escape at the end of the next turn if nothing holds
        // or removes it.
        if (view is ButterflyRealAttribute butterfly)
            butterfly.Settle(wobbles: cell.GetAttribute(AttributeType.ButterflyCatcher) != null);
        return view.Transform.MoveLocalTo(Vector3.Zero, move.groupType == TransactionGroup.ButterflyClimb ? ClimbTime : PushTime).Eased(Ease.OutQuad);
    }

    Sequence Escape(RealAttribute butterfly, RealCell cell, RealTable table)
    {
        PopLoseSoundController.PlayIfAny();
        // The flight ends 3 units above the top row, wherever it began. The rules' table gives up
        // the butterfly only in the callback, so until then the cell still counts as taken.
        return new Sequence()
            .Insert(0, ((ButterflyRealAttribute)butterfly).Flutter().TakeOff().MoveYTo(table[0, 0].Transform.Position.Y + 3, EscapeTime))
            .Insert(0, butterfly.HideAttribute(EscapeTime)?.Eased(Ease.InQuad))
            .AppendCallback(() =>
            {
                butterfly.Destroy();
                table.imagine[cell.coordinates].attribute_group.ForcePerformAttribute(Type);
            });
    }

    /// <summary>A new butterfly comes down, and what lay on its cell rises and goes.</summary>
    Sequence Drop(Attribute element, RealCell cell)
    {
        // One parent for all the replaced views lets two tweens lift and shrink them together.
        var holder = cell.SceneObject.AddChild("Replaced");
        // Read before CreateView, so that the new butterfly is not among the views to be cleared
        // away.
        var replaced = cell.GetMovableAttributes();
        foreach (var view in replaced)
        {
            cell.Release(view);
            view.SceneObject.SetParent(holder);
        }
        var butterfly = (ButterflyRealAttribute)CreateView(element, cell);
        butterfly.RaiseOrder(OrderOn(cell));
        // It starts 3 units up and wholly transparent, then sinks and fades in over 0.4 seconds,
        // while the old views rise 1.5 units and shrink to nothing.
        butterfly.Transform.LocalPosition = new Vector3(0, DropHeight, 0);
        butterfly.Renderer.Color = Color.White.WithAlpha(0);
        return new Sequence()
            .Insert(0, butterfly.Transform.MoveLocalYTo(0, DropTime))
            .Insert(0, butterfly.Renderer.FadeTo(1, DropTime))
            .Insert(0, holder.Transform.MoveLocalYTo(DropHeight / 2, DropTime))
            .Insert(0, holder.Transform.ScaleTo(0, DropTime).Eased(Ease.InQuad))
            .AppendCallback(() =>
            {
                Array.ForEach(replaced, view => view.Destroy());
                holder.Destroy();
                butterfly.Settle(wobbles: false);
            });
    }
}
