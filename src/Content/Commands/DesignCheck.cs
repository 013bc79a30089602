using Content.Board;
using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static GameCore.AttributeType;

namespace Content;

/// <summary>Finds what the board could play, but a player should never be given. Cells are named as in a tutorial's steps: "c4".</summary>
static class DesignCheck
{
    /// <summary>What no play takes off the board, and what decides where gems come and go.</summary>
    static readonly AttributeType[] lasting =
    [
        AttributeType.Void, PhysicalVoid, AttributeType.Bushes, Honeycombs, AttributeType.Garden, AttributeType.Wall, AttributeType.Basket,
        AttributeType.Spawner, AttributeType.Generator, AttributeType.Teleport, Elevator,
    ];

    public static void Levels(List<string> problems)
    {
        _ = new World { Resources = ContentFolder.Open() };
        problems.AddRange(Faults(Course.All.Select(course => (course.Name, course.Level))));
    }

    /// <param name="levels">In the order in which they are played.</param>
    public static IEnumerable<string> Faults(IEnumerable<(string Name, LevelText Text)> levels)
    {
        var taught = new HashSet<Kind>();
        foreach (var (name, text) in levels)
        {
            taught.UnionWith(Syllabus.Explained(text));
            var level = text.Build();
            var faults = LevelCheck.FindFault(level) is { } broken
                ? [broken]
                : Untaught(level, taught).Concat(Unsupplied(TableOf(level), text.Read())).Concat(Unfilled(TableOf(level)));
            foreach (var fault in faults)
                yield return $"{name}: {fault}";
        }
    }

    static ImagineTable TableOf(LevelData level) => new(level.SerrializedTable, level.modules.Select(RuleModules.Read));

    /// <summary>Also what only comes out of something else.</summary>
    static IEnumerable<string> Untaught(LevelData level, HashSet<Kind> taught) =>
        from kind in level.modules.Select(module => Kind.Of(module.type)).Except(taught)
        where Syllabus.KeyOf(kind.Type) is not null
        let place = level.SerrializedTable.CellsWith(kind.Type) is [var first, ..] ? $" at {NameOf(first)}" : ""
        select $"{kind.Name}{place} appears before its tutorial";

    static IEnumerable<string> Unsupplied(ImagineTable table, LevelDraft draft)
    {
        foreach (var goal in table.Modules.OfType<IWinConditionModule>().SelectMany(rules => rules.WinConditions))
        {
            var kind = Kind.Of(goal.type);
            var supply = Supply.ToCome(goal, table) + (goal.type == PureColor ? 0 : kind.CountOn(draft));
            if (supply < goal.count)
                yield return $"its goal asks for {goal.count} of {(goal.type == PureColor ? Phrase.ColorWords[goal.special] : kind.Name)}, and the board supplies {supply}";
            if (goal.type == AttributeType.Faller)
                foreach (var cell in DeadEnds(table))
                    yield return $"a faller can come to lie on {NameOf(cell)}, where no catcher takes it";
        }
    }

    /// <summary>The lowest cells of the columns, unless a faller leaves the board there or goes on through a teleport.</summary>
    static IEnumerable<ImagineCell> DeadEnds(ImagineTable table) => table.listed_table
        .Where(cell => !cell.attribute_group.HasAttribute(AttributeType.Void)).GroupBy(cell => cell.coordinates.y).Select(column => column.Last())
        .Where(cell => !cell.attribute_group.HasAttributes(FallerCatcher, AttributeType.Teleport));

    /// <summary>Clears all that a player can, and lets gems fall in. A belt brings its own.</summary>
    static IEnumerable<string> Unfilled(ImagineTable table)
    {
        foreach (var cell in table.listed_table)
            cell.attribute_group.RemoveAttributes(element => !lasting.Contains(element.type));
        table.RemoveBlockers([default], []);
        while (table.StepResult().moves.Count > 0)
        { }
        return from cell in table.listed_table
               where cell.attribute_group.IsEmpty && !cell.attribute_group.HasAttributes(Elevator, AttributeType.Basket)
               select $"the cell {NameOf(cell)} can never be filled";
    }

    static string NameOf(ImagineCell cell) => $"{(char)('a' + cell.coordinates.y)}{cell.coordinates.x + 1}";
}
