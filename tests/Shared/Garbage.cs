namespace Tests;

static class Garbage
{
    /// <summary>The bytes that an action allocates: none are wanted of what runs in every frame. It has to be warm by then.</summary>
    public static long Of(Action action)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        action();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
