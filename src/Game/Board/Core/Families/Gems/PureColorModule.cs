using System.Linq;
using Engine;
using GameCore.Modules;

namespace GameCore;

/// <summary>Shows the colour gems.</summary>
public sealed class PureColorModule : Module
{
    public override ImagineModule InitModule(string data) => RuleModules.Read<PureColorImagineModule>(data);

    public override Tween CreateAttribute(Attribute attribute, RealCell cell) =>
        CreateView(attribute_prefabs[attribute.subtype], attribute, cell).Create();

    public override Tween CreateAttributeTween(Attribute attribute, RealCell cell, out RealAttribute real) =>
        (real = CreateView(attribute_prefabs[attribute.subtype], attribute, cell)).Create();

    public override Tween ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        foreach (var color in LevelCondition.GetWinConditionSubtype(AttributeType.PureColor))
        {
            var count = collapse.behaviours.Count(b => b.AttributeType == Type && b.reaction == ReactionType.Destroy && b.performed_attribute.subtype == color);
            if (count > 0)
                CallConditionProgress(new WinConditionKey(Type, color), count);
        }
        return SimpleDestruction(collapse, table);
    }
}
