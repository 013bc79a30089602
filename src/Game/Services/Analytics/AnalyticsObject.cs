/*
 * Carries events from content to the analytics services. AnalyticsImplContainer hands its list of
 * ways to AnalyticsController, the gate that drops the event when logging is not permitted and
 * otherwise calls each way in order. A way either ends at one adapter, adds properties and passes
 * the event on, or leads into another container, so ways can be nested.
 */
using System.Collections.Generic;
using Engine;
using OvellPlugins.Patterns;

namespace Game.Services;

public interface IAnalytics
{
    void LogEvent(AnalyticsArgs args);
}

/// <summary>A stretch of the way on which content sends an <see cref="AnalyticsEvent"/> to the services.</summary>
public abstract class AnalyticsObject : Record, IAnalytics
{
    [Operation]
    public abstract void LogEvent(AnalyticsArgs args);
}

public sealed class EventAnalyticsObject : AnalyticsObject
{
    public override void LogEvent(AnalyticsArgs args) => AnalyticsManager.GetAdapter<EventAnalyticsAdapter>().LogEvent(args);
}

public sealed class ProductAnalyticsObject : AnalyticsObject
{
    public override void LogEvent(AnalyticsArgs args) => AnalyticsManager.GetAdapter<ProductAnalyticsAdapter>().LogEvent(args);
}

public sealed class EngineAnalyticsObject : AnalyticsObject
{
    public override void LogEvent(AnalyticsArgs args) => Guard.Run($"{this}", () => AnalyticsManager.GetAdapter<EngineAnalyticsAdapter>().LogEvent(args));
}

public sealed class AnalyticsContainerAdapter : AnalyticsObject
{
    public AnalyticsImplContainer m_Container;

    /// <summary>
    /// The inner container goes through AnalyticsController again, so the permission is checked
    /// once more and m_OnSendEvent is raised for it as well as for the outer one. A container must
    /// not lead back to itself, or the calls would not end.
    /// </summary>
    public override void LogEvent(AnalyticsArgs args) => m_Container.IfAlive()?.LogEvent(args);
}

/// <summary>Adds facts about the player to the very parameters of every event that passes.</summary>
public sealed class AnalyticsObjectParametersDecorator : AnalyticsObject
{
    public AnalyticsObject m_AnalyticsObject;
    public IPropertiesContainer m_PropertiesContainer;

    public override void LogEvent(AnalyticsArgs args)
    {
        // Where the event has a dictionary, the additions go into that one, and ways called after
        // this one see them too. Without one, a new dictionary serves the rest of this way alone.
        var parameters = args.Params ?? [];
        // On a clash of names the event's own value stays, and the player's property is logged as
        // an error and left out.
        foreach (var (name, value) in m_PropertiesContainer.GetProperties())
            if (!parameters.TryAdd(name, value))
                EngineLog.Error($"[{this}]: Parameter with key [{name}] already added to the dictionary!");
        m_AnalyticsObject.LogEvent(new(args.Key, parameters));
    }
}

/// <summary>What content binds its events to: sends them down several ways.</summary>
public sealed class AnalyticsImplContainer : Record
{
    public AnalyticsObject[] _analytics = [];

    [Operation]
    public void LogEvent(AnalyticsArgs args) => AnalyticsController.Instance.LogEvent(_analytics, args);
}

/// <summary>Keeps what testers do out of the reports.</summary>
public sealed class AnalyticsController : BehaviourSingleton<AnalyticsController>
{
    public SceneEvent m_OnSendEvent = new();

    /// <summary>
    /// True from the start, so events sent before AnalyticsBehaviourPlugin sets the permission do
    /// go out.
    /// </summary>
    bool _logPermission = true;

    public void ChangeLogPermission(bool isAllowed) => _logPermission = isAllowed;

    public void LogEvent(IEnumerable<IAnalytics> ways, AnalyticsArgs args)
    {
        if (!_logPermission)
        {
            EngineLog.Warning($"Fake Log analytics event [{args.Key}]!");
            return;
        }
        foreach (var way in ways)
            way.LogEvent(args);
        // Raised once for each call, however many ways there were, and not at all for an event
        // that was dropped.
        m_OnSendEvent?.Raise();
    }
}
