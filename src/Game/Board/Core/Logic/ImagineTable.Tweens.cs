using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore;

/// <summary>Which cells are busy, and what that means to the rules. What it means to the player's hand, the view board says.</summary>
partial class ImagineTable
{
    readonly Dictionary<Point, List<TweenCell>> cachedTweens = [];

    /// <summary>Animations are being brought to their end in the midst of a step: what they ask for has to wait until that is over.</summary>
    internal bool IsBreakingTweens { get; private set; }

    /// <summary>Keeps the cell busy until this animation has ended, and all earlier ones.</summary>
    public void AddTween(TweenCell cell) => cachedTweens[cell.coordinates] = [.. Running(cell.coordinates), cell];

    public bool HasTween(Point coord, AnimationType anim) => Running(coord).Any(running => running.type == anim);

    /// <param name="breakTween">Brings the animations to their end, which frees the cell. What has yet to come into sight there is given its time.</param>
    public bool HasAnyTween(Point cellCoord, bool breakTween)
    {
        if (!cachedTweens.TryGetValue(cellCoord, out var tweens))
            return false;
        if (!breakTween || HasTween(cellCoord, AnimationType.Arrival))
            return tweens.Exists(IsRunning);
        // In this order: a swap ends by showing its collapse.
        BreakTweens(cellCoord, AnimationType.Transition, AnimationType.Drop, AnimationType.Swap, AnimationType.Collapse);
        return Running(cellCoord).Any();
    }

    public bool IsDropAvaliable(Point cellPos) => !HasAnyTween(cellPos, false);

    /// <summary>Whether gems may match on the cell.</summary>
    public bool IsCollapseAvailable(Point cellPos, bool breakTween) => LooksAtAll || !HasAnyTween(cellPos, breakTween);

    /// <summary>Gems that still move match, too: a shuffle decides where they will lie.</summary>
    internal bool LooksAtAll { get; set; }

    /// <summary>Whether the cell's gem stands in a match, or will when all has landed.</summary>
    public bool IsMatched(Point point)
    {
        LooksAtAll = true;
        var isMatched = PureColorSModule.HasAnyChain(point);
        LooksAtAll = false;
        return isMatched;
    }

    /// <summary>Whether an animation still runs on any cell.</summary>
    public bool IsBusyAnywhere() => cachedTweens.Values.Any(tweens => tweens.Exists(IsRunning));

    /// <summary>Plays the rest of the cell's animations of these types at once.</summary>
    public void BreakTweens(Point coord, params AnimationType[] types)
    {
        var wasBreaking = IsBreakingTweens;
        IsBreakingTweens = true;
        foreach (var type in types)
            foreach (var running in Running(coord).Where(running => running.type == type))
                running.tween.Hurry();
        IsBreakingTweens = wasBreaking;
    }

    /// <summary>Kills what no longer runs, and keeps the records.</summary>
    public void KillAllTween(Point coord)
    {
        foreach (var over in cachedTweens.GetValueOrDefault(coord, []).FindAll(cell => !IsRunning(cell)))
            over.tween.Kill();
    }

    /// <summary>Brings a fall and its landing to their end when the cell is busy with nothing more. Always answers false.</summary>
    public bool HasOnlyDropAndTransitionTween(Point cellCoord)
    {
        if (Running(cellCoord).Count() <= 2)
            BreakTweens(cellCoord, AnimationType.Transition, AnimationType.Drop);
        return false;
    }

    IEnumerable<TweenCell> Running(Point coord) => cachedTweens.TryGetValue(coord, out var tweens) ? tweens.Where(IsRunning) : [];

    static bool IsRunning(TweenCell cell) => !cell.tween.IsComplete;
}
