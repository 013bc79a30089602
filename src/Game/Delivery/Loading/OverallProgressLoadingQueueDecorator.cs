using System.Collections.Generic;
using System.Linq;

namespace Game.Delivery;

public interface IOverallProgressLoadingQueue<T> : ILoadingQueue<T>, IWithSizeLoadingOperation where T : IWithSizeLoadingOperation;

/// <summary>One progress over all operations, weighted by their sizes, and one completion at the end.</summary>
public sealed class OverallProgressLoadingQueueDecorator<T> : LoadingQueueDecorator<T>, IOverallProgressLoadingQueue<T>, IAsyncOperationObserver
    where T : IWithSizeLoadingOperation
{
    ulong _downloadedContentLength;
    bool _isInProgress;
    float _progress;

    public OverallProgressLoadingQueueDecorator(ILoadingQueue<T> innerQueue) : base(innerQueue) => innerQueue.EventProducer.Attach(this);

    public OverallProgressLoadingQueueDecorator(ICoroutineRunner runner) : this(new LoadingQueue<T>(runner)) { }

    public override IAsyncOperationSubject EventProducer { get; } = new AsyncOperationSubject();
    public override bool IsInProgress => _isInProgress;
    public override float Progress => _progress;
    public ulong Size { get; private set; }

    public override void Enqueue(T operation)
    {
        base.Enqueue(operation);
        Size += operation.Size;
    }

    public override void InsertAtBeginning(T operation)
    {
        base.InsertAtBeginning(operation);
        Size += operation.Size;
    }

    public override void EnqueueRange(IEnumerable<T> operations) => operations.ToList().ForEach(Enqueue);
    public override void InsertRangeAtBeginning(IEnumerable<T> operations) => operations.ToList().ForEach(InsertAtBeginning);

    public override void Clear()
    {
        base.Clear();
        Size = 0;
        _downloadedContentLength = 0;
        _progress = 0;
    }

    public override void Run()
    {
        if (Lenght == 0)
            return;
        _isInProgress = true;
        base.Run();
    }

    public override void Stop()
    {
        base.Stop();
        _isInProgress = false;
    }

    public void OperationStarted() { }

    public void OperationProgressed(float progress)
    {
        _progress = Size == 0 ? 0 : (CurrentOperation.Size * progress + _downloadedContentLength) / Size;
        EventProducer.NotifyOnProgress(_progress);
    }

    public void OperationCompleted(LoadingStatus result)
    {
        _downloadedContentLength += CurrentOperation.Size;
        if (Lenght > 0)
            return;
        _progress = 1;
        EventProducer.NotifyOnComplete(LoadingStatus.Succeeded);
        _isInProgress = false;
    }
}
