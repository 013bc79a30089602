using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore.Modules;

/// <summary>A cell that something can spread to, and the step that leads there.</summary>
public readonly record struct PointDirection(Point Point, Point Direction);

/// <summary>How goo and ivy take a further cell, and when.</summary>
static class Spreading
{
    static readonly Direction[] steps = [Direction.Up, Direction.Right, Direction.Left, Direction.Down];

    /// <summary>Whether the collapse opens a move of the player's own that leaves these kinds alone.</summary>
    public static bool IsDue(CollapseResult collapse, CollapseStarter[] starters, params AttributeType[] kinds) =>
        !kinds.Any(collapse.Touches) && CollapseStarter.IsMove(starters)
        && !collapse.Of(AttributeType.Roller).Exists(roller => roller.tip.Contains(RollerModule.RollerFilledKey)) && !LevelFacts.IsLevelDone();

    public static List<Point> OpenCells(ImagineTable table, AttributeType type) =>
        [.. table.listed_table.Where(cell => cell.attribute_group.HasOpenAttribute(type)).Select(cell => cell.coordinates)];

    /// <summary>The cells beside the sources, each as often as it has sources beside it.</summary>
    public static List<PointDirection> GetNeighbourPoints(ImagineTable table, List<Point> sources) =>
    [
        .. sources.SelectMany(source => steps.Select(Point.FromDirection).Select(step => new PointDirection(source + step, step)))
            .Where(next => table.PointInArray(next.Point) && !sources.Contains(next.Point)),
    ];

    /// <summary>Puts a new element on a movable cell beside the sources.</summary>
    /// <returns>What the collapse is to say about it; null when there is no such cell.</returns>
    public static CollapseBehaviour Grow(ImagineTable table, AttributeType type, List<Point> sources, params AttributeType[] avoided)
    {
        var candidates = GetNeighbourPoints(table, sources)
            .FindAll(next => table[next.Point].attribute_group is { Movable: true } stack && !stack.HasAttributes(avoided));
        if (candidates.Count == 0)
            return null;
        var (point, step) = candidates[World.Current.Random.Range(0, candidates.Count)];
        return table.Put(point, new Attribute(type) { SpecialDirection = Array.Find(steps, side => Point.FromDirection(side) == step) });
    }
}
