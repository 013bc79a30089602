/*
 * After a collapse that destroyed baskets, changes the table around each of them and adds what it
 * put there to the collapse's behaviours. InitLogic must run first, as it fetches the gem weights
 * and the kinds that ivy avoids. Everything put down carries the tip by which BasketWithYarnModule
 * finds it.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore.Modules;

/// <summary>A basket that bursts spills ivy on its cell and the four beside it; in its place lies a gem, overgrown.</summary>
[Serializable]
public sealed class BasketWithYarnImagineModule : ImagineModule, IAfterCollapse
{
    /// <summary>
    /// The default point is no step at all, so the basket's own cell comes first.
    /// </summary>
    static readonly Point[] spill = [default, Point.Down, Point.Up, Point.Right, Point.Left];

    /// <summary>What the gem is drawn from.</summary>
    public List<AttributeWeight> weigthGroup = [];

    /// <summary>The kinds that keep ivy out of their cell.</summary>
    public AttributeType[] ignorAttributes = [];

    public override AttributeType Type => AttributeType.BasketWithYarn;
    public int ExecutionOrder => (int)Type;

    public override IEnumerable<AttributeType> Brings(TableCarcase layout) => [AttributeType.Ivy];

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        weigthGroup = table.PureColorSModule.generation_rule.weigth_group;
        ignorAttributes = KindsAvoidedBy(AttributeType.Ivy);
    }

    public void AfterCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        var baskets = collapse.Of(Type, ReactionType.Destroy);
        if (baskets.Count == 0)
            return;
        // Drawn once for the collapse: all baskets that burst together leave the same kind of gem,
        // each a Fresh one.
        var gem = WeigthUtility.SelectItemFromWeightGroup(weigthGroup).attribute;
        foreach (var middle in baskets.Select(basket => basket.coordinates))
            foreach (var point in spill.Select(step => middle + step).Where(table.PointInArray))
            {
                var stack = table[point].attribute_group;
                // Skips the whole cell, so even the basket's own cell gets no gem here.
                if (stack.HasAttributes(ignorAttributes))
                    continue;
                // Only the basket's own cell gets a gem, and only if nothing else fills it and no
                // upper ivy is there yet.
                if (point == middle && stack.IsEmpty && !stack.HasAttribute(AttributeType.IvyUpper))
                {
                    CreatedAttr(gem.Fresh(), point, collapse);
                    CreatedAttr(new Attribute(AttributeType.IvyUpper), point, collapse);
                }
                // Baskets close together reach the same cells; this check keeps a cell from
                // getting a second ivy.
                if (!stack.HasAttribute(AttributeType.Ivy))
                    CreatedAttr(new Attribute(AttributeType.Ivy), point, collapse);
            }
    }

    void CreatedAttr(Attribute element, Point point, CollapseResult collapse) =>
        collapse.behaviours.Add(table.Put(point, element, BasketWithYarnModule.Key));
}
