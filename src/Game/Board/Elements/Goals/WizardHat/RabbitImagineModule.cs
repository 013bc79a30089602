/*
 * Counts destroyed rabbits as progress under the key of the rabbit type and 0, and readies the
 * rabbits already on the table when the board's logic starts.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore.Modules;

/// <summary>The goal of catching rabbits.</summary>
[Serializable]
public sealed class RabbitImagineModule : ImagineModule, IWinConditionModule
{
    public List<WinCondition> win_conditions = [];

    public override AttributeType Type => AttributeType.Rabbit;
    public List<WinCondition> WinConditions => win_conditions;
    public List<WinConditionKey> AwailableConditions => [new(Type, 0) { description = "Зайчик" }];

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) => CountDestroyed(collapse);

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        // Overwrites what the level stored for both values; rabbits put on the board later don't
        // pass through here.
        foreach (var rabbit in table.CellsWith(Type).Select(cell => cell.attribute_group.GetAttribute(Type)))
            rabbit.SpecialInt = rabbit.durability = 1;
    }
}
