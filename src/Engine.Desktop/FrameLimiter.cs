using System.Diagnostics;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Keeps frames apart where the display doesn't: a driver may not wait for it.</summary>
sealed class FrameLimiter
{
    // A little early, so that a display that does wait sets the pace.
    const double Share = 0.98;

    long last = Stopwatch.GetTimestamp();

    /// <summary>Waits until a frame may begin and gives the seconds since the last one.</summary>
    public double Wait(double framesPerSecond)
    {
        var left = Share / framesPerSecond - Stopwatch.GetElapsedTime(last).TotalSeconds;
        if (left > 0)
            SDL_DelayPrecise((ulong)(left * 1e9));
        var now = Stopwatch.GetTimestamp();
        var seconds = Stopwatch.GetElapsedTime(last, now).TotalSeconds;
        last = now;
        return seconds;
    }
}
