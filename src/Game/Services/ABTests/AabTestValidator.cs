/*
 * Reports the player's test whenever live-ops parameters arrive under the key that ABTestPresenter
 * uses too. UpdateParameters sets two analytics properties and then, for participants only, posts
 * the test and some player data to the service. The component is registered from its creation to
 * its destruction.
 */
using System;
using DataManagement;
using Engine;

namespace Game.Services;

/// <summary>With every new live-ops answer, tells the analytics and the service which test the player takes part in.</summary>
public class AabTestValidator : Component, ILiveOpsImpl
{
    public string m_ValidatorApi = "api/aab/info";

    public string ImplKey => ABTestPresenter.Key;
    public Type ParametersType => typeof(ABTestUserInfo);

    protected override void OnCreated() => LiveOpsPresenter.RegisterImpl(this, updateParameters: false);
    protected override void OnDestroyed() => LiveOpsPresenter.UnregisterImpl(this);

    public void UpdateParameters(ILiveOpsParams liveOpsParams)
    {
        if (liveOpsParams is not ABTestUserInfo tests)
            return;
        // Written for those outside a test too, as "none" and 0, so that values of an earlier test
        // don't linger.
        AnalyticsManager.SetUserProperty<EventAnalyticsAdapter>("aab_cohort", tests.Participation ? tests.Test.Cohort.ToString() : "none");
        AnalyticsManager.SetUserProperty<EventAnalyticsAdapter>("aab_index", tests.Participation ? tests.Test.Index : 0);
        if (!tests.Participation)
            return;

        // These names become the keys of the request, so renaming one changes what is sent. The
        // group goes out as a number, B as 2, while the analytics get its name.
        var report = new
        {
            player_id = UserProfile.PlayerId, aab_index = tests.Test.Index, aab_cohort = (int)tests.Test.Cohort,
            is_tester = Profile.IsTester ? 1 : 0, os = UserProfile.DeviceType,
        };
        WebManager.Post(report, m_ValidatorApi, result => EngineLog.Info($"[AAB Test Validator]: Aab data posted with result {result}!"),
            converter: Converter.Extended);
        EngineLog.Info("[AAB Test Validator]: Post aab user data!");
    }

    /// <summary>
    /// Defaults are no answer from the service, so there is nothing to report.
    /// </summary>
    public void SetDefaultParameters() { }
}
