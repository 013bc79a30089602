namespace Engine;

public sealed partial class World
{
    static readonly TimeSpan lastRequestsWait = TimeSpan.FromSeconds(1);

    readonly List<WebRequest> requests = [];

    /// <summary>Without one nothing is reachable, and nothing is sent.</summary>
    public WebTransport? Web { get; set; }

    /// <summary>Whether a request has a chance.</summary>
    public bool IsOnline => Web is not null && (!Web.NeedsNetwork || Device.IsOnline);

    internal void Watch(WebRequest request) => Post(() => requests.Add(request));

    void AdvanceRequests()
    {
        for (var i = 0; i < requests.Count; i++)
            if (requests[i].TryFinish())
                requests.RemoveAt(i--);
    }

    /// <summary>Gives what was sent as the game ends a moment to arrive. Nobody hears the answers.</summary>
    void FinishRequests()
    {
        if (Web is not { IsInStep: false })
            return;
        scheduler.Run();
        Task.WaitAll([.. requests.Select(request => request.Exchanging)], lastRequestsWait);
    }
}
