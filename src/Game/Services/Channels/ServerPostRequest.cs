/*
 * Sends requests to the backend and turns each answer into a typed value for its callback. The
 * static starters run their routines on the singleton, while the methods that return an
 * IEnumerator leave the stepping to the caller; both come down to PostRoutine or Ask, which wrap a
 * WebRequest in an Exchange. The Exchange enters itself in m_ActiveRequests when its routine takes
 * its first step and leaves when it ends. Joining a request and aborting the rest in OnDisabled
 * both go by that list.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Net.Http;
using Engine;
using OvellPlugins.Patterns;
using static Meta.Core.OvellLog;

namespace Game.Services;

/// <summary>
/// The channel for cloud copies, mail, the contest and the bundle manifest. Every request calls back once and is never repeated; who needs
/// one that runs already can join it through <see cref="GetAcitveRequest"/>.
/// </summary>
public class ServerPostRequest : BehaviourSingleton<ServerPostRequest>
{
    public const int DefaultRequestTimeout = Exchange.DefaultTimeout;
    const string Channel = "SERVER MANAGER";

    /// <summary>How long an answer counts as fresh.</summary>
    public static readonly TimeSpan DefaultInfoObsolescenceTime = TimeSpan.FromMinutes(5);

    public class RequestInfo(string url, int requestTimeout, Action abort) : WebRequestInfo(url, requestTimeout, abort, TimeHelper.Now)
    {
        public RequestInfo(WebRequest request) : this(request.Address, DefaultRequestTimeout, request.Abort) { }
    }

    /// <summary>
    /// Holds only exchanges whose Info is a RequestInfo, since PostRoutine and Ask create them that
    /// way; the cast in GetAcitveRequest relies on it. Exchange appends itself, so the first match
    /// is the oldest.
    /// </summary>
    static readonly List<Exchange> m_ActiveRequests = [];

    /// <summary>
    /// The list is emptied, not replaced, because each Exchange keeps a reference to it. Once its
    /// entry is gone, Exchange.Leave no longer tells the followers of an old request that it ended.
    /// </summary>
    static ServerPostRequest() => World.OnNewWorld(m_ActiveRequests.Clear);

    /// <summary>The answer isn't read.</summary>
    public static void Post<T>(T input_json, string url, Action<bool> on_complete = null, MessageType messageType = MessageType.Warning) =>
        Post(input_json, url, DefaultRequestTimeout, on_complete, messageType);

    public static void Post<T>(T input_json, string url, int timeout, Action<bool> on_complete = null, MessageType messageType = MessageType.Warning) =>
        Instance.StartRoutine(Instance.PostRoutine(input_json, url, timeout, on_complete, messageType));

    /// <summary>
    /// T is the answer's type. The body goes out unchanged, as ready JSON.
    /// </summary>
    public static void PostRequest<T>(string input_json, string url, WebRequestResultCallback<T> onComplete) =>
        Instance.StartRoutine(PostRequestRoutine(input_json, url, onComplete));

    public static void PostRequest<TIn, TOut>(TIn input_json, string url, WebRequestResultCallback<TOut> onComplete) =>
        PostRequest(input_json, url, null, onComplete);

    /// <param name="getReqInfo">Gets the request just before it is sent.</param>
    public static void PostRequest<TIn, TOut>(TIn inputJson, string url, Action<RequestInfo> getReqInfo, WebRequestResultCallback<TOut> onComplete) =>
        Instance.StartRoutine(PostRequestRoutine<TIn, TOut>(inputJson, url, onComplete, getReqInfo));

    /// <summary>A GET.</summary>
    public static void Request<T>(string url, WebRequestResultCallback<T> onComplete) => Instance.StartRoutine(RequestRoutine(url, onComplete));

    /// <summary>The oldest running request to that address.</summary>
    public static bool GetAcitveRequest(string url, out RequestInfo info) =>
        (info = (RequestInfo)m_ActiveRequests.Find(exchange => exchange.Info.Url == url)?.Info) is not null;

    /// <summary>
    /// Not an iterator itself: the body is written at the call, while sending waits for the first
    /// step of the returned routine. A later change to input_json doesn't reach the wire.
    /// </summary>
    public IEnumerator PostRoutine<T>(T input_json, string url, int timeout, Action<bool> on_complete, MessageType messageType = MessageType.Warning)
    {
        var request = JsonPost(input_json, url, timeout);
        // Without Read the answer counts as good once it got through, so an error that the backend
        // writes into the body still gives true.
        return new Exchange(Channel, m_ActiveRequests, request, new RequestInfo(request))
        {
            FailureType = messageType, OnComplete = (_, result, _) => on_complete?.Invoke(result),
        }.Run();
    }

    public static IEnumerator PostRequestRoutine<T>(string inputJson, string url, WebRequestResultCallback<T> onComplete = null,
        Action<RequestInfo> getReqInfo = null) =>
        Ask(JsonPost(inputJson, url), Converter.Engine, onComplete, getReqInfo: getReqInfo);

    public static IEnumerator PostRequestRoutine<TIn, TOut>(TIn jsonObject, string url, WebRequestResultCallback<TOut> onComplete = null,
        Action<RequestInfo> getReqInfo = null) =>
        Ask(JsonPost(jsonObject, url), Converter.Engine, onComplete, getReqInfo: getReqInfo);

    /// <summary>For answers that hold dictionaries.</summary>
    public IEnumerator PostRequestRoutineExtended<T>(string input_json, string url, WebRequestProgressCallback onProgress,
        WebRequestResultCallback<T> onComplete) =>
        Ask(JsonPost(input_json, url), Converter.Extended, onComplete, onProgress);

    public static IEnumerator RequestRoutine<T>(string url, WebRequestResultCallback<T> onComplete) => RequestRoutine(url, null, onComplete);

    /// <summary>
    /// A GET doesn't go through Exchange.Post, so it carries neither the version nor the secret
    /// header. Its answer is read by the extended converter, unlike that of PostRequestRoutine.
    /// </summary>
    public static IEnumerator RequestRoutine<T>(string url, WebRequestProgressCallback onProgress, WebRequestResultCallback<T> onComplete) =>
        Ask(new WebRequest(HttpMethod.Get, url) { TimeLimit = DefaultRequestTimeout }, Converter.Extended, onComplete, onProgress);

    /// <param name="body">A text counts as ready JSON.</param>
    internal static WebRequest JsonPost(object body, string url, int timeout = DefaultRequestTimeout) =>
        Exchange.Post(url, body is null ? null : body as string ?? EngineJson.Write(body), "application/json", timeout);

    /// <summary>
    /// An iterator: nothing is logged, registered or sent before its first step, although the
    /// caller has already built the request.
    /// </summary>
    internal static IEnumerator Ask<T>(WebRequest request, IJsonConverter converter, WebRequestResultCallback<T> onComplete,
        WebRequestProgressCallback onProgress = null, Action<RequestInfo> getReqInfo = null)
    {
        EngineLog.Info($"{Channel} LOG: Request for url [{request.Address}] is started;");
        var info = new RequestInfo(request);
        // Run hands info to getReqInfo after entering the list and before sending, so a follower
        // attached there misses no progress. On failure the answer is null and onComplete gets the
        // default of T: null for a class, 0 for an int.
        yield return new Exchange(Channel, m_ActiveRequests, request, info)
        {
            Read = text => converter.Deserialize(text, typeof(T)),
            OnProgress = onProgress,
            OnComplete = (answer, result, error) => onComplete?.Invoke(answer is T typed ? typed : default, result, error),
        }.Run(() => getReqInfo?.Invoke(info));
    }

    protected override void OnDisabled()
    {
        // The routines stop first, so that none of them takes another step and ends its request by
        // itself.
        StopAllRoutines();
        // When the game ends, those who asked are gone already.
        if (World.IsQuitting)
            return;
        // Abort takes the exchange out of the list, which would break a loop over the list itself,
        // hence the copy. Those who asked get false with the error "aborted", even if another
        // component runs the routine.
        foreach (var exchange in m_ActiveRequests.ToArray())
            exchange.Abort();
    }
}
