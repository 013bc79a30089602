using System;
using Engine;

namespace RorirIzido;

/// <summary>Holds the settings of a tween and plays it on request. The tween goes on when the view is switched off or gone.</summary>
public abstract class CTweenView<T> : Component
{
    /// <summary>Seconds, where nobody says another time.</summary>
    public float Time = 1;
    public CTweenEase Ease;
    public CTweenLoop Loop;

    Guid ID;

    /// <summary>The tween made last; a new one, not yet played, once that has ended.</summary>
    public CTween CurrentTween
    {
        get
        {
            if (CTween.GetTween(ID, out var current))
                return current;
            var tween = GetTween().SetEase(Ease).SetLoopType(Loop);
            ID = tween.ID;
            return tween;
        }
    }

    /// <summary>Makes a tween of the view's points and targets, without its ease and loop.</summary>
    public abstract CTween<T> GetTween(float? time = null);

    /// <summary>Starts anew; a tween that still runs goes to its end first.</summary>
    [Operation]
    public void Play()
    {
        Destory();
        CurrentTween.Play();
    }

    [Operation]
    public void Pause() => CTween.Pause(ID);

    /// <summary>Brings a tween that still runs to its end.</summary>
    [Operation]
    public void Destory() => CTween.Destroy(ID, true);

    protected float DurationOf(float? time) => time is > 0 ? time.Value : Time;
}
