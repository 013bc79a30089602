using System;
using Game.Services;
using Meta.Rooms;

namespace Game.Events;

public interface IRoomEventConfigHandler
{
    bool RoomIsAvailable();
    bool AnnouncementIsAvailable();
}

/// <summary>Follows the setting that says who is offered the rooms of events, until it is disposed.</summary>
public sealed class RoomEventConfigHandler : ILiveOpsImpl, IRoomEventConfigHandler, IDisposable
{
    RoomEventConfigInfo _config = new();

    public RoomEventConfigHandler() => LiveOpsPresenter.RegisterImpl(this, true);

    public string ImplKey => "room_event_config";
    public Type ParametersType => typeof(RoomEventConfigInfo);

    public void UpdateParameters(ILiveOpsParams liveOpsParams) => SetEventConfig(liveOpsParams as RoomEventConfigInfo ?? _config);
    public void SetDefaultParameters() => SetEventConfig(new());
    public void SetEventConfig(RoomEventConfigInfo record) => _config = record;

    public bool RoomIsAvailable() => _config.RoomIsAvailable();
    public bool AnnouncementIsAvailable() => _config.AnnouncementIsAvailable();

    public void Dispose() => LiveOpsPresenter.UnregisterImpl(this);
}
