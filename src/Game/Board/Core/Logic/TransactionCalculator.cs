using System.Collections.Generic;
using System.Linq;
using GameCore.Modules;

namespace GameCore;

/// <summary>Computes falls and refills, one step at a time: what moves where, how far, and what lands.</summary>
/// <remarks>Content that keeps falling goes one cell further in each step than in the one before.</remarks>
public sealed partial class TransactionCalculator
{
    static readonly AnimationType[] landingStoppers = [AnimationType.Swap, AnimationType.Collapse, AnimationType.Transition, AnimationType.Arrival];

    /// <summary>Writes down what each pass looks at.</summary>
    public static bool isDebugEnabled;

    readonly ImagineTable table;
    readonly IOverrideMotion[] motion_overriders;

    /// <summary>The cells where new elements enter.</summary>
    readonly List<ImagineCell> entries;

    /// <summary>What moved in the last step, and how fast.</summary>
    List<TransactionGroup> lastGroup = [];

    public TransactionCalculator(ImagineTable table, IOverrideMotion[] motion_overriders)
    {
        this.table = table;
        this.motion_overriders = motion_overriders;
        entries = table.listed_table.FindAll(cell => cell.attribute_group.HasAttributes(AttributeType.Spawner, AttributeType.Generator));
        FillBlockers();
    }

    /// <summary>Makes one step. It has no groups when nothing falls any more.</summary>
    public List<TransactionGroup> BuildDropResult()
    {
        var groups = new Pass(this, isTrial: false).BuildGemDropMap();
        lastGroup = groups.ConvertAll(group => group.Copy());
        if (groups.Count == 0)
            return groups;

        foreach (var group in DroppedCells(groups, LookAhead()))
        {
            group.isDroppingBreaks = true;
            group.isDroppingEnds = IsStillBeyond(group.transactions[^1]);
        }
        return groups;
    }

    /// <summary>Makes the next step on trial and puts the very same elements back: rules may know them.</summary>
    List<TransactionGroup> LookAhead()
    {
        var stacks = table.listed_table.ConvertAll(cell => cell.attribute_group.attributes.ToArray());
        var next = new Pass(this, isTrial: true).BuildGemDropMap();
        foreach (var (cell, stack) in table.listed_table.Zip(stacks))
        {
            cell.attribute_group.attributes.Clear();
            cell.attribute_group.attributes.AddRange(stack);
        }
        return next;
    }

    /// <summary>The groups whose content doesn't move on in the next step.</summary>
    static List<TransactionGroup> DroppedCells(List<TransactionGroup> first, List<TransactionGroup> second) =>
        first.FindAll(group => !second.Exists(next => next.StartPoint == group.EndPoint));

    /// <summary>Whether nothing stirs on the cell that one more such move would reach.</summary>
    bool IsStillBeyond(Transaction last) => !landingStoppers.Any(animation => table.HasTween(last.end + last.end - last.start, animation));
}
