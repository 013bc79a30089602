using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// Threads that only unpack sounds: the shared ones may all be busy with loading a scene. They stand ready before the first sound, because on a
/// busy machine whoever starts a thread waits for it.
/// </summary>
sealed class UnpackingThreads : TaskScheduler
{
    /// <summary>A file that can't be unpacked may keep one for long.</summary>
    const int Count = 3;

    readonly BlockingCollection<Task> waiting = [];

    UnpackingThreads()
    {
        for (var i = 0; i < Count; i++)
            new Thread(Work) { IsBackground = true, Name = "sound" }.Start();
    }

    public static UnpackingThreads Ready { get; } = new();

    protected override void QueueTask(Task task) => waiting.Add(task);
    protected override bool TryExecuteTaskInline(Task task, bool wasQueued) => false;
    protected override IEnumerable<Task> GetScheduledTasks() => waiting;

    void Work()
    {
        foreach (var task in waiting.GetConsumingEnumerable())
            TryExecuteTask(task);
    }
}
