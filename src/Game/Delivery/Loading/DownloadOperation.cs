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

/// <summary>Does without what doesn't come in time: that goes on beside whatever follows. A failure is none here.</summary>
public sealed class OptionalOperation(IDownloadingOperation operation) : IDownloadingOperation
{
    const float MostSeconds = 15;

    double _end = double.PositiveInfinity;

    public string Id => operation.Id;
    public ulong Size => operation.Size;
    public bool IsDone => operation.IsDone || World.Current.Time.RealNow >= _end;
    public float Progress => operation.Progress;
    public LoadingStatus Status => operation is { IsDone: true, Status: LoadingStatus.Succeeded } ? LoadingStatus.Succeeded : LoadingStatus.None;

    public void Run()
    {
        _end = World.Current.Time.RealNow + MostSeconds;
        operation.Run();
    }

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

    public override void Run() => Run(bundleManager, Load());

    IEnumerator Load()
    {
        EngineLog.Info("-->start empty loading");
        yield return null;
        Complete();
    }
}
