/*
 * Posts requests to the service and watches whether there is a connection. The starters run on one
 * WebBehaviour and, like the Routine forms, come down to the last PostRequestRoutine, which
 * serializes the content, sends it through an Exchange and hands on the converted answer. Running
 * exchanges stand in m_ActiveRequests, where others can find and follow them. Separately,
 * ConnectionObserver keeps a polling routine going while it has listeners. The state is static, so
 * a new world has to reset what belongs to the old one.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Engine;

namespace Game.Services;

public enum NetworkReachability { NotReachable = 0, ReachableViaCarrierDataNetwork = 1, ReachableViaLocalAreaNetwork = 2 }

public delegate void ConnectionStatementChanged(NetworkReachability current);

public delegate DateTime WebTimeNow();

/// <summary>
/// The general channel to the service: every request is a POST, calls back once and is never repeated. An address is whole, or a path below
/// the service's root. The forms named Routine are for callers who run the request themselves.
/// </summary>
public static class WebManager
{
    public const float InternetStatementCheckDelay = 1;
    const string Channel = "WEB MANAGER";

    sealed class WebBehaviour : Component;

    static readonly List<Exchange> m_ActiveRequests = [];
    static WebBehaviour behaviour;
    /// <summary>
    /// True while the observation loop runs, so that a second listener starts no second loop.
    /// </summary>
    static bool observationsInProgress;
    /// <summary>
    /// What held at the last comparison in TellChange. It isn't reset with a new world: the first
    /// subscription there brings it up to date before anyone listens.
    /// </summary>
    static NetworkReachability toldReachability;
    static ConnectionStatementChanged connectionStatementChanged;

    /// <summary>
    /// Without the reset, listeners of the old world would still be called, and a leftover
    /// observationsInProgress would keep the loop from starting again. The clock is reset too, so a
    /// replacement for dateTimeNow must be set anew in each world.
    /// </summary>
    static WebManager() => World.OnNewWorld(() =>
    {
        m_ActiveRequests.Clear();
        behaviour = null;
        observationsInProgress = false;
        connectionStatementChanged = null;
        dateTimeNow = () => World.Current.Time.LocalNow;
    });

    public static IJsonConverter DefaultConverter => Converter.Engine;
    public static WebTimeNow dateTimeNow { get; set; }

    /// <summary>The service's root, without a slash at its end. Without a service it leads nowhere.</summary>
    public static string ServiceAddress => World.Current.Web?.Address ?? "http://nowhere.invalid";

    /// <summary>
    /// Created on first use in a world and then reused; the routines of the starters and the
    /// connection loop run on it.
    /// </summary>
    static WebBehaviour Behaviour =>
        behaviour != null ? behaviour : behaviour = World.Current.Kept.Add(new SceneObject(typeof(WebManager).FullName)).Add<WebBehaviour>();

    // ---- requests

    /// <summary>The answer isn't read.</summary>
    public static void Post(object content, string url, Action<bool> onComplete = null, int timeout = Exchange.DefaultTimeout,
        IJsonConverter converter = null, WebRequestProgressCallback onProgress = null) =>
        Behaviour.StartRoutine(PostRoutine(content, url, timeout, converter, onProgress, onComplete));

    public static void PostRequest(object content, Type outputType, string url, WebRequestResultCallback onComplete = null,
        int timeout = Exchange.DefaultTimeout, IJsonConverter converter = null, WebRequestProgressCallback onProgress = null) =>
        Behaviour.StartRoutine(PostRequestRoutine(content, url, converter, timeout, outputType, onProgress, onComplete));

    public static void PostRequest<T>(object content, string url, WebRequestResultCallback<T> onComplete = null, int timeout = Exchange.DefaultTimeout,
        IJsonConverter converter = null, WebRequestProgressCallback onProgress = null) =>
        Behaviour.StartRoutine(PostRequestRoutine(content, url, timeout, converter, onProgress, onComplete));

    /// <summary>
    /// No GET, despite its name: without content the body is the word POST, sent as
    /// application/x-www-form-urlencoded.
    /// </summary>
    public static void Request<T>(string url, WebRequestResultCallback<T> onComplete = null, int timeout = Exchange.DefaultTimeout,
        IJsonConverter converter = null, WebRequestProgressCallback onProgress = null) =>
        PostRequest(null, url, onComplete, timeout, converter, onProgress);

    /// <summary>
    /// The null outputType leaves the answer unread, so the result tells only whether the request
    /// got through.
    /// </summary>
    public static IEnumerator PostRoutine(object content, string url, int timeout = Exchange.DefaultTimeout, IJsonConverter converter = null,
        WebRequestProgressCallback onProgress = null, Action<bool> onComplete = null) =>
        PostRequestRoutine(content, url, converter, timeout, null, onProgress, (_, _, result, _) => onComplete?.Invoke(result));

    /// <summary>
    /// On failure the answer is null and the default of T is handed on. An answer that reads as
    /// null has already become a failure in Exchange, so true comes with a value.
    /// </summary>
    public static IEnumerator PostRequestRoutine<T>(object content, string url, int timeout = Exchange.DefaultTimeout, IJsonConverter converter = null,
        WebRequestProgressCallback onProgress = null, WebRequestResultCallback<T> onComplete = null) =>
        PostRequestRoutine(content, url, converter, timeout, typeof(T), onProgress,
            (answer, _, result, error) => onComplete?.Invoke(answer is T typed ? typed : default, result, error));

    public static IEnumerator RequestRoutine<T>(string url, int timeout = Exchange.DefaultTimeout, IJsonConverter converter = null,
        WebRequestProgressCallback onProgress = null, WebRequestResultCallback<T> onComplete = null) =>
        PostRequestRoutine(null, url, timeout, converter, onProgress, onComplete);

    /// <param name="content">A text counts as ready JSON.</param>
    public static IEnumerator PostRequestRoutine(object content, string url, IJsonConverter converter, int timeout, Type outputType,
        WebRequestProgressCallback onProgress, WebRequestResultCallback onComplete)
    {
        // This is an iterator, so content is serialized at the first step and not at the call; a
        // change made in between goes out too.
        converter ??= DefaultConverter;
        // Null stays null, a string goes as it is, and anything else is serialized. An empty
        // string isn't null, so it is sent as application/json with an empty body.
        var json = content is null ? null : content as string ?? converter.Serialize(content);
        Log($"Request for url [{url}] is started;" + (json is null ? "" : $"\n{Exchange.Masked(json)}"));
        var request = Exchange.Post(url, json ?? "POST", json is null ? "application/x-www-form-urlencoded" : "application/json", timeout);
        // The callback learns the outputType only with a true result; after a failure both content
        // and type are null.
        yield return new Exchange(Channel, m_ActiveRequests, request, new WebRequestInfo(request, dateTimeNow()))
        {
            Read = outputType is null ? null : text => converter.Deserialize(text, outputType),
            OnProgress = onProgress,
            OnComplete = (answer, result, error) => onComplete?.Invoke(answer, result ? outputType : null, result, error),
        }.Run();
    }

    /// <summary>The oldest running request to that address.</summary>
    public static bool GetAcitveRequest(string url, out WebRequestInfo info) =>
        (info = m_ActiveRequests.Find(exchange => exchange.Info.Url == url)?.Info) is not null;

    // ---- the connection

    /// <summary>Testers may pretend another connection than there is.</summary>
    public static bool networkReachabilityEmulation => World.Current.Storage.Values.GetInt("network_reachability_emulation") == 1;

    /// <summary>
    /// Falls back to the real state while no value is stored. A stored 1 gives
    /// ReachableViaCarrierDataNetwork, which RealReachability itself never returns.
    /// </summary>
    public static NetworkReachability emulatedNetworkReachability =>
        (NetworkReachability)World.Current.Storage.Values.GetInt("emulated_network_reachability", (int)RealReachability);

    /// <summary>
    /// Worked out at each reading, so a switch of the emulation reaches the listeners at the next
    /// check.
    /// </summary>
    public static NetworkReachability internetReachability => networkReachabilityEmulation ? emulatedNetworkReachability : RealReachability;

    static NetworkReachability RealReachability => World.Current.IsOnline ? NetworkReachability.ReachableViaLocalAreaNetwork : NetworkReachability.NotReachable;

    /// <summary>Tells within a second when <see cref="internetReachability"/> is no longer what it was at the last news, or when the listener came.</summary>
    public static event ConnectionStatementChanged ConnectionObserver
    {
        add
        {
            // Whoever comes because the connection is lost has to hear that it is back, however soon that is.
            TellChange();
            // Added only after TellChange, so the newcomer isn't told of an older change. Say 2
            // was told last and the line has since dropped: TellChange stores 0 and tells the
            // earlier listeners, and the return to 2 is then news for the newcomer too.
            connectionStatementChanged += value;
            if (!observationsInProgress)
                Behaviour.StartRoutine(InternetConnectionStatementObservation());
        }
        // This doesn't stop the loop, which ends when it finds no listeners after its next wait.
        // Someone who subscribes before that is served by the same loop.
        remove => connectionStatementChanged -= value;
    }

    static IEnumerator InternetConnectionStatementObservation()
    {
        observationsInProgress = true;
        while (connectionStatementChanged is not null)
        {
            // The wait comes first because the add accessor has just compared.
            yield return Wait.Seconds(InternetStatementCheckDelay);
            TellChange();
        }
        observationsInProgress = false;
    }

    static void TellChange()
    {
        if (internetReachability == toldReachability)
            return;
        // Stored before the call, so a listener that subscribes another from within its callback
        // doesn't set off the same news again.
        toldReachability = internetReachability;
        connectionStatementChanged?.Invoke(toldReachability);
    }

    public static void Log(string message, params object[] args) => EngineLog.Info($"{Channel} LOG: {Format(message, args)}");
    public static void LogError(string message, params object[] args) => EngineLog.Error($"{Channel} ERROR: {Format(message, args)}");

    /// <summary>
    /// Without args the message stays untouched. Logged JSON such as {"id":7} has braces, which
    /// string.Format would take for a placeholder and answer with a FormatException. With args,
    /// literal braces in the message must be doubled.
    /// </summary>
    static string Format(string message, object[] args) => args is { Length: > 0 } ? string.Format(message, args) : message;
}
