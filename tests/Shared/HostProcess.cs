#nullable enable
using System.Collections.Concurrent;
using System.Diagnostics;

namespace Tests;

/// <summary>The service as a program of its own, on a port of this machine.</summary>
public sealed class HostProcess : IDisposable
{
    readonly Process process;
    readonly ConcurrentQueue<string> lines = [];

    /// <param name="folder">For its data.</param>
    /// <param name="address">Without one it takes a free port.</param>
    /// <param name="options">Further ones of its command line.</param>
    /// <param name="mostFiles">What the system lets it open at once; needs a Unix.</param>
    /// <exception cref="InvalidOperationException">It didn't start; the message is what it said.</exception>
    public HostProcess(string folder, string address = "http://127.0.0.1:0", string[]? options = null, int? mostFiles = null)
    {
        const string ready = "Listening on ";
        var host = Path.Combine(AppContext.BaseDirectory, "Service.Host.dll");
        string[] command = ["dotnet", host, "--data", folder, "--urls", address, .. options ?? []];
        if (mostFiles is { } most)
            command = ["sh", "-c", $"ulimit -n {most} && exec \"$@\"", "sh", .. command];
        process = Process.Start(new ProcessStartInfo(command[0], command[1..])
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
        if (process.StandardOutput.ReadLine() is not { } first || !first.StartsWith(ready))
        {
            process.Kill();
            throw new InvalidOperationException(process.StandardError.ReadToEnd());
        }
        Address = first[ready.Length..];
        foreach (var output in (StreamReader[])[process.StandardOutput, process.StandardError])
            new Thread(() =>
            {
                while (output.ReadLine() is { } line)
                    lines.Enqueue(line);
            })
            { IsBackground = true }.Start();
    }

    public string Address { get; }

    /// <summary>All that it has written since it was ready.</summary>
    public string Log => string.Join('\n', lines);

    /// <summary>Ends it as its operator does, and waits for that; needs a Unix.</summary>
    public void Stop()
    {
        Process.Start("kill", [$"{process.Id}"]).WaitForExit();
        process.WaitForExit();
    }

    /// <summary>Kills it, without a chance to tidy up.</summary>
    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
    }
}
