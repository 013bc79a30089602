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

    /// <summary>
    /// Gives what outlives the scenes a moment to say its last words to the service. An answer may call for another request, so frames of no
    /// length go on for it.
    /// </summary>
    void FinishRequests() => SpinWait.SpinUntil(HasSaidAll, lastRequestsWait);

    bool HasSaidAll()
    {
        Time.Advance(0);
        scheduler.Run();
        AdvanceRequests();
        Routines.Advance();
        // Those that run in step have their answer now, or never.
        return scheduler.IsEmpty && (requests.Count == 0 || Web is { IsInStep: true });
    }
}
