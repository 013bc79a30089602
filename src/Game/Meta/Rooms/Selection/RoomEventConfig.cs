using System;
using Engine;
using Game.Services;
using GameCore;

namespace Meta.Rooms;

/// <summary>Who is offered the rooms of events. 0 turns a gate off.</summary>
public class RoomEventConfigInfo : ILiveOpsParams
{
    /// <summary>The fewest levels that the player must still have ahead.</summary>
    public int SpecRoom_MinLevelCount = 300;

    /// <summary>From this level on, no event is announced.</summary>
    public int SpecRoom_AnnounceStopLevel = 5200;

    public bool Validate() => SpecRoom_MinLevelCount != 0 && SpecRoom_AnnounceStopLevel != 0;

    public bool RoomIsAvailable() => SpecRoom_MinLevelCount == 0 || LevelManager.Data.GetLevelsCount() - LevelManager.LevelId >= SpecRoom_MinLevelCount;
    public bool AnnouncementIsAvailable() => SpecRoom_AnnounceStopLevel == 0 || LevelManager.LevelId < SpecRoom_AnnounceStopLevel;
}

public class RoomEventConfigInfoEvent : SceneEvent<RoomEventConfigInfo>;

/// <summary>Hands the remote setting to those that the scene has bound to it.</summary>
public class RoomEventConfigWizard : Component, ILiveOpsImpl
{
    public RoomEventConfigInfoEvent m_OnSetParamsEvent = new();

    public string ImplKey => "room_event_config";
    public Type ParametersType => typeof(RoomEventConfigInfo);

    public void Initialize() => LiveOpsPresenter.RegisterImpl(this, updateParameters: true);

    public void UpdateParameters(ILiveOpsParams liveOpsParams)
    {
        if (liveOpsParams is RoomEventConfigInfo config)
            m_OnSetParamsEvent.Raise(config);
    }

    public void SetDefaultParameters() => UpdateParameters(new RoomEventConfigInfo());

    protected override void OnCreated() => Initialize();
    protected override void OnDestroyed() => LiveOpsPresenter.UnregisterImpl(this);
}
