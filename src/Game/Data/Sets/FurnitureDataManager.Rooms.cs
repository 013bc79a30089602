/*
 * Reads and changes the saved state of single rooms: progress, visits, furniture and story
 * choices. Lookups take the dictionary of the room's kind from GetRoomsData and search it by the
 * text form of the room's id, or by position where an index is given. Three helpers at the end
 * decide what a missing room means: Find gives null silently, FindOrWarn also logs, and FindOrAdd
 * creates an entry. Most other methods hand the call on to the RoomData found. The kind has to be
 * Story, Special or Holiday, since GetRoomsData gives null for another value.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.Foundation;
using Meta.Rooms;

namespace DataManagement;

// One room. What is changed comes into being when it is missing; what is only read doesn't, except where a key is given.
partial class FurnitureDataManager
{
    public RoomData GetRoomData(IRoomInfo room)
    {
        if (Find(room) is { } data)
            return data;
        EngineLog.Warning($"There are no room data for the bundle container info [{room}]!");
        return null;
    }

    public RoomData GetRoomData(RoomType type, Guid id)
    {
        if (GetRoomsData(type).GetValueOrDefault($"{id}") is { } data)
            return data;
        EngineLog.Warning($"There are no room data of type [{type}] with the specified ID [{id}]!");
        return null;
    }

    /// <summary>The furniture of the room, copied; none for an unknown one.</summary>
    public Dictionary<string, FurnitureData> GetFurnitureDatas(IRoomInfo room) => GetRoomData(room.RoomType, $"{room.ID}");

    /// <inheritdoc cref="GetFurnitureDatas"/>
    public Dictionary<string, FurnitureData> GetRoomData(RoomType type, string id) => FindOrWarn(type, id)?.CopyFurnitureData() ?? [];

    // ---- how far it is

    public void StartRoom(IRoomInfo room) => StartRoom(room.RoomType, room.ID, room.KeyAnalytics);
    /// <summary>
    /// Starting adds a missing room first, whereas completing one that is missing only logs a
    /// warning and changes nothing.
    /// </summary>
    public void StartRoom(RoomType type, Guid id, string key) => FindOrAdd(type, id, key).StartRoom();
    public void CompleteRoom(IRoomInfo room) => FindOrWarn(room)?.CompleteRoom();

    public bool RoomIsCompleted(IRoomInfo room) => FindOrWarn(room) is { IsCompleted: true };

    public bool RoomIsCompleted(RoomType type, int index)
    {
        if (GetRoomsData(type, index) is { } data)
            return data.IsCompleted;
        EngineLog.Warning($"There are no rooms with the specified index {index}!");
        return false;
    }

    public bool RoomIsCompleted(RoomType type, Guid id, string key)
    {
        // Asked before the room is added, so a missing one is still warned about and gives false.
        // With a key it is then added, and the next call finds it without a warning.
        var isCompleted = FindOrWarn(type, $"{id}") is { IsCompleted: true };
        if (key is not null)
            FindOrAdd(type, id, key);
        return isCompleted;
    }

    /// <summary>
    /// Asking adds the room when it is missing, so this read can lengthen the list.
    /// </summary>
    public bool RoomIsStarted(IRoomInfo room) => FindOrAdd(room).IsStarted;
    public bool RoomIsStarted(RoomType type, int index) => GetRoomsData(type, index) is { IsStarted: true };

    /// <summary>
    /// The key decides: without one a missing room gives false and stays missing, with one it is
    /// added before it is asked.
    /// </summary>
    public bool RoomIsStarted(RoomType type, Guid id, string key) =>
        (key is null ? GetRoomsData(type).GetValueOrDefault($"{id}") : FindOrAdd(type, id, key)) is { IsStarted: true };

    /// <summary>Finished, or ready for its end: all its pieces are bought.</summary>
    public bool RoomIsFurnished(IRoomInfo room) =>
        Find(room) is { } data && (data.IsCompleted || room.FurnitureCount > 0 && data.GetCompletedTasksCount() >= room.FurnitureCount);

    /// <inheritdoc cref="RoomIsFurnished(IRoomInfo)"/>
    public bool RoomIsFurnished(RoomType type, int index)
    {
        // The number of pieces comes from the collection's room info, not from the saved data. An
        // index means the same room in both lists only while they are in the same order, which
        // SortRoomsData brings about.
        if (BaseRoomCollection.TryGet(type, out var rooms) && rooms.TryGetRoomInfo(index, out var room) && room is not null)
            return RoomIsFurnished(room);
        return RoomIsCompleted(type, index);
    }

    public bool GetFirstStartedIndex(RoomType type, out int index)
    {
        // FindIndex gives -1 when no room is started; the index then becomes 0, and only the
        // result tells the difference. If the third room is the first one started, they are 2 and
        // true.
        var first = GetRoomsData(type).Values.ToList().FindIndex(room => room.IsStarted);
        index = Math.Max(first, 0);
        return first >= 0;
    }

    /// <summary>
    /// Evaluated while it is read, not at the call: later changes show, and adding a room during
    /// the loop makes the enumeration throw.
    /// </summary>
    public IEnumerable<bool> GetRoomCompetedEnum(RoomType type) => GetRoomsData(type).Values.Select(room => room.IsCompleted);

    // For testers only.
    public void SetRoomIsStarted(IRoomInfo room, bool value) => FindOrAdd(room).IsStarted = value;
    public void SetRoomIsStarted(bool value, RoomType type, Guid id, string key) => FindOrAdd(type, id, key).IsStarted = value;
    public void SetRoomIsCompleted(IRoomInfo room, bool value) => FindOrAdd(room).IsCompleted = value;

    /// <summary>The number of pieces bought.</summary>
    public int GetCompletedTaskCount(IRoomInfo room) => FindOrWarn(room)?.GetCompletedTasksCount() ?? 0;

    /// <inheritdoc cref="GetCompletedTaskCount(IRoomInfo)"/>
    public int GetCompletedTaskCount(RoomType type, string id) => FindOrWarn(type, id)?.GetCompletedTasksCount() ?? 0;

    /// <summary>
    /// Takes the last room in the saved order, which after sorting may be one that the collection
    /// doesn't have. A kind without rooms gives 0 and a warning.
    /// </summary>
    public int GetCompletedTaskCountInLast(RoomType type)
    {
        if (GetRoomsData(type)?.Values.LastOrDefault() is { } last)
            return last.GetCompletedTasksCount();
        EngineLog.Warning($"There are no room collection of type [{type}]!");
        return 0;
    }

    // ---- when the player was there

    public bool NeedToUnload(IRoomInfo room, TimeSpan maxInactive) => FindOrAdd(room).NeedToUnload(TimeHelper.Now, maxInactive);
    public bool NeedToUnload(RoomType type, Guid id, string key, TimeSpan maxInactive) => FindOrAdd(type, id, key).NeedToUnload(TimeHelper.Now, maxInactive);
    public void UpdateActivityDate(IRoomInfo room, DateTime date) => FindOrAdd(room).UpdateActivityDate(date);
    public void UpdateActivityDate(RoomType type, Guid id, string key, DateTime date) => FindOrAdd(type, id, key).UpdateActivityDate(date);

    // ---- furniture

    public void AddFurniture(IRoomInfo room, FurnitureShopBase furniture, int skin)
    {
        // The piece is stored before the event is raised, so listeners find it in the room's data.
        // The other two overloads don't raise it themselves.
        AddFurniture(room.ID, furniture.GetID(), furniture.GetProduct().GetLocalizedProductName(), skin, room.KeyAnalytics, room.RoomType);
        OnFurnitureAdded.Tell(room, furniture);
    }

    public void AddFurniture(Guid roomId, Guid furnitureId, string name, int skin, string key, RoomType type) =>
        FindOrAdd(type, roomId, key).AddFurniture(skin, $"{furnitureId}", name);

    /// <summary>Adds the piece to the current room.</summary>
    public void AddFurniture(FurnitureShopBase furniture, int skin)
    {
        // GetCurrentRoomIndex clamps the index to the rooms there are, so the error mainly means
        // that the kind has none.
        if (GetRoomsData(m_CurrentRoomType, GetCurrentRoomIndex(m_CurrentRoomType)) is { } room)
            room.AddFurniture(furniture, skin);
        else
            EngineLog.Error("can't add furniture!");
    }

    public bool Contains(IRoomInfo room, FurnitureShopBase furniture) => Find(room)?.Contains(furniture) ?? false;
    public void SetFurnitureSkinIndex(IRoomInfo room, FurnitureShopBase furniture, int skinIndex) => FindOrWarn(room)?.SetFurnitureDesignIndex(furniture, skinIndex);

    // ---- choices of its stories

    public void SelectVariant(RoomType type, Guid roomId, string roomKey, ActionVariant variant, int index) =>
        FindOrAdd(type, roomId, roomKey).SelectVariant(variant, index);

    /// <summary>Null where nothing was chosen.</summary>
    public string SelectedVariant(RoomType type, Guid roomId, string roomKey, int position) => FindOrAdd(type, roomId, roomKey).SelectedVariant(position);

    /// <summary>Whether a piece may be offered: the chosen one of several first, the others after it.</summary>
    public bool EnabledVariant(IRoomInfo room, string furnitureId) => FindOrAdd(room).EnabledVariant(furnitureId);

    // ---- finding

    RoomData Find(IRoomInfo room) => GetRoomsData(room.RoomType).GetValueOrDefault($"{room.ID}");
    RoomData FindOrWarn(IRoomInfo room) => FindOrWarn(room.RoomType, $"{room.ID}");
    RoomData FindOrAdd(IRoomInfo room) => FindOrAdd(room.RoomType, room.ID, room.KeyAnalytics);

    /// <summary>
    /// The id must be written as a Guid prints by default, in lower case with hyphens, because the
    /// other methods build their keys that way.
    /// </summary>
    RoomData FindOrWarn(RoomType type, string id)
    {
        if (GetRoomsData(type).TryGetValue(id, out var data))
            return data;
        EngineLog.Warning($"There are no rooms with the specified ID {id}!");
        return null;
    }

    RoomData FindOrAdd(RoomType type, Guid id, string key)
    {
        var rooms = GetRoomsData(type);
        if (rooms.TryGetValue($"{id}", out var known))
            return known;
        // The count is taken before the room is added: with three rooms known and no key the name
        // becomes room_3. The new room stands at the end of the order until SortRoomsData places
        // it.
        var room = new RoomData(key ?? $"room_{rooms.Count}");
        rooms.Add($"{id}", room);
        return room;
    }
}
