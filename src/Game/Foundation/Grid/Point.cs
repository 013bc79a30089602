using System;
using System.Globalization;
using System.Numerics;
using GameCore;

/// <summary>A cell of the board: <see cref="x"/> is the row, counted from the top, <see cref="y"/> the column, counted from the left.</summary>
/// <remarks>Levels store the name of this type and its two fields in this order: never rename or reorder them.</remarks>
[Serializable]
public struct Point : IEquatable<Point>
{
    public int x;
    public int y;

    public Point(int x, int y)
    {
        this.x = x;
        this.y = y;
    }

    /// <summary>Truncates both coordinates toward zero.</summary>
    public Point(Vector2 v2) : this((int)v2.X, (int)v2.Y) { }

    public static Point Up => new(-1, 0);
    public static Point Right => new(0, 1);
    public static Point Down => new(1, 0);
    public static Point Left => new(0, -1);

    /// <summary>The direction of this point taken as the offset to a neighbour.</summary>
    public readonly Direction ToDirection => (x, y) switch
    {
        (0, > 0) => Direction.Right,
        (0, _) => Direction.Left,
        ( < 0, 0) => Direction.Up,
        _ => Direction.Down,
    };

    public static Point FromDirection(Direction dir) => dir switch
    {
        Direction.Up => Up,
        Direction.Right => Right,
        Direction.Down => Down,
        Direction.Left => Left,
        _ => default,
    };

    public void Set(int x, int y) => this = new Point(x, y);

    public void Set(Point to_copy) => this = to_copy;

    public readonly Point Plus(int x, int y) => new(this.x + x, this.y + y);

    /// <summary>Negates this point itself; called on a copy, it leaves the original as it was.</summary>
    public Point Inverse() => this *= -1;

    public readonly Point Reverse() => new(y, x);

    /// <summary>The sign of each coordinate.</summary>
    public readonly Point Magnitude() => new(Math.Sign(x), Math.Sign(y));

    /// <summary>The number of king's moves from the origin.</summary>
    public readonly int MaxAbsLenth() => Math.Max(Math.Abs(x), Math.Abs(y));

    /// <summary>Where the cell lies on screen, in cells: columns go right, rows go down.</summary>
    public readonly Vector3 ToVector3() => new(y, -x, 0);

    public static Point operator +(Point p1, Point p2) => new(p1.x + p2.x, p1.y + p2.y);
    public static Point operator -(Point p1, Point p2) => new(p1.x - p2.x, p1.y - p2.y);
    public static Point operator *(Point p1, int mul) => new(p1.x * mul, p1.y * mul);
    public static bool operator ==(Point p1, Point p2) => p1.x == p2.x && p1.y == p2.y;
    public static bool operator !=(Point p1, Point p2) => !(p1 == p2);

    public readonly bool Equals(Point other) => this == other;
    public override readonly bool Equals(object obj) => obj is Point other && this == other;

    // No two cells of a board share a hash.
    public override readonly int GetHashCode() => x * 1021 + y;

    public override readonly string ToString() => $"[{Serrialize()}]";

    public readonly string Serrialize() => string.Create(CultureInfo.InvariantCulture, $"{x},{y}");

    /// <summary>Reads what <see cref="Serrialize"/> wrote.</summary>
    /// <exception cref="FormatException">The text doesn't begin with two whole numbers parted by a comma.</exception>
    public static Point Parse(string data)
    {
        var parts = data.Split(',');
        if (parts.Length < 2)
            throw new FormatException($"A point is written as \"row,column\", not as \"{data}\".");
        return new Point(int.Parse(parts[0], CultureInfo.InvariantCulture), int.Parse(parts[1], CultureInfo.InvariantCulture));
    }
}
