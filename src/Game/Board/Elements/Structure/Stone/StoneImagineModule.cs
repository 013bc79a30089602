using System;
using System.Linq;

namespace GameCore.Modules;

/// <summary>
/// Stones tell hard hits, which their settings answer with a decrease, from light ones. A light hit breaks only a stone's last layer,
/// unless a boom box dealt it.
/// </summary>
[Serializable]
public sealed class StoneImagineModule : ImagineModule, ICollapseExtender
{
    public override AttributeType Type => AttributeType.Stone;
    public int ExecutionOrder => 12;

    public float ExecutionTime(CollapseResult collapse) => DestroyTime(collapse);

    public void ExtendCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        var hitHard = collapse.Of(Type, ReactionType.Decrease).ConvertAll(hit => hit.coordinates);
        foreach (var light in collapse.Of(Type, ReactionType.Special).Where(hit => !hitHard.Contains(hit.coordinates)))
        {
            var isLastLayer = light.performed_attribute.durability < 2;
            var isBoombox = light.tip.Contains(BoomBoxModule.BoomboxKey);
            if (isLastLayer || !isBoombox)
                collapse.behaviours.Remove(light);
            if (isLastLayer || isBoombox)
                Decrease(collapse, light);
        }
    }

    /// <summary>Turns a light hit into a hard one. Whatever else that changes in the cell is reported too, or its view would stay.</summary>
    public void Decrease(CollapseResult collapse, CollapseBehaviour behaviour)
    {
        if (table[behaviour.coordinates].attribute_group.HasAttribute(Type))
            collapse.behaviours.AddRange(table.Perform(InteractionType.Bang, behaviour.coordinates).Where(hit => hit.reaction != ReactionType.Special));
    }
}
