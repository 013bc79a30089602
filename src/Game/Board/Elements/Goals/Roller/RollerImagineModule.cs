using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore.Modules;

/// <summary>A roller takes gems of its colour, from wherever they are cleared, until it is full of paint. Its view lets it roll then.</summary>
[Serializable]
public sealed class RollerImagineModule : ImagineModule, ICollapseExtender
{
    /// <summary>The gems' own: what a free colour is drawn from.</summary>
    public List<AttributeWeight> weigthGroup;

    public override AttributeType Type => AttributeType.Roller;
    public int ExecutionOrder => (int)Type;

    public float ExecutionTime(CollapseResult collapse) => DestroyTime(collapse);

    public override string FindFault(TableCarcase layout) => layout.CellsWith(Type).Select(cell => cell.GetPointedAttribute(Type))
        .FirstOrDefault(roller => !CanRoll(roller.attribute)) is { } wrong
        ? $"The roller at {wrong.point} needs a side, a gem's colour and a number of gems: \"{wrong.attribute.special}\"."
        : null;

    public override IEnumerable<PureGemColors> Wants(TableCarcase layout) => layout.CellsWith(Type)
        .Select(cell => cell.attribute_group.GetAttribute(Type)).Where(roller => roller.SpecialRoller.IsColored).Select(roller => roller.ColorSubtype);

    static bool CanRoll(Attribute roller) =>
        roller is { durability: > 0, ColorSubtype: not PureGemColors.Garden } && Enum.IsDefined((Direction)roller.SpecialRoller.Direction);

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        weigthGroup = table.PureColorSModule.generation_rule.WeigthGroup;
    }

    public void ExtendCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        foreach (var cell in table.CellsWith(Type))
        {
            var roller = cell.attribute_group.GetAttribute(Type);
            var taken = collapse.Of(AttributeType.PureColor)
                .Where(gem => gem.performed_attribute.subtype == roller.subtype && IsFree(gem.tip)).Take(roller.durability).ToList();
            if (taken.Count == 0)
                continue;
            foreach (var gem in taken)
                gem.tip += RollerModule.RollerKey;
            roller.durability -= taken.Count;
            var filled = roller.durability == 0 ? RollerModule.RollerFilledKey : "";
            collapse.behaviours.Add(new CollapseBehaviour(cell.coordinates, roller.Copy(), ReactionType.Decrease, $"{filled}{taken.Count}"));
        }
    }

    static bool IsFree(string tip) =>
        (tip == "" || tip.Contains(RainbowModule.RainbowChainKey) || tip.Contains(RainbowModule.RainbowBangKey)) && !tip.Contains(RollerModule.RollerKey);
}
