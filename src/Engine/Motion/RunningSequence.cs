namespace Engine;

/// <summary>
/// What a <see cref="Sequence"/> stands for. In each advance everything that has begun first comes to the new time, then
/// the callbacks that fall due run in the order of their times: they find the others where they belong.
/// </summary>
sealed class RunningSequence : RunningTween
{
    readonly record struct Item(double Start, RunningTween? Tween, Call? Callback);

    readonly List<Item> items = [];
    double length;

    /// <summary>Where the time line stands in the running pass, and how many items have begun in it.</summary>
    double at;
    int next;

    // The member that holds the earliest thing that has fallen due; null when that is an item yet to begin, or the end of the pass.
    RunningTween? due;

    // ---- building

    internal override double Length => length;

    /// <summary>Where the item begins that was placed last.</summary>
    internal double LastStart { get; private set; }

    internal void Place(double start, RunningTween tween)
    {
        tween.Parent = this;
        Place(start, new Item(start + tween.Delay, tween, null));
        length = Math.Max(length, start + tween.Delay + tween.Total);
    }

    internal void Place(double start, Call callback)
    {
        Place(start, new Item(start, null, callback));
        length = Math.Max(length, start);
    }

    void Place(double start, Item item)
    {
        LastStart = start;
        var index = items.Count;
        while (index > 0 && items[index - 1].Start > item.Start + Tolerance)
            index--;
        items.Insert(index, item);
    }

    internal void AddInterval(double seconds)
    {
        LastStart = length;
        length += seconds;
    }

    // ---- playing

    /// <summary>Every tween inside stands at its end; callbacks at the end may still be due.</summary>
    internal override bool IsComplete => base.IsComplete && (IsPlayedOut || AreAllPlaced());

    bool AreAllPlaced()
    {
        foreach (var item in items)
            if (item.Tween is { IsActive: true, IsFrozen: false, IsComplete: false })
                return false;
        return true;
    }

    private protected override void Apply()
    {
        var was = at;
        var (pass, time) = Split(Position);
        // A pass is played to its end, with all its callbacks, before the next one begins.
        if (pass > Pass)
            (pass, time) = (Pass, Length);
        at = Length * Eased(pass, time);

        if (at >= was)
            for (var i = 0; i < next; i++)
                CarryItem(i);
        else
            for (var i = next - 1; i >= 0; i--)
                CarryItem(i);
    }

    void CarryItem(int index) => items[index].Tween?.Carry(at - items[index].Start);

    bool IsNextDue => !IsBackwards(Pass) && next < items.Count && items[next].Start <= at + Tolerance;

    private protected override double NextDue()
    {
        due = null;
        var earliest = double.PositiveInfinity;
        if (IsBackwards(Pass))
            return base.NextDue();
        for (var i = 0; i < next; i++)
            if (items[i].Tween is { IsActive: true, IsFrozen: false } tween && items[i].Start + tween.DueAt < earliest - Tolerance)
            {
                due = tween;
                earliest = items[i].Start + tween.DueAt;
            }
        if (IsNextDue && items[next].Start < earliest - Tolerance)
        {
            due = null;
            earliest = items[next].Start;
        }
        return earliest < double.PositiveInfinity ? Pass * Length + earliest : base.NextDue();
    }

    private protected override void Happen(bool silently)
    {
        if (due is not null)
        {
            due.RunNext(silently);
            return;
        }
        if (IsNextDue)
        {
            BeginNext(silently);
            return;
        }
        base.Happen(silently);
        if (!IsActive || IsPlayedOut)
            return;
        if (!IsBackwards(Pass))
            StartOver();
        Apply();
    }

    void BeginNext(bool silently)
    {
        var item = items[next++];
        if (item.Tween is { IsActive: true, IsFrozen: false } tween)
        {
            tween.Begin(silently);
            tween.Carry(at - item.Start);
        }
        else if (!silently)
            item.Callback?.Run();
    }

    void StartOver()
    {
        if (LoopKind != LoopKind.Onward)
            ResetItems();
        ForgetItems();
    }

    void ResetItems()
    {
        for (var i = next - 1; i >= 0; i--)
            items[i].Tween?.Reset();
    }

    void ForgetItems()
    {
        foreach (var item in items)
            item.Tween?.Forget();
        next = 0;
        at = 0;
    }

    internal override void Reset()
    {
        if (!HasBegun || !IsActive)
            return;
        ResetItems();
        Forget();
    }

    internal override void Forget()
    {
        ForgetItems();
        base.Forget();
    }

    // ---- the end

    internal override void Deactivate()
    {
        base.Deactivate();
        foreach (var item in items)
            item.Tween?.Deactivate();
    }

    internal override void TellEnd()
    {
        foreach (var item in items)
            item.Tween?.TellEnd();
        base.TellEnd();
    }

    internal override void Tell(EngineObject target, Action<RunningTween> news)
    {
        // An end action may still add to it.
        for (var i = 0; i < items.Count; i++)
            items[i].Tween?.Tell(target, news);
        base.Tell(target, news);
    }

    internal override bool Moves(EngineObject target)
    {
        foreach (var item in items)
            if (item.Tween is { } tween && tween.Moves(target))
                return true;
        return base.Moves(target);
    }
}
