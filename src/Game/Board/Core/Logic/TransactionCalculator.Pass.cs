using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore;

partial class TransactionCalculator
{
    /// <summary>
    /// The moves of one step, as a row of single decisions. Each looks for the next content that can set out, moves it, and leaves the
    /// board as the next one finds it, so every order below decides results.
    /// </summary>
    sealed class Pass(TransactionCalculator falls, bool isTrial)
    {
        const int MostStarts = 269;

        readonly ImagineTable table = falls.table;

        /// <summary>The ways of this pass. One that carries nothing is a reservation: it keeps its two cells for a later step.</summary>
        readonly List<TransactionGroup> groups = [];

        /// <summary>Cells that wait for content: from the top at first, later ones behind.</summary>
        readonly List<ImagineCell> all_empty_cells = [.. falls.table.listed_table.Where(WaitsForContent).OrderBy(cell => cell.coordinates.x)];

        /// <summary>How many elements have come to each entry.</summary>
        readonly Dictionary<ImagineCell, int> spawn_queue = [];

        /// <summary>The ways of the last step whose speed nothing has taken over yet.</summary>
        readonly List<TransactionGroup> momentum = [.. falls.lastGroup];

        /// <summary>Where a way begins, and where any of its moves ends.</summary>
        readonly HashSet<Point> starts = [], reached = [];

        static bool WaitsForContent(ImagineCell cell) => cell.attribute_group is { IsEmpty: true, BlockFall: false };

        /// <summary>Finds and makes every move of the step.</summary>
        public List<TransactionGroup> BuildGemDropMap()
        {
            if (isDebugEnabled)
                EngineLog.Info($"empty count is {all_empty_cells.Count}\n{GetFallCell()} is null");
            for (var count = 0; count < MostStarts && GetFallCell() is { } next; count++)
                Start(next);
            SetTransactionPriority();
            return groups.FindAll(Carries);
        }

        void Start(FallStartNotification next)
        {
            var origin = next.cell.coordinates;
            var arrived = groups.Find(group => group.EndPoint == origin && Carries(group));
            var speed = TakeMomentum(origin) + 1;
            if (arrived is { HasToSpeedUp: false } || ChooseMove(next) is not { } move)
                Reserve(Transaction.BuildSimpleTransaction(origin, next.target.coordinates));
            else if (!CanMake(move))
                Reserve(move);
            else
            {
                var carried = ExecuteTransaction(move);
                Extend(arrived ?? Begin(move, new TransactionGroup(carried) { groupSpeed = speed }), move);
            }
        }

        int TakeMomentum(Point point)
        {
            var last = momentum.Find(group => group.EndPoint == point && group.Distance >= 1);
            momentum.Remove(last);
            return last?.groupSpeed ?? 0;
        }

        // ---- where the next move begins

        FallStartNotification GetFallCell() => FindTeleport() ?? FindFall() ?? FindEntry() ?? FindSlide();

        FallStartNotification FindTeleport()
        {
            foreach (var module in falls.motion_overriders)
            {
                ImagineCell entrance = null;
                if (module.ProvocatesFall(ref entrance) && all_empty_cells.Contains(table[module.GetTeleportOut(entrance.coordinates)])
                    && !starts.Contains(entrance.coordinates))
                    return new(entrance, FallStartReason.OverridedByModule, entrance);
            }
            return null;
        }

        FallStartNotification FindFall()
        {
            foreach (var target in all_empty_cells)
                if (CanLeave(target.Up, target))
                    return new(target.Up, FallStartReason.Simple, target);
            return null;
        }

        FallStartNotification FindEntry()
        {
            foreach (var entry in falls.entries)
                if (entry.attribute_group.IsEmpty && !IsAimedAt(entry))
                    return new(entry, FallStartReason.Outside, entry);
            return null;
        }

        FallStartNotification FindSlide()
        {
            foreach (var target in all_empty_cells)
            {
                if (target.Up == null || reached.Contains(target.coordinates))
                    continue;
                if (CanSlide(target.Up.Left, target))
                    return new(target.Up.Left, FallStartReason.Simple, target);
                if (CanSlide(target.Up.Right, target))
                    return new(target.Up.Right, FallStartReason.Simple, target);
            }
            return null;
        }

        // Roof tiles keep to their column.
        bool CanSlide(ImagineCell cell, ImagineCell target) => CanLeave(cell, target) && !cell.attribute_group.HasAttribute(AttributeType.Tile);

        /// <summary>Whether something lies on the cell, or is on its way there, that could go on to the target.</summary>
        bool CanLeave(ImagineCell cell, ImagineCell target) =>
            cell is { attribute_group.BlockFall: false } && !starts.Contains(cell.coordinates)
            && (!cell.attribute_group.IsEmpty || IsAimedAt(cell)) && !falls.IsBarred(cell, target);

