using System.Numerics;
using Content.Board;
using Content.Level;
using GameCore;
using GameCore.Modules;
using static GameCore.TutorialData;
using Attribute = GameCore.Attribute;

namespace Content.Levels;

/// <summary>Reads a step of a level's tutorial: <c>teach KEY: what</c>, where the key is one of <c>assets/texts/tutorial.csv</c>.</summary>
/// <remarks>
/// A cell is named by its column's letter and its row's number from the top, <c>b2-d4</c> are all between two. The steps are
/// <list type="bullet">
/// <item><c>swap e2 d2 b2-c2</c>: the first cell is to be moved onto the second; any further ones are lit with them.</item>
/// <item><c>blast d4 c3-e5</c>: the power-up on the first cell is to be set off.</item>
/// <item><c>light a1-c3</c>, <c>show ice</c>, <c>show goals</c> (<c>counter</c>, <c>meter</c>), <c>say</c>: any tap goes on.</item>
/// <item><c>move</c>: any one move goes on; <c>until ice</c>: any moves, until something of that kind is destroyed.</item>
/// <item><c>take vacuum</c> (<c>torpedo</c>, <c>glove</c>): its button is to be clicked. For a player who knows it, the tutorial ends here.</item>
/// </list>
/// The moves of a tutorial are free. What chance may change between two steps must not matter to the second: <c>check</c> tries it.
/// </remarks>
static class Lesson
{
    public const string Table = "tutorial";

    public static readonly (string Word, SpecialActionType Type)[] Boosters =
        [("vacuum", SpecialActionType.Hammer), ("torpedo", SpecialActionType.Torpedo), ("glove", SpecialActionType.Swap)];

    static readonly Dictionary<string, (string Path, float Size, float Aspect)> hud = new()
    {
        ["goals"] = (LevelTutorial.PathOf(LevelKeys.Goals, "Goals panel/Goals"), 0.92f, 0.5f),
        ["counter"] = (LevelTutorial.PathOf(LevelKeys.Goals, "Goals panel/Moves"), 0.66f, 0.6f),
        ["meter"] = (LevelTutorial.PathOf(LevelKeys.Meter), 0.6f, 0.5f),
    };

    public static TutorialObject Read(string key, string text, LevelDraft level)
    {
        var step = text.Split(' ', LevelDraft.Tidy) switch
        {
            ["swap", var mover, var partner, .. var lit] => Cells(ActionType.Swap, [Cell(mover), Cell(partner)], lit.SelectMany(Area)),
            ["blast", var mover, .. var lit] => Cells(ActionType.Bang, [Cell(mover)], lit.SelectMany(Area)),
            ["light", .. var lit] when lit.Length > 0 => Cells(ActionType.None, [], lit.SelectMany(Area)),
            ["show", var part] when hud.TryGetValue(part, out var place) => Step(new()
            {
                IsInfo = true, m_UIPath = place.Path, m_VignetteCircleSize = place.Size, m_VignetteCircleAspect = place.Aspect, m_Alignment = new(-0.2f, 0),
            }),
            ["show", var kind] => Show(level, new Phrase(kind).Kind),
            ["say"] => Step(new() { IsInfo = true, m_Alignment = Vector2.Zero }),
            ["move"] => Step(new() { IsFreeMove = true, m_Alignment = new(-1) }),
            ["until", var kind] => Step(new() { IsFreeMove = true, m_Alignment = new(-1) },
                new TutorialAttributeInteraction { m_Attribute = new Phrase(kind).Kind.Type, m_ReactionType = ReactionType.Destroy }),
            ["take", var word] when Array.Find(Boosters, booster => booster.Word == word).Type is not SpecialActionType.None and var type => Take(type),
            _ => throw new FormatException($"\"{text}\" is no step of a tutorial."),
        };
        step.m_TutorialData.m_Text = new(Table, key);
        return step;
    }

    static TutorialObject Step(TutorialData data, params TutorialPropertyObject[] properties) => new() { m_TutorialData = data, m_TutorialProperties = [.. properties] };

