namespace GameCore;

/// <summary>One move of a cell's content within a fall step.</summary>
public sealed class Transaction
{
    /// <summary>For an entry from outside: one row above the entry cell.</summary>
    public Point start;

    public Point end;

    /// <summary>The rows descended; for an entry, its number among those of its cell in this step; for a teleport, 1.</summary>
    public int distance;

    public Tag tag;

    public enum Tag
    {
        Simple = 0,
        Outside = 1,
        Teleport = 2,
    }

    public Transaction(Point start, Point end, int distance, Tag tag)
    {
        this.start = start;
        this.end = end;
        this.distance = distance;
        this.tag = tag;
    }

    public static Transaction BuildSimpleTransaction(Point start, Point end) => new(start, end, end.x - start.x, Tag.Simple);

    public static Transaction BuildOutsideTransaction(Point start, int length) => new(start + Point.Up, start, length, Tag.Outside);

    public bool IsOutside => tag == Tag.Outside;

    public Transaction Copy() => new(start, end, distance, tag);
}
