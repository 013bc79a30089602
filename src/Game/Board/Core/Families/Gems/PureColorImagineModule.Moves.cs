using System.Collections.Generic;

namespace GameCore.Modules;

/// <summary>The moves of gems that make a chain.</summary>
partial class PureColorImagineModule
{
    static readonly Direction[] moveDirections = [Direction.Down, Direction.Up, Direction.Right, Direction.Left];

    public IReadOnlyList<PossibleChain> GetPossibleMoves()
    {
        var moves = new List<PossibleChain>();
        var secondChains = new Dictionary<(ImagineCell, ImagineCell), PossibleChain>();
        foreach (var cell in table.listed_table)
        {
            if (!CanMatch(cell))
                continue;
            foreach (var direction in moveDirections)
            {
                if (cell.GetNeigbour(direction) is not { attribute_group.Movable: true } other)
                    continue;
                PossibleChain move;
                if (direction is Direction.Up or Direction.Left && CanMatch(other))
                {
                    // That neighbour came earlier and has tried this swap. What it also made here was kept for this cell's turn.
                    move = secondChains.GetValueOrDefault((other, cell));
                }
                else
                {
                    (move, var second) = ChainsOfSwap(cell, other);
                    if (second != null)
                        secondChains.Add((cell, other), second);
                }
                if (move != null && !moves.Exists(move.Similar))
                    moves.Add(move);
            }
        }
        return moves;
    }

    static bool CanMatch(ImagineCell cell) => cell.attribute_group is { Movable: true, HasOpenColor: true };

    /// <summary>Finds the chain that a swap would make at the piece's own cell or, failing that, at the other.</summary>
    public bool MoveCreatesChine(Point relocatable, Direction dir, out PossibleChain possible)
    {
        var cell = table[relocatable];
        possible = cell.GetNeigbour(dir) is { attribute_group.Movable: true } other ? ChainsOfSwap(cell, other).First : null;
        return possible != null;
    }

    /// <summary>The chains that a swap would make: the first at the piece's own cell, if there is one.</summary>
    (PossibleChain First, PossibleChain Second) ChainsOfSwap(ImagineCell cell, ImagineCell other)
    {
        TableCarcase.SwapColorAttributes(cell, other);
        var (here, there) = (MoveInto(cell, other), MoveInto(other, cell));
        TableCarcase.SwapColorAttributes(cell, other);
        return here == null ? (there, null) : (here, there);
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
