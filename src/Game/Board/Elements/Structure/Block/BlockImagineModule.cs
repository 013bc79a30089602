/*
 * Deals with destroyed blocks by their prize. While a collapse is extended, a block with a
 * power-up leaves it on the table and in the collapse's create list; when the turn is counted,
 * gold becomes progress. CountGold also serves BlockModule, so the goal and its display use the
 * same number.
 */
using System;
using System.Collections.Generic;

namespace GameCore.Modules;

/// <summary>What blocks hold, by their <see cref="GroundPrize"/>: gold counts for a goal, and a power-up stays behind in the cell.</summary>
[Serializable]
public sealed class BlockImagineModule : ImagineModule, IWinConditionModule, ICollapseExtender
{
    /// <summary>
    /// Second half of the win condition's key, so progress must be reported under the same value.
    /// </summary>
    public const int GoalSpecial = (int)GroundPrize.Gold;

    public List<WinCondition> win_conditions = [];

    public override AttributeType Type => AttributeType.Block;
    public int ExecutionOrder => (int)Type;
    public List<WinCondition> WinConditions => win_conditions;
    public List<WinConditionKey> AwailableConditions => [new(Type, GoalSpecial) { description = "Золото" }];

    /// <summary>The power-up inside the block, or null.</summary>
    public static BangType? PowerupIn(Attribute block) =>
        block.GroundSubtype >= GroundPrize.Petard ? (BangType)(block.GroundSubtype - GroundPrize.Petard) : null;

    public static int CountGold(CollapseResult collapse) =>
        collapse.Of(AttributeType.Block, ReactionType.Destroy).FindAll(block => block.performed_attribute.GroundSubtype == GroundPrize.Gold).Count;

    /// <summary>
    /// Names the first block whose prize is not a defined GroundPrize value, or gives null if there
    /// is none.
    /// </summary>
    public override string FindFault(TableCarcase layout) =>
        layout.CellsWith(Type).Find(cell => !Enum.IsDefined(cell.attribute_group.GetAttribute(Type).GroundSubtype)) is { } odd
            ? $"The block at {odd.coordinates} holds something unknown."
            : null;

    public float ExecutionTime(CollapseResult collapse) => 0;

    public void ExtendCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        foreach (var block in collapse.Of(Type, ReactionType.Destroy))
        {
            // Prizes below Petard give null and leave nothing; Petard itself gives the BangType of
            // value 0, the next prize 1.
            if (PowerupIn(block.performed_attribute) is not { } strength)
                continue;
            var powerup = new Attribute(AttributeType.BangPowerup, strength);
            // The same attribute goes to both places: the list tells the views, the cell's group
            // changes the board's logic.
            collapse.create.Add(new CollapseBehaviour(block.coordinates, powerup, ReactionType.Create));
            table[block.coordinates].attribute_group.AddAttribute(powerup);
        }
    }

    /// <summary>
    /// Three blocks destroyed with gold in one report 1. Blocks that were touched without losing
    /// gold report 0, and without win conditions the result is empty.
    /// </summary>
    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) =>
        win_conditions.Count > 0 && collapse.Touches(Type) ? [new(new WinConditionKey(Type, GoalSpecial), CountGold(collapse))] : [];
}
