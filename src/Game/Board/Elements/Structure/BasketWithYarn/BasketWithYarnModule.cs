/*
 * Plays hits on yarn baskets together with the ivy and gems they spill. The spilled things are
 * found by Key, and the ivy among them is handed to the ivy's module, which gives back its growth
 * tween and a goal that each bursting basket reports to.
 */
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows baskets of yarn, and what they spill.</summary>
public sealed class BasketWithYarnModule : Module<BasketWithYarnImagineModule>
{
    /// <summary>The tip of all that is spilled.</summary>
    public const string Key = "BasketWithYarnKye";

    /// <summary>For a hit, and for the last one.</summary>
    public SoundController[] sounds = [];

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        if (!collapse.Touches(Type))
            return null;
        var burst = collapse.Of(Type, ReactionType.Destroy).ConvertAll(basket => basket.coordinates);
        var spilled = collapse.behaviours.FindAll(made => made is { AttributeType: AttributeType.Ivy, tip: Key });
        var growth = ((IvyModule)table.GetModule(AttributeType.Ivy)).CountSpilled(spilled, burst.Count, table, out var goal);
        // Whatever was spilled appears at one time, when the last of the burst baskets is struck.
        return ShowHits(collapse, table, Answer, hits =>
        {
            SoundIf(hits, ReactionType.Decrease, sounds[0]);
            SoundIf(hits, ReactionType.Destroy, sounds[1]);
        })?.Insert(0, BringForth(collapse.behaviours, made => made.tip == Key, table, _ => table.StrikeTimes.Last(burst))).Insert(0, growth);

        Tween? Answer(CollapseBehaviour hit, RealAttribute view)
        {
            if (hit.reaction == ReactionType.Destroy)
            {
                // Runs once for each burst basket, matching the burst.Count given to CountSpilled.
                goal?.Arrive();
                return view.Destruction(0);
            }
            ((IHasDurability)view).SetDurability(hit.performed_attribute.durability);
            // The new durability has to be set before this, since Decrease picks its picture by
            // it.
            return view.Decrease();
        }
    }
}
