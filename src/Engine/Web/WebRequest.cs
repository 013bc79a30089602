using System.Net.Http.Headers;

namespace Engine;

public enum WebResult { InProgress, Success, ConnectionError, ProtocolError, Aborted }

/// <summary>
/// One request over the web. It runs by itself once sent and can be asked or waited for; what it found changes only
/// between frames, so all of one frame sees the same.
/// </summary>
public class WebRequest : Wait
{
    static readonly HttpClient client = new() { Timeout = Timeout.InfiniteTimeSpan };

    readonly HttpRequestMessage message;
    readonly CancellationTokenSource cancel = new();
    readonly World world = World.Current;

    public WebRequest(HttpMethod method, string address, HttpContent? content = null)
    {
        Address = address;
        message = new HttpRequestMessage(method, address) { Content = content };
    }

    public static WebRequest Get(string address) => new(HttpMethod.Get, address);

    public static WebRequest PostJson(string address, string json) =>
        new(HttpMethod.Post, address, new ByteArrayContent(System.Text.Encoding.UTF8.GetBytes(json)) { Headers = { ContentType = new MediaTypeHeaderValue("application/json") } });

    public string Address { get; }

    /// <summary>Seconds until the request gives up; 0 for never.</summary>
    public float TimeLimit { get; init; }

    public float Progress { get; private set; }
    public WebResult Result { get; private set; }
    public bool IsDone => Result != WebResult.InProgress;
    public long ResponseCode { get; private set; }
    public string Error { get; private set; } = "";
    public byte[] Data { get; private set; } = [];
    public string Text => System.Text.Encoding.UTF8.GetString(Data);
    public HttpResponseHeaders? Headers { get; private set; }

    /// <summary>Raised once, on the world's thread.</summary>
    public event Action<WebRequest>? Completed;

    protected internal override bool IsOver(Routine waiting) => IsDone;

    /// <summary>Whether the answer is at hand without the web.</summary>
    protected virtual bool IsAnswered => false;

    public WebRequest Send()
    {
        if (IsAnswered)
        {
            world.Post(() => Complete(new(WebResult.Success, 200, "", [], null)));
            return this;
        }
        Task.Run(async () =>
        {
            var answer = await Exchange().ConfigureAwait(false);
            world.Post(() => Complete(answer));
        });
        return this;
    }

    /// <summary>The same without a world's frames, for those who work on another thread.</summary>
    /// <exception cref="ContentException">There was no good answer.</exception>
    internal async Task<byte[]> Fetch()
    {
        if (IsAnswered)
            return [];
        var answer = await Exchange().ConfigureAwait(false);
        return answer.Result == WebResult.Success ? answer.Data : throw new ContentException($"{Address} gives nothing: {answer.Error}");
    }

    /// <summary>Ends the request; it counts as done in the next frame.</summary>
    public void Abort()
    {
        isAborted = true;
        cancel.Cancel();
    }

    volatile bool isAborted;

    protected readonly record struct Answer(WebResult Result, long Code, string Error, byte[] Data, HttpResponseHeaders? Headers);

    /// <summary>Sends the request and takes in the answer, on whatever thread; never throws.</summary>
    protected async Task<Answer> Exchange()
    {
        var (code, error) = (0L, "");
        HttpResponseHeaders? headers = null;
        if (TimeLimit > 0)
            cancel.CancelAfter(TimeSpan.FromSeconds(TimeLimit));
        try
        {
            using var response = await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, cancel.Token).ConfigureAwait(false);
            (code, headers) = ((long)response.StatusCode, response.Headers);
            if (code >= 400)
                error = $"{code} {response.ReasonPhrase}";
            await using var body = await response.Content.ReadAsStreamAsync(cancel.Token).ConfigureAwait(false);
            var length = response.Content.Headers.ContentLength;
            var data = await (code >= 400 ? ReceiveInMemory(body, length, cancel.Token) : Receive(body, length, cancel.Token)).ConfigureAwait(false);
            return new(code >= 400 ? WebResult.ProtocolError : WebResult.Success, code, error, data, headers);
        }
        catch (OperationCanceledException)
        {
            return isAborted
                ? new(WebResult.Aborted, code, "aborted", [], headers)
                : new(WebResult.ConnectionError, code, $"no answer within {TimeLimit} s", [], headers);
        }
        catch (Exception exception)
        {
            return new(WebResult.ConnectionError, code, exception.Message, [], headers);
        }
    }

    void Complete(Answer answer)
    {
        (Result, ResponseCode, Error, Data, Headers) = answer;
        Progress = 1;
        Completed?.Invoke(this);
    }

    /// <summary>Takes in the body of a good answer.</summary>
    protected virtual Task<byte[]> Receive(Stream body, long? length, CancellationToken token) => ReceiveInMemory(body, length, token);

    async Task<byte[]> ReceiveInMemory(Stream body, long? length, CancellationToken token)
    {
        using var memory = new MemoryStream();
        await Copy(body, memory, length, token).ConfigureAwait(false);
        return memory.ToArray();
    }

    protected async Task Copy(Stream from, Stream to, long? length, CancellationToken token)
    {
        var buffer = new byte[81920];
        for (var total = 0L; await from.ReadAsync(buffer, token).ConfigureAwait(false) is > 0 and var read;)
        {
            await to.WriteAsync(buffer.AsMemory(0, read), token).ConfigureAwait(false);
            total += read;
            if (length > 0)
                Progress = Math.Min(1, total / (float)length);
        }
    }
}
