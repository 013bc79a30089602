using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore;

/// <summary>One cell of the logic board. Levels store its place and its stack.</summary>
[Serializable]
public sealed class ImagineCell
{
    public Point coordinates;
    public AttributeGroup attribute_group;

    [NonSerialized] ImagineCell[] neighbours;

    /// <summary>Taken into a chain by the match search that runs.</summary>
    [NonSerialized, NotStored] public bool marked;

    public ImagineCell() => attribute_group = new AttributeGroup();

    public ImagineCell(ImagineCell to_copy) : this(to_copy.coordinates, to_copy.attribute_group.Copy()) { }

    public ImagineCell(Point coordinates) : this(coordinates, new AttributeGroup()) { }

    public ImagineCell(int x, int y) : this(new Point(x, y)) { }

    public ImagineCell(Point coordinates, Attribute[] attributes) : this(coordinates) => attribute_group.AddAttribute(attributes);

    public ImagineCell(int x, int y, Attribute[] attributes) : this(new Point(x, y), attributes) { }

    /// <summary>Keeps that very stack.</summary>
    public ImagineCell(Point coordinates, AttributeGroup group)
    {
        this.coordinates = coordinates;
        attribute_group = group;
    }

    // ---- neighbours: null at the board's edge

    public ImagineCell Up { get => GetNeigbour(Direction.Up); set => SetNeighbour(Direction.Up, value); }
    public ImagineCell Down { get => GetNeigbour(Direction.Down); set => SetNeighbour(Direction.Down, value); }
    public ImagineCell Left { get => GetNeigbour(Direction.Left); set => SetNeighbour(Direction.Left, value); }
    public ImagineCell Right { get => GetNeigbour(Direction.Right); set => SetNeighbour(Direction.Right, value); }

    public ImagineCell GetNeigbour(Direction dir) => neighbours?[(int)dir];

    /// <summary>Those that exist, in the order up, down, right, left, which decides results.</summary>
    public IEnumerable<ImagineCell> Neighbours => NeighbourOrder.Select(GetNeigbour).Where(neighbour => neighbour != null);

    internal static readonly Direction[] NeighbourOrder = [Direction.Up, Direction.Down, Direction.Right, Direction.Left];

    public bool IsNeighbour(ImagineCell cell) => Neighbours.Any(neighbour => neighbour.coordinates == cell.coordinates);

    internal void SetNeighbour(Direction dir, ImagineCell cell) => (neighbours ??= new ImagineCell[4])[(int)dir] = cell;

    public PointedAttribute GetPointedAttribute(AttributeType type) => new(coordinates, attribute_group.GetAttribute(type));

    public override string ToString() =>
        $"Cell = {coordinates}" + string.Concat(attribute_group.attributes.Select(attribute => $" Attribute = {attribute.type}"));
}