    /// <summary>
    /// Pieces are looked for when the level begins, for they may have been shuffled. What stays is lit as it is drawn, also if it only belongs to the kind, as a tray does:
    /// the rules keep one cell of a statue only.
    /// </summary>
    static TutorialObject Show(LevelDraft level, Kind kind)
    {
        Point[] With(AttributeType type)
        {
            var places = from cell in level.Points from element in level[cell] where element.type == type from place in Seen(element, cell) select place;
            return [.. places.Distinct()];
        }

        // Among all tiles lit, nobody would see where the statues lie.
        var companions = kind.Records.Skip(1).Select(record => record.type).Concat(kind.Needs).Except([AttributeType.Target]);
        Point[] around = [.. companions.SelectMany(With)];
        Point[] cells = [.. With(kind.Type), .. around];
        if (cells.Length > around.Length && !kind.Records[0].floating_attribute)
            return Cells(ActionType.None, [], cells);
        var step = Step(new() { IsInfo = true, m_IsAttribute = true, m_AttributeType = kind.Type, m_VignetteCircleSize = 0 });
        if (around.Length > 0)
            Mark(step.m_TutorialData, around, cell => new() { Mask = true });
        return step;
    }

    /// <summary>Some stand above or below their cell, or between it and the next; a compass is about the cell that it points at.</summary>
    static Point[] Seen(Attribute element, Point cell) => element.type switch
    {
        AttributeType.Wall or AttributeType.Rope => [cell, cell + Point.FromDirection(element.SpecialDirection)],
        AttributeType.Compass => [cell, cell + CompassImagineModule.Heading(element)],
        AttributeType.Generator => [cell.Plus(-1, 0), cell],
        AttributeType.ButterflyCatcher => [cell.Plus(-1, 0)],
        AttributeType.FallerCatcher => [cell.Plus(1, 0)],
        _ => [cell],
    };

    static TutorialObject Take(SpecialActionType booster) => Step(
        new()
        {
            IsInfo = true, m_UIPath = LevelTutorial.PathOf(LevelKeys.Boosters, $"{booster}"), m_FindEventTrigger = true, m_VignetteCircleSize = 0.62f,
            m_EnableArrow = true, m_ArrowDirection = Vector2.UnitX, m_Alignment = new(-0.2f, 0),
        },
        new TutorialBoosterShowCondition { m_BoosterId = (int)booster, m_MaxShowCount = 2 });

    static TutorialObject Cells(ActionType action, Point[] starters, IEnumerable<Point> others)
    {
        var direction = starters is [var from, var to] ? (to - from).ToVector3().AsVector2() : -Vector2.UnitY;
        var step = Step(new() { m_ActionType = action, m_EnableArrow = starters.Length > 0, m_ArrowDirection = direction });
        Mark(step.m_TutorialData, [.. starters, .. others],
            cell => new() { Mask = true, Starter = starters.Contains(cell), Chain = starters is not [_, var partner] || cell != partner });
        return step;
    }

    static void Mark(TutorialData step, Point[] cells, Func<Point, MaskInfo> entry)
    {
        var corner = new Point(cells.Min(cell => cell.x), cells.Min(cell => cell.y));
        var mask = new MaskInfo[cells.Max(cell => cell.y) - corner.y + 1, cells.Max(cell => cell.x) - corner.x + 1];
        foreach (var cell in cells)
            mask[cell.y - corner.y, cell.x - corner.x] = entry(cell);
        (step.m_StartMaskPoint, step.Mask) = (corner, mask);
    }

    static IEnumerable<Point> Area(string text)
    {
        var (first, last) = (Cell(text.Split('-')[0]), Cell(text.Split('-')[^1]));
        for (var row = Math.Min(first.x, last.x); row <= Math.Max(first.x, last.x); row++)
            for (var column = Math.Min(first.y, last.y); column <= Math.Max(first.y, last.y); column++)
                yield return new(row, column);
    }

    static Point Cell(string name) => name is [>= 'a' and <= 'z', ..] && byte.TryParse(name[1..], out var row) && row > 0
        ? new(row - 1, name[0] - 'a')
        : throw new FormatException($"\"{name}\" is no cell.");
}
