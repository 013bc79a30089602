using System.Collections.Generic;

namespace GameCore;

/// <summary>The gem colours of a board at one moment, laid out so that lines are found fast.</summary>
/// <remarks>
/// Cells are named by their place in a field with a closed border: down is one more, right is <see cref="stride"/> more.
/// No line runs over a closed cell, so none needs to ask for the board's edge.
/// </remarks>
sealed class GemField
{
    const sbyte Closed = -1;

    readonly ImagineTable table;
    readonly int rows;
    readonly int stride;
    readonly sbyte[] colors;
    readonly bool[] busy;
    readonly StackTraits[] traits;

    public GemField(ImagineTable table)
    {
        this.table = table;
        rows = table.size.y;
        stride = rows + 1;
        var length = (table.size.x + 2) * stride + 1;
        colors = new sbyte[length];
        busy = new bool[length];
        traits = new StackTraits[length];
        System.Array.Fill(colors, Closed);
    }

    /// <summary>Takes the board as it is now.</summary>
    public void Read()
    {
        var cells = table.listed_table;
        var isAnyBusy = table.IsAnyBusy;
        for (int i = 0, place = stride + 1, row = 0; i < cells.Count; i++, place++)
        {
            traits[place] = cells[i].attribute_group.Judge(out colors[place]);
            busy[place] = isAnyBusy && !table.IsCollapseAvailable(cells[i].coordinates, false);
            if (++row < rows)
                continue;
            row = 0;
            place++;
        }
    }

    public int PlaceOf(Point point) => (point.y + 1) * stride + point.x + 1;

    public Point PointAt(int place) => new(place % stride - 1, place / stride - 1);

    public PureGemColors ColorAt(int place) => (PureGemColors)colors[place];

    public bool IsMovable(int place) => (traits[place] & StackTraits.Movable) != 0;

    /// <summary>Whether the cell can stand in a chain.</summary>
    public bool IsOpen(int place) => colors[place] != Closed;

    public int StepOf(Direction direction) => direction switch
    {
        Direction.Up => -1,
        Direction.Right => stride,
        Direction.Down => 1,
        _ => -stride,
    };

    // ---- lines

    /// <summary>Whether the neighbour goes on with the cell's line. A busy one does only when its animations may be brought to their end.</summary>
    public bool FitNeighbour(int cell, int step, bool breakTween)
    {
        var neighbour = cell + step;
        return colors[neighbour] == colors[cell] && colors[cell] != Closed && (!busy[neighbour] || breakTween && Free(neighbour));
    }

    bool Free(int place)
    {
        busy[place] = !table.IsCollapseAvailable(PointAt(place), true);
        return !busy[place];
    }

    /// <summary>Whether three or more stand in line through the cell.</summary>
    public bool HasLine(int cell, int back, int forth)
    {
        if (busy[cell])
            return false;
        var count = 1;
        for (var at = cell; FitNeighbour(at, back, false); at += back)
            count++;
        for (var at = cell; FitNeighbour(at, forth, false); at += forth)
            count++;
        return count > 2;
    }

    public bool HasLine(int cell, ChainType type) => HasLine(cell, -StepAlong(type), StepAlong(type));

    public bool HasAnyLine(int cell) => HasLine(cell, ChainType.Vertical) || HasLine(cell, ChainType.Horizontal);

    /// <summary>Adds the line's points from its far end in the first direction on, where the list hasn't got them.</summary>
    public void AddLine(List<Point> points, int cell, int back, int forth, bool breakTween)
    {
        while (FitNeighbour(cell, back, breakTween))
            cell += back;
        Add(points, PointAt(cell));
        while (FitNeighbour(cell, forth, breakTween))
            Add(points, PointAt(cell += forth));
    }

    public void AddLine(List<Point> points, int cell, ChainType type, bool breakTween) =>
        AddLine(points, cell, -StepAlong(type), StepAlong(type), breakTween);

    int StepAlong(ChainType type) => type == ChainType.Horizontal ? stride : 1;

    static void Add(List<Point> points, Point point)
    {
        if (!points.Contains(point))
            points.Add(point);
    }

    // ---- trying out swaps

    /// <summary>Exchanges the gems of two cells; doing it again undoes it.</summary>
    public void Swap(int first, int second)
    {
        if ((traits[first] & traits[second] & StackTraits.ColorMoves) != 0)
        {
            (colors[first], colors[second]) = (colors[second], colors[first]);
            return;
        }
        // Something that stays behind has a say in the colour: only the stacks themselves know.
        var (one, other) = (table[PointAt(first)], table[PointAt(second)]);
        TableCarcase.SwapColorAttributes(one, other);
        traits[first] = one.attribute_group.Judge(out colors[first]);
        traits[second] = other.attribute_group.Judge(out colors[second]);
    }
}
