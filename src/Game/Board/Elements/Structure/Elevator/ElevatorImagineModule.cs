using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore.Modules;

/// <summary>Belts: after every move of the player, all that lies on a ring goes one cell on, also through a teleport.</summary>
[Serializable]
public sealed class ElevatorImagineModule : ImagineModule, ITurnFinisher
{
    static readonly AttributeType[] staying =
    [
        AttributeType.Elevator, AttributeType.Teleport, AttributeType.Wall, AttributeType.Rope, AttributeType.Spawner, AttributeType.Generator,
        AttributeType.FallerCatcher, AttributeType.ButterflySpawner, AttributeType.ButterflyCatcher, AttributeType.Blanket,
    ];

    /// <summary>Where the belt leaves each of its cells.</summary>
    public Dictionary<Point, Direction> ElevatorDircetions = [];

    /// <summary>Each ring in the belt's order.</summary>
    public List<CircularDoublyLinkedList<Point>> ElevatorsPoints = [];

    public override AttributeType Type => AttributeType.Elevator;
    public int ExecutionOrder => 20;

    public float ExecutionTime(CollapseResult collapse) => DestroyTime(collapse);

    // ---- the rings

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        ElevatorDircetions = DirectionsIn(table);
        ElevatorsPoints = FindRings(table);
        if (FindFault(table) is { } fault)
            EngineLog.Error(fault);
    }

    public override string FindFault(TableCarcase layout)
    {
        // Without their partners nobody knows where teleports lead.
        if (new TeleportImagineModule().FindFault(layout) is { } fault)
            return fault;
        return DirectionsIn(layout).Keys.Except(FindRings(layout).SelectMany(ring => ring))
            .Select(open => $"The belt at {open} is no part of a ring.").FirstOrDefault();
    }

    Dictionary<Point, Direction> DirectionsIn(TableCarcase layout) =>
        layout.CellsWith(Type).ToDictionary(cell => cell.coordinates, cell => cell.attribute_group.GetAttribute(Type).SpecialDirection);

    /// <summary>A belt that doesn't come back to where it began is left out.</summary>
    List<CircularDoublyLinkedList<Point>> FindRings(TableCarcase layout)
    {
        var directions = DirectionsIn(layout);
        var teleports = TeleportImagineModule.Pair(layout);
        var rings = new List<CircularDoublyLinkedList<Point>>();
        foreach (var start in directions.Keys.Where(point => !rings.Exists(ring => ring.Contains(point))))
        {
            var ring = new CircularDoublyLinkedList<Point>();
            var point = start;
            while (directions.TryGetValue(point, out var direction) && !ring.Contains(point))
            {
                ring.Add(point);
                point = teleports.TryGetValue(point, out var exit) ? exit : point + Point.FromDirection(direction);
            }
            if (point == start)
                rings.Add(ring);
        }
        return rings;
    }

    // ---- the step

    public void ExtendTurnEndCollapse(CollapseResult collapse)
    {
        foreach (var ring in ElevatorsPoints.Where(ring => !ring.Any(point => table[point].attribute_group.HasAttribute(AttributeType.Cattail))))
        {
            // All cells are emptied before any is filled.
            var moves = new List<TransactionGroup>();
            for (var node = GetStartNode(ring); moves.Count < ring.Count; node = node.Previous)
                moves.Add(CreateTransaction(node.Data, node.Next.Data));
            foreach (var move in moves)
                table[move.EndPoint].attribute_group.AddAttribute(move.moved_attributes);
            collapse.moves.AddRange(moves);
        }
    }

    /// <summary>The first cell without a basket, or the last one.</summary>
    public Node<Point> GetStartNode(CircularDoublyLinkedList<Point> loop) =>
        loop.Nodes.FirstOrDefault(node => !table[node.Data].attribute_group.HasAttribute(AttributeType.Basket)) ?? loop.Node.Previous;

    /// <summary>Takes what the belt carries out of a cell.</summary>
    TransactionGroup CreateTransaction(Point entrance, Point exit)
    {
        var stack = table[entrance].attribute_group;
        var tag = stack.GetAttribute(AttributeType.Teleport) is { SpecialTeleport.entrance: true } ? Transaction.Tag.Teleport : Transaction.Tag.Simple;
        return new TransactionGroup(stack.RemoveAttributes(element => !staying.Contains(element.type))) { transactions = [new(entrance, exit, 1, tag)] };
    }
}
