using System;
using System.Text.Json;
using Engine;
using Game.App;
using Game.Services;

namespace Meta.Hud;

/// <summary>Sets a popup up that the service's settings switch on and fill.</summary>
public abstract class LiveOpsPopupWizard<TPresenter, TView, TInfo>(string key) : ModuleWizard<TPresenter, TView>, ILiveOpsImpl where TView : class where TInfo : class
{
    static readonly JsonSerializerOptions allFields = new() { IncludeFields = true };

    public string m_ImplKey = key;

    /// <summary>Counts while the service says nothing; may be empty.</summary>
    public string m_DefaultInfoAsset = "";

    public string ImplKey => m_ImplKey;
    public Type ParametersType => typeof(TInfo);

    public void UpdateParameters(ILiveOpsParams parameters)
    {
        if (parameters is TInfo info)
            Configure(info);
    }

    public void SetDefaultParameters()
    {
        if (string.IsNullOrEmpty(m_DefaultInfoAsset))
            return;
        try
        {
            UpdateParameters(JsonSerializer.Deserialize<TInfo>(m_DefaultInfoAsset, allFields) as ILiveOpsParams);
        }
        catch (JsonException)
        {
            EngineLog.Error($"{typeof(TInfo).Name} error parse");
        }
    }

    protected abstract void Configure(TInfo info);

    protected override void OnCreated()
    {
        Initialize();
        LiveOpsPresenter.RegisterImpl(this, true);
    }

    protected override void OnDestroyed() => LiveOpsPresenter.UnregisterImpl(this);
}
