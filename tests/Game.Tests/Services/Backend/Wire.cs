using System.Net;
using System.Text;
using System.Text.Json.Nodes;
using Engine;
using Service;

namespace Game.Tests.Services;

public enum Fault { None, Refuses, Stalls, DropsAnswer, NotFound, ServerError, BrokenJson, WrongTypes, Nothing, Refusal }

/// <summary>Lies between a game and its service: it notes what is sent, spoils what it is told to, and waits for real answers within the frame.</summary>
sealed class Wire(HttpMessageHandler service, string address = "http://built-in.invalid") : HttpMessageHandler
{
    readonly HttpMessageInvoker sender = new(service);

    public List<(string Path, string ContentType, string Body)> Sent { get; } = [];
    public Func<string, Fault> FaultOf { get; set; } = _ => Fault.None;

    /// <summary>Changes the envelope of an answer that got through.</summary>
    public Action<string, JsonNode> Tamper { get; set; }

    public WebTransport Transport => new(this, address) { IsInStep = true };

    /// <summary>Asks as anybody could, without a game.</summary>
    public (int Code, JsonNode Answer) Post(string path, object body, string secret = null, long replaces = 0)
    {
        var message = new HttpRequestMessage(HttpMethod.Post, $"{address}/{path}")
        {
            Content = body is byte[] bytes ? new ByteArrayContent(bytes) : new StringContent(body as string ?? System.Text.Json.JsonSerializer.Serialize(body)),
            Headers = { { Accounts.ReplacesHeader, $"{replaces}" } },
        };
        // So that a body which is too large is refused before it is sent.
        message.Headers.ExpectContinue = body is string { Length: > GameService.LargestBody };
        if (secret is not null)
            message.Headers.Add(Accounts.SecretHeader, secret);
        var (code, answer) = Pass(message);
        return ((int)code, JsonNode.Parse(answer));
    }

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token)
    {
        var path = request.RequestUri.AbsolutePath.Trim('/');
        Sent.Add((path, request.Content?.Headers.ContentType?.ToString(), request.Content?.ReadAsStringAsync(token).Result));
        return FaultOf(path) switch
        {
            Fault.Refuses => throw new HttpRequestException("refused"),
            Fault.Stalls => new TaskCompletionSource<HttpResponseMessage>().Task,
            Fault.DropsAnswer => throw new HttpRequestException($"the answer {Pass(request).Code} was lost"),
            Fault.NotFound => Reply(HttpStatusCode.NotFound, "<html>"),
            Fault.ServerError => Reply(HttpStatusCode.InternalServerError, """{"status":"0"}"""),
            Fault.BrokenJson => Reply(HttpStatusCode.OK, """{"status":"0","data":{"""),
            Fault.WrongTypes => Reply(HttpStatusCode.OK, """{"status":{},"error":7,"data":[true]}"""),
            Fault.Nothing => Reply(HttpStatusCode.OK, "null"),
            Fault.Refusal => Reply(HttpStatusCode.OK, """{"status":"x","error":"not today"}"""),
            _ => Forward(path, request),
        };
    }

    Task<HttpResponseMessage> Forward(string path, HttpRequestMessage request)
    {
        var (code, body) = Pass(request);
        if (Tamper is null)
            return Reply(code, body);
        var envelope = JsonNode.Parse(body);
        Tamper(path, envelope);
        return Reply(code, envelope.ToJsonString());
    }

    (HttpStatusCode Code, byte[] Body) Pass(HttpRequestMessage request)
    {
        using var response = service is SocketsHttpHandler ? sender.Send(request, default) : sender.SendAsync(request, default).Result;
        using var body = new MemoryStream();
        response.Content.CopyTo(body, null, default);
        return (response.StatusCode, body.ToArray());
    }

    static Task<HttpResponseMessage> Reply(HttpStatusCode code, string body) => Reply(code, Encoding.UTF8.GetBytes(body));

    static Task<HttpResponseMessage> Reply(HttpStatusCode code, byte[] body) => Task.FromResult(new HttpResponseMessage(code) { Content = new ByteArrayContent(body) });
}
