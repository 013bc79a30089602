using System.Collections;
using Engine;
using Game.Delivery;
using Game.Services;

namespace Game.Tests.Delivery;

public class QueueTests
{
    sealed class Work(string id, int frames = 0, LoadingStatus status = LoadingStatus.Succeeded, ulong size = 1) : LoadingOperation
    {
        public override string Id => id;
        public override ulong Size => size;

        public override void Run()
        {
            Progress = 0.5f;
            if (frames == 0)
                Complete(status);
            else
                Tween.After(frames / 60f, () => Complete(status));
        }
    }

    sealed class Listener : List<string>, IAsyncOperationObserver
    {
        readonly ILoadingQueue<Work> queue;

        public Listener(ILoadingQueue<Work> queue) => (this.queue = queue).EventProducer.Attach(this);

        public Action AtCompletion { get; init; }
        public List<float> Progress { get; } = [];

        public void OperationStarted() => Add(queue.CurrentOperation.Id);
        public void OperationProgressed(float progress) => Progress.Add(progress);

        public void OperationCompleted(LoadingStatus result)
        {
            Add($"{result}");
            AtCompletion?.Invoke();
        }
    }

    readonly World world = new();

    static AssetBundleManager Runner => AssetBundleManager.Instance;

    [Theory]
    [InlineData(false, "a None b Failed c Succeeded", LoadingStatus.Succeeded, 0)]
    [InlineData(true, "a b Failed", LoadingStatus.Failed, 1)]
    public void A_failure_ends_only_a_strict_queue(bool isStrict, string heard, LoadingStatus status, int left)
    {
        var queue = isStrict ? new LoadingQueueStrict<Work>(Runner) : new LoadingQueue<Work>(Runner);
        var listener = new Listener(queue);
        queue.Enqueue(new("c"));
        queue.InsertRangeAtBeginning([new("b", 2, LoadingStatus.Failed), new("a", 0, LoadingStatus.None)]);
        queue.Run();
        queue.Run();
        world.Run(0.2f);
        Assert.Equal((heard, status, left, true), (string.Join(' ', listener), queue.Status, queue.Lenght, queue.IsDone));
    }

    sealed class Broken(bool throws) : LoadingOperation
    {
        public override void Run() => Run(Runner, Steps());

        IEnumerator Steps()
        {
            yield return null;
            if (throws)
                throw new InvalidOperationException();
        }
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void Steps_that_throw_or_end_without_a_word_have_failed(bool throws)
    {
        var operation = new Broken(throws);
        operation.Run();
        world.Run(0.1f);
        Assert.Equal((true, LoadingStatus.Failed), (operation.IsDone, operation.Status));
    }

    [Fact]
    public void An_empty_strict_queue_succeeds_and_says_so()
    {
        var queue = new LoadingQueueStrict<Work>(Runner);
        var listener = new Listener(queue);
        queue.Run();
        Assert.Equal(["Succeeded"], listener);
    }

    [Fact]
    public void A_queue_that_is_stopped_in_its_first_step_goes_on_with_the_next_run()
    {
        var queue = new LoadingQueue<Work>(Runner);
        var listener = new Listener(queue) { AtCompletion = queue.Stop };
        queue.EnqueueRange([new("a"), new("b")]);
        queue.Run();
        world.Run(0.1f);
        Assert.Equal((1, false, false), (queue.Lenght, queue.IsInProgress, queue.IsDone));
        queue.Run();
        Assert.Equal(["a", "Succeeded", "b", "Succeeded"], listener);
    }

    [Fact]
    public void Overall_progress_weighs_operations_by_size()
    {
        var queue = new OverallProgressLoadingQueueDecorator<Work>(Runner);
        var listener = new Listener(queue);
        queue.EnqueueRange([new("a", 2, LoadingStatus.Failed, 300), new("b", 2, size: 100)]);
        queue.Run();
        world.Run(0.2f);
        Assert.Equal([0.375f, 0.875f], listener.Progress.Distinct());
        Assert.Equal(["Succeeded"], listener);
    }

    [Theory]
    [InlineData(0.1f, 0.3f), InlineData(0.1f, 3), InlineData(1.2f, 0.3f), InlineData(5.3f, 0.3f)]
    public void Downloads_whose_line_breaks_go_on_as_soon_as_it_is_back(float before, float seconds)
    {
        var line = world.Web = new WebTransport(new ScriptedShelf());
        // The scene listens, too, and looks for itself.
        WebManager.ConnectionObserver += _ => { };
        world.Run(before);
        Work[] works = [new("a", 6), new("b"), new("c")];
        Runner.DownloadQueue.EnqueueRange(works);
        Runner.DownloadQueue.Run();
        world.Web = null;
        world.Run(seconds);
        Assert.Equal([true, false, false], works.Select(work => work.IsDone));

        world.Web = line;
        world.Run(1.1f);
        Assert.All(works, work => Assert.True(work.IsDone));
    }

    [Fact]
    public void Downloads_wait_for_a_connection_and_are_not_queued_twice()
    {
        var downloads = Runner.DownloadQueue;
        Work first = new("a"), twin = new("a");
        downloads.Enqueue(first);
        downloads.Enqueue(twin);
        downloads.Run();
        world.Run(3);
        Assert.False(first.IsDone);

        world.Web = new WebTransport(new ScriptedShelf());
        world.Run(2);
        Assert.Equal((true, false), (first.IsDone, twin.IsDone));
    }
}
