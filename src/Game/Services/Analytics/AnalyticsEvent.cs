using Engine;

namespace Game.Services;

/// <summary>An event to report, for content to bind to whoever sends it.</summary>
public class AnalyticsEvent : SceneEvent<AnalyticsArgs>;

public static class AnalyticsEventExtentions
{
    public static void Log(this AnalyticsEvent analyticsEvent, AnalyticsArgs args)
    {
        EngineLog.Info(args.ToString());
        analyticsEvent?.Raise(args);
    }
}
