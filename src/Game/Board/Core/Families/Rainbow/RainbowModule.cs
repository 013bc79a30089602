using Engine;
using GameCore.Modules;

namespace GameCore;

/// <summary>Shows the rainbows.</summary>
public sealed class RainbowModule : Module
{
    public override ImagineModule InitModule(string data) => RuleModules.Read<RainbowImagineModule>(data);

    public override Tween ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        if (!collapse.behaviours.Exists(behaviour => behaviour.tip == "RainbowBang"))
            return SimpleDestruction(collapse, table);
        var sequence = new Sequence();
        foreach (var behaviour in collapse.behaviours)
            if (behaviour.reaction == ReactionType.Destroy)
                sequence.Insert(0, table[behaviour.coordinates].GetAttribute(behaviour.AttributeType)?.Destruction(0));
        foreach (var created in collapse.create)
            sequence.Join(table.GetModule(created.AttributeType).CreateAttribute(created.performed_attribute, table[created.coordinates]));
        return sequence;
    }
}
