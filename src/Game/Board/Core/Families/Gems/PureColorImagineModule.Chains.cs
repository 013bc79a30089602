using System;
using System.Collections.Generic;

namespace GameCore.Modules;

/// <summary>The match search: lines of three or more, joined where they cross.</summary>
partial class PureColorImagineModule
{
    // Every public question looks at the board anew; the searches behind them share one look.
    int At(Point point)
    {
        gems.Read();
        return gems.PlaceOf(point);
    }

    /// <summary>Every chain on the board: columns from the right, each from the bottom.</summary>
    public List<CollapseChain> FindAllChines()
    {
        var chains = new List<CollapseChain>();
        FindAllChines(chains);
        return chains;
    }

    internal void FindAllChines(List<CollapseChain> chains)
    {
        ClearMarks();
        gems.Read();
        // Only the cell where a search begins must be unmarked, so chains can share points.
        for (var i = table.listed_table.Count - 1; i >= 0; i--)
        {
            var cell = table.listed_table[i];
            var place = gems.PlaceOf(cell.coordinates);
            if (cell.marked || !gems.HasAnyLine(place))
                continue;
            var found = BuildLargerChain(place);
            var chain = BuildBiggerChain(found);
            if (chain != found)
                table.Records.Recycle(found);
            foreach (var point in chain.coordinates)
                table[point].marked = true;
            chains.Add(chain);
        }
    }

    public void ClearMarks()
    {
        foreach (var cell in table.listed_table)
            cell.marked = false;
    }

    public bool Collapsable() => HasChains();

    public bool HasChains()
    {
        gems.Read();
        return HasChainsNow();
    }

    bool HasChainsNow()
    {
        foreach (var cell in table.listed_table)
            if (gems.HasAnyLine(gems.PlaceOf(cell.coordinates)))
                return true;
        return false;
    }

    public bool SwapAllowed(ImagineCell cell1, ImagineCell cell2)
    {
        gems.Read();
        return Matches(cell1) || Matches(cell2);
    }

    bool Matches(ImagineCell cell) => cell.attribute_group.HasOpenColorAttribute() && gems.HasAnyLine(gems.PlaceOf(cell.coordinates));

    // ---- lines

    public bool HasAnyChain(Point point) => gems.HasAnyLine(At(point));

    public bool HasLineChain(Point point, Direction dir1, Direction dir2) => gems.HasLine(At(point), gems.StepOf(dir1), gems.StepOf(dir2));

    public bool HasLineChain(Point point, ChainType type) => gems.HasLine(At(point), type);

    public bool HasHorizontalChain(Point point) => HasLineChain(point, ChainType.Horizontal);

    public bool HasVerticalChain(Point point, bool breakTween) => HasLineChain(point, ChainType.Vertical);

    public CollapseChain GetLineChain(Point point, Direction dir1, Direction dir2, bool breakTween)
    {
        var chain = table.Records.Chain(Library.ChainTypeByDirection(dir1, dir2), table[point].attribute_group.color);
        gems.AddLine(chain.coordinates, At(point), gems.StepOf(dir1), gems.StepOf(dir2), breakTween);
        return chain;
    }

    public CollapseChain GetLineChain(Point point, ChainType type, bool breakTween) => type == ChainType.Horizontal
        ? GetLineChain(point, Direction.Left, Direction.Right, breakTween)
        : GetLineChain(point, Direction.Up, Direction.Down, breakTween);

    public CollapseChain GetHorizontalChain(Point point, bool breakTween) => GetLineChain(point, ChainType.Horizontal, breakTween);

    public CollapseChain GetVerticalChain(Point point, bool breakTween) => GetLineChain(point, ChainType.Vertical, breakTween);

    /// <summary>Whether the neighbour in that direction goes on with the cell's line.</summary>
    public bool FitNeighbour(ImagineCell cell, Direction dir, bool breakTween) =>
        gems.FitNeighbour(At(cell.coordinates), gems.StepOf(dir), breakTween);

    // ---- crossings

    public bool HasTChain(Point point) => HasCrossing(At(point));

    /// <summary>The lines that cross in the line through the point; there must be one.</summary>
    public CollapseChain GetTChain(Point point, bool breakTween) => BuildCrossing(At(point), breakTween);

    public CollapseChain GetLargerChain(Point point) => BuildLargerChain(At(point));

    /// <summary>Builds the chain again, now also of gems that are still on their way. Their animations come to their end.</summary>
    public void TryCreateBiggerChain(CollapseChain oldChain, out CollapseChain newChain)
    {
        gems.Read();
        newChain = BuildBiggerChain(oldChain);
    }

    /// <summary>The line that others may cross: a horizontal one goes first.</summary>
    bool TryFindBase(int place, out ChainType type)
    {
        type = ChainType.Horizontal;
        if (gems.HasLine(place, type))
            return true;
        type = ChainType.Vertical;
        return gems.HasLine(place, type);
    }

    bool HasCrossing(int place)
    {
        if (!TryFindBase(place, out var type))
            return false;
        line.Clear();
        gems.AddLine(line, place, type, false);
        foreach (var point in line)
            if (gems.HasLine(gems.PlaceOf(point), Library.InverseDirection(type)))
                return true;
        return false;
    }

    CollapseChain BuildCrossing(int place, bool breakTween)
    {
        TryFindBase(place, out var type);
        var chain = BuildLine(place, type, breakTween);
        var baseLength = chain.Length;
        for (var i = 0; i < baseLength; i++)
        {
            var crossing = gems.PlaceOf(chain.coordinates[i]);
            if (!gems.HasLine(crossing, Library.InverseDirection(type)))
                continue;
            gems.AddLine(chain.coordinates, crossing, Library.InverseDirection(type), breakTween);
            chain.type = ChainType.TType;
        }
        return chain;
    }

    CollapseChain BuildLine(int place, ChainType type, bool breakTween)
    {
        var chain = table.Records.Chain(type, gems.ColorAt(place));
        gems.AddLine(chain.coordinates, place, type, breakTween);
        return chain;
    }

    CollapseChain BuildLargerChain(int place)
    {
        if (HasCrossing(place))
            return BuildCrossing(place, false);
        if (gems.HasLine(place, ChainType.Vertical))
            return BuildLine(place, ChainType.Vertical, false);
        return gems.HasLine(place, ChainType.Horizontal) ? BuildLine(place, ChainType.Horizontal, false) : null;
    }

    CollapseChain BuildBiggerChain(CollapseChain chain)
    {
        var start = gems.PlaceOf(chain.coordinates[0]);
        if (chain.type == ChainType.TType)
            return HasCrossing(start) ? BuildCrossing(start, true) : chain;
        return chain.type is ChainType.Vertical or ChainType.Horizontal && gems.HasLine(start, chain.type)
            ? BuildLine(start, chain.type, true)
            : chain;
    }
}
