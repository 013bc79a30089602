using Content.Board;
using GameCore;
using GameCore.Modules;

namespace Content.Levels;

/// <summary>Where a board takes from what a goal asks for.</summary>
static class Supply
{
    /// <summary>The kinds that put it on the board: hats for rabbits, flowerbeds for tulips.</summary>
    public static IEnumerable<AttributeType> SourcesOf(WinCondition goal) => goal is { type: AttributeType.PureColor, special: (int)PureGemColors.Garden }
        ? [AttributeType.Garden]
        : Kind.All.Where(kind => kind.Needs.Contains(goal.type)).Select(kind => kind.Type);

    /// <summary>Whether the board holds something for the goal, or will get it.</summary>
    public static bool IsLeft(WinCondition goal, ImagineTable table) =>
        ToCome(goal, table) > 0 || goal.type != AttributeType.PureColor && SourcesOf(goal).Append(goal.type).Any(type => table.CellsWithAttribute(type) > 0);

    /// <summary>How many may yet come to the board; infinity where nothing limits them.</summary>
    public static float ToCome(WinCondition goal, ImagineTable table)
    {
        var rules = table.Modules.First(module => module.Type == goal.type);
        var isEndless = goal.type switch
        {
            AttributeType.BangPowerup => true,
            AttributeType.PureColor when goal.special == (int)PureGemColors.Garden => table.CellsWithAttribute(AttributeType.Garden) > 0,
            AttributeType.PureColor => table.PureColorSModule.generation_rule.WeigthGroup.Exists(entry => entry.attribute.subtype == goal.special && entry.weight > 0),
            AttributeType.Goo when table.CellsWithAttribute(AttributeType.Honeycombs) > 0 => true,
            _ => goal.type != AttributeType.Duck && ComesByItself(rules) || table.CellsWith(AttributeType.Generator).Exists(cell => Generates(cell, goal.type)),
        };
        if (isEndless)
            return float.PositiveInfinity;
        if (rules is not IRespawnRuleModule { RespawnRule: { target_count: > 0 } respawn })
            return 0;
        return respawn.requed > 0 ? respawn.requed - respawn.spawned : float.PositiveInfinity;
    }

    static bool ComesByItself(ImagineModule rules) =>
        rules is IGenerationRuleModule { GenerationRule.WeigthGroup: var weights } && weights.Exists(entry => entry.weight > 0);

    static bool Generates(ImagineCell cell, AttributeType type) =>
        cell.attribute_group.GetAttribute(AttributeType.Generator).SpecialGenerator.Weights.Exists(entry => entry.type == type);
}
