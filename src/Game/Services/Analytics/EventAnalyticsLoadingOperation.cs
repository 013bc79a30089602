using Engine;
using Game.Delivery;

namespace Game.Services;

/// <summary>Waits until the service for events is ready, but doesn't hold up the start for more than 15 seconds.</summary>
public sealed class EventAnalyticsLoadingOperation : LoadingOperation
{
    const float TimeLimit = 15;

    public override string Id => "android_analytics_check_dependencies";

    public override void Run()
    {
        var world = World.Current;
        if (world.Outside.EventAnalytics is not { } sdk)
        {
            Finish(fault: null);
            return;
        }
        sdk.CheckDependencies(fault => world.Post(() => Finish(fault)));
        ApplicationBehaviour.Instance.StartRoutine(Watch());
    }

    void Finish(string fault)
    {
        Complete(succeeded: fault is null);
        if (fault is null)
            EventAnalyticsInitializer.HandleSuccessfulInitialization();
        else
            EngineLog.Error($"Could not resolve all dependencies of analytics: {fault}");
    }

    System.Collections.IEnumerator Watch()
    {
        yield return Wait.RealSeconds(TimeLimit);
        if (IsDone)
            yield break;
        EngineLog.Error($"The initialization of analytics lasted more than {TimeLimit} seconds and counts as failed.");
        Complete(succeeded: false);
    }
}
