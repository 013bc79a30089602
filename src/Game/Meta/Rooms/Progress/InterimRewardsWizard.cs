using System;
using System.Text.Json.Serialization;
using Engine;
using Game.Services;

namespace Meta.Hud;

public interface IInterimRewardsInfo : ILiveOpsParams
{
    bool Enabled { get; }
}

public class InterimRewardsInfo : IInterimRewardsInfo
{
    [JsonPropertyName("enable_interim_rewards")] public bool Enabled { get; set; }

    public bool Validate() => true;
}

/// <summary>Lets the service switch off the gifts on the way through a room.</summary>
public class InterimRewardsWizard : Component, ILiveOpsImpl
{
    public string implKey = "interim_rewards";

    public string ImplKey => implKey;
    public Type ParametersType => typeof(InterimRewardsInfo);

    public void UpdateParameters(ILiveOpsParams parameters)
    {
        if (parameters is IInterimRewardsInfo info)
            Profile.InterimRewardsEnable = info.Enabled;
    }

    public void SetDefaultParameters() => Profile.InterimRewardsEnable = true;

    protected override void OnCreated() => LiveOpsPresenter.RegisterImpl(this, true);

    protected override void OnDestroyed() => LiveOpsPresenter.UnregisterImpl(this);
}
