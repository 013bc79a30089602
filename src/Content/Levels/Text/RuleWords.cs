using Content.Board;
using GameCore;
using GameCore.Modules;
using Attribute = GameCore.Attribute;

namespace Content.Levels;

/// <summary>The words for rules that many kinds have.</summary>
/// <remarks>
/// What comes: "weight 5" for every candidate, or candidates by their colour or their kind's word, each with its weight or 10:
/// "red blue 5", "bomb 3 glass". What isn't named doesn't come. "after 12" before them makes the weights hold from that move on, and
/// "chance 0.2" says how often something comes inside a gem. What comes back: "total 10 at-once 4 chance 0.1".
/// </remarks>
static class RuleWords
{
    const float UsualWeight = 10;

    public static void Read(ImagineModule rules, Phrase words, LevelDraft level)
    {
        if (rules is IRespawnRuleModule { RespawnRule: var respawn })
        {
            respawn.requed = (int?)words.Number("total") ?? respawn.requed;
            respawn.target_count = (int?)words.Number("at-once") ?? respawn.target_count;
            respawn.chance = words.Number("chance") ?? respawn.chance;
        }
        if (rules is IGenerationRuleModule { GenerationRule: var rule })
            rule.use_complete_percent &= !ReadWeights(rule.curves, rule.all_attributes.ConvertAll(entry => entry.attribute), words, level);
        if (rules is INestedGenerationRule { NestedGenerationRule: var nested })
        {
            nested.spawn_chance = words.Number("chance") ?? nested.spawn_chance;
            nested.use_complete_percent &= !ReadWeights(nested.curves, nested.all_attributes.ConvertAll(entry => entry.attribute), words, level);
        }
    }

    /// <returns>Whether they hold from a later move on.</returns>
    static bool ReadWeights(List<ColorCurve> curves, List<Attribute> candidates, Phrase words, LevelDraft level)
    {
        var after = (int?)words.Number("after");
        var ofAll = words.Number("weight");
        var named = candidates.Select(WordFor).Distinct().ToDictionary(word => word, word => words.Number(word, alone: UsualWeight));
        if (ofAll is null && named.Values.All(weight => weight is null))
            return false;

        if (after is { } move)
            curves.Add(new ColorCurve { turn_activator = move });
        curves[^1].weigths = candidates.ConvertAll(candidate => named[WordFor(candidate)] ?? ofAll ?? 0);
        foreach (var (candidate, _) in candidates.Zip(curves[^1].weigths).Where(entry => entry.Second > 0))
            level.Use(candidate.type);
        return after is not null;

        string WordFor(Attribute candidate) =>
            AreColors(candidates) ? Phrase.ColorWords[candidate.subtype]
            : candidate.type == AttributeType.BangPowerup ? Powerup.Strengths[candidate.subtype]
            : Kind.All.FirstOrDefault(kind => kind.Type == candidate.type)?.Name ?? $"{candidate.type}";
    }

    static bool AreColors(List<Attribute> candidates) =>
        candidates.Count > 1 && candidates.TrueForAll(candidate => candidate.type == candidates[0].type && candidate.type != AttributeType.BangPowerup);

    /// <summary>Spawners give nothing but gems until a level asks for more. Mystery boxes and ducks draw what they hold, not what comes.</summary>
    public static ImagineModule? Silenced(ImagineModule? rules)
    {
        if (rules is IGenerationRuleModule drawn && rules.Type is not (AttributeType.PureColor or AttributeType.MysteryBox or AttributeType.Duck))
            foreach (var curve in drawn.GenerationRule.curves)
                curve.weigths = curve.weigths.ConvertAll(_ => 0f);
        return rules;
    }

    /// <summary>Nothing comes in a colour that the level's gems don't have.</summary>
    public static void KeepToColorsOf(PureColorImagineModule gems, ImagineModule rules)
    {
        if (rules == gems || rules is not IGenerationRuleModule { GenerationRule: var rule } || !AreColors(rule.all_attributes.ConvertAll(entry => entry.attribute)))
            return;
        var ofGems = gems.generation_rule.curves[0].weigths;
        var isPlayed = rule.all_attributes.ConvertAll(entry => ofGems.ElementAtOrDefault(entry.attribute.subtype) > 0);
        foreach (var curve in rule.curves)
            curve.weigths = [.. curve.weigths.Zip(isPlayed, (weight, isKept) => isKept ? weight : 0)];
    }
}
