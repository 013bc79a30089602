using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Tests;

/// <summary>A web server on this machine that answers from a table and remembers what it was asked.</summary>
public sealed class LocalServer : IDisposable
{
    readonly HttpListener listener = new();

    public LocalServer()
    {
        using (var probe = new TcpListener(IPAddress.Loopback, 0))
        {
            probe.Start();
            Address = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}/";
        }
        listener.Prefixes.Add(Address);
        listener.Start();
        _ = Answer();
    }

    public string Address { get; }

    /// <summary>For a world that is to reach it while its device is online.</summary>
    public Engine.WebTransport Transport => new(new SocketsHttpHandler { UseProxy = false }, Address);

    public ConcurrentDictionary<string, byte[]> Files { get; } = [];
    public ConcurrentQueue<string> Asked { get; } = [];

    async Task Answer()
    {
        while (listener.IsListening)
            try
            {
                var context = await listener.GetContextAsync();
                var path = context.Request.Url!.AbsolutePath.Trim('/');
                Asked.Enqueue(path);
                context.Response.StatusCode = Files.ContainsKey(path) ? 200 : 404;
                await context.Response.OutputStream.WriteAsync(Files.GetValueOrDefault(path, "nothing here"u8.ToArray()));
                context.Response.Close();
            }
            catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
    }

    public void Dispose() => listener.Close();
}
