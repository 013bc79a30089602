using System;

namespace Meta.Core;

public delegate void TimerTickCallback(float secondsLeft);

/// <summary>A countdown.</summary>
public interface ITimer
{
    event TimerTickCallback OnTimerTick;

    /// <summary>Seconds.</summary>
    float TimeLeft { get; }
    bool IsPlaying { get; }
    bool IsPaused { get; }

    /// <summary>Replaces what runs at the end.</summary>
    void SetOnComplete(Action onComplete);

    /// <summary>Starts or resumes.</summary>
    void Play();
    void Pause();

    /// <summary>Ends the countdown; its end callback runs only with <paramref name="complete"/>.</summary>
    void Destory(bool complete);
}
