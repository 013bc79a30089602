using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore.Modules;

/// <summary>
/// A compass goes when it is hit together with the cell that it points at. Its durability, 1 to 4, is its direction; every move turns it.
/// </summary>
[Serializable]
public sealed class CompassImagineModule : ImagineModule, IAfterCollapse, ITurnEnd, IWinConditionModule
{
    /// <summary>The special of its goal.</summary>
    public const int GoalKey = 4;

    /// <summary>A turn has ended since the compasses were last due to turn.</summary>
    public bool IsTurnEnded;

    public List<WinCondition> win_conditions = [];

    public override AttributeType Type => AttributeType.Compass;
    public int ExecutionOrder => (int)Type;
    public List<WinCondition> WinConditions => win_conditions;
    public List<WinConditionKey> AwailableConditions => [new(Type, GoalKey) { description = "Компасс" }];

    /// <summary>The step to the cell that it points at.</summary>
    public static Point Heading(Attribute compass) => Point.FromDirection((Direction)(compass.durability - 1));

    public static int NextDurability(Attribute compass) => compass.durability % 4 + 1;

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        IsTurnEnded = true;
    }

    /// <summary>Not without the cell that it points at.</summary>
    public override bool ChangesWhenHit(ImagineCell cell) => false;

    public void ExtendTurnEnd() => IsTurnEnded = true;

    public void AfterCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        foreach (var hit in collapse.Of(Type, ReactionType.Special))
        {
            var pointed = hit.coordinates + Heading(hit.performed_attribute);
            if (collapse.behaviours.Exists(other => other.coordinates == pointed && other.AttributeType != Type)
                && table[hit.coordinates].attribute_group.RemoveAttribute(Type) != null)
                hit.reaction = ReactionType.Destroy;
        }
        if (IsProceed(starters))
            UpdateSideCompass(collapse);
    }

    bool IsProceed(CollapseStarter[] starters)
    {
        if (starters.Length == 0 || !IsTurnEnded)
            return false;
        IsTurnEnded = false;
        return !starters.Any(starter => starter.HasBoosterStarterExceptRoller());
    }

    void UpdateSideCompass(CollapseResult collapse)
    {
        foreach (var cell in table.CellsWith(Type))
        {
            var compass = cell.attribute_group.GetAttribute(Type);
            compass.durability = NextDurability(compass);
            collapse.behaviours.Add(new CollapseBehaviour(cell.coordinates, compass.Copy(), ReactionType.Decrease));
        }
    }

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) => CountDestroyed(collapse, GoalKey);
}
