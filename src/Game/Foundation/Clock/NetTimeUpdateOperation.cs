using Game.Delivery;

/// <summary>Brings the server's time among other downloads.</summary>
public class NetTimeUpdateOperation : IDownloadingOperation
{
    public string Id { get; } = TimeHelper.NET_TIME_URL;
    public ulong Size => 1000;
    public bool IsDone => Status != LoadingStatus.None;
    public float Progress => IsDone ? 1 : 0;
    public LoadingStatus Status { get; private set; }

    public void Run() => TimeHelper.UpdateNetTime((_, isKnown) => Status = isKnown ? LoadingStatus.Succeeded : LoadingStatus.Failed);

    public bool Equals(IHasId other) => other?.Id == Id;
}
