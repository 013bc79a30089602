using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Engine;
using Microsoft.Data.Sqlite;
using Service;

namespace Game.Tests.Services;

/// <summary>The service as its operator runs it, where strangers can reach it too.</summary>
public sealed class HostTests
{
    readonly string folder = Directory.CreateDirectory(Storage.Temporary().Folder).FullName;

    static Wire WireTo(HostProcess host) => new(new SocketsHttpHandler { UseProxy = false }, host.Address);

    static string NewAccount(Wire wire) => (string)wire.Post("api/data/get", new { user_id = "device" }).Answer["data"]["restore_key"];

    [Fact]
    public void A_copy_that_was_made_under_load_brings_every_player_back()
    {
        var database = Path.Combine(folder, GameService.DatabaseName);
        var copy = Path.Combine(folder, "copy.db");
        var players = new ConcurrentQueue<string>();
        string[] known;
        using (var host = new HostProcess(folder))
        {
            var isOver = false;
            var visitors = Enumerable.Range(0, 8).Select(_ => new Thread(() =>
            {
                for (var wire = WireTo(host); !Volatile.Read(ref isOver);)
                {
                    var key = NewAccount(wire);
                    wire.Post("api/data/set", new { data = key + new string('x', 20_000), data_compressed = 0 }, key);
                    players.Enqueue(key);
                }
            })).ToArray();
            Array.ForEach(visitors, visitor => visitor.Start());
            Assert.True(SpinWait.SpinUntil(() => players.Count > 200, 30_000));
            known = [.. players];
            using (var beside = new SqliteConnection($"Data Source={database};Pooling=false"))
            {
                beside.Open();
                new SqliteCommand($"VACUUM INTO '{copy}'", beside).ExecuteNonQuery();
            }
            isOver = true;
            Array.ForEach(visitors, visitor => visitor.Join());
        }

        File.Delete($"{database}-wal");
        File.Delete($"{database}-shm");
        File.Move(copy, database, overwrite: true);
        using var again = new HostProcess(folder);
        var restored = WireTo(again);
        Assert.All(known, key => Assert.StartsWith(key, (string)restored.Post("api/data/restore", new { restore_key = key }).Answer["data"]["data"]));
    }

    [Fact]
    public async Task Strangers_are_soon_gone_and_a_slow_player_gets_through()
    {
        using var host = new HostProcess(folder);
        var key = NewAccount(WireTo(host));
        var save = $$"""{"data":"{{new string('x', 100_000)}}","data_compressed":0}""";
        var answers = await Task.WhenAll(
            Send(host, "", ""),
            Send(host, Head(1_900_000), ""),
            Send(host, Head(1_900_000, new string('0', 32)), ""),
            Send(host, Head(9000), "{"),
            Send(host, Head(save.Length, key), save, pieces: 14)).WaitAsync(TimeSpan.FromSeconds(25));
        Assert.Equal(["", "HTTP/1.1 401", "HTTP/1.1 401", "HTTP/1.1 408", "HTTP/1.1 200"], answers.Select(answer => answer[..Math.Min(12, answer.Length)]));
    }

    [Fact]
    public async Task It_stops_soon_whoever_holds_half_a_request_open_but_answers_a_player_first()
    {
        if (OperatingSystem.IsWindows())
            return;
        using var host = new HostProcess(folder);
        var key = NewAccount(WireTo(host));
        var save = $$"""{"data":"{{new string('x', 100_000)}}","data_compressed":0}""";
        var strangers = new[] { Send(host, "POST /api", ""), Send(host, Head(9000), "{") };
        var player = Send(host, Head(save.Length, key), save, pieces: 5);
        await Task.Delay(1000);

        var clock = Stopwatch.StartNew();
        host.Stop();
        Assert.InRange(clock.Elapsed.TotalSeconds, 0, 15);
        Assert.StartsWith("HTTP/1.1 200", await player);
        await Task.WhenAny(Task.WhenAll(strangers));
    }

    static string Head(int length, string secret = "") =>
        $"POST /api/data/set HTTP/1.1\r\nHost: service\r\nConnection: close\r\n{Accounts.SecretHeader}: {secret}\r\nContent-Length: {length}\r\n\r\n";

    /// <summary>Gives what comes until the service ends the connection. Half a second lies between two pieces.</summary>
    static async Task<string> Send(HostProcess host, string head, string body, int pieces = 1)
    {
        using var client = new TcpClient();
        await client.ConnectAsync(IPAddress.Loopback, new Uri(host.Address).Port);
        var stream = client.GetStream();
        await stream.WriteAsync(Encoding.ASCII.GetBytes(head));
        foreach (var piece in body.Chunk(Math.Max(1, body.Length / pieces)))
        {
            await Task.Delay(500);
            await stream.WriteAsync(Encoding.ASCII.GetBytes(piece));
        }
        return await new StreamReader(stream).ReadToEndAsync();
    }

    [Fact]
    public void More_connections_than_the_system_has_files_for_dont_end_the_service()
    {
        if (!OperatingSystem.IsLinux())
            return;
        using var host = new HostProcess(folder, mostFiles: 1024);
        var strangers = Enumerable.Range(0, 1200).Select(_ => new TcpClient("127.0.0.1", new Uri(host.Address).Port)).ToArray();
        Assert.True(SpinWait.SpinUntil(IsServed, 20_000));
        Assert.Equal("", host.Log);
        Array.ForEach(strangers, stranger => stranger.Dispose());

        bool IsServed()
        {
            try
            {
                return NewAccount(WireTo(host)) != "";
            }
            catch (HttpRequestException)
            {
                return false;
            }
        }
    }
}
