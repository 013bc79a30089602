using System.Collections.Generic;
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows ivy and its upper layer, which have a template each.</summary>
public sealed class IvyModule : Module<IvyImagineModule>
{
    public SoundController m_Create, m_Destroy;

    protected override RealAttribute TemplateOf(Attribute attribute) => attribute_prefabs[attribute.type == Type ? 0 : 1];

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        var growth = CountSpreading(collapse, table, out var goal);
        if (collapse.CountCreated(Type) > 0)
            m_Create.PlayOneShotIfAny();
        var hits = collapse.behaviours
            .FindAll(hit => hit is { AttributeType: AttributeType.Ivy or AttributeType.IvyUpper, reaction: not ReactionType.Create });
        return growth.Insert(0, ShowHits(hits, table, CountAsTheyGo(goal), _ => m_Destroy.PlayOneShotIfAny()));
    }

    /// <summary>A basket of yarn counts as one, and what it spills is added to the goal.</summary>
    public Sequence CountSpilled(List<CollapseBehaviour> spilled, int baskets, RealTable table, out WinConditionView goal) =>
        CountSpreading(spilled, baskets, table, out goal);
}
