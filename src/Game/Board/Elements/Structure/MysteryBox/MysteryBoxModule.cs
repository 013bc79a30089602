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
        var sequence = ShowHits(collapse.Of(Type, ReactionType.Destroy), table, HitTime(collapse))?.AppendInterval(MysteryBoxRealAttribute.OpenTime);
        foreach (var held in collapse.create.FindAll(made => made.tip == MysteryBoxKey))
        {
            collapse.create.Remove(held);
            new Sequence().AppendInterval(HitTime(collapse) + MysteryBoxRealAttribute.OpenTime)
                .Append(table.GetModule(held.AttributeType).FirstCreateAttribute(held.performed_attribute, table[held.coordinates]));
        }
        return sequence?.AppendInterval(0.4f);
    }
}
