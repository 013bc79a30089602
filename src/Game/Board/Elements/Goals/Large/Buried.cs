using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore.Modules;

/// <summary>A large object under target tiles, twice as long as wide. In play only its anchor holds an element.</summary>
public abstract class Buried(AttributeType type) : Footprint
{
    public Point BottomLeft => BottomLeftPoint;
    public bool IsVerical => Columns < Rows;
    public bool HasValidSize => IsOblong && Points.Count <= 32 && Math.Max(Rows, Columns) == 2 * Math.Min(Rows, Columns);

    /// <summary>Its size against that of its picture, which covers three cells by six.</summary>
    public float ScaleFactor => Points.Count switch
    {
        2 => 0.333f,
        8 => 0.666f,
        18 => 1,
        32 => 1.333f,
        _ => throw new InvalidOperationException("Неверная размерность"),
    };

    public bool CheckExist(TableCarcase table) => ElementOn(table, type) != null;

    /// <summary>Whether its last tile has gone.</summary>
    public bool CheckComplete(TableCarcase table) => !Points.Exists(point => table[point].attribute_group.HasAttribute(AttributeType.Target));

    public static List<T> Find<T>(TableCarcase layout, AttributeType type) where T : Buried, new() => Find<T>(layout, type, element => element.SpecialInt);

    public static string FindFault<T>(TableCarcase layout, AttributeType type) where T : Buried, new() =>
        FindFault(Find<T>(layout, type), type, one => one.HasValidSize, "1 by 2, 2 by 4, 3 by 6 or 4 by 8");

    /// <summary>Leaves one element on the anchor in place of one on each cell.</summary>
    public Attribute Bury(TableCarcase table)
    {
        RemoveFrom(table, type);
        var element = new Attribute(type) { SpecialInt = Id };
        table[BottomLeft].attribute_group.AddAttribute(element);
        return element;
    }

    /// <summary>Takes it off the board, with the gems that lie loose on it, once its last tile has gone.</summary>
    /// <returns>Whether that was now.</returns>
    public bool Uncover(TableCarcase table, CollapseResult collapse, Action<CollapseBehaviour> gemTaken = null)
    {
        if (!CheckExist(table) || !CheckComplete(table))
            return false;

        Take(BottomLeft, type);
        var gone = collapse.Of(AttributeType.PureColor).ConvertAll(gem => gem.coordinates);
        foreach (var point in Points.Except(gone))
        {
            var stack = table[point].attribute_group;
            if (!stack.Movable || !stack.HasAttribute(AttributeType.PureColor))
                continue;
            var gem = Take(point, AttributeType.PureColor);
            gemTaken?.Invoke(gem);
            foreach (var rider in AttributeGroup.GemRiders.Where(stack.HasAttribute))
                Take(point, rider);
        }
        return true;

        CollapseBehaviour Take(Point point, AttributeType kind)
        {
            collapse.behaviours.Add(new CollapseBehaviour(point, table[point].attribute_group.ForcePerformAttribute(kind)));
            return collapse.behaviours[^1];
        }
    }
}
