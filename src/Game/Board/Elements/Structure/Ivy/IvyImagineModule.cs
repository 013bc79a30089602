using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore.Modules;

/// <summary>After a move that hits none of it, ivy takes one more cell, and grows over the piece of one that it had.</summary>
[Serializable]
public sealed class IvyImagineModule : ImagineModule, IAfterCollapse, IWinConditionModule, IControlAnotherTypes
{
    public List<WinCondition> win_conditions = [];

    /// <summary>The kinds that keep it out of their cell.</summary>
    public AttributeType[] ignorAttributes = [];

    public override AttributeType Type => AttributeType.Ivy;
    public AttributeType[] OhterTypes => [AttributeType.IvyUpper];
    public int ExecutionOrder => (int)Type;
    public List<WinCondition> WinConditions => win_conditions;
    public List<WinConditionKey> AwailableConditions => [new(Type, 0) { description = "Нитки" }];

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        ignorAttributes = KindsAvoidedBy(Type);
    }

    public void AfterCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        if (!Spreading.IsDue(collapse, starters, Type, AttributeType.IvyUpper))
            return;
        var sources = Spreading.OpenCells(table, Type);
        if (Spreading.Grow(table, Type, sources, ignorAttributes) is not { } grown)
            return;
        foreach (var point in LinqExtention.Shuffle(sources).Where(point => table[point].attribute_group.Movable).Take(1))
            collapse.create.Add(table.Put(point, new Attribute(AttributeType.IvyUpper)));
        collapse.create.Add(grown);
    }

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) => CountDestroyedOrCome(collapse);
}
