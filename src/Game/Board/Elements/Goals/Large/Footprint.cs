using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace GameCore.Modules;

/// <summary>The cells of one large object. In a layout each of them holds an element of its kind, with the object's number.</summary>
public class Footprint
{
    public int Id;

    /// <summary>Beginning with the upper left one.</summary>
    public List<Point> Points = [];

    /// <summary>Its element keeps the object's state, and its view draws the whole.</summary>
    public virtual Point Anchor => BottomLeftPoint;

    public Point BottomLeftPoint => Points.FindLast(point => point.x >= Points[0].x && point.y <= Points[0].y);

    public int Rows => Points.Max(point => point.x) - Points.Min(point => point.x) + 1;
    public int Columns => Points.Max(point => point.y) - Points.Min(point => point.y) + 1;
    public bool IsOblong => Rows * Columns == Points.Count;

    /// <summary>From the anchor to the middle, in cells.</summary>
    public Vector3 Middle => Points.Aggregate(Vector3.Zero, (sum, point) => sum + (point - Anchor).ToVector3()) / Points.Count;

    public void AddPoint(Point point) => Points.Add(point);

    public void AddPoints(IEnumerable<Point> points) => Points.AddRange(points);

    public bool PointIsNeighbor(Point point) => Points.Exists(own => Math.Abs(own.x - point.x) + Math.Abs(own.y - point.y) == 1);

    public bool IsTouchedBy(List<CollapseBehaviour> behaviours) => behaviours.Exists(behaviour => Points.Contains(behaviour.coordinates));

    /// <summary>The element of the kind on the anchor, or null.</summary>
    public Attribute ElementOn(TableCarcase table, AttributeType type) => table[Anchor].attribute_group.GetAttribute(type);

    public void RemoveFrom(TableCarcase table, AttributeType type)
    {
        foreach (var point in Points)
            table[point].attribute_group.RemoveAttribute(type);
    }

    /// <summary>Takes one point from the anchor's element, and notes that in the collapse.</summary>
    /// <returns>Whether any is left.</returns>
    public bool Wear(TableCarcase table, AttributeType type, CollapseResult collapse)
    {
        var element = ElementOn(table, type);
        var holds = --element.durability > 0;
        collapse.behaviours.Add(new CollapseBehaviour(Anchor, element.Copy(), holds ? ReactionType.Decrease : ReactionType.Destroy));
        return holds;
    }

    /// <summary>The objects of a kind, in the order of their first cells.</summary>
    public static List<T> Find<T>(TableCarcase layout, AttributeType type, Func<Attribute, int> id) where T : Footprint, new() =>
    [
        .. layout.CellsWith(type).GroupBy(cell => id(cell.attribute_group.GetAttribute(type)), cell => cell.coordinates)
            .Select(cells => new T { Id = cells.Key, Points = [.. cells] }),
    ];

    /// <summary>Names the first object that is no oblong of a size that fits; null when there is none.</summary>
    /// <param name="sizes">Those that fit, in words.</param>
    public static string FindFault<T>(List<T> objects, AttributeType type, Predicate<T> fits, string sizes) where T : Footprint =>
        objects.Find(one => !one.IsOblong || !fits(one)) is { } wrong
            ? $"{type} {wrong.Id} at {wrong.Points[0]} has {wrong.Points.Count} cells in {wrong.Rows} rows and {wrong.Columns} columns; it must be {sizes}."
            : null;

    /// <summary>The same for a kind that takes two cells by two.</summary>
    public static string FindNoSquare<T>(List<T> objects, AttributeType type) where T : Footprint =>
        FindFault(objects, type, one => one is { Rows: 2, Columns: 2 }, "2 by 2");
}
