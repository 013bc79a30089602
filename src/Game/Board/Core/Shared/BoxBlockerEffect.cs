using System;
using System.Collections.Generic;
using Engine;

namespace GameCore;

/// <summary>Plays a box's clips with their events, and side by side.</summary>
public class BoxBlockerEffect : AnimatedBlocker
{
    /// <summary>The box is at its largest.</summary>
    public event Action OnMaxScale;

    /// <summary>The one thing that an event of these clips can call.</summary>
    public void CallMaxScaleAction() => OnMaxScale?.Invoke();

    public override Tween GetAnimationTween(Clip clip, float time)
    {
        var events = new Queue<ClipEvent>(clip.Events);
        return Tween.Value(0, clip.Length, time, at =>
        {
            while (events.TryPeek(out var next) && at > next.Time)
                if (events.Dequeue().Function == nameof(CallMaxScaleAction))
                    CallMaxScaleAction();
            clip.Pose(SceneObject, at);
        }).Of(this);
    }
}
