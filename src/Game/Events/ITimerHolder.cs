using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.Ui;
using Meta.Core;
using RorirIzido;

namespace Game.Events;

/// <summary>Runs one countdown for all the views that show it.</summary>
public interface ITimerHolder
{
    /// <summary>Not yet playing; null for no time at all.</summary>
    ITimer CreateTimer(double totalSecond);

    void TickAllListeners(float secondsLeft) => this.TellListeners(listener => listener.Tick(Math.Max(secondsLeft, 0)));
    void CompleteAllListeners();
    IEnumerable<ITimerListener> GetTimers();
}

public static class TimerHolders
{
    /// <summary>Ticks each second, on the device's clock. Whoever plays it destroys it when the listeners go.</summary>
    public static ITimer NewCountdown(this ITimerHolder holder, double seconds)
    {
        if (seconds == 0)
            return null;
        var timer = new CTween.RealTimer((float)seconds, 1);
        timer.OnTimerTick += holder.TickAllListeners;
        timer.SetOnComplete(holder.CompleteAllListeners);
        return timer;
    }

    public static void ShowTimeOver(this ITimerHolder holder) => holder.TellListeners(listener => listener.Complete());

    /// <summary>Those that still exist. A listener may change the list meanwhile.</summary>
    internal static void TellListeners(this ITimerHolder holder, Action<ITimerListener> news)
    {
        foreach (var listener in holder.GetTimers().Where(listener => Alive.Is(listener)).ToArray())
            news(listener);
    }
}
