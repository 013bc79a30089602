using System;
using System.Collections.Generic;
using Engine;

namespace Game.Services;

/// <summary>One service that takes events and properties of the player.</summary>
public interface IAnalyticsAdapter
{
    void LogEvent(AnalyticsArgs args);
    void SetUserProperty(string propertyName, object propertyValue);
}

/// <summary>The adapters of the game, one of each kind, made when they are first needed.</summary>
public static class AnalyticsManager
{
    static readonly Dictionary<Type, IAnalyticsAdapter> adapters = [];

    static AnalyticsManager() => World.OnNewWorld(adapters.Clear);

    public static IAnalyticsAdapter GetAdapter<T>() where T : IAnalyticsAdapter, new() =>
        adapters.TryGetValue(typeof(T), out var adapter) ? adapter : adapters[typeof(T)] = new T();

    public static void LogEvent<T>(AnalyticsArgs args) where T : IAnalyticsAdapter, new()
    {
        GetAdapter<T>().LogEvent(args);
        EngineLog.Info($"Log event [{args.Key}] for [{typeof(T).Name}];");
    }

    public static void SetUserProperty<T>(string propertyName, object propertyValue) where T : IAnalyticsAdapter, new()
    {
        GetAdapter<T>().SetUserProperty(propertyName, propertyValue);
        EngineLog.Info($"Set user property for [{typeof(T).Name}]; Key: [{propertyName}]; Value: [{propertyValue}]");
    }
}
