/*
 * Leads events and player properties to the analytics services through one interface.
 * AnalyticsManager makes an adapter on the first request for its type and keeps it in _adapters;
 * its generic methods fetch the adapter, call it and then write a line to the log.
 * AnalyticGroupAdapter passes one call on to several adapters, and All builds such a group anew at
 * each use. A new world empties the cache, so fetch adapters when needed instead of holding on to
 * them.
 */
using System;
using System.Collections.Generic;
using Engine;
using OvellPlugins;

namespace Game.Services;

/// <summary>One service that takes events and properties of the player.</summary>
public interface IAnalyticsAdapter
{
    void LogEvent(AnalyticsArgs args);
    /// <summary>
    /// With a body here, an adapter for a service without player properties needs no code for them.
    /// EngineAnalyticsAdapter, for one, implements LogEvent and nothing else.
    /// </summary>
    void SetUserProperty(string propertyName, object propertyValue) { }

    /// <summary>Gathers and sets its usual properties.</summary>
    void UpdateUserProperties() { }

    /// <summary>Whether anything was cleared.</summary>
    bool ClearUserProperties() => false;

    void Initialize() { }
    void SetUserId(string value) { }
}

/// <summary>The adapters of the game, one of each kind, made when they are first needed.</summary>
public sealed class AnalyticsManager : ISignatureItem
{
    static readonly Dictionary<Type, IAnalyticsAdapter> _adapters = [];

    /// <summary>
    /// Field initializers run before this body, so _adapters exists when its Clear is handed over.
    /// </summary>
    static AnalyticsManager() => World.OnNewWorld(_adapters.Clear);

    public static AnalyticsManager Instance { get; } = new();

    /// <summary>All three services as one.</summary>
    public static AnalyticGroupAdapter All => new(GetAdapter<EventAnalyticsAdapter>(), GetAdapter<ProductAnalyticsAdapter>(), GetAdapter<EngineAnalyticsAdapter>());

    public string Signature => "Analytics Master";

    /// <summary>
    /// The key is the exact type asked for. A new adapter has been through its constructor but not
    /// through Initialize, which stays with the caller; this holds again after a new world has
    /// emptied the cache.
    /// </summary>
    public static T GetAdapter<T>() where T : class, IAnalyticsAdapter, new() =>
        (T)(_adapters.TryGetValue(typeof(T), out var adapter) ? adapter : _adapters[typeof(T)] = new T());

    public static void LogEvent<T>(AnalyticsArgs args) where T : class, IAnalyticsAdapter, new()
    {
        // The log line comes after the call, so an adapter that throws leaves no claim that the
        // event was logged.
        GetAdapter<T>().LogEvent(args);
        Instance.Log($"Log event [{args.Key}] for [{typeof(T).Name}];");
    }

    public static void SetUserProperty<T>(string propertyName, object propertyValue) where T : class, IAnalyticsAdapter, new()
    {
        GetAdapter<T>().SetUserProperty(propertyName, propertyValue);
        Instance.Log($"Set user property for [{typeof(T).Name}]; Key: [{propertyName}]; Value: [{Analytics.Shown(propertyName, propertyValue)}]");
    }

    public static void UpdateUserProperties<T>() where T : class, IAnalyticsAdapter, new()
    {
        GetAdapter<T>().UpdateUserProperties();
        Instance.Log($"User properties for [{typeof(T).Name}] updated;");
    }

    public static void ClearUserProperties<T>() where T : class, IAnalyticsAdapter, new()
    {
        // An adapter that keeps the interface's default answers false, and then nothing is written
        // to the log.
        if (GetAdapter<T>().ClearUserProperties())
            Instance.Log($"User properties for [{typeof(T).Name}] cleared;");
    }
}

/// <summary>Tells several services the same, in their order.</summary>
public sealed class AnalyticGroupAdapter(params IAnalyticsAdapter[] _adapters) : IAnalyticsAdapter
{
    /// <summary>
    /// The adapters are called one after another, and an exception in one keeps those behind it
    /// from getting the event.
    /// </summary>
    public void LogEvent(AnalyticsArgs args) => Array.ForEach(_adapters, adapter => adapter?.LogEvent(args));
    public void SetUserProperty(string propertyName, object propertyValue) => Array.ForEach(_adapters, adapter => adapter.SetUserProperty(propertyName, propertyValue));
    public void UpdateUserProperties() => Array.ForEach(_adapters, adapter => adapter.UpdateUserProperties());
    public bool ClearUserProperties() => Array.TrueForAll(_adapters, adapter => adapter.ClearUserProperties());
    public void Initialize() => Array.ForEach(_adapters, adapter => adapter.Initialize());
    public void SetUserId(string value) => Array.ForEach(_adapters, adapter => adapter.SetUserId(value));
}

public sealed class EngineAnalyticsAdapter : IAnalyticsAdapter
{
    /// <summary>
    /// Where the platform has no custom events, the event is dropped without a word.
    /// </summary>
    public void LogEvent(AnalyticsArgs args) => World.Current.Outside.CustomEvents?.LogEvent(args.Key, args.Params);
}
