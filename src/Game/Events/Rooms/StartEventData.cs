using System;
using System.Collections.Generic;
using Game.Foundation;
using Game.Services;
using Meta.Rooms;
using Testing.Extentions;

namespace DataManagement;

/// <summary>An event for new players, once: a special room to finish in some days.</summary>
[Serializable]
public class StartEventData : EventData
{
    const int LastLevelWithout = 8;

    [NonSerialized] int m_EventIndex = -1;
    DateTime m_StartEventDate;
    int m_DurationInHours = 120;

    /// <summary>Its introduction has run.</summary>
    bool m_IsStartEvent;

    string IDRoom;

    /// <summary>Its end was reported.</summary>
    bool m_IsEndRoom;

    int m_EndLevel = -1;

    /// <summary>Takes what the event reports.</summary>
    [NonSerialized] public Action<AnalyticsArgs> AnalyticsCallback;

    /// <summary>The room's place among the special rooms.</summary>
    public int EventIndex => BaseRoomCollection.TryGet(RoomType.Special, out var rooms) ? m_EventIndex = rooms.GetIndexRoom(IDRoom) : m_EventIndex;

    public bool EventAvailability => Profile.GameLevel > LastLevelWithout;
    public DateTime CompleteEventDate => m_StartEventDate.AddHours(m_DurationInHours);

    /// <summary>Only testers can change it.</summary>
    public DateTime StartEventDate { get => m_StartEventDate; set => m_StartEventDate = Utils.PasswordIsActual() ? value : m_StartEventDate; }

    public bool NeedToShowTutorial => false;

    /// <summary>The level that the player had reached at the end; -1 before.</summary>
    public int EndLevel => HasEnded ? m_EndLevel : -1;

    public EventStatement Statement
    {
        get
        {
            var index = EventIndex;
            if (index >= 0 && Progress.RoomIsCompleted(RoomType.Special, index))
                return EventStatement.Completed;
            if (EventAvailability && index >= 0 && TimeHelper.Now < CompleteEventDate)
                return EventStatement.InProgress;
            return m_IsStartEvent && TimeHelper.Now > CompleteEventDate ? EventStatement.Wasted : EventStatement.NotAvailable;
        }
    }

    bool HasEnded => Statement is EventStatement.Completed or EventStatement.Wasted;

    public void StartEvent()
    {
        if (!m_IsStartEvent && EventAvailability)
        {
            m_StartEventDate = TimeHelper.Now;
            Save();
        }
        if (Progress.m_CurrentRoomType != RoomType.Special || !HasEnded || Progress.GetCurrentRoomIndex(RoomType.Special) != EventIndex)
            return;
        Progress.m_CurrentRoomType = RoomType.Story;
        DataManager<FurnitureDataManager>.Save();
    }

    public void CheckTutorial()
    {
        if (m_IsStartEvent)
            return;
        SendStartEventAnalytics();
        m_IsStartEvent = true;
        Save();
    }

    /// <summary>Once the event has begun, its length stays.</summary>
    public void SetDurationEvent(int hours)
    {
        if (hours >= 1 && m_IsStartEvent)
            return;
        m_DurationInHours = hours;
        Save();
    }

    /// <summary>Once the event has begun, its room stays.</summary>
    public bool SetActiveRoom(string roomId)
    {
        if (m_IsStartEvent && !string.IsNullOrEmpty(IDRoom))
            return false;
        IDRoom = roomId;
        Save();
        return true;
    }

    public void UpdateInfoStartEvent()
    {
        if (HasEnded)
            Completed();
    }

    public void Completed()
    {
        if (m_IsEndRoom)
            return;
        m_IsEndRoom = true;
        m_EndLevel = Profile.GameLevel;
        SendEndEventAnalytics($"{Statement}");
        Save();
    }

    public bool IsStartRoom(int roomIndex) => Statement != EventStatement.NotAvailable && roomIndex == EventIndex;
    public bool IsStartRoom(string roomId) => Statement != EventStatement.NotAvailable && roomId == $"{Room?.ID}";

    public void SendStartEventAnalytics() => Send("BeginStartEvent", new() { ["room_type"] = RoomType.Special });
    public void SendEndEventAnalytics(string reason) => Send("EndStartEvent", new() { ["room_type"] = RoomType.Special, ["Reason: "] = reason });

    public void SendTaskEventAnalytics(string furnitureKey, string furnitureId, int skinId, int spentCount, string currencyName) => Send("TaskStartEvent", new()
    {
        ["FurnitureKey: "] = furnitureKey, ["FurnitureID: "] = furnitureId, ["SkinID: "] = skinId,
        ["spend_sc_count"] = spentCount, ["currency_name"] = currencyName, ["room_type"] = RoomType.Special,
    });

    IRoomInfo Room => EventIndex is >= 0 and var index && BaseRoomCollection.TryGet(RoomType.Special, out var rooms) ? rooms.GetRoomInfoAt(index) : null;

    void Send(string key, Dictionary<string, object> details)
    {
        if (AnalyticsCallback is null)
            return;
        var parameters = new Dictionary<string, object> { ["RoomKey: "] = Room?.KeyAnalytics, ["RoomID: "] = $"{Room?.ID}" };
        foreach (var (name, value) in details)
            parameters.Add(name, value);
        AnalyticsCallback.Tell(new AnalyticsArgs(key, parameters));
    }

    static void Save() => DataManager<EventDataManager>.Save();
}
