using System;
using System.Collections.Generic;

namespace GameCore;

/// <summary>A grid of cells without any rule: the logic board's ground, and the form in which a level stores a layout.</summary>
/// <remarks>Mind the axes: a point's x is its row, but <c>size.x</c> counts the columns.</remarks>
[Serializable]
public class TableCarcase
{
    /// <summary>The weight of this layout among those of its level.</summary>
    public int Probability = 1;

    /// <summary>x: columns, y: rows.</summary>
    public Point size;

    /// <summary>All cells, column by column from the left, each from the top.</summary>
    public List<ImagineCell> listed_table;

    public TableCarcase() { }

    public TableCarcase(List<AttributeGroup> list, Point size)
    {
        this.size = size;
        listed_table = new List<ImagineCell>(size.x * size.y);
        for (var y = 0; y < size.x; y++)
            for (var x = 0; x < size.y; x++)
                listed_table.Add(new ImagineCell(new Point(x, y), list[PointToId(x, y, size)].Fresh()));
        LinkNeighbours();
    }

    /// <summary>Copies the cells and their stacks; the copy's <see cref="Probability"/> is 1.</summary>
    public TableCarcase(TableCarcase to_copy) => SetCarcase(to_copy);

    public void SetCarcase(TableCarcase to_copy)
    {
        size = to_copy.size;
        listed_table = to_copy.listed_table.ConvertAll(cell => new ImagineCell(cell.coordinates, cell.attribute_group.Fresh()));
        LinkNeighbours();
    }

    public ImagineCell this[int x, int y]
    {
        get => listed_table[x + y * size.y];
        set => listed_table[x + y * size.y] = value;
    }

    public ImagineCell this[Point pnt]
    {
        get => this[pnt.x, pnt.y];
        set => this[pnt.x, pnt.y] = value;
    }

    public List<ImagineCell> ListedTable => listed_table;

    /// <summary>The live stacks, in the order of the cells.</summary>
    public List<AttributeGroup> AttributeTable => listed_table.ConvertAll(cell => cell.attribute_group);

    public List<AttributeGroup> CopyAttributeTable() => listed_table.ConvertAll(cell => cell.attribute_group.Copy());

    /// <summary>Gives every cell a copy of its stack in the list.</summary>
    public void Fill(List<AttributeGroup> list)
    {
        for (var i = 0; i < listed_table.Count; i++)
            listed_table[i].attribute_group = list[i].Copy();
    }

    public int PointToId(Point point) => PointToId(point, size);

    public static int PointToId(Point point, Point size) => PointToId(point.x, point.y, size);

    public static int PointToId(int x, int y, Point size) => x + y * size.y;

    public bool PointInArray(Point pnt) => pnt.x >= 0 && pnt.x < size.y && pnt.y >= 0 && pnt.y < size.x;

    /// <summary>The cells that hold an element of the kind, column by column.</summary>
    public List<ImagineCell> CellsWith(AttributeType type) => listed_table.FindAll(cell => cell.attribute_group.HasAttribute(type));

    /// <summary>Counts cells: two elements of the kind on one cell count once.</summary>
    public int CellsWithAttribute(AttributeType type) => CellsWith(type).Count;

    /// <summary>Exchanges what floats on the two cells, as a swap does.</summary>
    public void SwapMovableAttributes(Point p1, Point p2) => SwapMovableAttributes(this[p1], this[p2]);

    public static void SwapMovableAttributes(ImagineCell first, ImagineCell second) =>
        Exchange(first, second, attribute => attribute.Params.floating_attribute);

    /// <summary>Exchanges only what floats and can be dragged.</summary>
    public static void SwapColorAttributes(ImagineCell first, ImagineCell second) =>
        Exchange(first, second, attribute => attribute.Params is { floating_attribute: true, block_player_drag: false });

    static void Exchange(ImagineCell first, ImagineCell second, Func<Attribute, bool> isExchanged)
    {
        var ofFirst = first.attribute_group.RemoveAttributes(isExchanged);
        var ofSecond = second.attribute_group.RemoveAttributes(isExchanged);
        first.attribute_group.AddAttribute(ofSecond);
        second.attribute_group.AddAttribute(ofFirst);
    }

    void LinkNeighbours()
    {
        foreach (var cell in listed_table)
            foreach (var direction in ImagineCell.NeighbourOrder)
            {
                var neighbour = cell.coordinates + Point.FromDirection(direction);
                if (PointInArray(neighbour))
                    cell.SetNeighbour(direction, this[neighbour]);
            }
    }
}
