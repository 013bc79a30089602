using System.Diagnostics;
using System.Text;
using System.Text.Json;
using DataManagement;
using Engine;
using Service;

namespace Bench;

/// <summary>Many players at once against the host, over loopback. Each starts the game, saves three times and leaves, again and again.</summary>
static class ServiceBench
{
    const int Players = 200;
    static readonly TimeSpan warmUp = TimeSpan.FromSeconds(3), measured = TimeSpan.FromSeconds(10);

    public static Figure Measure()
    {
        EngineLog.Enabled = false;
        Console.WriteLine($"with ninety rooms in every save: {Measure(isToday: false)}");
        return Measure(isToday: true);
    }

    static Figure Measure(bool isToday)
    {
        var world = new World();
        AdvancedPlayer.Play(isToday);
        var save = Encoding.UTF8.GetBytes(EngineJson.Write(UserProfile.Json.UserData.Current()));
        using var host = new HostProcess(world.Storage.Folder);
        using var client = new HttpClient(new SocketsHttpHandler { UseProxy = false }) { BaseAddress = new Uri(host.Address) };

        var clock = Stopwatch.StartNew();
        var players = Enumerable.Range(0, Players).Select(_ => Task.Run(() => Play(client, save, clock)));
        var times = Task.WhenAll(players).Result.SelectMany(own => own).Order().ToArray();
        Console.WriteLine($"{Players} players, {times.Length:N0} requests, three in eight a save of {save.Length:N0} bytes");
        Console.WriteLine($"median {times[times.Length / 2]:0.0} ms, 99th percentile {times[times.Length * 99 / 100]:0.0} ms, longest {times[^1]:0.0} ms");
        return new Figure(Math.Round(times.Length / (clock.Elapsed - warmUp).TotalSeconds), "requests a second");
    }

    /// <summary>Gives the milliseconds that each request took.</summary>
    static async Task<List<double>> Play(HttpClient client, byte[] save, Stopwatch clock)
    {
        var times = new List<double>();
        var secret = "";
        var copy = 0L;
        var device = JsonSerializer.SerializeToUtf8Bytes(new { user_id = Guid.NewGuid() });
        while (clock.Elapsed < warmUp + measured)
        {
            secret = (await Ask("api/data/get", device, "restore_key")).GetString()!;
            await Ask("api/game/android/1.0/live", "{}"u8.ToArray());
            await Ask("api/manifest/game/android/1.0", []);
            await Ask("api/ping/in", device);
            for (var level = 0; level < 3; level++)
                copy = (await Ask("api/data/set", save, "save_date")).GetInt64();
            await Ask("api/ping/out", device);
        }
        return times;

        async Task<JsonElement> Ask(string path, byte[] body, string? wanted = null)
        {
            var start = clock.Elapsed;
            using var response = await client.SendAsync(new(HttpMethod.Post, path)
            {
                Content = new ByteArrayContent(body), Headers = { { Accounts.SecretHeader, secret }, { Accounts.ReplacesHeader, $"{copy}" } },
            }, HttpCompletionOption.ResponseHeadersRead);
            using var answer = await JsonDocument.ParseAsync(await response.EnsureSuccessStatusCode().Content.ReadAsStreamAsync());
            if (start > warmUp)
                times.Add((clock.Elapsed - start).TotalMilliseconds);
            return wanted is null ? default : answer.RootElement.GetProperty("data").GetProperty(wanted).Clone();
        }
    }
}
