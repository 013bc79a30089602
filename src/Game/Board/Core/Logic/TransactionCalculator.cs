using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;
using Engine;
using GameCore.Modules;

namespace GameCore;

/// <summary>Computes falls and refills, one step at a time: what moves where, how far, and what lands.</summary>
/// <remarks>
/// A step is a row of single decisions. Each looks for the next content that can set out, moves it, and leaves the board as
/// the next one finds it, so every order below decides results. Content that keeps falling goes one cell further in each
/// step than in the one before.
/// Cells are named by their place in the board's list: down is one more, right is one column's height more.
/// </remarks>
public sealed partial class TransactionCalculator
{
    const int MostStarts = 269;
    const int Outside = -1;

    /// <summary>Writes down what each pass looks at.</summary>
    public static bool isDebugEnabled;

    readonly ImagineTable table;
    readonly List<ImagineCell> cells;
    readonly int rows;
    readonly IOverrideMotion[] motion_overriders;

    /// <summary>The cells where new elements enter, and how many have entered at each in this pass.</summary>
    readonly int[] spawn_queue;
    readonly int[] spawned;

    // What stays on each cell and what can move off it.
    readonly Content[] still;
    readonly Content[] moving;

    /// <summary>Cells that wait for content: from the top at first, later ones behind.</summary>
    readonly List<int> all_empty_cells = [];

    // The ways of this pass, reservations included, and how many of them begin, end and come by at each cell.
    readonly List<Way> ways = [];
    readonly List<Step> steps = [];
    readonly List<Attribute> carried = [];
    readonly int[] starting;
    readonly int[] ending;
    readonly int[] passing;

    /// <summary>What moved in the last step, and how fast.</summary>
    readonly List<Momentum> lastGroup = [];
    readonly List<Momentum> momentum = [];

    public TransactionCalculator(ImagineTable table, IOverrideMotion[] motion_overriders)
    {
        this.table = table;
        this.motion_overriders = motion_overriders;
        cells = table.listed_table;
        rows = table.size.y;
        spawn_queue = [.. EntryCells()];
        spawned = new int[spawn_queue.Length];
        still = new Content[cells.Count];
        moving = new Content[cells.Count];
        starting = new int[cells.Count];
        ending = new int[cells.Count];
        passing = new int[cells.Count];
        sortedStart = new int[cells.Count];
        FillBlockers();
    }

    IEnumerable<int> EntryCells()
    {
        for (var cell = 0; cell < cells.Count; cell++)
            if (cells[cell].attribute_group.HasAttributes(AttributeType.Spawner, AttributeType.Generator))
                yield return cell;
    }

    /// <summary>Makes one step and adds its groups to the list. None are added when nothing falls any more.</summary>
    public void BuildDropResult(List<TransactionGroup> groups)
    {
        for (var cell = 0; cell < cells.Count; cell++)
            cells[cell].attribute_group.Divide(out still[cell], out moving[cell]);

        momentum.Clear();
        momentum.AddRange(lastGroup);
        isLookAhead = false;
        BuildGemDropMap();
        SetTransactionPriority();
        lastGroup.Clear();
        foreach (var way in ways)
        {
            if (!way.Moves)
                continue;
            lastGroup.Add(new Momentum { End = way.End, Distance = way.Distance, Speed = way.Speed });
            groups.Add(BuildGroup(way));
        }
        if (groups.Count > 0)
            MarkLandings(groups);
    }

    TransactionGroup BuildGroup(Way way)
    {
        var group = table.Records.Group(way.Speed, CollectionsMarshal.AsSpan(carried).Slice(way.FirstCarried, way.CarriedCount));
        group.transactionOrder = way.Order;
        for (var i = way.FirstStep; i >= 0; i = steps[i].Next)
        {
            var (start, end) = (steps[i].Start, cells[steps[i].End].coordinates);
            group.transactions.Add(table.Records.Transaction(
                start == Outside || steps[i].Tag == Transaction.Tag.Outside ? end + Point.Up : cells[start].coordinates,
                end, steps[i].Distance, steps[i].Tag));
        }
        return group;
    }

    // ---- one pass

    /// <summary>Finds and makes every move of a step.</summary>
    void BuildGemDropMap()
    {
        Array.Clear(spawned);
        Array.Clear(starting);
        Array.Clear(ending);
        Array.Clear(passing);
        ways.Clear();
        steps.Clear();
        carried.Clear();
        ListEmptyCells();

        for (var starts = 0; starts < MostStarts; starts++)
        {
            var found = GetFallCell(out var next);
            if (isDebugEnabled && starts == 0)
                EngineLog.Info($"empty count is {all_empty_cells.Count}\n{(found ? next : "")} is null");
            if (!found)
                return;
            Start(next);
        }
    }

