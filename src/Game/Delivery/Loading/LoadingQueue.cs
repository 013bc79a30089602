using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Game.Delivery;

/// <summary>Runs operations one after another, and is an operation itself. As a sequence it yields those that wait.</summary>
public interface ILoadingQueue<T> : ILoadingOperation, IEnumerable<T> where T : ILoadingOperation
{
    IAsyncOperationSubject EventProducer { get; }

    /// <summary>The one that was taken last, also when it has ended.</summary>
    T CurrentOperation { get; }

    bool IsInProgress { get; }

    /// <summary>How many wait.</summary>
    int Lenght { get; }

    void InsertAtBeginning(T operation);
    void Enqueue(T operation);
    void Clear();
    bool Contains(Func<T, bool> predicate);
    void EnqueueRange(IEnumerable<T> operations);

    /// <summary>One after another, so the last comes to stand first.</summary>
    void InsertRangeAtBeginning(IEnumerable<T> operations);

    /// <summary>Those that wait stay for the next <see cref="ILoadingOperation.Run"/>.</summary>
    void Stop();
}

/// <summary>Goes on after a failure, and tells of each operation's end.</summary>
public class LoadingQueue<T>(ICoroutineRunner _coroutineRunner) : ILoadingQueue<T> where T : ILoadingOperation
{
    readonly LinkedList<T> _linkedList = [];
    Routine _coroutine;

    // Tells a pass that it was stopped, also in its first step, when there is no routine to stop yet.
    int _stops;

    public IAsyncOperationSubject EventProducer { get; } = new AsyncOperationSubject();
    public T CurrentOperation { get; private set; }
    public bool IsInProgress { get; private set; }
    public bool IsDone { get; private set; }
    public float Progress { get; private set; }
    public LoadingStatus Status { get; private set; }
    public int Lenght => _linkedList.Count;

    private protected virtual bool IsStrict => false;

    public void Enqueue(T operation) => _linkedList.AddLast(operation);
    public void InsertAtBeginning(T operation) => _linkedList.AddFirst(operation);
    public void EnqueueRange(IEnumerable<T> operations) => operations.ToList().ForEach(Enqueue);
    public void InsertRangeAtBeginning(IEnumerable<T> operations) => operations.ToList().ForEach(InsertAtBeginning);
    public void Clear() => _linkedList.Clear();
    public bool Contains(Func<T, bool> predicate) => _linkedList.Any(predicate);
    public IEnumerator<T> GetEnumerator() => _linkedList.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void Run()
    {
        if (IsInProgress)
            return;
        (IsDone, IsInProgress) = (false, true);
        var pass = _coroutineRunner.StartCoroutine(Pass(_stops));
        if (pass.IsRunning)
            _coroutine = pass;
    }

    public void Stop()
    {
        if (!IsInProgress)
            return;
        _stops++;
        IsInProgress = false;
        if (_coroutine != null)
            _coroutineRunner.StopCoroutine(_coroutine);
    }

    IEnumerator Pass(int stops)
    {
        var status = CurrentOperation?.Status ?? LoadingStatus.Succeeded;
        while (_linkedList.First is { Value: var operation })
        {
            _linkedList.RemoveFirst();
            CurrentOperation = operation;
            EventProducer.NotifyOnStart();
            if (stops != _stops)
                yield break;

            // An operation that throws has failed; it must not leave the queue, and the game's start, standing still.
            var hasStarted = Guard.Run(operation.GetType().Name, operation.Run);
            while (hasStarted && !operation.IsDone && stops == _stops)
            {
                Progress = operation.Progress;
                EventProducer.NotifyOnProgress(Progress);
                yield return null;
            }
            if (stops != _stops)
                yield break;

            status = hasStarted ? operation.Status : LoadingStatus.Failed;
            if (IsStrict && status == LoadingStatus.Failed)
                break;
            if (!IsStrict)
                EventProducer.NotifyOnComplete(status);
            if (stops != _stops)
                yield break;
        }
        Status = IsStrict ? status : LoadingStatus.Succeeded;
        IsDone = true;
        IsInProgress = false;
        if (IsStrict)
            EventProducer.NotifyOnComplete(Status);
    }
}

/// <summary>Ends at the first failure, and tells only of its own end.</summary>
public sealed class LoadingQueueStrict<T>(ICoroutineRunner coroutineRunner) : LoadingQueue<T>(coroutineRunner) where T : ILoadingOperation
{
    private protected override bool IsStrict => true;
}
