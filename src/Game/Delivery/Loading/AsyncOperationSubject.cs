using System;
using System.Collections.Generic;

namespace Game.Delivery;

public interface IAsyncOperationCompletionObserver
{
    void OperationCompleted(LoadingStatus result);
}

public interface IAsyncOperationObserver : IAsyncOperationCompletionObserver
{
    void OperationProgressed(float progress);
    void OperationStarted();
}

public interface IAsyncOperationSubject
{
    void NotifyOnStart();
    void NotifyOnProgress(float progress);
    void NotifyOnComplete(LoadingStatus result);
    void Attach(IAsyncOperationObserver observer);
    void Detach(IAsyncOperationObserver observer);
}

/// <summary>Observers may come and go while they are being told: that counts from the next notification on.</summary>
public sealed class AsyncOperationSubject : IAsyncOperationSubject
{
    readonly List<IAsyncOperationObserver> _observers = [], _toAttach = [], _toDetach = [];
    bool _operationIsExecuted;

    public void NotifyOnStart() => Notify(observer => observer.OperationStarted());
    public void NotifyOnProgress(float progress) => Notify(observer => observer.OperationProgressed(progress));
    public void NotifyOnComplete(LoadingStatus result) => Notify(observer => observer.OperationCompleted(result));

    public void Attach(IAsyncOperationObserver observer)
    {
        if (!_observers.Contains(observer) && !_toAttach.Contains(observer))
            _toAttach.Add(observer);
        ApplyChanges();
    }

    public void Detach(IAsyncOperationObserver observer)
    {
        if (_observers.Contains(observer))
            _toDetach.Add(observer);
        ApplyChanges();
    }

    void Notify(Action<IAsyncOperationObserver> tell)
    {
        var isNested = _operationIsExecuted;
        _operationIsExecuted = true;
        try
        {
            _observers.ForEach(tell);
        }
        finally
        {
            _operationIsExecuted = isNested;
            ApplyChanges();
        }
    }

    void ApplyChanges()
    {
        if (_operationIsExecuted)
            return;
        _observers.AddRange(_toAttach);
        _observers.RemoveAll(_toDetach.Contains);
        _toAttach.Clear();
        _toDetach.Clear();
    }
}
