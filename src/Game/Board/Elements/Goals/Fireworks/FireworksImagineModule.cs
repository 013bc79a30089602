using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore.Modules;

/// <summary>Fireworks have a colour, and come from the spawners among the gems.</summary>
[Serializable]
public sealed class FireworksImagineModule : ImagineModule, IGenerationRuleModule
{
    const int Colors = 6;

    /// <summary>The gems' own: what a free colour is drawn from.</summary>
    public List<AttributeWeight> weigthGroup = [];

    AttributeGenerationRule generation_rule = new([.. Enumerable.Range(0, Colors).Select(color => new Attribute(AttributeType.Fireworks, 1, color))])
    {
        curves = [new ColorCurve(1, 1, Colors)],
    };

    public override AttributeType Type => AttributeType.Fireworks;

    public AttributeGenerationRule GenerationRule { get => generation_rule; set => generation_rule = value; }

    public override string FindFault(TableCarcase layout) =>
        layout.CellsWith(Type).Find(cell => cell.attribute_group.GetAttribute(Type).subtype >= Colors) is { } wrong
            ? $"The fireworks at {wrong.coordinates} have a colour that none come in."
            : null;

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        weigthGroup = table.PureColorSModule.generation_rule.WeigthGroup;
        ChainsCheck(table.CellsWith(Type), weigthGroup);
        generation_rule.Init();
    }
}
