using Engine;

namespace Game.Services;

/// <summary>An example of how a feature reports an event and a property.</summary>
public sealed class SomePresenter(IAnalyticsAdapter _adapter)
{
    const string CHANGEABLE_PARAMETER_KEY = "changeable_parameter";

    int _someChangeableParameter;

    public void DoSomeAction()
    {
        _adapter.LogEvent(new("parameter_changed", new() { [CHANGEABLE_PARAMETER_KEY] = ++_someChangeableParameter }));
        _adapter.SetUserProperty(CHANGEABLE_PARAMETER_KEY, _someChangeableParameter);
    }
}

public sealed class SomeWizard : Component
{
    protected override void OnStarted() => new SomePresenter(AnalyticsManager.GetAdapter<EventAnalyticsAdapter>()).DoSomeAction();
}
