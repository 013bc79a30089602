using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows mystery boxes, and what comes out of them.</summary>
public sealed class MysteryBoxModule : Module<MysteryBoxImagineModule>
{
    /// <summary>The tip of what a box has become.</summary>
    public const string MysteryBoxKey = "Mystery";

    /// <summary>For a box that is selected, and one that opens.</summary>
    public SoundController[] sounds = [];

    protected override RealAttribute TemplateOf(Attribute attribute) => attribute_prefabs[attribute.subtype];

    protected override void Prepare(RealAttribute view, RealCell cell) =>
        ((MysteryBoxRealAttribute)view).soundAction += slot => sounds[slot].PlayOneShotIfAny();

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        const float halfGrown = 0.4f;
        var opening = ShowHits(collapse.Of(Type, ReactionType.Destroy), table);
        var given = BringForth(
            collapse.create, made => made.tip == MysteryBoxKey, table, box => table.StrikeTimes.At(box) + MysteryBoxRealAttribute.OpenTime, view => view.FirstCreate());
        return opening?.Insert(0, given).AppendInterval(halfGrown);
    }
}
