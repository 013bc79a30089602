using System.Diagnostics;
using Engine;

namespace Tests;

/// <summary>Waits for something real, such as a file, a server or another thread.</summary>
static class Stepping
{
    /// <summary>Far more than a busy machine takes: only what never comes is waited for to the end.</summary>
    static readonly TimeSpan patience = TimeSpan.FromMinutes(1);

    public static void StepUntil(this World world, Func<bool> isDone, float frame = 0.01f) => RepeatUntil(isDone, () => world.Step(frame));

    public static void RepeatUntil(Func<bool> isDone, Action step)
    {
        for (var begin = Stopwatch.GetTimestamp(); !isDone(); Thread.Sleep(1))
        {
            Assert.True(Stopwatch.GetElapsedTime(begin) < patience, "it took too long");
            step();
        }
    }
}
