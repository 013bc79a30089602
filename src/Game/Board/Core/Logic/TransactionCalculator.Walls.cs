using System;

namespace GameCore;

/// <summary>Walls and ropes on the sides of cells, and the falls that they bar.</summary>
partial class TransactionCalculator
{
    /// <summary>For each cell, where its content may not go.</summary>
    Bars[] blockers;

    bool IsBarred(int cell, Bars way) => blockers != null && (blockers[cell] & way) != 0;

    /// <summary>Works the barred ways out anew from the walls and ropes that stand now.</summary>
    public void FillBlockers()
    {
        blockers = null;
        if (!cells.Exists(cell => cell.attribute_group.HasAttributes(AttributeType.Wall, AttributeType.Rope)))
            return;
        blockers = new Bars[cells.Count];
        foreach (var cell in cells)
            if (cell.Down != null)
                blockers[table.PointToId(cell.coordinates)] = BarsOf(cell);
    }

    static Bars BarsOf(ImagineCell cell)
    {
        var below = cell.Down;
        Bars bars = 0;
        if (IsWalled(cell, Direction.Down))
            bars |= Bars.Down;
        if (cell.Left != null && IsSlideBarred(cell, below, Direction.Left))
            bars |= Bars.DownLeft;
        if (cell.Right != null && IsSlideBarred(cell, below, Direction.Right))
            bars |= Bars.DownRight;
        return bars;
    }

    /// <summary>A slide is barred only when both ways around the corner are.</summary>
    static bool IsSlideBarred(ImagineCell cell, ImagineCell below, Direction side) =>
        (IsWalled(cell, side) || IsWalled(cell.GetNeigbour(side), Direction.Down))
        && (IsWalled(cell, Direction.Down) || IsWalled(below, side));

    /// <summary>Whether a wall stands between the cell and its neighbour, on either cell.</summary>
    static bool IsWalled(ImagineCell cell, Direction side) =>
        HasWall(cell, side) || HasWall(cell.GetNeigbour(side), Library.InverseDirection(side));

    static bool HasWall(ImagineCell cell, Direction side) => cell.attribute_group.HasAttribute(attribute =>
        attribute.type is AttributeType.Wall or AttributeType.Rope && attribute.SpecialDirection == side);

    /// <summary>The ways on which content can't leave a cell.</summary>
    [Flags]
    enum Bars : byte
    {
        Down = 1,
        DownLeft = 2,
        DownRight = 4,
    }
}
