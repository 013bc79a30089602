using Engine;

namespace GameCore;

/// <summary>Which cells are busy: the rules leave a cell alone while an animation runs on it.</summary>
partial class ImagineTable
{
    // One slot for each AnimationType, whose values begin with 1.
    const int AnimationSlots = 5;

    // Not there yet while the modules prepare the first board: no entry means that the cell is free.
    readonly Tween?[] cachedTweens;
    int recordedTweens;

    internal bool IsAnyBusy => recordedTweens > 0;

    /// <summary>Records an animation in the place of an earlier one of its type.</summary>
    public void AddTween(TweenCell cell) => Record(Slot(cell.coordinates, cell.type), cell.tween);

    public bool HasTween(Point coord, AnimationType anim)
    {
        if (recordedTweens == 0 || !PointInArray(coord))
            return false;
        var slot = Slot(coord, anim);
        if (IsRunning(cachedTweens[slot]))
            return true;
        Record(slot, null);
        return false;
    }

    /// <param name="breakTween">Brings the animations to their end, which frees the cell.</param>
    public bool HasAnyTween(Point cellCoord, bool breakTween)
    {
        if (recordedTweens == 0)
            return false;
        var remain = false;
        var first = Slot(cellCoord, 0);
        for (var slot = first; slot < first + AnimationSlots; slot++)
        {
            if (cachedTweens[slot] is not { } tween)
                continue;
            if (IsRunning(tween) && !breakTween)
            {
                remain = true;
                continue;
            }
            if (IsRunning(tween))
                tween.Complete();
            Record(slot, null);
        }
        return remain;
    }

    public bool IsDropAvaliable(Point cellPos) => !HasAnyTween(cellPos, false);

    public bool IsCollapseAvailable(Point cellPos, bool breakTween) => !HasAnyTween(cellPos, breakTween);

    /// <summary>Whether an animation still runs on any cell.</summary>
    public bool IsBusyAnywhere()
    {
        foreach (var cell in listed_table)
            if (HasAnyTween(cell.coordinates, false))
                return true;
        return false;
    }

    /// <summary>Kills what no longer runs, and keeps the records.</summary>
    public void KillAllTween(Point coord)
    {
        var first = Slot(coord, 0);
        for (var slot = first; slot < first + AnimationSlots; slot++)
            if (!IsRunning(cachedTweens[slot]))
                cachedTweens[slot]?.Kill();
    }

    /// <summary>Brings a fall and its landing to their end when the cell is busy with nothing more. Always answers false.</summary>
    public bool HasOnlyDropAndTransitionTween(Point cellCoord)
    {
        var first = Slot(cellCoord, 0);
        var count = 0;
        for (var slot = first; slot < first + AnimationSlots; slot++)
            if (cachedTweens[slot] != null)
                count++;
        if (count > 2)
            return false;
        foreach (var type in new[] { AnimationType.Transition, AnimationType.Drop })
        {
            var slot = Slot(cellCoord, type);
            cachedTweens[slot]?.Complete();
            Record(slot, null);
        }
        return false;
    }

    int Slot(Point coord, AnimationType type) => PointToId(coord) * AnimationSlots + (int)type;

    void Record(int slot, Tween? tween)
    {
        recordedTweens += (tween == null ? 0 : 1) - (cachedTweens[slot] == null ? 0 : 1);
        cachedTweens[slot] = tween;
    }

    static bool IsRunning(Tween? tween) => tween is { IsComplete: false };
}
