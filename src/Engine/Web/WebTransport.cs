namespace Engine;

/// <summary>A world's only way out: it carries requests to one service, and nowhere else.</summary>
public sealed class WebTransport
{
    /// <summary>A service closes lines that nobody uses, and what is sent just then is lost. So the game closes them first.</summary>
    static readonly TimeSpan longestIdle = TimeSpan.FromSeconds(5);

    readonly HttpMessageInvoker sender;
    readonly Uri root;

    /// <summary>Hands requests to a handler in this process. The address only names it.</summary>
    public WebTransport(HttpMessageHandler handler, string address = "http://built-in.invalid")
    {
        sender = new HttpMessageInvoker(handler);
        root = new Uri(address);
        Address = root.AbsoluteUri.TrimEnd('/');
    }

    /// <summary>To a service on another machine over https, or on this one over plain http too.</summary>
    /// <exception cref="ArgumentException">It is no such address.</exception>
    public static WebTransport Http(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || !(uri.Scheme == "https" || uri.Scheme == "http" && uri.IsLoopback))
            throw new ArgumentException($"\"{address}\" is no address of a service: it has to begin with https://, or with http:// for this machine");
        // A redirection would take the request's headers to an address that nobody gave.
        var handler = new SocketsHttpHandler
        {
            AllowAutoRedirect = false, UseCookies = false, UseProxy = !uri.IsLoopback, PooledConnectionIdleTimeout = longestIdle,
        };
        return new WebTransport(handler, uri.GetLeftPart(UriPartial.Path)) { NeedsNetwork = !uri.IsLoopback };
    }

    /// <summary>The service's root, without a slash at its end.</summary>
    public string Address { get; }

    /// <summary>The service is this game's alone, and knows no other device.</summary>
    public bool IsBuiltIn { get; set; }

    /// <summary>The service counts as out of reach while the device has no network.</summary>
    public bool NeedsNetwork { get; set; } = true;

    /// <summary>
    /// The handler is called on the world's thread, so what it answers at once arrives in the next frame, however fast frames are stepped.
    /// Otherwise it works beside the frames.
    /// </summary>
    public bool IsInStep { get; init; }

    internal Task<HttpResponseMessage> Send(HttpRequestMessage message, string address, CancellationToken token)
    {
        message.RequestUri = new Uri(address.Contains("://") ? address : $"{Address}/{address.TrimStart('/')}");
        return message.RequestUri.GetLeftPart(UriPartial.Authority) == root.GetLeftPart(UriPartial.Authority)
            ? sender.SendAsync(message, token)
            : throw new HttpRequestException($"{message.RequestUri.Host} is not the game's service");
    }
}
