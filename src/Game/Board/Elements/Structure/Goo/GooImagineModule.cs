using System;
using System.Collections.Generic;

namespace GameCore.Modules;

/// <summary>Goo takes one more cell after every move that hits none of it.</summary>
[Serializable]
public sealed class GooImagineModule : ImagineModule, IAfterCollapse, IWinConditionModule
{
    public List<WinCondition> win_conditions = [];

    /// <summary>The kinds that keep it out of their cell.</summary>
    public AttributeType[] ignorAttributes = [];

    public override AttributeType Type => AttributeType.Goo;
    public int ExecutionOrder => 5;
    public List<WinCondition> WinConditions => win_conditions;
    public List<WinConditionKey> AwailableConditions => [new(Type, 0) { description = "Джем" }];

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        ignorAttributes = KindsAvoidedBy(Type);
    }

    public void AfterCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        if (Spreading.IsDue(collapse, starters, Type) && Spreading.Grow(table, Type, Spreading.OpenCells(table, Type), ignorAttributes) is { } grown)
            collapse.create.Add(grown);
    }

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) => CountDestroyedOrCome(collapse);
}
