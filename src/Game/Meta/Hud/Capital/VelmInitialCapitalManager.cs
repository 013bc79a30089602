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
    /// <summary>Marks who was new and has had no answer yet. The player may get on meanwhile.</summary>
    const string WaitsKey = "initial_capital_waits";

    public bool m_InitializeOnAwake = true;
    public InitialCapitalInfo m_DefaultValue;
    public ICondition m_ReceiveCapitalConditions;
    public ITrigger m_ReceiveCapitalTrigger;

    bool _initialized, _disposed;

    public string ImplKey => "initial_capital";
    public Type ParametersType => typeof(InitialCapitalInfo);

    bool IsDue => (Profile.GetTrigger(WaitsKey) || m_ReceiveCapitalConditions.IsValid()) && !m_ReceiveCapitalTrigger.IsTriggered();

    public void Initialize()
    {
        if (_initialized || _disposed)
            return;
        _initialized = IsDue;
        if (!_initialized)
        {
            Dispose();
            return;
        }
        Profile.SetTrigger(WaitsKey);
        DataManager<Repository>.Save();
        LiveOpsPresenter.RegisterImpl(this, false);
    }

    public void UpdateParameters(ILiveOpsParams parameters)
    {
        if (!IsDue)
            Dispose();
        else if (UserProfile.PlayerId != "" && parameters is InitialCapitalInfo info && info.Validate())
            Setup(info);
    }

    /// <summary>There is an answer, and it names none.</summary>
    public void SetDefaultParameters()
    {
        UpdateParameters(m_DefaultValue);
        if (!_disposed && m_DefaultValue is null)
            StopWaiting();
    }

    public void Setup(InitialCapitalInfo info)
    {
        var why = new CurrencyEarnArgs { Scene = World.ActiveScene.Name, ReachType = "bonus", ReachValue = ImplKey, Reason = "new_player", AAB = "" };
        Gifts.Give(info.GetGameContent().Deserialize(), why, m_ReceiveCapitalTrigger.SetTrigger);
        StopWaiting();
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

    void StopWaiting()
    {
        Profile.RemoveTrigger(WaitsKey);
        DataManager<Repository>.Save();
        Dispose();
    }

    protected override void OnCreated()
    {
        if (m_InitializeOnAwake)
            Initialize();
    }

    protected override void OnDestroyed() => Dispose();
}
