using System;
using System.Collections;
using Engine;

namespace Game.Delivery;

/// <summary>What most operations share: they are known by the name of their class, and end once.</summary>
public abstract class LoadingOperation : IDownloadingOperation
{
    public virtual string Id => GetType().Name;
    public virtual ulong Size => 1;
    public bool IsDone { get; private set; }
    public virtual float Progress { get; protected set; }
    public LoadingStatus Status { get; private set; }

    public abstract void Run();

    /// <summary>For one that runs again.</summary>
    protected void Restart()
    {
        Status = LoadingStatus.None;
        Progress = 0;
        IsDone = false;
    }

    protected void Complete(LoadingStatus status = LoadingStatus.Succeeded)
    {
        Status = status;
        Progress = 1;
        IsDone = true;
    }

    /// <summary>Runs the steps, which say how it went. Where they throw, or end without a word, the operation has failed.</summary>
    protected void Run(ICoroutineRunner runner, IEnumerator steps)
    {
        IEnumerator Watch()
        {
            yield return runner.StartCoroutine(steps);
            if (!IsDone)
                Complete(LoadingStatus.Failed);
        }
        runner.StartCoroutine(Watch());
    }

    protected void Complete(bool succeeded) => Complete(succeeded ? LoadingStatus.Succeeded : LoadingStatus.Failed);

    public bool Equals(IHasId other) => other != null && other.Id == Id;
    public override bool Equals(object other) => other?.GetType() == GetType() && Equals((IHasId)other);
    public override int GetHashCode() => Id?.GetHashCode() ?? 0;
}

public interface ICoroutineRunner
{
    /// <summary>The first step runs inside the call.</summary>
    Routine StartCoroutine(IEnumerator routine);

    void StopCoroutine(Routine routine);
}

public sealed class IdPlaceholder(string id) : IHasId
{
    public string Id => id;

    public bool Equals(IHasId other) => other != null && other.Id == Id;
    public override bool Equals(object other) => other is IdPlaceholder placeholder && placeholder.Id == Id;
    public override int GetHashCode() => Id?.GetHashCode() ?? 0;
}

public sealed class ByTypeId(object target) : IHasId
{
    readonly Type _targetType = target.GetType();

    public string Id => _targetType.Name;

    public bool Equals(IHasId other) => other != null && other.Id == Id;
}

public sealed class WithIdLoadingOperationDecorator(ILoadingOperation _contextOp, IHasId _id) : IWithIdLoadingOperation
{
    public WithIdLoadingOperationDecorator(ILoadingOperation operation, string id) : this(operation, new IdPlaceholder(id)) { }

    public string Id => _id.Id;
    public bool IsDone => _contextOp.IsDone;
    public float Progress => _contextOp.Progress;
    public LoadingStatus Status => _contextOp.Status;

    public void Run() => _contextOp.Run();
    public bool Equals(IHasId other) => _id.Equals(other);
}

public static class LoadingOperationExtensions
{
    /// <param name="id">For an operation that has none of its own.</param>
    public static IWithIdLoadingOperation WithId(this ILoadingOperation operation, string id) =>
        operation as IWithIdLoadingOperation ?? new WithIdLoadingOperationDecorator(operation, operation as IHasId ?? new IdPlaceholder(id));
}
