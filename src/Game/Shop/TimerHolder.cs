using System.Collections.Generic;
using Game.Ui;
using Meta.Core;

namespace Game.Shop;

/// <summary>Tells several labels of one countdown.</summary>
public class TimerHolder
{
    public List<ITimerListener> TimerListeners { get; } = [];

    /// <summary>Real seconds; it runs once it is played.</summary>
    public ITimer CreateTimer(float totalSeconds)
    {
        var timer = new RorirIzido.CTween.RealTimer(totalSeconds, tickInterval: 1);
        timer.OnTimerTick += TickAllListeners;
        timer.SetOnComplete(CompleteAllListeners);
        return timer;
    }

    public void TickAllListeners(float secondsLeft) => TimerListeners.ForEach(listener => listener.Tick(secondsLeft));
    public void CompleteAllListeners() => TimerListeners.ForEach(listener => listener.Complete());
}
