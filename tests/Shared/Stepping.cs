using Engine;

namespace Tests;

static class Stepping
{
    /// <summary>Runs frames while something real, such as a file or a server, takes its time.</summary>
    public static void StepUntil(this World world, Func<bool> isDone, float frame = 0.01f)
    {
        for (var tries = 0; !isDone(); tries++)
        {
            Assert.True(tries < 2000, "it took too long");
            world.Step(frame);
            Thread.Sleep(1);
        }
    }
}
