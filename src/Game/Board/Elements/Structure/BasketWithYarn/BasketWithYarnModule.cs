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
        var sequence = ShowHits(collapse, table, (hit, view) =>
        {
            if (hit.reaction == ReactionType.Destroy)
                return view.Destruction(0);
            ((IHasDurability)view).SetDurability(hit.performed_attribute.durability);
            return view.Decrease();
        });
        if (sequence is null)
            return null;

        var spilled = collapse.behaviours.FindAll(made => made.tip == Key);
        ((IvyModule)table.GetModule(AttributeType.Ivy))
            .CountSpilled(spilled.FindAll(made => made.AttributeType == AttributeType.Ivy).Count, collapse.Of(Type, ReactionType.Destroy).Count);
        var coming = BringForth(collapse.behaviours, made => made.tip == Key, table, HitTime(collapse));
        return sequence.Value.Insert(0, coming).AppendCallback(() =>
        {
            SoundIf(collapse, ReactionType.Decrease, sounds[0]);
            SoundIf(collapse, ReactionType.Destroy, sounds[1]);
        });
    }
}
