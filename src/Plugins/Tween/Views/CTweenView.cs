using System;
using Engine;

namespace OvellPlugins.Tweens;

/// <summary>Holds the settings of a tween with a pause before it, and plays it on request or by itself.</summary>
public abstract class CTweenView<T> : Component
{
    /// <summary>Seconds, where nobody says another time.</summary>
    public float Time = 1;

    /// <summary>Seconds before the tween, in front of the first pass only when it loops.</summary>
    public float Delay;

    /// <summary>Plays as soon as the component starts.</summary>
    public bool m_PlayFromStart;
    public CTweenEase Ease;
    public CTweenLoop Loop;

    Guid _id;

    /// <summary>The tween made last, with its pause; a new one, not yet played, once that has ended.</summary>
    public CTween CurrentTween
    {
        get
        {
            if (CTween.GetTween(_id, out var current))
                return current;
            var tween = GetTween(null).SetEase(Ease).SetLoopType(Loop);
            var queue = CTween.Queue(CTween.Interval(GetDelay()), tween);
            _id = queue.ID;
            if (SceneObject.Scene == World.Kept)
                queue.SetDontDestoryOnLoad();
            return queue;
        }
    }

    protected abstract CTween<T> GetTween(float? time = null);

    protected virtual float GetDelay() => Delay;

    /// <summary>Starts or resumes; a tween that runs is left alone.</summary>
    [Operation]
    public void Play() => CurrentTween.Play();

    [Operation]
    public void Pause() => CTween.Pause(_id);

    /// <summary>Brings a tween that still runs to its end.</summary>
    [Operation]
    public void DestroyTween() => CTween.Destroy(_id, true);

    /// <summary>Lets the tween run again from its first step.</summary>
    [Operation]
    public void ResetTween() => CurrentTween.Reset();

    protected float DurationOf(float? time) => time is > 0 ? time.Value : Time;

    protected override void OnStarted()
    {
        if (m_PlayFromStart)
            Play();
    }

    protected override void OnDestroyed() => DestroyTween();
}
