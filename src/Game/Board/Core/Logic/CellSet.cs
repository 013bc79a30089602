namespace GameCore;

/// <summary>A set of cells that is emptied at once and never makes garbage.</summary>
sealed class CellSet
{
    readonly TableCarcase table;

    // A cell that holds the current number is in the set.
    readonly int[] numbers;
    int current = 1;

    public CellSet(TableCarcase table)
    {
        this.table = table;
        numbers = new int[table.listed_table.Count];
    }

    public void Clear() => current++;

    public bool Contains(Point point) => numbers[table.PointToId(point)] == current;

    /// <returns>False when it was in already.</returns>
    public bool Add(Point point)
    {
        ref var number = ref numbers[table.PointToId(point)];
        if (number == current)
            return false;
        number = current;
        return true;
    }
}
