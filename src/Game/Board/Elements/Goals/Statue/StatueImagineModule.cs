using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore.Modules;

/// <summary>Statues lie under target tiles, and are collected when their last one goes.</summary>
[Serializable]
public sealed class StatueImagineModule : ImagineModule, IWinConditionModule, IAfterCollapse
{
    public List<WinCondition> win_conditions = [];

    /// <summary>Where they may lie: one of these is drawn for a board without statues of its own.</summary>
    public List<TableCarcase> layouts = [];

    /// <summary>Collected ones too: no new one comes to lie where they lay.</summary>
    [NonSerialized] public List<Statue> statues;

    public override AttributeType Type => AttributeType.Statue;
    public int ExecutionOrder => 30;
    public List<WinCondition> WinConditions => win_conditions;
    public List<WinConditionKey> AwailableConditions => [new(Type, 0) { description = "Статуи" }];

    public override string FindFault(TableCarcase layout) => layouts.Exists(other => other.size != layout.size)
        ? "A layout of statues is not of the board's size."
        : layouts.Prepend(layout).Select(one => Buried.FindFault<Statue>(one, Type)).FirstOrDefault(fault => fault != null);

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        var drawsOne = table.CellsWithAttribute(Type) == 0 && layouts.Count > 0;
        SetStatues(table, drawsOne ? layouts[World.Current.Random.Range(0, layouts.Count)] : table);
    }

    public void SetStatues(ImagineTable table, TableCarcase layout)
    {
        statues = Buried.Find<Statue>(layout, Type);
        foreach (var statue in statues)
            statue.Bury(table);
    }

    public void AddStatue(Statue statue) => statues.Add(statue);

    public void AfterCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        foreach (var statue in statues)
            statue.Uncover(table, collapse, table.PureColorSModule.AddToLeaderboard);
    }

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) =>
        win_conditions.Count > 0 && collapse.Touches(Type) ? [GetTurnProgress(collapse.Of(Type, ReactionType.Destroy).Count, 0, "")] : [];

    public KeyValuePair<WinConditionKey, int> GetTurnProgress(int value, int subtype, string description) =>
        new(new WinConditionKey(Type, subtype) { description = description }, value);

    public sealed class Statue() : Buried(AttributeType.Statue);
}
