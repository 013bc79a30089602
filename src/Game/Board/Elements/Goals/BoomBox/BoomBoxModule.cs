using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows boom boxes. The collapse in which one bursts is handed to this module alone, and by it to two rainbows.</summary>
public sealed class BoomBoxModule : LargeModule<BoomBoxImagineModule>
{
    /// <summary>The tip of all that a burst hits.</summary>
    public const string BoomboxKey = "BoomboxBang";

    /// <summary>For a colour that goes, and for the burst.</summary>
    public List<SoundController> sounds = [];

    protected override IEnumerable<Footprint> Footprints => Rules.BoomBoxes;

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        var lost = collapse.Of(Type).FindAll(hit => hit.reaction is ReactionType.Decrease or ReactionType.Destroy);
        if (lost.Count == 0)
            return null;

        var sequence = new Sequence();
        foreach (var time in lost.Select(hit => TimeOf(ViewAt<BoomBoxRealAttribute>(hit.coordinates, table), table)).Distinct())
            sequence.InsertCallback(time, () => sounds.PlaySlot(0));
        foreach (var hit in lost)
        {
            var view = ViewAt<BoomBoxRealAttribute>(hit.coordinates, table);
            var struck = TimeOf(view, table);
            sequence.Insert(struck, view.RemoveColor((PureGemColors)int.Parse(hit.tip, CultureInfo.InvariantCulture)));
            if (hit.reaction == ReactionType.Destroy)
                sequence.Insert(0, Burst(view, collapse, table));
            else
                sequence.InsertCallback(struck, () => view.Expect(view.Decrease)());
        }
        return sequence;
    }

    Sequence Burst(BoomBoxRealAttribute view, CollapseResult collapse, RealTable table)
    {
        sounds.PlaySlot(1);
        HoldProgress(1)?.Arrive();
        view.DestroyParts(table);
        TakeOut(view, table[view.Footprint.BottomLeftPoint], table);

        // A rainbow that set the box off throws no bolts: it just goes.
        var rainbows = (RainbowModule)table.GetModule(AttributeType.Rainbow);
        ShowHits(collapse.Of(AttributeType.Rainbow), table);
        collapse.behaviours.RemoveAll(hit => hit.AttributeType is AttributeType.BoomBox or AttributeType.Rainbow);

        view.Load(rainbows.DefaultAttribute);
        return rainbows.RainbowsComboDestruction(view.GetRainbowAttr(0), view.GetRainbowAttr(1), table, collapse, view.Destruction(0));
    }
}
