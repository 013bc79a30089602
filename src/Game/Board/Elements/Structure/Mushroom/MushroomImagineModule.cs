using System;

namespace GameCore.Modules;

/// <summary>Mushrooms stay until all of them are down to their last level; then they burst together.</summary>
[Serializable]
public sealed class MushroomImagineModule : ImagineModule, IAfterCollapse
{
    public override AttributeType Type => AttributeType.Mushroom;
    public int ExecutionOrder => (int)Type;

    public void AfterCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        var cells = table.CellsWith(Type);
        if (cells.TrueForAll(cell => cell.attribute_group.GetAttribute(Type).durability <= 1))
            foreach (var cell in cells)
                collapse.behaviours.Add(new CollapseBehaviour(cell.coordinates, cell.attribute_group.ForcePerformAttribute(Type)));
    }
}
