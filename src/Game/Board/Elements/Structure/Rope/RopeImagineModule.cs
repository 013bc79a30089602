using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore.Modules;

/// <summary>A rope is a wall that wears: it loses one layer in a collapse in which anything happens on either side of it.</summary>
[Serializable]
public sealed class RopeImagineModule : ImagineModule, ISwapBlocker, ICollapseExtender
{
    public override AttributeType Type => AttributeType.Rope;
    public int ExecutionOrder => (int)Type;

    public List<ImagineCell> GetRopesCells() => table.CellsWith(Type);

    public override string FindFault(TableCarcase layout) =>
        layout.CellsWith(Type).Find(cell => cell.attribute_group.GetAttributes(element => element.type == Type).Length > 1) is { } twice
            ? $"Cell {twice.coordinates} has more than one rope."
            : null;

    /// <summary>Not unless something else is hit with it.</summary>
    public override bool ChangesWhenHit(ImagineCell cell) => Stirs(cell);

    /// <summary>Whether a hammer on the cell wears a rope that hangs between it and the next, on the other's side.</summary>
    public static bool IsWornFrom(ImagineCell hammered) => Stirs(hammered) && hammered.Neighbours.Any(beside =>
        beside.attribute_group.TryGetAttribute(AttributeType.Rope, out var rope) && beside.coordinates + Point.FromDirection(rope.SpecialDirection) == hammered.coordinates);

    /// <summary>Also what stays as it is wears the ropes around it when it is hit.</summary>
    static bool Stirs(ImagineCell cell) => cell.attribute_group.Reacts(InteractionType.Bang, static element => element.type != AttributeType.Rope);

    public bool SwapBlocked(ImagineCell cell1, ImagineCell cell2) => WallImagineModule.StandsBetween(Type, cell1, cell2);

    public float ExecutionTime(CollapseResult collapse) => DestroyTime(collapse);

    public void ExtendCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        foreach (var hammer in starters.Where(starter => starter.special?.Contains(CollapseStarter.Hammer) == true).Take(1))
            ReachAround(table[hammer.point], collapse);

        var stirred = collapse.behaviours.Where(behaviour => behaviour.AttributeType != Type).Select(behaviour => behaviour.coordinates).ToHashSet();
        foreach (var touch in collapse.Of(Type).DistinctBy(touch => touch.coordinates))
            if (stirred.Overlaps([touch.coordinates, touch.coordinates + Point.FromDirection(touch.performed_attribute.SpecialDirection)]))
                Wear(touch);

        var broken = collapse.Of(Type, ReactionType.Destroy);
        table.RemoveBlockers(broken.ConvertAll(rope => rope.coordinates), broken.ConvertAll(rope => rope.performed_attribute.SpecialDirection));
    }

    /// <summary>A hammer splashes nothing, yet it touches the ropes of the cells around.</summary>
    void ReachAround(ImagineCell hammered, CollapseResult collapse)
    {
        if (hammered.attribute_group.HasAttribute(AttributeType.Faller))
            return;
        foreach (var cell in hammered.Neighbours)
            if (cell.attribute_group.TryGetAttribute(Type, out var rope) && !collapse.Of(Type).Exists(touch => touch.coordinates == cell.coordinates))
                collapse.behaviours.Add(new CollapseBehaviour(cell.coordinates, rope.Copy(), ReactionType.Special));
    }

    void Wear(CollapseBehaviour touch)
    {
        var stack = table[touch.coordinates].attribute_group;
        var left = touch.performed_attribute.durability = --stack.GetAttribute(Type).durability;
        touch.reaction = left > 0 ? ReactionType.Decrease : ReactionType.Destroy;
        if (left <= 0)
            stack.RemoveAttribute(Type);
    }
}
