using System;
using System.Collections;
using Engine;

namespace Game.Delivery;

/// <summary>Gives an operation a size, so that it can stand among downloads.</summary>
public sealed class DownloadOperation<T>(T operation, ulong size) : IDownloadingOperation where T : IWithIdLoadingOperation
{
    public string Id => operation.Id;
    public ulong Size => size;
    public bool IsDone => operation.IsDone;
    public float Progress => operation.Progress;
    public LoadingStatus Status => operation.Status;

    public void Run() => operation.Run();
    public bool Equals(IHasId other) => operation.Equals(other);
}

public class SingleJobOperation(Action action) : LoadingOperation
{
    public override void Run()
    {
        action?.Invoke();
        Complete();
    }
}

/// <summary>Takes a frame, and loads nothing.</summary>
public sealed class EmptyDownloadingOperation(AssetBundleManager bundleManager) : LoadingOperation
{
    public override string Id => null;
    public override ulong Size => 0;

    public override void Run() => bundleManager.StartRoutine(Load());

    IEnumerator Load()
    {
        EngineLog.Info("-->start empty loading");
        yield return null;
        Complete();
    }
}
