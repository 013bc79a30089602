using System.Collections.Generic;
using Engine;

namespace Game.Delivery;

public sealed class LoggerLoadingQueueDecorator<T> : LoadingQueueDecorator<T>, IAsyncOperationObserver where T : ILoadingOperation
{
    readonly ILogger _logger;
    readonly List<string> _failedOperation = [];

    public LoggerLoadingQueueDecorator(ILoadingQueue<T> innerQueue, ILogger logger) : base(innerQueue)
    {
        _logger = logger;
        innerQueue.EventProducer.Attach(this);
    }

    public override IAsyncOperationSubject EventProducer { get; } = new AsyncOperationSubject();

    string OperationName => CurrentOperation?.GetType().Name + (CurrentOperation is IHasId known ? $" <{known.Id}>" : "");

    public override void Run()
    {
        _logger.Log("Run queue!");
        base.Run();
    }

    public void OperationStarted()
    {
        _logger.Log($"Start operation '{OperationName}'...");
        EventProducer.NotifyOnStart();
    }

    public void OperationProgressed(float progress) => EventProducer.NotifyOnProgress(progress);

    public void OperationCompleted(LoadingStatus result)
    {
        var name = OperationName;
        _logger.Log($"Operation '{name}' completed with status: '{result}'");
        EventProducer.NotifyOnComplete(result);
        if (result == LoadingStatus.Failed)
            _failedOperation.Add(name);
        if (Lenght > 0)
            return;
        _logger.Log("The queue is empty!" + (_failedOperation.Count > 0 ? $"\nFailed operations: {string.Join("\n\t", _failedOperation)}" : ""));
    }
}
