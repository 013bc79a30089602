using System;
using DataManagement;
using Engine;
using Game.Events;

namespace Meta.Rooms;

/// <summary>Lists all rooms of the story.</summary>
public class RoomSelector : RoomSelectorBase
{
    public Material m_GrayScale;
    public RoomPreviewPanel m_RoomPreviewPanelSample;

    public override RoomType RoomType => RoomType.Story;

    protected override Material GrayScale => m_GrayScale;
    protected override BaseRoomPreviewPanel RoomPreviewPanelSample => m_RoomPreviewPanelSample;

    public override int GetRoomsCount(BaseRoomCollection collection) => collection.Count;

    protected override void ExactPanelInitialization(int index, BaseRoomPreviewPanel panel, BundleContainerInfo container) { }
}

/// <summary>Lists the rooms of past events, and that of the present one if the player is offered it. A finished room can always be visited.</summary>
public abstract class EventRoomSelector : RoomSelectorBase
{
    protected RoomEventConfigInfo _config = new();

    protected abstract IEventInfoHandler Event { get; }

    /// <summary>Before its start.</summary>
    protected abstract int HoursAnnounced { get; }

    /// <summary>How many rooms from the present one on an event brings into the row.</summary>
    protected virtual int RoomsAhead => 1;

    bool IsAnnounced => TimeHelper.TimeUntil(Event.StartDate).TotalHours < HoursAnnounced && _config.AnnouncementIsAvailable();

    [Operation] public void SetEventConfig(RoomEventConfigInfo info) => _config = info;

    public override int GetRoomsCount(BaseRoomCollection collection)
    {
        var state = Event.GetEventStatement();
        var isListed = state switch
        {
            EventStatement.InCooldown => IsAnnounced || Progress.RoomIsStarted(RoomType, Event.Index),
            EventStatement.InProgress => Progress.RoomIsStarted(RoomType, Event.Index) || _config.RoomIsAvailable(),
            EventStatement.Completed => true,
            _ => false,
        };
        var ahead = isListed || Progress.RoomIsFurnished(RoomType, Event.Index) ? RoomsAhead : 0;
        var count = Math.Min(collection.Count, Event.Index + ahead);
        EngineLog.Info($"rooms count [{count}]; statement [{state}]");
        return count;
    }

    /// <summary>Tells a card how its event stands. That is unknown for the present event only when the player can't have it.</summary>
    protected void ShowStatus(EventRoomCard card, int index, BundleContainerInfo room)
    {
        EventStatus? present = Event.GetEventStatement() switch
        {
            EventStatement.InCooldown => IsAnnounced ? EventStatus.Cooldown : EventStatus.Wasted,
            EventStatement.InProgress => EventStatus.InProgress,
            EventStatement.Completed => EventStatus.Wasted,
            _ => null,
        };
        EventStatus? status;
        if (index > Event.Index)
            status = null;
        else if (Progress.RoomIsFurnished(room))
            status = EventStatus.Completed;
        else
            status = index < Event.Index ? EventStatus.Wasted : present;
        if (status is null)
            EngineLog.Error($"Something goes really wrong with {$"{RoomType}".ToLowerInvariant()} event at: [{index}]");
        var left = status switch
        {
            EventStatus.Cooldown => TimeHelper.TimeUntil(Event.StartDate),
            EventStatus.InProgress => TimeHelper.TimeUntil(Event.EndDate),
            _ => TimeSpan.Zero,
        };
        card.SetStatusAndTimer(status ?? EventStatus.Wasted, (float)left.TotalSeconds);
    }
}

public class RoomSelectorHolidayEvent : EventRoomSelector
{
    public BaseRoomPreviewPanel m_RoomPreviewPanelSample;

    public override RoomType RoomType => RoomType.Holiday;

    protected override Material GrayScale => null;
    protected override BaseRoomPreviewPanel RoomPreviewPanelSample => m_RoomPreviewPanelSample;
    protected override IEventInfoHandler Event { get; } = new HolidayEventInfoHandler();
    protected override int HoursAnnounced => 48;
    protected override int RoomsAhead => 2;

    static bool Runs => RoomEvents.Holiday.GetEventStatement() == HolidayEventData.EventStatement.InProgress;

    public override int StartRoomsIndex(BaseRoomCollection collection) =>
        Progress.GetFirstStartedIndex(RoomType, out var first) ? first : Runs ? Math.Max(Event.Index, 0) : collection.Count;

    protected override bool SkipPreview(int index, BundleContainerInfo id) => index != Event.Index && !Progress.RoomIsStarted(id);
    protected override bool PromisesMore() => !Runs;

    protected override void ExactPanelInitialization(int index, BaseRoomPreviewPanel panel, BundleContainerInfo container)
    {
        if (panel is HolidayRoomPreviewPanel card)
            ShowStatus(card, index, container);
    }
}

public class RoomSelectorSpecialEvent : EventRoomSelector
{
    public EventRoomPreview m_RoomPreviewPanelSample;
    public Material m_GrayScale;

    public override RoomType RoomType => RoomType.Special;

    protected override Material GrayScale => m_GrayScale;
    protected override BaseRoomPreviewPanel RoomPreviewPanelSample => m_RoomPreviewPanelSample;
    protected override IEventInfoHandler Event { get; } = new SpecialEventInfoHandler();
    protected override int HoursAnnounced => 24;

    protected override bool SkipPreview(int index, BundleContainerInfo id) => index < Event.Index && !Progress.RoomIsStarted(id);

    protected override void ExactPanelInitialization(int index, BaseRoomPreviewPanel panel, BundleContainerInfo container)
    {
        if (panel is EventRoomPreview card)
            ShowStatus(card, index, container);
    }
}
