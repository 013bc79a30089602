using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore.Modules;

/// <summary>Festival boxes have a colour, which the level names or the gems' weights give. The gems' rules let matches of that colour hit them.</summary>
[Serializable]
public sealed class FestivalBoxImagineModule : ImagineModule, IWinConditionModule
{
    /// <summary>The gems' weights.</summary>
    public List<AttributeWeight> weigthGroup = [];

    public List<WinCondition> win_conditions = [];

    public override AttributeType Type => AttributeType.FestivalBox;
    public List<WinCondition> WinConditions => win_conditions;
    public List<WinConditionKey> AwailableConditions => [new(Type, 0) { description = "Фестивальные коробки" }];

    public override string FindFault(TableCarcase layout) => FindGardenColor(layout);

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        weigthGroup = table.PureColorSModule.generation_rule.WeigthGroup;
        foreach (var box in table.CellsWith(Type).Select(cell => cell.attribute_group.GetAttribute(Type)).Where(box => !box.SpecialBool))
            box.ColorSubtype = DrawColor(weigthGroup);
    }

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) => CountDestroyed(collapse);
}
