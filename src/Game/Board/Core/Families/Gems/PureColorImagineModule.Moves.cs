using System.Collections.Generic;

namespace GameCore.Modules;

/// <summary>The moves of gems that make a chain.</summary>
partial class PureColorImagineModule
{
    static readonly Direction[] moveDirections = [Direction.Down, Direction.Up, Direction.Right, Direction.Left];

    public IReadOnlyList<PossibleChain> GetPossibleMoves()
    {
        foundMoves.Clear();
        gems.Read();
        foreach (var cell in table.listed_table)
        {
            var place = gems.PlaceOf(cell.coordinates);
            if (!gems.IsMovable(place) || !gems.IsOpen(place))
                continue;
            foreach (var direction in moveDirections)
                if (TryMove(place, direction, out var move))
                    AddUnlessKnown(move);
        }
        return foundMoves;
    }

    void AddUnlessKnown(PossibleChain move)
    {
        foreach (var known in foundMoves)
            if (known.Similar(move))
            {
                table.Records.Recycle(move);
                return;
            }
        foundMoves.Add(move);
    }

    /// <summary>Finds the chain that dragging the piece would make, at either end of the way.</summary>
    public bool MoveCreatesChine(Point relocatable, Direction dir, out PossibleChain possible) => TryMove(At(relocatable), dir, out possible);

    bool TryMove(int place, Direction direction, out PossibleChain possible)
    {
        possible = null;
        var other = place + gems.StepOf(direction);
        if (!gems.IsMovable(other))
            return false;

        gems.Swap(place, other);
        if (gems.HasAnyLine(place))
            possible = Describe(place, other, Library.InverseDirection(direction));
        else if (gems.HasAnyLine(other))
            possible = Describe(other, place, direction);
        gems.Swap(place, other);
        return possible != null;
    }

    PossibleChain Describe(int matching, int dragged, Direction direction)
    {
        var chain = BuildLargerChain(matching);
        var move = table.Records.Move(chain.color, gems.PointAt(dragged), Point.FromDirection(direction));
        move.all_points.AddRange(chain.coordinates);
        table.Records.Recycle(chain);
        return move;
    }
}
