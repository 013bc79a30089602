using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore.Modules;

/// <summary>Roof tiles stay where they are until a slot is free below them at a turn's end: then they come loose, fall, and lock again.</summary>
[Serializable]
public sealed class TileImagineModule : ImagineModule, IWinConditionModule, ITurnFinisher, ITurnEnd, ICollapseExtender
{
    public List<WinCondition> win_conditions = [];

    /// <summary>The loose tiles themselves: their cells change as they fall.</summary>
    [NonSerialized] HashSet<Attribute> tempTiles = [];

    public override AttributeType Type => AttributeType.Tile;
    public int ExecutionOrder => (int)Type;
    public List<WinCondition> WinConditions => win_conditions;
    public List<WinConditionKey> AwailableConditions => [new(Type, 0) { description = "Черепица" }];

    public override void Init(object[] parametres) => tempTiles = [];

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) => CountDestroyed(collapse);

    public float ExecutionTime(CollapseResult collapse) => 0.1f;

    /// <summary>A booster's turn has no collapse at its end, so hammer and torpedo loosen tiles at once.</summary>
    public void ExtendCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        if (starters.Any(starter => (starter.starterType & (StarterType.Hammer | StarterType.Torpedo)) != 0))
            ExtendTurnEndCollapse(collapse);
    }

    public void ExtendTurnEndCollapse(CollapseResult collapse)
    {
        foreach (var lowest in table.CellsWith(Type).Where(cell => HasSlotToFall(cell.Down) && TileIn(cell.Down) == null))
            for (var cell = lowest; cell != null; cell = cell.Up)
                if (TileIn(cell) is { } tile)
                {
                    tile.Params.block_drop = false;
                    tempTiles.Add(tile);
                }
    }

    /// <summary>Whether the cell, or any below it, is empty.</summary>
    public bool HasSlotToFall(ImagineCell cell) => cell != null && (cell.attribute_group.IsEmpty || HasSlotToFall(cell.Down));

    public void ExtendTurnEnd()
    {
        foreach (var cell in table.CellsWith(Type))
            if (cell.Down is not { attribute_group.IsEmpty: true } && tempTiles.Remove(TileIn(cell)))
                TileIn(cell).Params.block_drop = true;
    }

    Attribute TileIn(ImagineCell cell) => cell.attribute_group.GetAttribute(Type);
}
