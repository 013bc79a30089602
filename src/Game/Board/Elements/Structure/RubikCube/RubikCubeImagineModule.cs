/*
 * Offers one goal, keyed by the cube's type and subtype 0, and counts the cubes destroyed in a
 * collapse as progress towards it.
 */
using System;
using System.Collections.Generic;

namespace GameCore.Modules;

/// <summary>The goal of solving puzzle cubes.</summary>
[Serializable]
public sealed class RubikCubeImagineModule : ImagineModule, IWinConditionModule
{
    [NonSerialized] List<WinConditionKey> win_cond_keys;

    public List<WinCondition> win_conditions = [];

    /// <summary>
    /// The keys are not serialized, so construction fills them through Init, which ignores its
    /// argument.
    /// </summary>
    public RubikCubeImagineModule() => Init([]);

    public override AttributeType Type => AttributeType.RubikCube;
    public List<WinCondition> WinConditions => win_conditions;
    public List<WinConditionKey> AwailableConditions => win_cond_keys;

    public override void Init(object[] parametres) => win_cond_keys = [new(Type, 0) { description = "Кубик рубик" }];

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) => CountDestroyed(collapse);
}