    void ListEmptyCells()
    {
        all_empty_cells.Clear();
        for (var row = 0; row < rows; row++)
            for (var cell = row; cell < cells.Count; cell += rows)
                if (IsEmpty(cell) && !IsBlocked(cell))
                    all_empty_cells.Add(cell);
    }

    void Start(FallStartNotification next)
    {
        var arrived = FindArrival(next.cell);
        var speed = TakeMomentum(next.cell) + 1;
        var isSpent = arrived >= 0 && ways[arrived].Distance >= ways[arrived].Speed;
        if (isSpent || !ChooseStep(next, out var step, out var isFree))
            Reserve(BuildSimple(next.cell, next.target));
        else if (!isFree)
            Reserve(step);
        else
        {
            Execute(step);
            if (arrived >= 0)
                GoOn(arrived, step);
            else
                SetOut(step, speed);
        }
    }

    /// <summary>The first way that has brought content to the cell, or −1.</summary>
    int FindArrival(int cell)
    {
        for (var i = 0; i < ways.Count && ending[cell] > 0; i++)
            if (ways[i].Moves && ways[i].End == cell)
                return i;
        return -1;
    }

    int TakeMomentum(int cell)
    {
        for (var i = 0; i < momentum.Count; i++)
        {
            if (momentum[i].End != cell || momentum[i].Distance < 1)
                continue;
            var speed = momentum[i].Speed;
            momentum.RemoveAt(i);
            return speed;
        }
        return 0;
    }

    // ---- where the next move begins

    bool GetFallCell(out FallStartNotification next) =>
        FindTeleport(out next) || FindFall(out next) || FindEntry(out next) || FindSlide(out next);

    bool FindTeleport(out FallStartNotification next)
    {
        next = default;
        foreach (var module in motion_overriders)
        {
            ImagineCell entrance = null;
            if (!module.ProvocatesFall(ref entrance))
                continue;
            var cell = table.PointToId(entrance.coordinates);
            if (!all_empty_cells.Contains(table.PointToId(module.GetTeleportOut(entrance.coordinates))) || starting[cell] > 0)
                continue;
            next = new FallStartNotification(cell, FallStartReason.OverridedByModule, cell);
            return true;
        }
        return false;
    }

    bool FindFall(out FallStartNotification next)
    {
        next = default;
        foreach (var target in all_empty_cells)
        {
            var above = target - 1;
            if (target % rows == 0 || !CanLeave(above) || IsBarred(above, Bars.Down))
                continue;
            next = new FallStartNotification(above, FallStartReason.Simple, target);
            return true;
        }
        return false;
    }

    bool FindEntry(out FallStartNotification next)
    {
        next = default;
        foreach (var entry in spawn_queue)
        {
            if (!IsEmpty(entry) || ending[entry] > 0)
                continue;
            next = new FallStartNotification(entry, FallStartReason.Outside, entry);
            return true;
        }
        return false;
    }

    bool FindSlide(out FallStartNotification next)
    {
        next = default;
        foreach (var target in all_empty_cells)
        {
            if (target % rows == 0 || passing[target] > 0)
                continue;
            var left = target - 1 - rows;
            var right = target - 1 + rows;
            if (left >= 0 && CanLeave(left) && !IsBarred(left, Bars.DownRight))
                next = new FallStartNotification(left, FallStartReason.Simple, target);
            else if (right < cells.Count && CanLeave(right) && !IsBarred(right, Bars.DownLeft))
                next = new FallStartNotification(right, FallStartReason.Simple, target);
            else
                continue;
            return true;
        }
        return false;
    }

    /// <summary>Whether something lies on the cell, or is on its way there, that could go on.</summary>
    bool CanLeave(int cell) => !IsBlocked(cell) && starting[cell] == 0 && (!IsEmpty(cell) || ending[cell] > 0);

    // ---- which move it is

    /// <returns>False when there is no way for the content at all.</returns>
    bool ChooseStep(FallStartNotification next, out Step step, out bool isFree)
    {
        step = default;
        isFree = false;
        var cell = next.cell;
        if (next.reason == FallStartReason.Outside)
        {
            isFree = IsFree(cell);
            step = new Step { Start = cell % rows == 0 ? Outside : cell - 1, End = cell, Distance = CountEntry(cell), Tag = Transaction.Tag.Outside };
            return true;
        }

        switch (next.reason == FallStartReason.OverridedByModule ? TransactionPriority.Module : GetTransactionPriority(cell))
        {
            case TransactionPriority.Module:
                step = AskOverriders(cell).Value;
                isFree = IsFree(step.Start) && IsFree(step.End);
                return true;
            case TransactionPriority.Down:
                step = BuildSimple(cell, cell + 1);
                isFree = !IsEmpty(cell) && IsFree(cell) && IsFree(cell + 1);
                return true;
            case TransactionPriority.Diagonal when !IsEmpty(cell):
                step = BuildSimple(cell, next.target);
                isFree = IsFree(cell) && IsFree(next.target);
                return true;
            default:
                return false;
        }
    }