        bool IsAimedAt(ImagineCell cell) => reached.Contains(cell.coordinates) && groups.Exists(group => group.EndPoint == cell.coordinates);

        // ---- which move it is

        /// <returns>Null when there is no way for the content at all.</returns>
        Transaction ChooseMove(FallStartNotification next)
        {
            var cell = next.cell;
            if (next.reason == FallStartReason.Outside)
            {
                spawn_queue[cell] = spawn_queue.GetValueOrDefault(cell) + 1;
                return Transaction.BuildOutsideTransaction(cell.coordinates, spawn_queue[cell]);
            }
            return GetTransactionPriority(cell) switch
            {
                TransactionPriority.Module => AskOverriders(cell),
                TransactionPriority.Down => Transaction.BuildSimpleTransaction(cell.coordinates, cell.Down.coordinates),
                TransactionPriority.Diagonal => Transaction.BuildSimpleTransaction(cell.coordinates, next.target.coordinates),
                _ => null,
            };
        }

        TransactionPriority GetTransactionPriority(ImagineCell cell)
        {
            if (AskOverriders(cell) != null)
                return TransactionPriority.Module;
            if (cell.Down is not { } below)
                return TransactionPriority.None;
            if (WaitsForContent(below) && !falls.IsBarred(cell, below))
                return TransactionPriority.Down;
            return below.Right is { attribute_group.IsEmpty: true } || below.Left is { attribute_group.IsEmpty: true }
                ? TransactionPriority.Diagonal
                : TransactionPriority.None;
        }

        Transaction AskOverriders(ImagineCell cell)
        {
            Transaction move = null;
            foreach (var module in falls.motion_overriders)
                if (module.PointMotionOverrided(cell.coordinates, ref move))
                    return move;
            return null;
        }

        /// <summary>Whether there is something to move, and no animation runs at either end.</summary>
        bool CanMake(Transaction move) =>
            table.IsDropAvaliable(move.end) && (move.IsOutside || !table[move.start].attribute_group.IsEmpty && table.IsDropAvaliable(move.start));

        // ---- making it

        /// <returns>Copies of what has come to the move's end.</returns>
        Attribute[] ExecuteTransaction(Transaction move)
        {
            var stack = table[move.end].attribute_group;
            stack.AddAttribute(move.IsOutside ? Entering(move.end) : Leaving(move));
            return [.. stack.attributes.Where(attribute => attribute.Params.floating_attribute).Select(attribute => attribute.Copy())];
        }

        // On trial only whether something comes matters: a rule that was asked would count it as given out.
        Attribute[] Entering(Point entry) => isTrial ? [new Attribute(AttributeType.PureColor)] : table.GenerateAttribute(entry);

        Attribute[] Leaving(Transaction move)
        {
            var start = table[move.start];
            var staysClosed = move.tag != Transaction.Tag.Teleport && start.attribute_group.HasAttribute(AttributeType.Teleport);
            if (!staysClosed && !reached.Contains(move.start))
                all_empty_cells.Add(start);
            return start.attribute_group.RemoveMovableAttributes();
        }

        void Reserve(Transaction move) => Extend(Begin(move, new TransactionGroup(1)), move);

        TransactionGroup Begin(Transaction first, TransactionGroup group)
        {
            groups.Add(group);
            starts.Add(first.start);
            return group;
        }

        void Extend(TransactionGroup group, Transaction move)
        {
            group.transactions.Add(move);
            reached.Add(move.end);
            all_empty_cells.Remove(table[move.end]);
        }

        static bool Carries(TransactionGroup group) => group.moved_attributes != null;

        /// <summary>Gives every way its place in the playing order: content that leaves a cell goes before content that comes to it.</summary>
        void SetTransactionPriority()
        {
            foreach (var group in groups)
                group.transactionOrder = group.transactions.Exists(move => move.tag == Transaction.Tag.Teleport) ? group.StartPoint.x + 1 : group.EndPoint.x;
            var sorted = groups.OrderBy(group => group.EndPoint.x).ToList();
            foreach (var group in sorted)
                if (sorted.Find(other => other.StartPoint == group.EndPoint) is { } leaving && group.transactionOrder >= leaving.transactionOrder)
                    leaving.transactionOrder = group.transactionOrder + 1;
        }
    }

    /// <summary>Content that can set out, and the cell that it aims at.</summary>
    sealed record FallStartNotification(ImagineCell cell, FallStartReason reason, ImagineCell target);

    enum FallStartReason
    {
        Simple = 0,
        Outside = 1,
        OverridedByModule = 2,
        Tile = 3,
    }

    enum TransactionPriority
    {
        None,
        Down,
        Diagonal,
        Module,
    }
}
