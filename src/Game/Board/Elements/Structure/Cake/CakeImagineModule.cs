using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore.Modules;

/// <summary>A match beside a cake takes the part of its colour, if that is still there. The cake goes with its last part.</summary>
[Serializable]
public sealed class CakeImagineModule : ImagineModule, IWinConditionModule, ICollapseExtender
{
    public const int FewestParts = 4, MostParts = 6;

    public List<WinCondition> win_conditions = [];

    [NonSerialized] Dictionary<Attribute, List<PureGemColors>> parts = [];

    public override AttributeType Type => AttributeType.Cake;
    public int ExecutionOrder => 23;
    public List<WinCondition> WinConditions => win_conditions;
    public List<WinConditionKey> AwailableConditions => [new(Type, 0) { description = "Кекс" }];

    public override void Init(object[] parametres) => parts = [];

    public float ExecutionTime(CollapseResult collapse) => 0.15f;

    public override string FindFault(TableCarcase layout) => layout.CellsWith(Type).Where(cell => !IsWhole(cell.attribute_group.GetAttribute(Type)))
        .Select(cell => $"The cake at {cell.coordinates} needs four to six different colours, and one for each layer.").FirstOrDefault();

    public override IEnumerable<PureGemColors> Wants(TableCarcase layout) =>
        layout.CellsWith(Type).SelectMany(cell => cell.attribute_group.GetAttribute(Type).SpecialCake.Colors);

    static bool IsWhole(Attribute cake) => cake.SpecialCake.Colors is { Count: >= FewestParts and <= MostParts } colors && cake.durability <= colors.Count
        && colors.Distinct().Count(color => color is >= PureGemColors.Red and < PureGemColors.Garden) == colors.Count;

    /// <summary>The colours that a cake of the board has left.</summary>
    public List<PureGemColors> PartsOf(Attribute cake) => parts.TryGetValue(cake, out var left) ? left : parts[cake] = cake.SpecialCake.Colors;

    public void ExtendCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        foreach (var hit in collapse.Of(Type))
        {
            var cake = hit.performed_attribute;
            // The next hit changes the cake's colour, perhaps before this one is shown.
            hit.performed_attribute = cake.Copy();
            if (!PartsOf(cake).Remove(cake.ColorSubtype))
                collapse.behaviours.Remove(hit);
            else if (--cake.durability == 0)
                table[hit.coordinates].attribute_group.RemoveAttribute(Type);
        }
    }

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) => CountDestroyed(collapse);
}
