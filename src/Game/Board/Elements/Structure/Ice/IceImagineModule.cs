using System;
using System.Collections.Generic;

namespace GameCore.Modules;

/// <summary>The goal of clearing ice. What breaks ice, its settings say.</summary>
[Serializable]
public sealed class IceImagineModule : ImagineModule, IWinConditionModule
{
    /// <summary>The special of the goal, whatever the ice's thickness.</summary>
    public const int GoalSpecial = 3;

    public List<WinCondition> win_conditions = [];

    public override AttributeType Type => AttributeType.Ice;
    public List<WinCondition> WinConditions => win_conditions ??= [];
    public List<WinConditionKey> AwailableConditions => [new(Type, GoalSpecial) { description = "Лёд" }];

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) =>
        WinConditions.Count == 0 ? [] : [new(AwailableConditions[0], collapse.Of(Type, ReactionType.Destroy).Count)];
}
