using System;
using System.Numerics;
using Engine;

/// <summary>Follows the presses of the mouse, or of the first finger, and tells swipes.</summary>
/// <param name="minSwipeDistance">Pixels after which a press is a swipe too, once; never without a value.</param>
/// <inheritdoc/>
public class ClickSystem(Camera targetCamera, bool autoReset, float? breakDelay = null, Func<Rectangle, bool> blockUIMatch = null, float? minSwipeDistance = 1, int mouseButton = 0)
    : GestureSystem(targetCamera, autoReset, breakDelay, blockUIMatch)
{
    public enum SwipeDirection { Up = 0, Right = 1, Down = 2, Left = 3 }

    static readonly Vector2[] directions = [Vector2.UnitY, Vector2.UnitX, -Vector2.UnitY, -Vector2.UnitX];

    bool swiped;

    /// <summary>The press has become a long one.</summary>
    public event Action OnBreak;

    /// <summary>The press ends and was no long one, however far it was moved. Comes before <see cref="GestureSystem.OnUp"/>.</summary>
    public event Action OnClick;

    public event Action<SwipeDirection> OnSwipeDir;

    /// <summary>Hears the direction with a length of 1.</summary>
    public event Action<Vector2> OnSwipeVec;

    public Vector2 MousePosition => Position;
    public Vector3 MouseWorldPosition => Position.ToWorldPosition(TargetCamera);

    protected override bool IsBeginning => World.Current.Input.WentDown(mouseButton);
    protected override bool IsEnding => World.Current.Input.WentUp(mouseButton);
    protected override Vector2 Position => World.Current.Input.PointerPosition;

    public override void Reset()
    {
        base.Reset();
        swiped = false;
    }

    // A press that the interface keeps has begun all the same.
    protected override bool IsBlocked()
    {
        Begin();
        return base.IsBlocked();
    }

    protected override void Break() => OnBreak?.Invoke();

    protected override void Click()
    {
        if (!World.Current.Input.WasCancelled)
            OnClick?.Invoke();
    }

    protected override void Hold()
    {
        if (!swiped && Vector2.Distance(StartPosition, Position) >= minSwipeDistance)
        {
            swiped = true;
            Swipe(Position - StartPosition);
        }
        base.Hold();
    }

    void Swipe(Vector2 way)
    {
        if (way != Vector2.Zero)
            way = Vector2.Normalize(way);
        // Of two that fit alike, the earlier one counts.
        var nearest = 0;
        for (var i = 1; i < directions.Length; i++)
            if (Vector2.Dot(way, directions[i]) > Vector2.Dot(way, directions[nearest]))
                nearest = i;
        OnSwipeDir?.Invoke((SwipeDirection)nearest);
        OnSwipeVec?.Invoke(way);
    }
}
