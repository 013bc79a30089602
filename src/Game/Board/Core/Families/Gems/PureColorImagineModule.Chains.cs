using System.Collections.Generic;

namespace GameCore.Modules;

/// <summary>The match search: lines of three or more, joined where they cross.</summary>
partial class PureColorImagineModule
{
    /// <summary>Every chain on the board: columns from the right, each from the bottom.</summary>
    public List<CollapseChain> FindAllChines()
    {
        ClearMarks();
        var chains = new List<CollapseChain>();
        // Only the cell where a search begins must be unmarked, so chains can share points.
        for (var i = table.listed_table.Count - 1; i >= 0; i--)
        {
            var cell = table.listed_table[i];
            if (cell.marked || !HasAnyChain(cell.coordinates))
                continue;
            TryCreateBiggerChain(GetLargerChain(cell.coordinates), out var chain);
            foreach (var point in chain.coordinates)
                table[point].marked = true;
            chains.Add(chain);
        }
        return chains;
    }

    public void ClearMarks()
    {
        foreach (var cell in table.listed_table)
            cell.marked = false;
    }

    public bool Collapsable() => HasChains();

    public bool HasChains() => table.listed_table.Exists(cell => HasAnyChain(cell.coordinates));

    public bool SwapAllowed(ImagineCell cell1, ImagineCell cell2) => Matches(cell1) || Matches(cell2);

    bool Matches(ImagineCell cell) => cell.attribute_group.HasOpenColorAttribute() && HasAnyChain(cell.coordinates);

    // ---- lines

    public bool HasAnyChain(Point point) => HasLineChain(point, ChainType.Vertical) || HasLineChain(point, ChainType.Horizontal);

    /// <summary>Whether three or more stand in line through the cell.</summary>
    public bool HasLineChain(Point point, Direction dir1, Direction dir2)
    {
        var count = 1;
        for (var cell = table[point]; FitNeighbour(cell, dir1, false); cell = cell.GetNeigbour(dir1))
            count++;
        for (var cell = table[point]; FitNeighbour(cell, dir2, false); cell = cell.GetNeigbour(dir2))
            count++;
        return count > 2 && table.IsCollapseAvailable(point, false);
    }

    public bool HasLineChain(Point point, ChainType type) => type == ChainType.Horizontal
        ? HasLineChain(point, Direction.Left, Direction.Right)
        : HasLineChain(point, Direction.Up, Direction.Down);

    public bool HasHorizontalChain(Point point) => HasLineChain(point, ChainType.Horizontal);

    public bool HasVerticalChain(Point point, bool breakTween) => HasLineChain(point, ChainType.Vertical);

    /// <summary>The line through the point, from its far end in the first direction on.</summary>
    public CollapseChain GetLineChain(Point point, Direction dir1, Direction dir2, bool breakTween)
    {
        var cell = table[point];
        var chain = new CollapseChain { type = Library.ChainTypeByDirection(dir1, dir2), color = cell.attribute_group.color };
        while (FitNeighbour(cell, dir1, breakTween))
            cell = cell.GetNeigbour(dir1);
        chain.coordinates.Add(cell.coordinates);
        while (FitNeighbour(cell, dir2, breakTween))
        {
            cell = cell.GetNeigbour(dir2);
            chain.coordinates.Add(cell.coordinates);
        }
        return chain;
    }

    public CollapseChain GetLineChain(Point point, ChainType type, bool breakTween) => type == ChainType.Horizontal
        ? GetLineChain(point, Direction.Left, Direction.Right, breakTween)
        : GetLineChain(point, Direction.Up, Direction.Down, breakTween);

    public CollapseChain GetHorizontalChain(Point point, bool breakTween) => GetLineChain(point, ChainType.Horizontal, breakTween);

    public CollapseChain GetVerticalChain(Point point, bool breakTween) => GetLineChain(point, ChainType.Vertical, breakTween);

    /// <summary>Whether the neighbour goes on with the cell's line. A busy one does only when its animations may be brought to their end.</summary>
    public bool FitNeighbour(ImagineCell cell, Direction dir, bool breakTween) =>
        cell.GetNeigbour(dir) is { } neighbour && neighbour.attribute_group.color == cell.attribute_group.color
        && cell.attribute_group.HasOpenColor && neighbour.attribute_group.HasOpenColor
        && table.IsCollapseAvailable(neighbour.coordinates, breakTween);

    // ---- crossings

    public bool HasTChain(Point point) => BaseLine(point, false) is { } line
        && line.coordinates.Exists(crossing => HasLineChain(crossing, Library.InverseDirection(line.type)));

    /// <summary>The lines that cross in the line through the point; there must be one.</summary>
    public CollapseChain GetTChain(Point point, bool breakTween)
    {
        var chain = BaseLine(point, breakTween);
        var across = Library.InverseDirection(chain.type);
        foreach (var crossing in chain.coordinates.ToArray())
            if (HasLineChain(crossing, across))
                chain.Append(GetLineChain(crossing, across, breakTween));
        return chain;
    }

    /// <summary>The largest shape through the point, or null.</summary>
    public CollapseChain GetLargerChain(Point point) => HasTChain(point) ? GetTChain(point, false) : BaseLine(point, false);

    /// <summary>Builds the chain again, now also of gems that are still on their way. Their animations come to their end.</summary>
    public void TryCreateBiggerChain(CollapseChain oldChain, out CollapseChain newChain)
    {
        var start = oldChain.coordinates[0];
        newChain = oldChain.type switch
        {
            ChainType.TType when HasTChain(start) => GetTChain(start, true),
            ChainType.Vertical or ChainType.Horizontal when HasLineChain(start, oldChain.type) => GetLineChain(start, oldChain.type, true),
            _ => oldChain,
        };
    }

    /// <summary>The line that others may cross, or null: a horizontal one goes first.</summary>
    CollapseChain BaseLine(Point point, bool breakTween)
    {
        if (HasHorizontalChain(point))
            return GetHorizontalChain(point, breakTween);
        return HasLineChain(point, ChainType.Vertical) ? GetVerticalChain(point, breakTween) : null;
    }
}
