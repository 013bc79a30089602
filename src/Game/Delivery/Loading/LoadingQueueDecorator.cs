using System;
using System.Collections;
using System.Collections.Generic;

namespace Game.Delivery;

/// <summary>A queue that hands everything to another, except what a subclass does otherwise.</summary>
public abstract class LoadingQueueDecorator<T>(ILoadingQueue<T> context) : ILoadingQueue<T> where T : ILoadingOperation
{
    protected readonly ILoadingQueue<T> _context = context;

    public virtual IAsyncOperationSubject EventProducer => _context.EventProducer;
    public virtual bool IsInProgress => _context.IsInProgress;
    public virtual float Progress => _context.Progress;
    public T CurrentOperation => _context.CurrentOperation;
    public int Lenght => _context.Lenght;
    public bool IsDone => _context.IsDone;
    public LoadingStatus Status => _context.Status;

    public virtual void Run() => _context.Run();
    public virtual void Stop() => _context.Stop();
    public virtual void Clear() => _context.Clear();
    public virtual void Enqueue(T operation) => _context.Enqueue(operation);
    public virtual void InsertAtBeginning(T operation) => _context.InsertAtBeginning(operation);
    public virtual void EnqueueRange(IEnumerable<T> operations) => _context.EnqueueRange(operations);
    public virtual void InsertRangeAtBeginning(IEnumerable<T> operations) => _context.InsertRangeAtBeginning(operations);
    public bool Contains(Func<T, bool> predicate) => _context.Contains(predicate);
    public IEnumerator<T> GetEnumerator() => _context.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

/// <summary>Refuses a single operation whose id is waiting already.</summary>
public sealed class UniqueOperationLoadingQueueDecorator<T>(ILoadingQueue<T> queue) : LoadingQueueDecorator<T>(queue) where T : ILoadingOperation, IHasId
{
    public override void Enqueue(T operation)
    {
        if (!IsWaiting(operation))
            base.Enqueue(operation);
    }

    public override void InsertAtBeginning(T operation)
    {
        if (!IsWaiting(operation))
            base.InsertAtBeginning(operation);
    }

    bool IsWaiting(T operation) => Contains(waiting => waiting.Id == operation.Id);
}
