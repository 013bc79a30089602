/*
 * Pairs entrances and exits by number and moves what lies in an entrance to its exit. InitLogic
 * fills both maps unless the level brought them. Falls consult visibleTeleports alone, while
 * GetTeleportOut reads the full map. FindFault runs the same pairing on a layout without touching
 * the maps, and reports teleports that are unreadable, unpaired or endless.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore.Modules;

/// <summary>The rules of the teleports: what would fall out of an entrance comes out of its exit.</summary>
[Serializable]
public sealed class TeleportImagineModule : ImagineModule, IOverrideMotion
{
    /// <summary>From each entrance to its exit.</summary>
    public Dictionary<Point, Point> teleports = [];

    /// <summary>Those that falls go through; a belt alone uses the others.</summary>
    public Dictionary<Point, Point> visibleTeleports = [];

    /// <summary>The level brings its pairs along.</summary>
    public bool isInit;

    public override AttributeType Type => AttributeType.Teleport;

    /// <exception cref="InvalidOperationException">An entrance or an exit has no partner.</exception>
    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        if (isInit)
            return;
        teleports = Pair(table);
        visibleTeleports = FallsThrough(teleports, table);
    }

    /// <summary>From each entrance to its exit, by their numbers.</summary>
    /// <exception cref="InvalidOperationException">An entrance or an exit has no partner.</exception>
    public static Dictionary<Point, Point> Pair(TableCarcase layout)
    {
        // Sorted by number, both ends can be matched by position: entrances 2, 1 and exits 1, 2
        // each become 1, 2.
        var ends = layout.CellsWith(AttributeType.Teleport).Select(cell => (point: cell.coordinates, info: InfoAt(cell)))
            .OrderBy(end => end.info.ID).ToArray();
        var entrances = Array.FindAll(ends, end => end.info.entrance);
        var exits = Array.FindAll(ends, end => !end.info.entrance);
        // Zip stops at the shorter list, so without this check a surplus end would be dropped
        // silently.
        if (entrances.Length != exits.Length)
            throw new InvalidOperationException($"Количество входов [{entrances.Length}] в телепорты не соответствует кол-ву выходов [{exits.Length}]");

        var pairs = new Dictionary<Point, Point>();
        foreach (var (entrance, exit) in entrances.Zip(exits))
        {
            // Equal counts do not prove equal numbers: entrances 1, 2 and exits 1, 3 fail here at
            // the second pair.
            if (entrance.info.ID != exit.info.ID)
                throw new InvalidOperationException($"Неверные ключи телепортов [Вход: {entrance.info.ID}], [Выход: {exit.info.ID}]");
            pairs.Add(entrance.point, exit.point);
        }
        return pairs;
    }

    /// <summary>
    /// Leaves out a pair only if its entrance is invisible and shares its cell with an elevator.
    /// </summary>
    static Dictionary<Point, Point> FallsThrough(Dictionary<Point, Point> pairs, TableCarcase layout) =>
        pairs.Where(pair => InfoAt(layout[pair.Key]).visible || !layout[pair.Key].attribute_group.HasAttribute(AttributeType.Elevator)).ToDictionary();

    static TeleportInfo InfoAt(ImagineCell cell) => cell.attribute_group.GetAttribute(AttributeType.Teleport).SpecialTeleport;

    public override string FindFault(TableCarcase layout)
    {
        if (layout.CellsWith(Type).Find(cell => !TeleportInfo.TryParse(cell.attribute_group.GetAttribute(Type).special, out _)) is { } broken)
            return $"The teleport at {broken.coordinates} can't be read.";
        try
        {
            var falls = FallsThrough(Pair(layout), layout);
            return falls.Keys.Where(entrance => FallsForEver(entrance, falls, layout))
                .Select(entrance => $"What enters the teleport at {entrance} falls for ever.").FirstOrDefault();
        }
        catch (InvalidOperationException unpaired)
        {
            // A failed pairing becomes the text of the fault instead of stopping the check.
            return unpaired.Message;
        }
    }

    /// <summary>Whether the straight way down from the entrance never comes to a floor.</summary>
    static bool FallsForEver(Point entrance, Dictionary<Point, Point> falls, TableCarcase layout)
    {
        var seen = new HashSet<ImagineCell>();
        // Leaving the board or reaching a void ends the way, and so counts as no fault.
        for (var cell = layout[entrance]; cell != null && !cell.attribute_group.HasAttributes(AttributeType.Void, AttributeType.PhysicalVoid);)
        {
            // A cell met twice means a circle, as when an exit hangs above its own entrance: exit,
            // down to the entrance, exit again.
            if (!seen.Add(cell))
                return true;
            // An entrance leads to its exit even when there is a cell below it.
            cell = falls.TryGetValue(cell.coordinates, out var exit) ? layout[exit] : cell.Down;
        }
        return false;
    }

    /// <summary>
    /// Throws KeyNotFoundException for a point that is no entrance.
    /// </summary>
    public Point GetTeleportOut(Point pointIn) => teleports[pointIn];

    /// <summary>
    /// Overwrites the transaction in either case: with the move to the exit, or with null when the
    /// point is no entrance or the way is not open.
    /// </summary>
    public bool PointMotionOverrided(Point point, ref Transaction transaction)
    {
        transaction = visibleTeleports.TryGetValue(point, out var exit) && IsOpen(point, exit)
            ? new Transaction(point, exit, 1, Transaction.Tag.Teleport)
            : null;
        return transaction != null;
    }

    public bool ProvocatesFall(ref ImagineCell cell)
    {
        // Cleared first, so the caller's cell is lost even when no teleport can move anything.
        // Otherwise the first open pair decides.
        cell = null;
        foreach (var (entrance, exit) in visibleTeleports)
            if (IsOpen(entrance, exit))
            {
                cell = table[entrance];
                return true;
            }
        return false;
    }

    /// <summary>
    /// Needs something in the entrance, an empty exit, and nothing that blocks falling in either; a
    /// full exit makes the entrance wait.
    /// </summary>
    bool IsOpen(Point entrance, Point exit) =>
        table[entrance].attribute_group is { IsEmpty: false, BlockFall: false } && table[exit].attribute_group is { IsEmpty: true, BlockFall: false };
}
