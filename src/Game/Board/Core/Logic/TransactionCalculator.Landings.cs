using System;
using System.Collections.Generic;

namespace GameCore;

/// <summary>The order in which a step is played, and what lands at its end.</summary>
partial class TransactionCalculator
{
    static readonly AnimationType[] landingStoppers = [AnimationType.Swap, AnimationType.Collapse, AnimationType.Transition];

    readonly List<int> sorted = [];
    readonly int[] sortedStart;
    readonly List<Attribute> heldElements = [];

    /// <summary>Set while the next step is tried out, to be undone.</summary>
    bool isLookAhead;

    // Modules that send content elsewhere look at the stacks themselves; without them the flags tell all.
    bool ChangesStacks => !isLookAhead || motion_overriders.Length > 0;

    /// <summary>Gives every way its place in the playing order: content that leaves a cell goes before content that comes to it.</summary>
    void SetTransactionPriority()
    {
        SortByEndRow();
        Array.Fill(sortedStart, -1);
        for (var i = sorted.Count - 1; i >= 0; i--)
            if (ways[sorted[i]].Start != Outside)
                sortedStart[ways[sorted[i]].Start] = sorted[i];

        foreach (var i in sorted)
        {
            var follower = sortedStart[ways[i].End];
            if (follower >= 0 && ways[i].Order >= ways[follower].Order)
                SetOrder(follower, ways[i].Order + 1);
        }
    }

    void SortByEndRow()
    {
        sorted.Clear();
        for (var row = 0; row < rows; row++)
            for (var i = 0; i < ways.Count; i++)
                if (ways[i].End % rows == row)
                {
                    sorted.Add(i);
                    SetOrder(i, ways[i].HasTeleport ? ways[i].Start % rows + 1 : row);
                }
    }

    void SetOrder(int way, int order) => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(ways)[way].Order = order;

    /// <summary>Makes the next step on trial: what doesn't move on in it stops here.</summary>
    void MarkLandings(List<TransactionGroup> groups)
    {
        isLookAhead = true;
        momentum.Clear();
        momentum.AddRange(lastGroup);
        if (ChangesStacks)
            HoldStacks();
        BuildGemDropMap();
        if (ChangesStacks)
            RestoreStacks();

        Array.Clear(starting);
        foreach (var way in ways)
            if (way.Moves && way.Start != Outside)
                starting[way.Start]++;
        foreach (var group in groups)
        {
            group.isDroppingBreaks = starting[table.PointToId(group.EndPoint)] == 0;
            group.isDroppingEnds = group.isDroppingBreaks && Lands(group.transactions[^1]);
        }
    }

    /// <summary>Whether nothing stirs on the cell beyond.</summary>
    bool Lands(Transaction last)
    {
        var beyond = last.end + last.end - last.start;
        if (!table.PointInArray(beyond))
            return true;
        foreach (var animation in landingStoppers)
            if (table.HasTween(beyond, animation))
                return false;
        return true;
    }

    // The trial moves elements without changing them, so that their places are all there is to keep.
    void HoldStacks()
    {
        heldElements.Clear();
        foreach (var cell in cells)
        {
            heldElements.AddRange(cell.attribute_group.attributes);
            heldElements.Add(null);
        }
    }

    void RestoreStacks()
    {
        var next = 0;
        foreach (var cell in cells)
        {
            cell.attribute_group.attributes.Clear();
            for (; heldElements[next] != null; next++)
                cell.attribute_group.attributes.Add(heldElements[next]);
            next++;
        }
    }
}
