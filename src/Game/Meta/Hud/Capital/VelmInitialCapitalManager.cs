using System;
using DataManagement;
using Engine;
using Game.Services;
using Meta.Story;
using Rewards;

namespace Meta.Hud;

[Stored]
public class InitialCapitalInfo : ILiveOpsParams
{
    public SerializableRewardCollection content;

    public bool Validate() => content is not null;

    public SerializableRewardCollection GetGameContent() => content;
}

/// <summary>Gives a new player what the service's next answer names, once, and goes.</summary>
public class VelmInitialCapitalManager : Component, ILiveOpsImpl, IDisposable
{
    public bool m_InitializeOnAwake = true;
    public InitialCapitalInfo m_DefaultValue;
    public ICondition m_ReceiveCapitalConditions;
    public ITrigger m_ReceiveCapitalTrigger;

    bool _initialized, _disposed;

    public string ImplKey => "initial_capital";
    public Type ParametersType => typeof(InitialCapitalInfo);

    bool IsDue => m_ReceiveCapitalConditions.IsValid() && !m_ReceiveCapitalTrigger.IsTriggered();

    public void Initialize()
    {
        if (_initialized || _disposed)
            return;
        _initialized = IsDue;
        if (_initialized)
            LiveOpsPresenter.RegisterImpl(this, false);
        else
            Dispose();
    }

    public void UpdateParameters(ILiveOpsParams parameters)
    {
        if (!IsDue)
            Dispose();
        else if (UserProfile.PlayerId != "" && parameters is InitialCapitalInfo info && info.Validate())
            Setup(info);
    }

    public void SetDefaultParameters() => UpdateParameters(m_DefaultValue);

    public void Setup(InitialCapitalInfo info)
    {
        var why = new CurrencyEarnArgs { Scene = World.ActiveScene.Name, ReachType = "bonus", ReachValue = ImplKey, Reason = "new_player", AAB = "" };
        Gifts.Give(info.GetGameContent().Deserialize(), why, m_ReceiveCapitalTrigger.SetTrigger);
        Dispose();
    }

    public void Dispose()
    {
        if (_disposed)
            return;
        _disposed = true;
        if (_initialized)
            LiveOpsPresenter.UnregisterImpl(this);
        SceneObject.Destroy();
    }

    protected override void OnCreated()
    {
        if (m_InitializeOnAwake)
            Initialize();
    }

    protected override void OnDestroyed() => Dispose();
}
