using System;
using System.Linq;

namespace GameCore.Modules;

/// <summary>A sunflower opens with every hit, and in bloom it is in nobody's way. Half open, it closes when a move leaves it alone.</summary>
[Serializable]
public sealed class SunflowerImagineModule : ImagineModule, IAfterCollapse
{
    public const int InBloom = 1, HalfOpen = 2;

    public override AttributeType Type => AttributeType.Sunflower;
    public int ExecutionOrder => (int)Type;

    public void AfterCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        if (starters.Length == 0 || starters.Any(starter => starter.HasBoosterStarterExceptRoller()))
            return;
        var touched = collapse.Of(Type).ConvertAll(hit => hit.coordinates);
        foreach (var cell in table.CellsWith(Type))
        {
            var flower = cell.attribute_group.GetAttribute(Type);
            if (flower.durability == InBloom)
                flower.Params.fit_slot = flower.Params.block_drop = flower.Params.block_player_drag = flower.Params.block_collapse = false;
            else if (flower.durability == HalfOpen && !touched.Contains(cell.coordinates))
                collapse.behaviours.AddRange(table.Perform(InteractionType.Special, cell.coordinates));
        }
    }
}
