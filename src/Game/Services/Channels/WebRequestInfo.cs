/*
 * Lets others follow or abort a request that someone else started. Exchange feeds it:
 * InvokeOnProgress at each step and with 1 at the end, even after a failure, then
 * InvokeOnCompleted when the request leaves the running list.
 */
using System;
using Engine;

namespace Game.Services;

/// <param name="progress">0 to 1.</param>
public delegate void WebRequestProgressCallback(float progress);

public delegate void WebRequestResultCallback(object content, Type outputType, bool result, string error = "");

/// <summary>With a true result the content is never missing.</summary>
public delegate void WebRequestResultCallback<T>(T content, bool result, string error = "");

/// <summary>A running request, for those who want to follow it.</summary>
public class WebRequestInfo(string url, int requestTimeout, Action abortRelatedWebRequest, DateTime now)
{
    public delegate void RequestResultCallback(bool result);

    public WebRequestInfo(WebRequest request, DateTime now) : this(request.Address, Exchange.DefaultTimeout, request.Abort, now) { }

    public event WebRequestProgressCallback OnProgress;
    public event RequestResultCallback OnRequestCompleted;

    public string Url => url;
    /// <summary>
    /// Only a reckoning: 15 seconds from 12:00:00 give 12:00:15, by the clock that now was read
    /// from. Nothing here ends the request at that time.
    /// </summary>
    public DateTime RequestExpirationDate { get; } = now.AddSeconds(requestTimeout);
    public float Progress { get; private set; }

    public void Abort() => abortRelatedWebRequest();

    public void InvokeOnProgress(float progress)
    {
        // Set before the event, so a listener that reads Progress gets the new value.
        Progress = progress;
        OnProgress?.Invoke(progress);
    }

    public void InvokeOnCompleted(bool result) => OnRequestCompleted?.Invoke(result);
}
