using System.Collections.Generic;
using System.Linq;

namespace GameCore.Modules;

/// <summary>Where that comes down which hats, gardens and ducks throw: in the place of a gem that no goal asks for.</summary>
static class Landings
{
    /// <param name="isModest">Also takes empty cells, and gems that carry something for an event. After a blast of the whole board all do.</param>
    public static List<ImagineCell> Find(ImagineTable table, CollapseResult collapse, bool isModest = false)
    {
        var wanted = LevelFacts.GoalSubtypes(AttributeType.PureColor);
        var isBlast = collapse.behaviours.Exists(behaviour => behaviour.tip is RainbowModule.RainbowBangKey or BoomBoxModule.BoomboxKey);
        var touched = collapse.behaviours.Where(behaviour => !isBlast || behaviour.reaction == ReactionType.Create)
            .Select(behaviour => behaviour.coordinates).ToHashSet();
        return table.listed_table.FindAll(cell => !touched.Contains(cell.coordinates) && Takes(cell.attribute_group));

        bool Takes(AttributeGroup stack)
        {
            if (stack.GetAttribute(AttributeType.PureColor) is not { } gem)
                return stack.IsFree && (isBlast || isModest);
            // A primer can't do without its gem.
            if (!stack.Movable || wanted.Contains(gem.subtype) || stack.HasAttribute(AttributeType.Primer))
                return false;
            return isBlast || isModest || !stack.HasNested;
        }
    }

    /// <summary>Puts the element on one of these cells, if there is any, and tells the collapse.</summary>
    public static void Put(Attribute element, List<ImagineCell> cells, CollapseResult collapse, string tip)
    {
        if (cells.Random() is not { } cell)
            return;
        Replace(cell, element);
        collapse.behaviours.Add(new CollapseBehaviour(cell.coordinates, element.Copy(), ReactionType.Create, tip));
    }

    public static void Replace(ImagineCell cell, Attribute element)
    {
        cell.attribute_group.RemoveAtOrder(element.data.order);
        cell.attribute_group.AddAttribute(element);
    }
}
