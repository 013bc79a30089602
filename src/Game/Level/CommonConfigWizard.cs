using System;
using System.Text.Json.Serialization;
using Engine;
using Game.Services;

namespace GameCore;

public interface ICommonConfigInfo
{
    /// <summary>How often in a level a player who gives up is told what is at stake.</summary>
    int WarningLoseCount { get; }
}

public sealed class CommonConfigInfo : ICommonConfigInfo, ILiveOpsParams
{
    [JsonInclude, JsonPropertyName("warning_lose_count")] int _warningsLoseCount = 1;

    [JsonIgnore] public int WarningLoseCount => _warningsLoseCount;

    public bool Validate() => true;
}

/// <summary>Keeps the service's general settings for levels in the profile.</summary>
public sealed class CommonConfigWizard : Component, ILiveOpsImpl
{
    public string m_ImplKey = "common_config";

    public string ImplKey => m_ImplKey;

    public Type ParametersType => typeof(CommonConfigInfo);

    public void UpdateParameters(ILiveOpsParams parameters)
    {
        if (parameters is ICommonConfigInfo info)
            Profile.WarningLoseCount = info.WarningLoseCount;
    }

    public void SetDefaultParameters() => UpdateParameters(new CommonConfigInfo());

    protected override void OnCreated() => LiveOpsPresenter.RegisterImpl(this, updateParameters: true);

    protected override void OnDestroyed() => LiveOpsPresenter.UnregisterImpl(this);
}
