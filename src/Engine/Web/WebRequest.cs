using System.Net.Http.Headers;

namespace Engine;

public enum WebResult { InProgress, Success, ConnectionError, ProtocolError, Aborted }

/// <summary>
/// One request through the world's transport. It runs by itself once sent and can be asked or waited for; what it found changes only
/// between frames, so all of one frame sees the same. Its limits run on the world's real time.
/// </summary>
/// <param name="address">Whole, or a path below the service's root.</param>
public class WebRequest(HttpMethod method, string address, HttpContent? content = null) : Wait
{
    readonly HttpRequestMessage message = new() { Method = method, Content = content };
    readonly CancellationTokenSource cancel = new();
    readonly World world = World.Current;
    Task<Answer>? exchange;
    float seconds, silentSeconds;
    bool isAborted;
    volatile bool hasHeard;

    public static WebRequest Get(string address) => new(HttpMethod.Get, address);

    public string Address => address;

    /// <summary>Seconds until the request gives up; 0 for never.</summary>
    public float TimeLimit { get; init; }

    /// <summary>Seconds for which nothing may arrive, where there is no <see cref="TimeLimit"/>: a download may be slow, but not dead.</summary>
    public float SilenceLimit { get; init; } = 15;

    /// <summary>Bytes that an answer may have.</summary>
    protected virtual long SizeLimit => 64 << 20;

    /// <summary>To be filled before it is sent.</summary>
    public HttpRequestHeaders RequestHeaders => message.Headers;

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
        exchange = IsAnswered ? Task.FromResult(new Answer(WebResult.Success, 200, "", [], null))
            : world.Web is not { } web || !world.IsOnline ? Task.FromResult(Failure("the service can't be reached"))
            : web.IsInStep ? Exchange(web)
            : Task.Run(() => Exchange(web));
        world.Watch(this);
        return this;
    }

    /// <summary>The same for those who work on another thread, and may be waited for while no frame runs.</summary>
    /// <exception cref="ContentException">There was no good answer.</exception>
    internal async Task<byte[]> Fetch()
    {
        if (TimeLimit > 0)
            cancel.CancelAfter(TimeSpan.FromSeconds(TimeLimit));
        var answer = await Send().exchange!.ConfigureAwait(false);
        return answer.Result == WebResult.Success ? answer.Data : throw new ContentException($"{Address} gives nothing: {answer.Error}");
    }

    /// <summary>Ends the request; it counts as done in the next frame.</summary>
    public void Abort()
    {
        isAborted = true;
        cancel.Cancel();
    }

    readonly record struct Answer(WebResult Result, long Code, string Error, byte[] Data, HttpResponseHeaders? Headers);

    static Answer Failure(string error, WebResult result = WebResult.ConnectionError) => new(result, 0, error, [], null);

    Answer Late => Failure($"no answer within {(TimeLimit > 0 ? TimeLimit : SilenceLimit)} s");

    /// <summary>Once a frame, until it is true.</summary>
    internal bool TryFinish()
    {
        seconds += world.Time.RealDelta;
        silentSeconds = hasHeard ? 0 : silentSeconds + world.Time.RealDelta;
        hasHeard = false;
        var isLate = TimeLimit > 0 ? seconds >= TimeLimit : silentSeconds >= SilenceLimit;
        if (!isAborted && !exchange!.IsCompleted && !isLate)
            return false;

        (Result, ResponseCode, Error, Data, Headers) = isAborted ? Failure("aborted", WebResult.Aborted) : exchange!.IsCompleted ? exchange.Result : Late;
        Progress = 1;
        cancel.Cancel();
        Guard.Run($"the answer of {Address}", () => Completed?.Invoke(this));
        return true;
    }

    /// <summary>Sends the request and takes in the answer, on whatever thread; never throws.</summary>
    async Task<Answer> Exchange(WebTransport web)
    {
        try
        {
            using var response = await web.Send(message, Address, cancel.Token).ConfigureAwait(false);
            hasHeard = true;
            await using var body = await response.Content.ReadAsStreamAsync(cancel.Token).ConfigureAwait(false);
            var code = (long)response.StatusCode;
            var length = response.Content.Headers.ContentLength;
            return response.IsSuccessStatusCode
                ? new(WebResult.Success, code, "", await Receive(body, length, cancel.Token).ConfigureAwait(false), response.Headers)
                : new(WebResult.ProtocolError, code, $"{code} {response.ReasonPhrase}",
                    await ReceiveInMemory(body, length, cancel.Token).ConfigureAwait(false), response.Headers);
        }
        catch (OperationCanceledException)
        {
            return Late;
        }
        catch (Exception exception)
        {
            return Failure(exception.GetBaseException().Message);
        }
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
            total += read;
            if (total > SizeLimit)
                throw new IOException($"the answer has more than {SizeLimit >> 20} MB");
            to.Write(buffer, 0, read);
            hasHeard = true;
            if (length > 0)
                Progress = Math.Min(1, total / (float)length);
        }
    }
}
