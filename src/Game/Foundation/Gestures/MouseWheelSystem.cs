using System;
using System.Collections;
using Engine;

/// <summary>Tells turns of the mouse's wheel and double clicks. A component runs it as a routine.</summary>
public class MouseWheelSystem : IEnumerator
{
    /// <summary>Seconds within which a second click makes a double one.</summary>
    const float DefaultTimer = 0.2f;

    float Timer;
    int Clicks;

    /// <summary>Hears the notches; up is positive.</summary>
    public event Action<float> OnScroll;

    public event Action OnDoubleClick;

    public bool IsPaused { get; set; }
    public object Current => null;

    public bool MoveNext()
    {
        if (IsPaused)
            return true;
        var (input, time) = (World.Current.Input, World.Current.Time);
        if (input.Wheel.Y != 0)
            OnScroll?.Invoke(input.Wheel.Y);
        if (input.WentDown())
            Clicks++;
        if (Clicks > 1)
        {
            (Timer, Clicks) = (0, 0);
            OnDoubleClick?.Invoke();
        }
        if (Clicks > 0)
            Timer += time.Delta;
        if (Timer >= DefaultTimer)
            (Timer, Clicks) = (0, 0);
        return true;
    }

    public void Reset() { }
}
