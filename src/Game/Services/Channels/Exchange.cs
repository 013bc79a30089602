using System;
using System.Collections;
using System.Collections.Generic;
using System.Net.Http;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using DataManagement;
using Engine;
using Meta.Core;
using Shared;

namespace Game.Services;

/// <summary>One request of either channel, from sending to its one callback.</summary>
/// <param name="channel">Begins its lines in the log.</param>
/// <param name="running">The channel's requests that have not ended.</param>
sealed partial class Exchange(string channel, List<Exchange> running, WebRequest request, WebRequestInfo info)
{
    public const int DefaultTimeout = 15;

    bool hasEnded;

    public WebRequestInfo Info => info;

    /// <summary>Makes the content of the answer's text; without it the answer isn't read.</summary>
    public Func<string, object> Read { get; init; }

    public WebRequestProgressCallback OnProgress { get; init; }
    public WebRequestResultCallback<object> OnComplete { get; init; }

    /// <summary>How a request is logged that didn't get through. Being offline is no error.</summary>
    public OvellLog.MessageType FailureType { get; init; } = OvellLog.MessageType.Warning;

    /// <summary>A POST in the player's name.</summary>
    public static WebRequest Post(string url, string body, string contentType, int timeout)
    {
        var content = new ByteArrayContent(Encoding.UTF8.GetBytes(body ?? "")) { Headers = { ContentType = new(contentType) } };
        var request = new WebRequest(HttpMethod.Post, url, content) { TimeLimit = timeout };
        request.RequestHeaders.Add(GameHeaders.Version, $"{Globals.AppVersion}");
        if (UserProfile.AccountSecret is { Length: > 0 } secret)
            request.RequestHeaders.TryAddWithoutValidation(GameHeaders.Secret, secret);
        return request;
    }

    /// <summary>JSON as the log may show it: without keys, tokens, ids and saved progress.</summary>
    public static string Masked(string json) => Private().Replace(json ?? "", "$1\"***\"");

    [GeneratedRegex("""("(?:token|push_token|restore_key|password|user_id|player_id|m_PlayerId|data)"\s*:\s*)"(?:[^"\\]+|\\.)+"?""")]
    private static partial Regex Private();

    public IEnumerator Run(Action beforeSending = null)
    {
        var world = World.Current;
        var start = world.Time.RealNow;
        running.Add(this);
        beforeSending?.Invoke();
        // Whoever runs this routine may go away; those who joined the request must not wait for ever.
        // Two frames later: a routine that a click started makes no second step in that frame, although its answer may be there.
        request.Completed += _ => world.Post(() => world.Post(() => Leave(false)));
        for (request.Send(); !request.IsDone;)
        {
            Report(request.Progress);
            yield return null;
        }
        Report(1);
        Finish();
        EngineLog.Info(FormattableString.Invariant($"{channel} LOG: Request for [{info.Url}] lasted for [{world.Time.RealNow - start:0.000}s]."));
    }

    /// <summary>Ends it at once, as a failure.</summary>
    public void Abort()
    {
        request.Abort();
        End(null, "aborted");
    }

    void Report(float progress)
    {
        OnProgress?.Invoke(progress);
        info.InvokeOnProgress(progress);
    }

    void Finish()
    {
        var (content, error) = request.Result == WebResult.Success ? ReadAnswer() : (null, request.Error);
        if (error != "")
            OvellLog.Log($"{channel} ERROR: Request is failed by url [{info.Url}]! Error: [{error}]", FailureType);
        End(content, error);
    }

    (object Content, string Error) ReadAnswer()
    {
        if (Read is null)
            return (null, "");
        var text = request.Text;
        EngineLog.Info($"{channel} LOG: requestText: [{Masked(text)}];");
        try
        {
            return Read(text) is { } content ? (content, "") : (null, "the answer is empty");
        }
        catch (JsonException exception)
        {
            return (null, exception.Message);
        }
    }

    void End(object content, string error)
    {
        if (hasEnded)
            return;
        hasEnded = true;
        Guard.Run($"the answer of {info.Url}", () => OnComplete?.Invoke(content, error == "", error));
        Leave(error == "");
    }

    void Leave(bool result)
    {
        if (running.Remove(this))
            info.InvokeOnCompleted(result);
    }
}
