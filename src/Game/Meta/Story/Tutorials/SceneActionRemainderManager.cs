/*
 * Counts down and then raises an event and sets a trigger. A start is ignored while a countdown
 * plays or when NeedViewModule refuses it; breaking it off, or destroying the component, drops the
 * timer.
 */
using System.Collections.Generic;
using Engine;
using Meta.Core;
using Meta.Story;
using RorirIzido;

namespace Meta.Hud;

/// <summary>Reminds a player who does nothing for some seconds, once in the whole game.</summary>
public class SceneActionRemainderManager : Component
{
    public float m_Seconds = 5;
    public List<ICondition> m_Conditions = [];
    public ITrigger m_Trigger;
    public SceneEvent m_OnTimerCompleted = new();

    ITimer _timer;

    [Operation]
    public void StartRemainderTimer()
    {
        // A second start doesn't prolong a running countdown; break it off first for that.
        if (_timer is { IsPlaying: true } || !NeedViewModule())
            return;
        _timer = CreateTimer(m_Seconds);
        _timer.Play();
    }

    [Operation]
    public void BreakRemainderTimer()
    {
        _timer?.Destory(false);
        _timer = null;
    }

    public void ViewModule()
    {
        m_OnTimerCompleted?.Raise();
        m_Trigger?.SetTrigger();
    }

    public ITimer CreateTimer(float totalSeconds) => new CTween.RealTimer(totalSeconds, 1) { OnComplete = ViewModule };

    protected override void OnDestroyed() => BreakRemainderTimer();

    /// <summary>
    /// An empty list of conditions passes, and without a trigger nothing bars a repeat.
    /// </summary>
    bool NeedViewModule() => m_Conditions.TrueForAll(condition => condition.IsValid()) && m_Trigger?.IsTriggered() != true;
}