    TransactionPriority GetTransactionPriority(int cell)
    {
        if (AskOverriders(cell) != null)
            return TransactionPriority.Module;
        if (cell % rows == rows - 1)
            return TransactionPriority.None;
        var below = cell + 1;
        if (IsEmpty(below) && !IsBarred(cell, Bars.Down))
            return TransactionPriority.Down;
        return below + rows < cells.Count && IsEmpty(below + rows) || below >= rows && IsEmpty(below - rows)
            ? TransactionPriority.Diagonal
            : TransactionPriority.None;
    }

    Step? AskOverriders(int cell)
    {
        foreach (var module in motion_overriders)
        {
            Transaction way = null;
            if (module.PointMotionOverrided(cells[cell].coordinates, ref way))
                return new Step { Start = table.PointToId(way.start), End = table.PointToId(way.end), Distance = way.distance, Tag = way.tag };
        }
        return null;
    }

    Step BuildSimple(int start, int end) => new() { Start = start, End = end, Distance = end % rows - start % rows };

    int CountEntry(int cell) => ++spawned[Array.IndexOf(spawn_queue, cell)];

    // ---- making it

    void Execute(Step step)
    {
        if (step.Tag == Transaction.Tag.Outside)
            Enter(step.End);
        else
        {
            moving[step.End] |= moving[step.Start];
            moving[step.Start] = 0;
            if (ChangesStacks)
                cells[step.Start].attribute_group.MoveFloating(cells[step.End].attribute_group);
            var staysClosed = step.Tag != Transaction.Tag.Teleport && (still[step.Start] & Content.Teleport) != 0;
            if (!staysClosed && passing[step.Start] == 0)
                all_empty_cells.Add(step.Start);
        }
        all_empty_cells.Remove(step.End);
    }

    void Enter(int cell)
    {
        var stack = cells[cell].attribute_group;
        if (!isLookAhead)
        {
            stack.AddAttribute(table.Generate(cells[cell].coordinates));
            stack.Divide(out still[cell], out moving[cell]);
            return;
        }
        // Only whether something comes matters: a module that was asked would count it as given out.
        moving[cell] |= Content.Fills;
        if (ChangesStacks)
            stack.AddAttribute(new Attribute(AttributeType.PureColor));
    }

    void SetOut(Step step, int speed)
    {
        var firstCarried = carried.Count;
        if (!isLookAhead)
            cells[step.End].attribute_group.ListFloating(carried);
        Add(step, new Way { Speed = speed, Moves = true, FirstCarried = firstCarried, CarriedCount = carried.Count - firstCarried });
    }

    /// <summary>Keeps a move for a later step: nothing else sets out from its start or aims at its end.</summary>
    void Reserve(Step step)
    {
        Add(step, default);
        all_empty_cells.Remove(step.End);
    }

    void Add(Step step, Way way)
    {
        way.Start = step.Start;
        way.End = step.End;
        way.Distance = step.Distance;
        way.HasTeleport = step.Tag == Transaction.Tag.Teleport;
        way.FirstStep = way.LastStep = AddStep(step);
        ways.Add(way);
        if (step.Start != Outside)
            starting[step.Start]++;
        ending[step.End]++;
    }

    void GoOn(int arrived, Step step)
    {
        ref var way = ref CollectionsMarshal.AsSpan(ways)[arrived];
        ending[way.End]--;
        ending[step.End]++;
        way.End = step.End;
        way.Distance += step.Distance;
        way.HasTeleport |= step.Tag == Transaction.Tag.Teleport;
        var added = AddStep(step);
        CollectionsMarshal.AsSpan(steps)[way.LastStep].Next = added;
        way.LastStep = added;
    }

    int AddStep(Step step)
    {
        step.Next = -1;
        steps.Add(step);
        passing[step.End]++;
        return steps.Count - 1;
    }

    // ---- questions

    bool IsEmpty(int cell) => ((still[cell] | moving[cell]) & Content.Fills) == 0;

    bool IsBlocked(int cell) => ((still[cell] | moving[cell]) & Content.Blocks) != 0;

    bool IsFree(int cell) => table.IsDropAvaliable(cells[cell].coordinates);
}

/// <summary>Content that can set out.</summary>
readonly record struct FallStartNotification(int cell, FallStartReason reason, int target);

enum FallStartReason
{
    Simple = 0,
    Outside = 1,
    OverridedByModule = 2,
    Tile = 3,
}

/// <summary>What a part of a cell's stack means to the falls.</summary>
[Flags]
enum Content : byte
{
    Fills = 1,
    Blocks = 2,
    Teleport = 4,
}
