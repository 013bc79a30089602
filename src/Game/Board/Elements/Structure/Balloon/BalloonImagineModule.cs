using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore.Modules;

/// <summary>
/// A loose balloon that is hit is tied at the end of the turn, with as many ropes on the cells around it as it has durability.
/// It is free when the last of them is gone. A rope's special text is its side, seen from its balloon.
/// </summary>
[Serializable]
public sealed class BalloonImagineModule : ImagineModule, IWinConditionModule, IAfterCollapse, IControlAnotherTypes, ITurnFinisher, ITurnEnd
{
    const AttributeType Rope = AttributeType.BalloonRope;

    /// <summary>The hits of this turn.</summary>
    [NonSerialized] List<CollapseBehaviour> afterCollapseBehavioursBalloon = [];

    public List<WinCondition> win_conditions = [];

    public override AttributeType Type => AttributeType.Balloon;
    public AttributeType[] OhterTypes => [Rope];
    public int ExecutionOrder => 23;
    public List<WinCondition> WinConditions => win_conditions;
    public List<WinConditionKey> AwailableConditions => [new(Type, 0) { description = "Карабль" }];

    /// <summary>The sides are numbered column by column.</summary>
    public static Point OffsetOf(BalloonRopeSides side) => new((int)side % 3 - 1, (int)side / 3 - 1);

    /// <summary>Where the balloon is that the rope holds.</summary>
    public static Point BalloonOf(CollapseBehaviour rope) => rope.coordinates - OffsetOf((BalloonRopeSides)rope.performed_attribute.SpecialInt);

    public override string FindFault(TableCarcase layout) => layout.listed_table
        .Where(cell => cell.attribute_group.HasAttribute(Rope)
            || cell.attribute_group.HasAttribute(Type) && cell.attribute_group.HasAttribute(AttributeType.Elevator))
        .Select(cell => $"{cell.coordinates}: a balloon can't ride a belt, and brings its ropes itself.").FirstOrDefault();

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        afterCollapseBehavioursBalloon = [];
        foreach (var cell in table.CellsWith(Type))
            if (BalloonIn(cell).SpecialBalloon is { Active: true } info)
                Tie(cell, info.BalloonRopeSides, new CollapseResult());
    }

    /// <summary>A loose one is tied, if there is room for a rope.</summary>
    public override bool ChangesWhenHit(ImagineCell cell) =>
        !BalloonIn(cell).SpecialBalloon.Active
        && Array.Exists(Enum.GetValues<BalloonRopeSides>(), side => IsCheckPointForRope(cell.coordinates + OffsetOf(side), new CollapseResult()));

    /// <summary>A booster's turn has no collapse at its end, so it ties at once.</summary>
    public void AfterCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        afterCollapseBehavioursBalloon.AddRange(collapse.Of(Type, ReactionType.Special));
        if (starters.Any(starter => starter.special is CollapseStarter.Hammer or CollapseStarter.Torpedo or CollapseStarter.Rake))
            ExtendTurnEndCollapse(collapse);
        else
            SetFree(collapse);
    }

    public void ExtendTurnEndCollapse(CollapseResult collapse)
    {
        SetFree(collapse);
        foreach (var cell in afterCollapseBehavioursBalloon.Select(hit => table[hit.coordinates]))
            if (BalloonIn(cell) is { SpecialBalloon.Active: false } balloon && Tie(cell, [], collapse) is [_, ..] ropes)
            {
                collapse.behaviours.Add(new CollapseBehaviour(cell.coordinates, balloon, ReactionType.Decrease));
                collapse.create.AddRange(ropes);
            }
        ExtendTurnEnd();
    }

    public void ExtendTurnEnd() => afterCollapseBehavioursBalloon.Clear();

    /// <summary>Without sides they are taken by chance. A balloon that has no room for a rope stays loose.</summary>
    /// <returns>What the collapse is to say about the ropes.</returns>
    List<CollapseBehaviour> Tie(ImagineCell cell, List<BalloonRopeSides> sides, CollapseResult collapse)
    {
        var balloon = BalloonIn(cell);
        var ropes = (sides is [_, ..] ? sides.Where(Enum.IsDefined).Distinct() : LinqExtention.Shuffle(Enum.GetValues<BalloonRopeSides>()))
            .Where(side => IsCheckPointForRope(cell.coordinates + OffsetOf(side), collapse)).Take(balloon.durability).ToList()
            .ConvertAll(side => table.Put(cell.coordinates + OffsetOf(side), new Attribute(Rope) { SpecialInt = (int)side }));
        balloon.SpecialBalloon = new() { Active = ropes.Count > 0 };
        return ropes;
    }

    /// <summary>A cell that this collapse has just cleared counts as filled: a torpedo leaves no other.</summary>
    bool IsCheckPointForRope(Point point, CollapseResult collapse) =>
        table.PointInArray(point) && !table[point].attribute_group.HasAttributes([Rope, .. KindsAvoidedBy(Rope)])
        && (table[point].attribute_group.Count > 0 || collapse.behaviours.Exists(hit => hit.coordinates == point));

    void SetFree(CollapseResult collapse)
    {
        var held = table.CellsWith(Rope)
            .ConvertAll(cell => cell.coordinates - OffsetOf((BalloonRopeSides)cell.attribute_group.GetAttribute(Rope).SpecialInt));
        foreach (var cell in table.CellsWith(Type).Where(cell => !held.Contains(cell.coordinates) && BalloonIn(cell).SpecialBalloon.Active))
            collapse.behaviours.Add(new CollapseBehaviour(cell.coordinates, cell.attribute_group.ForcePerformAttribute(Type)));
    }

    Attribute BalloonIn(ImagineCell cell) => cell.attribute_group.GetAttribute(Type);

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) => CountDestroyed(collapse);
}
