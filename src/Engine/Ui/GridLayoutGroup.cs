using System.Numerics;

namespace Engine;

public enum GridCorner { UpperLeft, UpperRight, LowerLeft, LowerRight }

public enum GridConstraint { Flexible, FixedColumnCount, FixedRowCount }

/// <summary>Places children in equal cells, line after line.</summary>
public class GridLayoutGroup : LayoutGroup
{
    [Stored] Vector2 cellSize = new(100, 100);
    [Stored] Vector2 spacing;
    [Stored] GridCorner startCorner;
    [Stored] Axis startAxis;
    [Stored] GridConstraint constraint;
    [Stored] int constraintCount = 2;

    public Vector2 CellSize
    {
        get => cellSize;
        set => Change(ref cellSize, value);
    }

    public Vector2 Spacing
    {
        get => spacing;
        set => Change(ref spacing, value);
    }

    /// <summary>Where the first child goes.</summary>
    public GridCorner StartCorner
    {
        get => startCorner;
        set => Change(ref startCorner, value);
    }

    /// <summary>Whether lines are rows or columns.</summary>
    public Axis StartAxis
    {
        get => startAxis;
        set => Change(ref startAxis, value);
    }

    public GridConstraint Constraint
    {
        get => constraint;
        set => Change(ref constraint, value);
    }

    public int ConstraintCount
    {
        get => constraintCount;
        set => Change(ref constraintCount, Math.Max(value, 1));
    }

    protected override LayoutSize MeasureChildren(Axis axis)
    {
        var count = Children.Count;
        var (columns, rows) = CountCells();
        var isFlexible = constraint == GridConstraint.Flexible;
        if (axis == Axis.Horizontal)
        {
            // A flexible one would like to be about square.
            var (fewest, best) = isFlexible ? (1, (int)MathF.Ceiling(MathF.Sqrt(count))) : (columns, columns);
            return new(Padding.Along(axis) + Needed(fewest).X, Padding.Along(axis) + Needed(best).X);
        }
        var height = Padding.Along(axis) + Needed(isFlexible ? Lines(count, columns) : rows).Y;
        return new(height, height);
    }

    protected override void ArrangeChildren(Axis axis)
    {
        if (axis == Axis.Horizontal)
        {
            foreach (var child in Children)
            {
                child.SetAnchors(Vector2.UnitY, Vector2.UnitY);
                child.SizeDelta = cellSize;
            }
            return;
        }
        var count = Children.Count;
        if (count == 0)
            return;
        var (columns, rows) = CountCells();
        var isRowWise = startAxis == Axis.Horizontal;
        var (usedColumns, usedRows) = isRowWise
            ? (Math.Clamp(columns, 1, count), Math.Clamp(rows, 1, Lines(count, columns)))
            : (Math.Clamp(columns, 1, Lines(count, rows)), Math.Clamp(rows, 1, count));
        var perLine = isRowWise ? columns : rows;
        var start = StartOf(usedColumns, usedRows);
        for (var i = 0; i < count; i++)
        {
            if (i % perLine == 0 && count - i < perLine)
                start = StartOfLastLine(usedColumns, usedRows, count - i);
            var (column, row) = isRowWise ? (i % columns, i / columns) : (i / rows, i % rows);
            if (startCorner is GridCorner.UpperRight or GridCorner.LowerRight)
                column = usedColumns - 1 - column;
            if (startCorner is GridCorner.LowerLeft or GridCorner.LowerRight)
                row = usedRows - 1 - row;
            var place = start + (cellSize + spacing) * new Vector2(column, row);
            Children[i].Inset(Axis.Horizontal, place.X, cellSize.X);
            Children[i].Inset(Axis.Vertical, place.Y, cellSize.Y);
        }
    }

    /// <summary>Where cells begin, from the upper left, if the grid holds so many columns and rows.</summary>
    protected Vector2 StartOf(int columns, int rows) => new(StartOffset(Axis.Horizontal, Needed(columns).X), StartOffset(Axis.Vertical, Needed(rows).Y));

    /// <summary>The same for a last line that isn't full; by default it stands below the others.</summary>
    protected virtual Vector2 StartOfLastLine(int columns, int rows, int cells) => StartOf(columns, rows);

    /// <summary>How many columns and rows there is room for, or the setting asks for.</summary>
    (int Columns, int Rows) CountCells() => constraint switch
    {
        GridConstraint.FixedColumnCount => (constraintCount, Lines(Children.Count, constraintCount)),
        GridConstraint.FixedRowCount => (Lines(Children.Count, constraintCount), constraintCount),
        _ => (Fitting(Axis.Horizontal, cellSize.X, spacing.X), Fitting(Axis.Vertical, cellSize.Y, spacing.Y)),
    };

    int Fitting(Axis axis, float cell, float gap)
    {
        if (cell + gap <= 0)
            return int.MaxValue;
        var room = Length(Rectangle, axis) - Padding.Along(axis) + gap + 0.001f;
        return Math.Max(1, (int)(room / (cell + gap)));
    }

    /// <summary>Room for that many cells on each axis.</summary>
    Vector2 Needed(int cells) => cells * (cellSize + spacing) - spacing;

    static int Lines(int cells, int perLine) => Math.Max(1, (int)(((long)cells + perLine - 1) / perLine));
}
