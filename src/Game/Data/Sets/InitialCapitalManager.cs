using Engine;
using Game.Services;

namespace InitialCapital;

/// <summary>Lets some new players begin with a capital, once in a run. Not used any more.</summary>
public class InitialCapitalManager : Component, IABTestImpl
{
    public ABCohort cohort;
    bool hasСapitalReceived;

    public string ABTestKey => "initial_capital";

    protected override void OnCreated() => ABTestPresenter.RegisterImpl(this, updateCohort: true);
    protected override void OnDestroyed() => ABTestPresenter.UnregisterImpl(this);

    public void SetABTestCohort(ABCohort cohort) => this.cohort = cohort;
    public void SetDefaultStatement() => cohort = ABCohort.A1;

    /// <summary>True the first time.</summary>
    public bool ReceiveInitialCapital()
    {
        if (cohort != ABCohort.B || hasСapitalReceived)
            return false;
        hasСapitalReceived = true;
        return true;
    }
}
