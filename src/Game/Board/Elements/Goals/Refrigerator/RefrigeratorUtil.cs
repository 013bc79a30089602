using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore;

/// <summary>Chooses the gems that a refrigerator freezes.</summary>
public static class RefrigeratorUtil
{
    /// <returns>At most so many cells with a gem of one of the level's colours, by chance.</returns>
    public static List<ImagineCell> CreateTargetList(List<CollapseBehaviour> behaviours, RealTable table, int count, List<ImagineCell> ignorCells)
    {
        var colors = table.imagine.PureColorSModule.generation_rule.WeigthGroup.FindAll(entry => entry.weight > 0);
        var isIgnored = GetIgnoredCells(behaviours);
        var free = table.imagine.listed_table.Except(ignorCells).Where(cell => !isIgnored(cell) && !cell.attribute_group.HasHidden()
            && colors.Exists(color => FireworksUtils.TryGetTargetCell(color.attribute, cell, table, out _)));
        return [.. LinqExtention.Shuffle(free).Take(count)];
    }

    public static Func<ImagineCell, bool> GetIgnoredCells(List<CollapseBehaviour> behaviours) => cell =>
        cell.attribute_group.HasAttribute(AttributeType.Ice) || behaviours?.Exists(hit => hit.coordinates == cell.coordinates) == true;
}
