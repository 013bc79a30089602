using System;
using System.Linq;

namespace GameCore.Modules;

/// <summary>With every third hit a garden sends out three gems of its own colour, and begins anew.</summary>
[Serializable]
public sealed class GardenImagineModule : ImagineModule, IAfterCollapse
{
    public const int GardenDurability = 3, FlowersInGarden = 3;

    public override AttributeType Type => AttributeType.Garden;
    public int ExecutionOrder => 19;

    // The special text is what a garden is refilled to.
    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        foreach (var garden in table.CellsWith(Type).Select(cell => cell.attribute_group.GetAttribute(Type)))
            garden.SpecialInt = garden.durability = GardenDurability;
    }

    public void AfterCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        for (var left = FlowersInGarden * collapse.Of(Type, ReactionType.Refill).Count; left > 0; left--)
            CreateGardenGem(collapse);
    }

    public void CreateGardenGem(CollapseResult collapse) => Landings.Put(
        new Attribute(AttributeType.PureColor, PureGemColors.Garden), Landings.Find(table, collapse, isModest: true), collapse, GardenModule.GardenKey);
}
