using System.Collections.Generic;
using System.Linq;
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows lanterns, and the fireflies that leave them for their goal.</summary>
public sealed class FireflyModule : Module<FireflyImagineModule>
{
    public SoundController WinConditionSnd, tapSoundController, openSoundController, deleteSoundController;

    /// <summary>All views of the lanterns that stand, with their cells.</summary>
    readonly Dictionary<FireflyRealAttribute, RealCell> firefliesOnScene = [];

    public override Tween? CreateAttribute(Attribute attribute, RealCell cell)
    {
        if (Rules.fireflyList.Find(lantern => lantern.Id == attribute.SpecialInt) is not { } lantern)
            return null;
        var view = (FireflyRealAttribute)CreateView(attribute, cell);
        view.SetFirefly(isChild: cell.coordinates != lantern.BottomPoint, attribute.durability, lantern.Id);
        view.Fill(lantern.Size, cell.bounds.Size.X / cell.Transform.Scale.X);
        view.SetOtherAttributes(firefliesOnScene.Keys);
        view.RaiseOrder(OrderOn(cell));
        view.OnBlockFrag += _ => tapSoundController.PlayIfAny();
        firefliesOnScene[view] = cell;
        return null;
    }

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        var hits = collapse.Of(Type).FindAll(hit => hit.reaction is ReactionType.Decrease or ReactionType.Destroy);
        var goal = HoldProgress(hits.Count);
        var sequence = ShowHits(hits, table, HitTime(collapse), (hit, view) => ReleaseSingleFirefly(hit, (FireflyRealAttribute)view, 0.7f + 0.15f * hits.IndexOf(hit), goal));
        foreach (var broken in collapse.Of(Type, ReactionType.Destroy))
        {
            sequence?.Insert(HitTime(collapse), new Sequence().AppendInterval(0.5f));
            foreach (var (view, cell) in firefliesOnScene.Where(part => part.Key.Id == broken.performed_attribute.SpecialInt).ToList())
            {
                // Nothing falls into any of its cells while it still stands there.
                table.Occupy(cell.coordinates, AnimationType.Collapse, sequence.Value);
                firefliesOnScene.Remove(view);
                if (cell.coordinates != broken.coordinates)
                    view.Destroy();
            }
        }
        return sequence;
    }

    Sequence ReleaseSingleFirefly(CollapseBehaviour hit, FireflyRealAttribute lantern, float flightTime, WinConditionView goal)
    {
        openSoundController.PlayIfAny();
        lantern.SetDurability(hit.performed_attribute.durability);
        var sequence = new Sequence().Append(lantern.Decrease()).AppendCallback(() =>
        {
            var firefly = lantern.GetFishClone();
            lantern.SetDefaultOrder();
            if (goal != null)
                firefly.SwoopToGoal(goal, flightTime, dip: 2, WinConditionSnd);
            else
                firefly.TakeOff().ScaleTo(0, 0.3f).WhenCompleted(() => firefly.Destroy());
        });
        return hit.reaction == ReactionType.Destroy ? sequence.AppendCallback(deleteSoundController.PlayIfAny).Append(lantern.Destruction(0)) : sequence;
    }
}
