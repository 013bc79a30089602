using System;
using Engine;
using GlobalExtentions.Math;

namespace Meta.Rooms;

/// <summary>Counts seconds from one value to another, up or down. Its owner steps it.</summary>
public class Taiming
{
    float startValue;
    float endValue = 1;
    Action<float> taimingUpdateAction;
    Action endTimingAction;

    public bool IsPouse { get; private set; }

    public void SetRange(float start, float end) => (startValue, endValue) = (start, end);
    public void SetEndAction(Action endAction) => endTimingAction = endAction;
    public void SetActionTimingValue(Action<float> taiming) => taimingUpdateAction = taiming;

    public void Play() => IsPouse = false;
    public void Pouse() => IsPouse = true;

    /// <summary>Pauses first, so that the end action may play it again.</summary>
    public void End()
    {
        Pouse();
        endTimingAction?.Invoke();
    }

    /// <summary>The end action runs one step after the last value.</summary>
    public void Update() => Advance(World.Current.Time.Delta);

    /// <summary>Goes through all that is left at once.</summary>
    public void Finish()
    {
        while (!IsPouse)
            Advance(float.MaxValue);
    }

    void Advance(float seconds)
    {
        if (IsPouse)
            return;
        if (startValue.IsNear(endValue))
        {
            End();
            return;
        }
        startValue = MathF.Abs(endValue - startValue) <= seconds ? endValue : startValue + MathF.CopySign(seconds, endValue - startValue);
        taimingUpdateAction?.Invoke(startValue);
    }
}
