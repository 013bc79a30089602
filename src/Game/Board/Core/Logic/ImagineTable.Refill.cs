using System;
using System.Collections.Generic;
using System.Globalization;
using Engine;
using GameCore.Modules;

namespace GameCore;

/// <summary>What refills the board.</summary>
partial class ImagineTable
{
    const int GemColors = 6;

    /// <summary>Makes the stack that enters the board at a cell.</summary>
    public Attribute[] GenerateAttribute(Point targetPoint)
    {
        if (LevelFacts.IsLevelDone())
            return GenerateRandomAttribute();
        return this[targetPoint].attribute_group.HasAttribute(AttributeType.Generator)
            ? [GetAttributeFromGenerator(targetPoint)]
            : [.. GetAttributeFromSpawner(targetPoint)];
    }

    /// <summary>A gem of any colour, whatever the weights say.</summary>
    public Attribute[] GenerateRandomAttribute() => [GemOfNumber(World.Current.Random.Range(0, GemColors))];

    Attribute GemOfNumber(int number) => PureColorSModule.generation_rule.all_attributes[number].attribute.Fresh();

    public Attribute GetSpecialAttribute(PureGemColors targetColor) => new(AttributeType.PureColor, targetColor);

    public void SetTurn(int turn)
    {
        foreach (var module in generationRules)
            module.GenerationRule.SetTurn(turn);
        foreach (var module in nestedRules)
            module.NestedGenerationRule.SetTurn(turn);
    }

    /// <summary>Takes the share of the goals that is reached, 0 to 1.</summary>
    public void SetCompletePercent(float progress)
    {
        foreach (var module in generationRules)
            module.GenerationRule.SetCompletePercent(progress);
    }

    Attribute GetAttributeFromGenerator(Point targetPoint)
    {
        var element = ((IAttributeGenerator)Find(AttributeType.Generator)).GenerateAttribute(targetPoint);
        if (Find(element.type) is IGenerationRuleModule && element.IsColorable)
            element.ColorSubtype = ImagineModule.DrawColor(PureColorSModule.generation_rule.WeigthGroup);
        return element;
    }

    List<Attribute> GetAttributeFromSpawner(Point targetPoint)
    {
        if (TakeFromQueue(this[targetPoint].attribute_group.GetAttribute(AttributeType.Spawner), out var scripted))
            return [GemOfNumber(scripted)];

        var entering = new List<Attribute>();
        foreach (var module in respawnRules)
        {
            if (((ImagineModule)module).Type == AttributeType.Duck)
                continue;
            var nested = module.RespawnRule.nested;
            Attribute[] spawned = null;
            if (module.SpawnRequest(ref spawned))
            {
                entering.AddRange(spawned);
                if (!nested)
                    return entering;
            }
            if (nested)
                break;
        }

        var drawn = WeigthUtility.SelectItemFromWeightGroup(JoinWeights()).attribute.Fresh();
        if (drawn.type != AttributeType.PureColor && entering.Exists(element => element.type == AttributeType.EventAttribute))
            entering.RemoveAt(0);
        if (drawn.type == AttributeType.DeathClock)
        {
            drawn.durability = ((IDeathClockRule)Find(AttributeType.DeathClock)).GeneratedDurability;
            drawn.special = "new";
        }
        entering.Add(drawn);
        AddNested(entering);
        return entering;
    }

    /// <summary>A spawner can hold a queue of gem numbers, each followed by a bar; takes the first.</summary>
    internal static bool TakeFromQueue(Attribute spawner, out int gem)
    {
        gem = 0;
        if (string.IsNullOrEmpty(spawner?.special))
            return false;
        var bar = spawner.special.IndexOf('|');
        var end = bar < 0 ? spawner.special.Length : bar;
        if (!int.TryParse(spawner.special.AsSpan(0, end), NumberStyles.Integer, CultureInfo.InvariantCulture, out gem))
            return false;
        spawner.special = bar < 0 ? "" : spawner.special[(bar + 1)..];
        return true;
    }

    List<AttributeWeight> JoinWeights()
    {
        var joinedWeights = new List<AttributeWeight>();
        foreach (var module in generationRules)
            if (((ImagineModule)module).Type is not (AttributeType.MysteryBox or AttributeType.Duck))
                joinedWeights.AddRange(module.GenerationRule.WeigthGroup);
        return joinedWeights;
    }

    void AddNested(List<Attribute> entering)
    {
        foreach (var module in nestedRules)
        {
            var parent = module.GetParentAttributeType();
            if (!entering.Exists(element => element.type == parent) || !module.CanSpawn())
                continue;
            var entry = WeigthUtility.SelectItemFromWeightGroup(module.NestedGenerationRule.WeigthGroup);
            var gem = entering.Find(element => element.type == AttributeType.PureColor);
            if (entry is { weight: > 0 } && entry.attribute.subtype == gem?.subtype
                && !entering.Exists(element => element.type == AttributeType.EventAttribute))
                entering.Add(entry.attribute.Fresh());
        }
    }
}
