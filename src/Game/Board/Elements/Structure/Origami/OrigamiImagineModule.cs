using System;
using System.Collections.Generic;

namespace GameCore.Modules;

/// <summary>The goal of folding origami.</summary>
[Serializable]
public sealed class OrigamiImagineModule : ImagineModule, IWinConditionModule
{
    public List<WinCondition> win_conditions = [];

    public override AttributeType Type => AttributeType.Origami;
    public List<WinCondition> WinConditions => win_conditions;
    public List<WinConditionKey> AwailableConditions => [new(Type, 0) { description = "Оригами" }];

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) =>
        Array.FindAll(CountDestroyed(collapse), progress => progress.Value > 0);
}
