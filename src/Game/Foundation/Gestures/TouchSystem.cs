using System;
using System.Numerics;
using Engine;
using GlobalExtentions.Math;

/// <summary>Follows the middle of all fingers from the first that comes to the last that goes, and tells pinches and double taps.</summary>
/// <inheritdoc/>
public class TouchSystem(Camera targetCamera, bool autoReset, float? breakDelay = null, Func<Rectangle, bool> blockUIMatch = null)
    : GestureSystem(targetCamera, autoReset, breakDelay, blockUIMatch)
{
    Vector2 centre;
    int fingers;
    bool hasNewFinger;

    /// <summary>Fingers that the running press, or one that was reset, has seen last; 0 once all are gone.</summary>
    int LastTouchesCount;

    float LastDistance;
    int ClickCount;

    /// <summary>Hears by how many pixels the fingers came closer to their middle.</summary>
    public event Action<float> OnDeltaChange;

    /// <summary>The second of two taps that lasted no longer than a long press takes, without one between.</summary>
    public event Action OnDoubleClick;

    public float LastFingerDelta { get; private set; }

    /// <summary>From the middle to the finger that is furthest away.</summary>
    public float CurrentDistance { get; private set; }

    protected override bool IsBeginning => hasNewFinger && LastTouchesCount == 0;
    protected override bool IsEnding => fingers == 0;

    /// <summary>At the end, where the last finger was.</summary>
    protected override Vector2 Position => centre;

    protected override void Look()
    {
        var sum = Vector2.Zero;
        (fingers, hasNewFinger, CurrentDistance) = (0, false, 0);
        var touches = World.Current.Input.Touches;
        for (var i = 0; i < touches.Count; i++)
            if (IsDown(touches[i]))
            {
                fingers++;
                sum += touches[i].Position;
                hasNewFinger |= touches[i].Phase == TouchPhase.Began;
            }
        if (fingers == 0)
        {
            LastTouchesCount = 0;
            return;
        }
        centre = sum / fingers;
        for (var i = 0; i < touches.Count; i++)
            if (IsDown(touches[i])) CurrentDistance = MathF.Max(CurrentDistance, Vector2.Distance(centre, touches[i].Position));
    }

    protected override void Hold()
    {
        if (LastTouchesCount != fingers)
        {
            // A finger that comes or goes moves the middle, which is neither a drag nor a pinch.
            LastTouchesCount = fingers;
            m_LastPosition = centre;
            LastDistance = CurrentDistance;
        }
        base.Hold();
        Pinch();
    }

    protected override void End()
    {
        LastFingerDelta = 0;
        base.End();
        if (BreakDelay is null) return;
        ClickCount = Breaked ? 0 : ClickCount + 1;
        if (ClickCount < 2) return;
        ClickCount = 0;
        OnDoubleClick?.Invoke();
    }

    void Pinch()
    {
        LastFingerDelta = LastDistance - CurrentDistance;
        if (fingers < 2 || LastDistance.NearTo(CurrentDistance)) return;
        LastDistance = CurrentDistance;
        OnDeltaChange?.Invoke(LastFingerDelta);
    }

    static bool IsDown(Touch touch) => touch.Phase is not (TouchPhase.Ended or TouchPhase.Canceled);
}
