/*
 * Keeps the rules of boom boxes: which colours each box still wants, and what a burst does to the
 * rest of the board. InitLogic gathers the boxes from the table, and ExtendCollapse then offers
 * the touched ones the colours matched beside them. PerformColor strikes a colour from the box's
 * list and records the hit; the last colour leads on to Burst, which bangs the other cells and
 * rewrites the collapse. BoomBoxModule later plays the outcome from that same collapse.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore.Modules;

/// <summary>A boom box loses a colour to each gem of it that is matched beside it. With the last one it bursts, as two rainbows do.</summary>
[Serializable]
public sealed class BoomBoxImagineModule : ImagineModule, ICollapseExtender, IWinConditionModule
{
    public const int MostColors = 6;

    [NonSerialized] public List<BoomBox> BoomBoxes;

    public override AttributeType Type => AttributeType.BoomBox;
    public int ExecutionOrder => 2;
    public List<WinCondition> WinConditions { get; } = [];
    public List<WinConditionKey> AwailableConditions => [new(Type, 0) { description = "Коробка с радугой" }];

    public float ExecutionTime(CollapseResult collapse) => 0;

    /// <summary>
    /// A box without colours could never burst, since a burst follows only the removal of a colour.
    /// Six colours pass and seven are a fault; the shape is checked once all the counts are right.
    /// </summary>
    public override string FindFault(TableCarcase layout)
    {
        var boxes = BoxesOn(layout);
        return boxes.Find(box => box.Colors.Count is 0 or > MostColors) is { } wrong
            ? $"{Type} {wrong.Id} at {wrong.Points[0]} must want 1 to {MostColors} colours: \"{wrong.ElementOn(layout, Type).special}\"."
            : Footprint.FindNoSquare(boxes, Type);
    }

    public override IEnumerable<PureGemColors> Wants(TableCarcase layout) => BoxesOn(layout).SelectMany(box => box.Colors);

    List<BoomBox> BoxesOn(TableCarcase layout)
    {
        var boxes = Footprint.Find<BoomBox>(layout, Type, element => element.SpecialBoombox.Id);
        foreach (var box in boxes)
            box.Colors = box.ElementOn(layout, Type).SpecialBoombox.Colors;
        return boxes;
    }

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        BoomBoxes = BoxesOn(table);
    }

    /// <summary>Only a match does.</summary>
    public override bool ChangesWhenHit(ImagineCell cell) => false;

    /// <summary>
    /// Each gem beside a box can take one colour from it: a box that wants A, A and B, with two
    /// gems of A matched beside it, loses both and keeps B.
    /// </summary>
    public void ExtendCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        var splashed = collapse.Of(Type);
        if (splashed.Count == 0)
            return;
        // Distinct counts a gem that is both in a match and in a rainbow's chain once, as
        // ColorPoint compares by value. ToList must finish the query here, because PerformColor
        // adds to the behaviours that it reads.
        var colorPoints = collapse.behaviours
            .Where(hit => hit is { tip: RainbowModule.RainbowChainKey, performed_attribute.data: { isColorable: true, floating_attribute: true } })
            .Select(hit => new ColorPoint(hit.performed_attribute.ColorSubtype, hit.coordinates))
            .Concat(collapse.chains.SelectMany(chain => chain.coordinates.Select(point => new ColorPoint(chain.color, point))))
            .Distinct().ToList();

        // A burst leaves nothing of the match for further boxes.
        foreach (var box in BoomBoxes.FindAll(box => box.IsTouchedBy(splashed)))
            foreach (var (color, point) in colorPoints)
                if (box.PointIsNeighbor(point) && PerformColor(collapse, box, color))
                    return;
    }

    /// <summary>Takes one of that colour from the box, if it wants any.</summary>
    /// <returns>Whether it burst.</returns>
    public bool PerformColor(CollapseResult collapse, BoomBox boombox, PureGemColors color)
    {
        // Removes one entry at most. A box that has burst stays in BoomBoxes, but its empty list
        // makes this fail, so it cannot burst again.
        if (!boombox.Colors.Remove(color))
            return false;
        var bursts = boombox.Colors.Count == 0;
        var reaction = bursts ? ReactionType.Destroy : ReactionType.Decrease;
        // Must come before Burst, which takes the element off the table and spares the cells
        // already hit. The tip carries the colour's number, which BoomBoxModule parses to find the
        // lamp.
        collapse.behaviours.Add(new CollapseBehaviour(boombox.BottomLeftPoint, boombox.ElementOn(table, Type), reaction, $"{(int)color}"));
        if (bursts)
            Burst(collapse, boombox);
        return bursts;
    }

    void Burst(CollapseResult collapse, BoomBox boombox)
    {
        // The box goes first, so that the bang does not meet it.
        boombox.RemoveFrom(table, Type);
        var untouched = table.listed_table.Select(cell => cell.coordinates).Except(collapse.behaviours.Select(hit => hit.coordinates)).ToList();
        collapse.behaviours.AddRange(table.PerformAction(InteractionType.Bang, untouched));

        // The match that did it leaves no power-up.
        collapse.chains.Clear();
        // FindAll gives a copy, so the loop may remove from the list. Each power-up has to leave
        // both the table and the list, or the two would disagree.
        foreach (var powerup in collapse.create.FindAll(made => made.AttributeType == AttributeType.BangPowerup))
        {
            table[powerup.coordinates].attribute_group.RemoveAttribute(AttributeType.BangPowerup);
            collapse.create.Remove(powerup);
        }
        // Hits from before the burst get its tip too. Those on boom boxes keep theirs, since the
        // view needs the colour's number in it.
        foreach (var hit in collapse.behaviours.Where(hit => hit.AttributeType != Type && !hit.tip.Contains(BlanketModule.BlanketKey)))
            hit.tip = BoomBoxModule.BoomboxKey;
    }

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) => CountDestroyedOrCome(collapse);

    public sealed class BoomBox : Footprint
    {
        /// <summary>Those that it still wants; one may stand several times.</summary>
        public List<PureGemColors> Colors = [];
    }

    public readonly record struct ColorPoint(PureGemColors color, Point point);
}
