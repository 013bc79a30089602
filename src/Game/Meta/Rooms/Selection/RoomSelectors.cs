using System;
using DataManagement;
using Engine;
using Game.Delivery;
using HolidayState = DataManagement.HolidayEventData.EventStatement;
using SpecialState = DataManagement.SpecialRoomEventData.EventStatement;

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

/// <summary>Lists the rooms of past events, and that of the present one if the player is offered it.</summary>
public abstract class EventRoomSelector : RoomSelectorBase
{
    protected RoomEventConfigInfo _config = new();

    /// <summary>Of the present event's room.</summary>
    protected abstract int EventIndex { get; }

    [Operation] public void SetEventConfig(RoomEventConfigInfo info) => _config = info;

    protected bool IsAnnounced(DateTime start, int hoursAhead) => (start - TimeHelper.Now).TotalHours < hoursAhead && _config.AnnouncementIsAvailable();
    protected bool MayTakePart() => Progress.RoomIsStarted(RoomType, EventIndex) || _config.RoomIsAvailable();

    /// <summary>Tells a card how its event stands. That is unknown for the present event only when the player can't have it.</summary>
    protected void ShowStatus(EventRoomCard card, int index, BundleContainerInfo room, EventStatus? present, DateTime start, DateTime end)
    {
        var status = index > EventIndex ? null : Progress.RoomIsCompleted(room) ? EventStatus.Completed : index < EventIndex ? EventStatus.Wasted : present;
        if (status is null) EngineLog.Error($"Something goes really wrong with {$"{RoomType}".ToLowerInvariant()} event at: [{index}]");
        var until = status switch { EventStatus.Cooldown => start, EventStatus.InProgress => end, _ => TimeHelper.Now };
        card.SetStatusAndTimer(status ?? EventStatus.Wasted, (float)(until - TimeHelper.Now).TotalSeconds);
    }
}

public class RoomSelectorHolidayEvent : EventRoomSelector
{
    const int HoursAnnounced = 48;

    public BaseRoomPreviewPanel m_RoomPreviewPanelSample;

    public override RoomType RoomType => RoomType.Holiday;

    protected override Material GrayScale => null;
    protected override BaseRoomPreviewPanel RoomPreviewPanelSample => m_RoomPreviewPanelSample;
    protected override int EventIndex => Event.m_Index;

    static HolidayEventData Event => Events.GetEvent<HolidayEventData>();

    public override int StartRoomsIndex(BaseRoomCollection collection) => Progress.GetFirstStartedIndex(RoomType, out var first) ? first
        : Event.GetEventStatement() == HolidayState.InProgress ? Math.Max(EventIndex, 0)
        : collection.Count;

    public override int GetRoomsCount(BaseRoomCollection collection)
    {
        if (!Dates(out var start, out var end))
        {
            EngineLog.Info("no data(");
            return -1;
        }
        var state = Event.GetEventStatement(start, end);
        var isListed = state == HolidayState.Completed || state == HolidayState.InCooldown && IsAnnounced(start, HoursAnnounced) || state == HolidayState.InProgress && MayTakePart();
        var count = Math.Min(collection.Count, EventIndex + (isListed ? 2 : 0));
        EngineLog.Info($"rooms count [{count}]; statement [{state}]");
        return count;
    }

    protected override bool SkipPreview(int index, BundleContainerInfo id) => index != EventIndex && !Progress.RoomIsStarted(id);
    protected override bool PromisesMore() => Event.GetEventStatement() != HolidayState.InProgress;

    protected override void ExactPanelInitialization(int index, BaseRoomPreviewPanel panel, BundleContainerInfo container)
    {
        if (panel is not HolidayRoomPreviewPanel card || !Dates(out var start, out var end)) return;
        ShowStatus(card, index, container, Event.GetEventStatement(start, end) switch
        {
            HolidayState.InCooldown => EventStatus.Cooldown,
            HolidayState.InProgress => EventStatus.InProgress,
            HolidayState.Completed => EventStatus.Wasted,
            _ => null,
        }, start, end);
    }

    static bool Dates(out DateTime start, out DateTime end)
    {
        (start, end) = (default, default);
        return Event.GetData(out var holiday) && holiday.holiday_range.GetStartDate(out start) && holiday.holiday_range.GetEndDate(out end);
    }
}

public class RoomSelectorSpecialEvent : EventRoomSelector
{
    const int HoursAnnounced = 24;

    public EventRoomPreview m_RoomPreviewPanelSample;
    public Material m_GrayScale;

    public override RoomType RoomType => RoomType.Special;

    protected override Material GrayScale => m_GrayScale;
    protected override BaseRoomPreviewPanel RoomPreviewPanelSample => m_RoomPreviewPanelSample;
    protected override int EventIndex => Event.m_EventIndex;

    static SpecialRoomEventData Event => Events.GetEvent<SpecialRoomEventData>();

    public override int GetRoomsCount(BaseRoomCollection collection)
    {
        var state = StateNow(out var start, out _);
        var isListed = state == SpecialState.InCooldown && IsAnnounced(start, HoursAnnounced) || state == SpecialState.InProgress && MayTakePart();
        return Math.Min(collection.Count, EventIndex + (isListed ? 1 : 0));
    }

    protected override bool SkipPreview(int index, BundleContainerInfo id) => index < EventIndex && !Progress.RoomIsCompleted(id);

    protected override void ExactPanelInitialization(int index, BaseRoomPreviewPanel panel, BundleContainerInfo container)
    {
        if (panel is not EventRoomPreview card) return;
        ShowStatus(card, index, container, StateNow(out var start, out var end) switch
        {
            SpecialState.InCooldown => EventStatus.Cooldown,
            SpecialState.InProgress => EventStatus.InProgress,
            SpecialState.Completed => EventStatus.Completed,
            SpecialState.Wasted => EventStatus.Wasted,
            _ => null,
        }, start, end);
    }

    static SpecialState StateNow(out DateTime start, out DateTime end)
    {
        (start, end) = (default, default);
        return Event.PeekSpecialRoomEventData(out var plan) && TimeOfDay.Read(plan.time_of_day, plan.timespan_format) is { } time
            ? Event.ValidateEventStatement(plan.day_of_week, time, plan.duration_in_hours, plan.min_duration, out start, out end)
            : SpecialState.NotAvailable;
    }
}
