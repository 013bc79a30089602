using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.Foundation;
using Meta.Rooms;

namespace DataManagement;

/// <summary>The rooms that the player has met, with all that was bought and chosen in them.</summary>
[Serializable]
public partial class FurnitureDataManager : DataManager<FurnitureDataManager>
{
    static readonly RoomType[] kinds = [RoomType.Story, RoomType.Special, RoomType.Holiday];

    /// <summary>The story's current room as older versions kept it.</summary>
    int m_CurrentRoom;

    /// <summary>The kind of the room that is shown.</summary>
    public RoomType m_CurrentRoomType;

    Dictionary<RoomType, int> m_CurrentTypedRoom;
    Dictionary<RoomType, bool> m_CurrentRoomTutorial = [];

    // By room id, in the order of the rooms. A map keeps its order as long as nothing is removed, and nothing ever is.
    Dictionary<string, RoomData> m_RoomsData = [];
    Dictionary<string, RoomData> m_SpecialEventData = [];
    Dictionary<string, RoomData> m_HolidayEventData = [];

    List<string> m_Triggers;
    [NonSerialized] bool m_InternetConnetctionPreview;
    [NonSerialized] bool m_ReloadApplicationPreview;
    bool m_DesignTutorialShown;
    GameStartInfo m_GameStartInfo = new();

    public FurnitureDataManager() { }
    public FurnitureDataManager(FieldDataRepository repository) : base(repository) { }

    /// <summary>A piece was bought.</summary>
    [field: NonSerialized] public event Action<IRoomInfo, FurnitureShopBase> OnFurnitureAdded;

    public bool IsDesignTutorialWasShwon => m_DesignTutorialShown;

    // Notices that were shown in this run.
    public bool InternetConnetctionPreview { get => m_InternetConnetctionPreview; set => m_InternetConnetctionPreview = value; }
    public bool ReloadApplicationPreview { get => m_ReloadApplicationPreview; set => m_ReloadApplicationPreview = value; }

    public GameStartInfo GameStartInfo => m_GameStartInfo ??= new GameStartInfo();

    public override int[] ComparstionValues() => [.. kinds.SelectMany(ProgressIn)];

    /// <summary>Only what the player did: neither a room that a new version brings nor an event that goes on to the next makes a copy newer.</summary>
    int[] ProgressIn(RoomType type)
    {
        var rooms = GetRoomsData(type).Values;
        return [rooms.Count(room => room.IsCompleted), rooms.Sum(room => room.GetCompletedTasksCount())];
    }

    // ---- the rooms of a kind

    /// <summary>By id, in their order; null for a value that is no kind.</summary>
    public Dictionary<string, RoomData> GetRoomsData(RoomType type) => type switch
    {
        RoomType.Story => m_RoomsData ??= [],
        RoomType.Special => m_SpecialEventData ??= [],
        RoomType.Holiday => m_HolidayEventData ??= [],
        _ => null,
    };

    public void SetRoomsData(RoomType type, Dictionary<string, RoomData> rooms)
    {
        switch (type)
        {
            case RoomType.Story:
                m_RoomsData = rooms;
                break;
            case RoomType.Special:
                m_SpecialEventData = rooms;
                break;
            case RoomType.Holiday:
                m_HolidayEventData = rooms;
                break;
        }
    }

    public int GetRoomsCount(RoomType type) => GetRoomsData(type)?.Count ?? 0;

    /// <summary>Null outside the list.</summary>
    public RoomData GetRoomsData(RoomType type, int index) => GetRoomsData(type)?.Values.ElementAtOrDefault(index);

    /// <summary>Puts the rooms into the collection's order and adds new ones. Those that it doesn't have stay behind the others.</summary>
    public void SortRoomsData(RoomType type, BaseRoomCollection collection)
    {
        var known = GetRoomsData(type);
        var sorted = new Dictionary<string, RoomData>();
        for (var i = 0; i < collection.Count; i++)
        {
            var id = $"{collection.GetRoomId(i)}";
            var key = collection.GetRoomKey(i);
            if (!sorted.TryAdd(id, known.GetValueOrDefault(id) ?? new RoomData(key)))
                EngineLog.Error($"[{type}] room [{key}] with id [{id}] already added;");
        }
        foreach (var (id, room) in known)
            sorted.TryAdd(id, room);
        SetRoomsData(type, sorted);
    }

    public void SortRoomsDataIfEmpty(RoomType type, BaseRoomCollection collection)
    {
        if (GetRoomsCount(type) == 0)
            SortRoomsData(type, collection);
    }

    /// <summary>False when the room is there already.</summary>
    public bool PushRoomData(RoomType type, string id, string name, Dictionary<string, FurnitureData> furniture, bool started, bool completed) =>
        GetRoomsData(type).TryAdd(id, new RoomData(name, furniture, started, completed));

