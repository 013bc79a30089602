using System.Collections.Generic;

namespace GameCore;

/// <summary>Gems of one colour that match.</summary>
public sealed class CollapseChain
{
    public ChainType type;
    public PureGemColors color;

    /// <summary>No point stands twice.</summary>
    public List<Point> coordinates = [];

    Point? powerup_point;

    public CollapseChain() { }

    /// <summary>The copy forgets where a power-up was to stand.</summary>
    public CollapseChain(CollapseChain to_copy)
    {
        type = to_copy.type;
        color = to_copy.color;
        coordinates.AddRange(to_copy.coordinates);
    }

    public int Length => coordinates.Count;

    public Point PowerupPoint
    {
        get => powerup_point ?? MiddlePoint;
        set => powerup_point = value;
    }

    /// <summary>The first crossing, or the middle of a chain without one.</summary>
    public Point MiddlePoint
    {
        get
        {
            foreach (var point in coordinates)
                if (CountNeighbours(point) > 2)
                    return point;
            return coordinates[Length / 2];
        }
    }

    /// <summary>Joins a chain that crosses this one.</summary>
    public void Append(CollapseChain chain)
    {
        foreach (var point in chain.coordinates)
            if (!coordinates.Contains(point))
                coordinates.Add(point);
        if (type != chain.type)
            type = ChainType.TType;
    }

    /// <summary>The ends of the chain's arms.</summary>
    public List<Point> GetCorners() => coordinates.FindAll(IsCorner);

    public bool IsCorner(Point point) => CountNeighbours(point) == 1;

    int CountNeighbours(Point point)
    {
        var count = 0;
        foreach (var other in coordinates)
        {
            var offset = other - point;
            if (offset.x * offset.x + offset.y * offset.y == 1)
                count++;
        }
        return count;
    }
}
