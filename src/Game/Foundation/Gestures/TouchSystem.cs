using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using GlobalExtentions.Math;

/// <summary>Follows the middle of all fingers from the first that comes to the last that goes, and tells pinches and double taps.</summary>
/// <inheritdoc/>
public class TouchSystem(Camera targetCamera, bool autoReset, float? breakDelay = null, Func<Rectangle, bool> blockUIMatch = null)
    : GestureSystem(targetCamera, autoReset, breakDelay, blockUIMatch)
{
    readonly List<Vector2> fingers = [];
    bool hasNewFinger;

    /// <summary>Fingers that the running press, or one that was reset, has seen last; 0 once all are gone.</summary>
    int LastTouchesCount;

    float LastDistance;
    int ClickCount;

    /// <inheritdoc cref="ClickSystem.OnBreak"/>
    public event Action<Vector2> OnBreak;

    /// <inheritdoc cref="ClickSystem.OnClick"/>
    public event Action<Vector2> OnClick;

    /// <summary>Hears by how many pixels the fingers came closer to their middle.</summary>
    public event Action<float> OnDeltaChange;

    /// <summary>The second of two taps that lasted no longer than a long press takes, without one between.</summary>
    public event Action OnDoubleClick;

    public float LastFingerDelta { get; private set; }

    /// <summary>From the middle to the finger that is furthest away.</summary>
    public float CurrentDistance { get; private set; }

    /// <summary>The middle of all fingers; at the end, where the last one was.</summary>
    public Vector2 TouchPosition { get; private set; }

    public Vector2 LastCenterMoveDeltaPixels => LastDeltaPixels;
    public Vector3 LastCenterMoveDeltaUnits => LastDeltaPosition;

    protected override bool IsBeginning => hasNewFinger && LastTouchesCount == 0;
    protected override bool IsEnding => fingers.Count == 0;
    protected override Vector2 Position => TouchPosition;

    /// <summary>The mean of the points; zero without any.</summary>
    public static Vector2 Center(params ReadOnlySpan<Vector2> points)
    {
        var sum = Vector2.Zero;
        foreach (var point in points)
            sum += point;
        return points.IsEmpty ? sum : sum / points.Length;
    }

    /// <summary>Counts a press that was short enough, and says whether it is at least the second.</summary>
    public bool DoubleClickCheck(float pressure_time, float click_time)
    {
        if (pressure_time <= click_time)
            ClickCount++;
        return ClickCount > 1;
    }

    /// <summary>Goes on from here when a finger came or went: that moves the middle, but is neither a drag nor a pinch.</summary>
    public void ValidateTouchesCount()
    {
        if (LastTouchesCount == fingers.Count)
            return;
        LastTouchesCount = fingers.Count;
        m_LastPosition = TouchPosition;
        LastDistance = CurrentDistance;
    }

    protected override void Look()
    {
        fingers.Clear();
        (hasNewFinger, CurrentDistance) = (false, 0);
        var touches = World.Current.Input.Touches;
        for (var i = 0; i < touches.Count; i++)
            if (touches[i].Phase is not (TouchPhase.Ended or TouchPhase.Canceled))
            {
                fingers.Add(touches[i].Position);
                hasNewFinger |= touches[i].Phase == TouchPhase.Began;
            }
        if (fingers.Count == 0)
        {
            LastTouchesCount = 0;
            return;
        }
        TouchPosition = Center(CollectionsMarshal.AsSpan(fingers));
        foreach (var finger in fingers)
            CurrentDistance = MathF.Max(CurrentDistance, Vector2.Distance(TouchPosition, finger));
    }

    protected override void Break() => OnBreak?.Invoke(TouchPosition);
    protected override void Click() => OnClick?.Invoke(TouchPosition);

    protected override void Hold()
    {
        ValidateTouchesCount();
        base.Hold();
        Pinch();
    }

    protected override void End()
    {
        LastFingerDelta = 0;
        base.End();
        if (Breaked)
            ClickCount = 0;
        else if (BreakDelay is { } delay && DoubleClickCheck(PressedTime, delay))
        {
            ClickCount = 0;
            OnDoubleClick?.Invoke();
        }
    }

    void Pinch()
    {
        LastFingerDelta = LastDistance - CurrentDistance;
        if (fingers.Count < 2 || LastDistance.NearTo(CurrentDistance))
            return;
        LastDistance = CurrentDistance;
        OnDeltaChange?.Invoke(LastFingerDelta);
    }
}
