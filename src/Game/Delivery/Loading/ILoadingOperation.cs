using System;

namespace Game.Delivery;

public enum LoadingStatus { None = 0, Succeeded = 1, Failed = 2 }

/// <summary>A load or download: started once, then asked how far it is.</summary>
public interface ILoadingOperation
{
    bool IsDone { get; }

    /// <summary>0 to 1.</summary>
    float Progress { get; }

    LoadingStatus Status { get; }

    void Run();
}

public interface IHasId : IEquatable<IHasId>
{
    string Id { get; }
}

public interface IHasSize
{
    /// <summary>Bytes to download, or a weight against other operations.</summary>
    ulong Size { get; }
}

public interface IWithIdLoadingOperation : ILoadingOperation, IHasId;

public interface IWithSizeLoadingOperation : ILoadingOperation, IHasSize;

public interface IDownloadingOperation : IWithIdLoadingOperation, IWithSizeLoadingOperation;
