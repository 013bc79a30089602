/*
 * Passes the player's test group on to the features that registered for it. The live-ops side
 * calls UpdateParameters, which stores the answer in the model and tells each registered feature;
 * one that registers later can be told from the stored answer. The static methods forward to a
 * single instance, made on first use and dropped when a new world begins.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Game.Services;

public interface IABTestPresenter : ILiveOpsImpl
{
    void SetABCohort(IABTestImpl impl);
    void RegisterImpl(IABTestImpl impl, bool updateCohort);
    void UnregisterImpl(IABTestImpl impl);
}

public interface IABTestModel
{
    void SetResponseInfoJson(IABTestUserInfo json);
    IABTestUserInfo GetABTestInfo();
    IABTestUserInfo CreateDefault();
}

public class ABTestModel : IABTestModel
{
    IABTestUserInfo userABTestInfo;

    public void SetResponseInfoJson(IABTestUserInfo json) => userABTestInfo = json;
    public IABTestUserInfo GetABTestInfo() => userABTestInfo;
    public IABTestUserInfo CreateDefault() => new ABTestUserInfo();
}

/// <summary>Tells every tested feature its group, from the live-ops answer.</summary>
public class ABTestPresenter : IABTestPresenter
{
    public const string Key = "aab_test";

    static ABTestPresenter instance;

    readonly IABTestModel model = new ABTestModel();
    readonly List<IABTestImpl> registredImpls = [];

    static ABTestPresenter() => World.OnNewWorld(() => instance = null);

    public static IABTestPresenter Instance
    {
        get
        {
            if (instance is null)
            {
                // Assigned before it is registered, so that a call reaching Instance during the
                // registration finds this one and doesn't make another.
                instance = new ABTestPresenter();
                LiveOpsPresenter.RegisterImpl(instance, updateParameters: true);
            }
            return instance;
        }
    }

    public string ImplKey => Key;
    public Type ParametersType => typeof(ABTestUserInfo);

    /// <summary>
    /// The instance methods of the same names are explicit interface implementations, so both can
    /// exist. Instance has the interface's type, which is why this call reaches them and doesn't
    /// call itself.
    /// </summary>
    public static void RegisterImpl(IABTestImpl impl, bool updateCohort) => Instance.RegisterImpl(impl, updateCohort);
    public static void UnregisterImpl(IABTestImpl impl) => Instance.UnregisterImpl(impl);
    public static void SetABCohort(IABTestImpl aBTestImpl) => Instance.SetABCohort(aBTestImpl);

    public void UpdateParameters(ILiveOpsParams liveOpsParams)
    {
        // A rejected answer leaves the stored one in place, and no feature is told anything.
        if (liveOpsParams is not IABTestUserInfo info || !liveOpsParams.Validate())
        {
            var fault = liveOpsParams is null ? "is null" : !liveOpsParams.Validate() ? "isn't valid" : "isn't of type IABTestUserInfo";
            EngineLog.Error($"LiveOps: liveOpsParameter for {this} {fault}!");
            return;
        }
        model.SetResponseInfoJson(info);
        // Goes through a copy, because a feature may register or unregister while it is being
        // told.
        foreach (var impl in registredImpls.ToArray())
            Tell(impl);
    }

    /// <summary>
    /// The default takes part in no test and confirms none, so each registered feature falls back
    /// to its default statement.
    /// </summary>
    public void SetDefaultParameters() => UpdateParameters((ILiveOpsParams)model.CreateDefault());

    void IABTestPresenter.SetABCohort(IABTestImpl impl)
    {
        if (impl is null)
            EngineLog.Error("ABTestPresenter: Given implementation is null!");
        else
            Tell(impl);
    }

    void IABTestPresenter.RegisterImpl(IABTestImpl impl, bool updateCohort)
    {
        if (IsMissing(impl))
            return;
        // A feature that is registered twice stays in the list once, but is still told its group
        // if that was asked for.
        if (!registredImpls.Contains(impl))
            registredImpls.Add(impl);
        else
            EngineLog.Warning($"[{this}]: Can't add liveOps impl {impl} with key {impl.ABTestKey} because it's aleady added!");
        if (updateCohort)
            Tell(impl);
    }

    void IABTestPresenter.UnregisterImpl(IABTestImpl impl)
    {
        if (!IsMissing(impl) && !registredImpls.Remove(impl))
            EngineLog.Warning($"[{this}]: Can't remove liveOps impl with key {impl.ABTestKey} because it isn't in added!");
    }

    /// <summary>
    /// The player's own test goes before the confirmed ones. With group A2 of "bank" and both
    /// "bank" and "levels" confirmed, the feature "bank" gets A2, "levels" gets B and "boosters"
    /// its default. Before the first answer the model holds null, which leads to the default as
    /// well.
    /// </summary>
    void Tell(IABTestImpl impl)
    {
        var tests = model.GetABTestInfo();
        if (tests is { Participation: true } && tests.Test.Key == impl.ABTestKey)
            impl.SetABTestCohort((ABCohort)tests.Test.Cohort);
        else if (tests?.ConfirmedTests?.Contains(impl.ABTestKey) ?? false)
            impl.SetABTestCohort(ABCohort.B);
        else
            impl.SetDefaultStatement();
    }

    bool IsMissing(IABTestImpl impl)
    {
        if (impl is null)
            EngineLog.Error($"[{this}]: Given liveOps impl to register is null!");
        return impl is null;
    }
}
