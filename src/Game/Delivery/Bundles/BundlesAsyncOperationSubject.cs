using System;
using Engine;
using Game.App;

namespace Game.Delivery;

public interface IBundlesAsyncOperationCompletionObserver
{
    void CompleteOperation(Bundle bundle, bool complete);
}

public interface IBundlesAsyncOperationSubject
{
    void NotifyOnComplete(Bundle bundle, bool complete);
    void Attach(IBundlesAsyncOperationCompletionObserver observer);
    void Detach(IBundlesAsyncOperationCompletionObserver observer);
}

/// <summary>Tells of every download that ends.</summary>
public sealed class BundlesAsyncOperationSubject : IBundlesAsyncOperationSubject
{
    readonly Observable<IBundlesAsyncOperationCompletionObserver> _observers = new();

    public void NotifyOnComplete(Bundle bundle, bool complete) => _observers.NotifyAll(observer => observer.CompleteOperation(bundle, complete));
    public void Attach(IBundlesAsyncOperationCompletionObserver observer) => _observers.Attach(observer);
    public void Detach(IBundlesAsyncOperationCompletionObserver observer) => _observers.Detach(observer);
}

public sealed class BundlesAsyncOperationCompletionObserver : IBundlesAsyncOperationCompletionObserver
{
    Action<Bundle, bool> _completeCallback;

    public void SetCompleteCallback(Action<Bundle, bool> callback) => _completeCallback = callback;
    public void CompleteOperation(Bundle bundle, bool complete) => _completeCallback?.Invoke(bundle, complete);
}
