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
        var ends = table.listed_table.Select(cell => cell.GetPointedAttribute(Type)).Where(end => end.attribute != null)
            .Select(end => (end.point, info: end.attribute.SpecialTeleport)).OrderBy(end => end.info.ID).ToArray();
        var entrances = Array.FindAll(ends, end => end.info.entrance);
        var exits = Array.FindAll(ends, end => !end.info.entrance);
        if (entrances.Length != exits.Length)
            throw new InvalidOperationException($"Количество входов [{entrances.Length}] в телепорты не соответствует кол-ву выходов [{exits.Length}]");

        teleports = [];
        visibleTeleports = [];
        foreach (var (entrance, exit) in entrances.Zip(exits))
        {
            if (entrance.info.ID != exit.info.ID)
                throw new InvalidOperationException($"Неверные ключи телепортов [Вход: {entrance.info.ID}], [Выход: {exit.info.ID}]");
            teleports.Add(entrance.point, exit.point);
            if (entrance.info.visible || !table[entrance.point].attribute_group.HasAttribute(AttributeType.Elevator))
                visibleTeleports.Add(entrance.point, exit.point);
        }
    }

    public Point GetTeleportOut(Point pointIn) => teleports[pointIn];

    public bool PointMotionOverrided(Point point, ref Transaction transaction)
    {
        transaction = visibleTeleports.TryGetValue(point, out var exit) && IsOpen(point, exit)
            ? new Transaction(point, exit, 1, Transaction.Tag.Teleport)
            : null;
        return transaction != null;
    }

    public bool ProvocatesFall(ref ImagineCell cell)
    {
        cell = null;
        foreach (var (entrance, exit) in visibleTeleports)
            if (IsOpen(entrance, exit))
            {
                cell = table[entrance];
                return true;
            }
        return false;
    }

    bool IsOpen(Point entrance, Point exit) =>
        table[entrance].attribute_group is { IsEmpty: false, BlockFall: false } && table[exit].attribute_group is { IsEmpty: true, BlockFall: false };
}
