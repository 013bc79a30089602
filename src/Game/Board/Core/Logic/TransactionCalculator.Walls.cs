using System.Collections.Generic;

namespace GameCore;

/// <summary>Walls and ropes on the sides of cells, and the falls that they bar.</summary>
partial class TransactionCalculator
{
    /// <summary>The falls that walls bar, each from a cell into one below it.</summary>
    readonly HashSet<(ImagineCell From, ImagineCell To)> blockers = [];

    bool IsBarred(ImagineCell from, ImagineCell to) => blockers.Contains((from, to));

    /// <summary>Works the barred falls out anew from the walls and ropes that stand now.</summary>
    public void FillBlockers()
    {
        blockers.Clear();
        foreach (var cell in table.listed_table)
        {
            if (cell.Down is not { } below)
                continue;
            if (IsWalled(cell, Direction.Down))
                blockers.Add((cell, below));
            if (cell.Left != null && IsSlideBarred(cell, below, Direction.Left))
                blockers.Add((cell, below.Left));
            if (cell.Right != null && IsSlideBarred(cell, below, Direction.Right))
                blockers.Add((cell, below.Right));
        }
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
}
