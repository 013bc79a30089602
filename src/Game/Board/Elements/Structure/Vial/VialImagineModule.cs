using System;
using System.Collections.Generic;

namespace GameCore.Modules;

/// <summary>A match beside an empty vial fills it with its colour. A full one goes with a match of that colour, or with a blast.</summary>
[Serializable]
public sealed class VialImagineModule : ImagineModule, IWinConditionModule, ICollapseExtender
{
    /// <summary>The durability of a vial that is full.</summary>
    public const int Filled = 1;

    public List<WinCondition> win_conditions = [];

    public override AttributeType Type => AttributeType.Vial;
    public int ExecutionOrder => (int)Type;
    public List<WinCondition> WinConditions => win_conditions;
    public List<WinConditionKey> AwailableConditions => [new(Type, 0) { description = "Флакон" }];

    public override string FindFault(TableCarcase layout) => FindGardenColor(layout, vial => vial.durability <= Filled);

    public override bool ChangesWhenHit(ImagineCell cell) => cell.attribute_group.GetAttribute(Type).durability <= Filled;

    public float ExecutionTime(CollapseResult collapse) => 0.15f;

    public void ExtendCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        foreach (var hit in collapse.Of(Type))
        {
            var stack = table[hit.coordinates].attribute_group;
            if (hit.reaction == ReactionType.Decrease)
                stack.ForceSetDurability(Type, Filled);
            else if (hit.performed_attribute.durability <= Filled)
                hit.reaction = stack.RemoveAttribute(Type) != null ? ReactionType.Destroy : ReactionType.None;
        }
        collapse.behaviours.RemoveAll(behaviour => behaviour.reaction == ReactionType.None);
    }

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) =>
        Array.FindAll(CountDestroyed(collapse), progress => progress.Value > 0);
}
