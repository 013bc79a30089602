using System.Collections.Generic;

namespace GameCore.Modules;

/// <summary>The moves of gems that make a chain.</summary>
partial class PureColorImagineModule
{
    static readonly Direction[] moveDirections = [Direction.Down, Direction.Up, Direction.Right, Direction.Left];

    public IReadOnlyList<PossibleChain> GetPossibleMoves()
    {
        var moves = new List<PossibleChain>();
        foreach (var cell in table.listed_table)
        {
            if (cell.attribute_group is not { Movable: true, HasOpenColor: true })
                continue;
            // A swap that makes two chains is found from both of its cells, and gives one at each.
            foreach (var direction in moveDirections)
                if (MoveCreatesChine(cell.coordinates, direction, out var move) && !moves.Exists(move.Similar))
                    moves.Add(move);
        }
        return moves;
    }

    /// <summary>Finds the chain that a swap would make at the piece's own cell or, failing that, at the other.</summary>
    public bool MoveCreatesChine(Point relocatable, Direction dir, out PossibleChain possible)
    {
        possible = null;
        var cell = table[relocatable];
        if (cell.GetNeigbour(dir) is not { attribute_group.Movable: true } other)
            return false;

        TableCarcase.SwapColorAttributes(cell, other);
        possible = MoveInto(cell, other) ?? MoveInto(other, cell);
        TableCarcase.SwapColorAttributes(cell, other);
        return possible != null;
    }

    /// <summary>The drag that has brought a chain to the cell, or null when it holds none.</summary>
    PossibleChain MoveInto(ImagineCell cell, ImagineCell from)
    {
        if (!HasAnyChain(cell.coordinates))
            return null;
        var chain = GetLargerChain(cell.coordinates);
        return new PossibleChain(chain.color, [.. chain.coordinates]) { to_move = from.coordinates, move_direction = cell.coordinates - from.coordinates };
    }
}
