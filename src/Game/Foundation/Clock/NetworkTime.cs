using System;
using System.Collections;
using Engine;

/// <summary>The time that a page of the service tells beside its content. As a routine it waits for the page.</summary>
public class NetworkTime : IEnumerator
{
    DateTime? _time;

    /// <param name="timeout">Seconds; 0 for no limit.</param>
    public NetworkTime(float timeout = 0) => Reset(timeout);

    public const string SERVER = "/";

    public WebRequest webRequest { get; private set; }
    public bool IsDone => webRequest.IsDone;
    public object Current => webRequest;

    /// <summary>The device's time until the page is there.</summary>
    /// <exception cref="InvalidOperationException">The page didn't come, or tells no time.</exception>
    public DateTime UTCTime => !IsDone ? World.Current.Time.UtcNow
        : _time ??= webRequest.Headers?.Date?.UtcDateTime ?? throw new InvalidOperationException($"{SERVER} tells no time: {webRequest.Error}");

    public DateTime Time => UTCTime.ToLocalTime();

    public bool MoveNext() => !IsDone;

    public void Reset() => Reset(0);

    public void Reset(float timeout)
    {
        _time = null;
        webRequest = new WebRequest(System.Net.Http.HttpMethod.Get, SERVER) { TimeLimit = timeout };
        webRequest.Send();
    }
}