    /// <summary>Forgets the rooms and gives what they were.</summary>
    public Dictionary<string, RoomData> ClearRoomsData(RoomType type)
    {
        var rooms = GetRoomsData(type);
        SetRoomsData(type, []);
        return rooms;
    }

    /// <summary>-1 for an unknown room.</summary>
    public int IndexOf(IRoomInfo room) => GetRoomsData(room.RoomType).Keys.ToList().IndexOf($"{room.ID}");

    public string GetRoomID(RoomType type, int index) => GetRoomsData(type).Keys.ElementAtOrDefault(index) ?? "ERROR";

    // ---- the current room, and the one that the player works on

    public int GetCurrentRoomIndex(RoomType type)
    {
        var current = CurrentRooms;
        if (!current.TryGetValue(type, out var index))
            current[type] = index = type == RoomType.Holiday ? DataManager<EventDataManager>.Data.GetEvent<HolidayEventData>().m_Index : 0;
        return Math.Clamp(index, 0, LastIndex(type));
    }

    public void SetCurrentRoomForType(RoomType type, int value) => CurrentRooms[type] = Math.Min(value, LastIndex(type));
    public void UnsafeSetCurrentRoomForType(RoomType type, int value) => CurrentRooms[type] = value;

    public void SetCurrentRoom(RoomType type, int value)
    {
        m_CurrentRoomType = type;
        SetCurrentRoomForType(type, value);
    }

    public RoomType GetCurrentRoomType() => m_CurrentRoomType;
    public void SetCurrentRoomType(RoomType type) => m_CurrentRoomType = type;
    public void SetCurrentRoomToActive() => SetCurrentRoom(RoomType.Story, GetActiveRoomIndex(RoomType.Story));

    public int GetActiveRoomIndex(RoomType type)
    {
        var rooms = GetRoomsData(type);
        if (rooms is not { Count: > 0 })
            return type == RoomType.Story ? 0 : -1;
        if (type == RoomType.Story)
            return rooms.Values.Take(LastIndex(type)).TakeWhile(room => room.IsCompleted).Count();
        var events = DataManager<EventDataManager>.Data;
        var active = type == RoomType.Special ? events.GetEvent<SpecialRoomEventData>().m_EventIndex : events.GetEvent<HolidayEventData>().m_Index;
        return active < 0 ? rooms.Count : active;
    }

    /// <summary>Leads out of an event's room when its time is over; false when there is no need. A furnished one may be visited, and may still owe its end.</summary>
    public bool LeaveRoomOf(RoomType type)
    {
        if (m_CurrentRoomType != type || RoomIsFurnished(type, GetCurrentRoomIndex(type)))
            return false;
        m_CurrentRoomType = RoomType.Story;
        SaveUnmarked();
        return true;
    }

    /// <summary>The furniture of the current room, copied.</summary>
    public Dictionary<string, FurnitureData> GetCurrentRoomData() =>
        GetRoomsData(m_CurrentRoomType, GetCurrentRoomIndex(m_CurrentRoomType))?.CopyFurnitureData() ?? [];

    Dictionary<RoomType, int> CurrentRooms =>
        m_CurrentTypedRoom is { Count: > 0 } ? m_CurrentTypedRoom : m_CurrentTypedRoom = new() { [RoomType.Story] = m_CurrentRoom };

    /// <summary>Of the rooms that can be had: a newer version, or another service, may have had more.</summary>
    int LastIndex(RoomType type)
    {
        var count = GetRoomsCount(type);
        if (BaseRoomCollection.TryGet(type, out var collection))
            count = Math.Min(collection.Count, count);
        return Math.Max(count - 1, 0);
    }

    // ---- tutorials, and what happens once

    public bool GetTutorialIsViewed(RoomType type)
    {
        m_CurrentRoomTutorial.TryAdd(type, false);
        return m_CurrentRoomTutorial[type];
    }

    public void CompleteCurrentTutorialStep(RoomType type) => SetCurrentTutorialStep(type, true);
    public void SetCurrentTutorialStep(RoomType type, bool value) => m_CurrentRoomTutorial[type] = value;
    public void SetDesignTutorialShown() => m_DesignTutorialShown = true;

    public bool GetTrigger(string id) => (m_Triggers ??= []).Contains(id);

    public void SetTrigger(string id)
    {
        if (!GetTrigger(id))
            m_Triggers.Add(id);
    }
}

/// <summary>What opens and closes the story.</summary>
[Serializable]
public class GameStartInfo
{
    public Trigger m_IntroductionTutorialShown = new();
    public Trigger m_ConclusionTutorialShown = new();
}

/// <summary>Something that happens once.</summary>
[Serializable]
public class Trigger
{
    bool m_Value;

    [NonSerialized] public Action OnSetTrigger;

    public void SetTrigger()
    {
        if (m_Value)
            return;
        m_Value = true;
        OnSetTrigger.Tell();
    }

    public static implicit operator bool(Trigger trigger) => trigger.m_Value;
}
