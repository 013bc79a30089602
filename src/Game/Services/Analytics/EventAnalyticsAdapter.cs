using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using OvellPlugins;
using OvellPlugins.Systems;

namespace Game.Services;

/// <summary>The service that gets nearly all events. What comes before it is ready waits, in its order.</summary>
public sealed class EventAnalyticsAdapter : IAnalyticsAdapter, ISignatureItem
{
    public const int EVENT_PARAMETERS_LIMIT = 25;

    readonly EventAnalyticsCleaner _eventAnalyticsCleaner = new();
    readonly Queue<IAnalyticsAction> _lateAnalyticsActions = [];
    readonly ILogger _logger = EngineLog.Logger.WithPrefix($"[{nameof(EventAnalyticsAdapter)}]: ");
    bool _initialized;

    public string Signature => nameof(EventAnalyticsAdapter);

    static IEventAnalytics Sdk => World.Current.Outside.EventAnalytics;

    public bool IsInitialized() => _initialized;

    public void Initialize()
    {
        _initialized = true;
        while (_lateAnalyticsActions.TryDequeue(out var action))
            action.Replay(this);
    }

    public void LogEvent(AnalyticsArgs args)
    {
        if (string.IsNullOrEmpty(args.Key) || PutOff(new LogAnalyticsAction(args)))
            return;
        var parameters = args.Params?.ToList() ?? [];
        var lines = parameters.Select((pair, i) => $"{i}.\t'{pair.Key}': '{Analytics.Shown(pair.Key, pair.Value)}'").ToList();
        if (parameters.Count > EVENT_PARAMETERS_LIMIT)
            // The game's own report of a won level can be that long.
            _logger.Log(LogSeverity.Warning, "You can report up to 500 different types of Events per app and you can associate up to "
                + $"{EVENT_PARAMETERS_LIMIT} unique parameters with each Event type.\nEvent '{args.Key}' contains '{parameters.Count}' parameters.\n\n"
                + $"Unincluded parameters:\n{string.Join('\n', lines.Skip(EVENT_PARAMETERS_LIMIT))}\n");
        _logger.Log(LogSeverity.Log, $"Log event '{args.Key}'" + (lines is [] ? ";" : $":\n{string.Join('\n', lines.Take(EVENT_PARAMETERS_LIMIT))}"));
        Sdk?.LogEvent(Analytics.NormalizeParam(args.Key), [.. parameters.Take(EVENT_PARAMETERS_LIMIT).Select(pair => Parse(pair.Key, pair.Value))]);
    }

    public void SetUserProperty(string propertyName, object propertyValue)
    {
        if (PutOff(new UserPropertyAnalyticsAction(propertyName, propertyValue)))
            return;
        Sdk?.SetUserProperty(propertyName, Analytics.TextOf(propertyValue));
        _logger.Log(LogSeverity.Log, $"Set user property; Key: [{propertyName}]; Value: [{Analytics.Shown(propertyName, propertyValue)}]");
    }

    public void SetUserId(string value)
    {
        if (!PutOff(new SetUserIdAction(value)))
            Sdk?.SetUserId(value);
    }

    public bool ClearUserProperties()
    {
        if (PutOff(new ClearUserPropertiesAction()) || !_eventAnalyticsCleaner.TryResetAnalyticsData())
            return false;
        _logger.Log(LogSeverity.Log, "Analytics data is reseted!");
        return true;
    }

    public void UpdateUserProperties()
    {
        foreach (var (name, value) in PlayerFacts.Standard())
            SetUserProperty(name, value);
    }

    static KeyValuePair<string, object> Parse(string name, object value) => new(Analytics.NormalizeParam(name), value switch
    {
        double or long => value,
        int number => (long)number,
        _ => Analytics.TextOf(value),
    });

    bool PutOff(IAnalyticsAction action)
    {
        if (!_initialized)
            _lateAnalyticsActions.Enqueue(action);
        return !_initialized;
    }

    interface IAnalyticsAction
    {
        void Replay(EventAnalyticsAdapter adapter);
    }

    sealed record LogAnalyticsAction(AnalyticsArgs Args) : IAnalyticsAction
    {
        public void Replay(EventAnalyticsAdapter adapter) => adapter.LogEvent(Args);
    }

    sealed record UserPropertyAnalyticsAction(string PropertyName, object PropertyValue) : IAnalyticsAction
    {
        public void Replay(EventAnalyticsAdapter adapter) => adapter.SetUserProperty(PropertyName, PropertyValue);
    }

    sealed record SetUserIdAction(string UserId) : IAnalyticsAction
    {
        public void Replay(EventAnalyticsAdapter adapter) => adapter.SetUserId(UserId);
    }

    sealed record ClearUserPropertiesAction : IAnalyticsAction
    {
        public void Replay(EventAnalyticsAdapter adapter) => adapter.ClearUserProperties();
    }
}

/// <summary>Lets the service forget the player when some versions first start.</summary>
public sealed class EventAnalyticsCleaner
{
    readonly HashSet<string> _versionsToReset = ["3.1.3", "3.3.0"];

    public bool NeedResetDataForCurrentVersion() => _versionsToReset.Contains($"{Globals.AppVersion}") && PlayerFacts.IsFirstStartAfterUpdate;

    public bool TryResetAnalyticsData()
    {
        if (!NeedResetDataForCurrentVersion())
            return false;
        World.Current.Outside.EventAnalytics?.ResetData();
        return true;
    }
}

public static class EventAnalyticsInitializer
{
    static EventAnalyticsInitializer() => World.OnNewWorld(() => IsInitialized = false);

    public static bool IsInitialized { get; private set; }

    public static void HandleSuccessfulInitialization()
    {
        EngineLog.Info("Enabling the collection of analytics.");
        World.Current.Outside.EventAnalytics?.EnableCollection(sessionTimeout: TimeSpan.FromMinutes(30));
        IsInitialized = true;
        var adapter = AnalyticsManager.GetAdapter<EventAnalyticsAdapter>();
        adapter.Initialize();
        adapter.ClearUserProperties();
    }
}
