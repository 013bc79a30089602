using Engine;

namespace GameCore;

/// <summary>A cell that is busy with an animation of one kind.</summary>
public readonly struct TweenCell
{
    public TweenCell(Point coordinates, AnimationType animationType, Tween tween)
    {
        this.coordinates = coordinates;
        type = animationType;
        this.tween = tween;
    }

    public Point coordinates { get; }
    public AnimationType type { get; }
    public Tween tween { get; }
}

public enum AnimationType
{
    Transition = 1,
    Drop = 2,
    Swap = 3,
    Collapse = 4,

    /// <summary>The whole board waits for something; no match cuts that short.</summary>
    Block = 5,

    /// <summary>What the rules have there has yet to come into sight: until then nothing hits it.</summary>
    Arrival = 6,
}
