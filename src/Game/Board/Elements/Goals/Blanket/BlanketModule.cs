using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows blankets: gems fly to their counters, and a blanket that has all its gems rolls up.</summary>
public sealed class BlanketModule : LargeModule<BlanketImagineModule>
{
    /// <summary>In the tips of gems that a blanket takes, and of a blanket that has all.</summary>
    public const string BlanketKey = "Blanket", BlanketFilledKey = "BlanketFilled";

    /// <summary>When a gem arrives, and when a blanket begins to roll.</summary>
    public SoundController goalSound, activateSound;

    protected override IEnumerable<Footprint> Footprints => Rules.Blankets.Values;

    protected override RealAttribute TemplateOf(Footprint footprint) => attribute_prefabs[((BlanketImagineModule.Blanket)footprint).Targets.Count - 1];

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        if (!collapse.Touches(Type))
            return null;

        var sequence = new Sequence();
        var gems = (PureColorModule)table.GetModule(AttributeType.PureColor);
        foreach (var hits in collapse.Of(Type).GroupBy(hit => hit.coordinates))
        {
            var view = ViewAt<BlanketRealAttribute>(hits.Key, table);
            var tip = view.GetBlanket().Tip;
            var taken = collapse.Of(AttributeType.PureColor).FindAll(gem => gem.tip.EndsWith(tip, StringComparison.Ordinal));
            foreach (var gem in taken)
            {
                var counter = view.Await(gem.performed_attribute.ColorSubtype);
                var flight = gems.HandOver(gem.coordinates, table, counter.GetTargetRenderer());
                sequence.Insert(table.StrikeTimes.At(gem.coordinates), flight.AppendCallback(() => Arrive(counter)));
            }
            if (hits.Any(hit => hit.reaction == ReactionType.Destroy))
                sequence.Insert(table.StrikeTimes.Last(taken.Select(gem => gem.coordinates)) + PureColorModule.HandOverTime, RollAway(view, table));
        }
        return sequence;
    }

    void Arrive(BlanketTargetRenderer counter)
    {
        goalSound.PlayOneShotIfAny();
        if (counter != null)
            counter.DecreaseCounter();
    }

    /// <summary>Frees the cells at once; they stay busy until the player sees them.</summary>
    Tween RollAway(BlanketRealAttribute view, RealTable table)
    {
        var blanket = view.GetBlanket();
        blanket.RemoveFrom(table.imagine, Type);
        Rules.Blankets.Remove(blanket.BottomLeftPoint);
        view.DestroyParts(table);
        TakeOut(view, table[blanket.BottomLeftPoint], table);

        var rolling = view.RollUp(() => activateSound.PlayOneShotIfAny());
        foreach (var point in blanket.Points)
            table.Occupy(point, AnimationType.Collapse, rolling);
        return rolling;
    }
}
