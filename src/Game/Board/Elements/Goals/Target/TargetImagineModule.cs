using System;
using System.Collections.Generic;

namespace GameCore.Modules;

/// <summary>Tiles under the gems, which hide statues and boxes of fireworks. What wears them, their settings say.</summary>
[Serializable]
public sealed class TargetImagineModule : ImagineModule
{
    /// <summary>Levels store it; tiles are no goal.</summary>
    public List<WinCondition> win_conditions = [];

    /// <summary>As they were when the level began.</summary>
    Dictionary<Point, TileNeighbour> m_TileNeighbours = [];

    public override AttributeType Type => AttributeType.Target;

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        m_TileNeighbours = [];
        foreach (var cell in GetAttributeCells())
        {
            var around = m_TileNeighbours[cell.coordinates] = new TileNeighbour();
            foreach (var side in Enum.GetValues<Direction>())
                around.Add(side, cell.GetNeigbour(side)?.attribute_group.GetAttribute(Type)?.durability ?? 0);
        }
    }

    public List<ImagineCell> GetAttributeCells() => table.CellsWith(Type);

    public Dictionary<Point, TileNeighbour> GetTilePoints() => m_TileNeighbours;

    /// <summary>The layers of the tiles beside one; 0 where there is none.</summary>
    [Serializable]
    public sealed class TileNeighbour
    {
        readonly Dictionary<Direction, int> m_Neighbours = [];

        public Dictionary<Direction, int> GetNighbours() => m_Neighbours;

        public void Add(Direction direction, int durability) => m_Neighbours.Add(direction, durability);
    }
}
