using System;
using System.Collections.Generic;

namespace GameCore.Modules;

/// <summary>Glass bubbles come from the spawners among the gems, and are a goal.</summary>
[Serializable]
public sealed class GlassImagineModule : ImagineModule, IWinConditionModule, IGenerationRuleModule
{
    public List<WinCondition> win_conditions = [];
    public AttributeGenerationRule generation_rule = new([new Attribute(AttributeType.Glass)]) { curves = [new ColorCurve(1, 10, 1)] };

    public GlassImagineModule() => Init([]);

    public override AttributeType Type => AttributeType.Glass;
    public List<WinCondition> WinConditions => win_conditions;
    public List<WinConditionKey> AwailableConditions => [new(Type, 0) { description = "Пустышки" }];
    public AttributeGenerationRule GenerationRule { get => generation_rule; set => generation_rule = value; }

    public override void Init(object[] parametres) => generation_rule.Init();

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) => CountDestroyed(collapse);
}
