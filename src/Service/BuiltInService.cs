using System.Net;
using Microsoft.Data.Sqlite;

namespace Service;

/// <summary>The service in the game's own process: it answers on the thread that asks, and no port is opened.</summary>
/// <param name="service">Called for every request, so it may open the service with the first.</param>
public sealed class BuiltInService(Func<GameService> service) : HttpMessageHandler
{
    const int Corrupt = 11, NotADatabase = 26;

    /// <summary>Opens the service in that folder beside the caller. Nobody tends this one, so a damaged database is put aside for a new one.</summary>
    public static BuiltInService In(string folder, Action<string> log)
    {
        var opening = Task.Run(() =>
        {
            try
            {
                return Open();
            }
            catch (SqliteException exception) when (exception.SqliteErrorCode is Corrupt or NotADatabase)
            {
                log($"the service's database is damaged, and begins anew: {exception.Message}");
                foreach (var file in Directory.GetFiles(folder, $"{GameService.DatabaseName}*"))
                    File.Move(file, Path.Combine(folder, $"damaged-{Path.GetFileName(file)}"), overwrite: true);
                return Open();
            }
        });
        return new BuiltInService(() => opening.GetAwaiter().GetResult());

        GameService Open() => new(folder, () => DateTime.UtcNow) { Log = log };
    }

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage message, CancellationToken token)
    {
        using var body = new MemoryStream();
        message.Content?.CopyTo(body, null, token);
        var answer = service().Handle(new Request(message.Method.Method, Uri.UnescapeDataString(message.RequestUri!.AbsolutePath),
            name => message.Headers.TryGetValues(name, out var values) ? values.First() : null, body.ToArray()));
        return Task.FromResult(new HttpResponseMessage((HttpStatusCode)answer.Code)
        {
            Headers = { Date = service().UtcNow },
            Content = new ByteArrayContent(answer.File is null ? answer.Body : File.ReadAllBytes(answer.File)),
        });
    }
}
