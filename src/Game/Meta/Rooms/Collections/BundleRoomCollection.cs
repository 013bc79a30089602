using System;
using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Game.Services;

namespace Meta.Rooms;

/// <summary>Rooms that come in bundles. Each place in the row holds a room for each group of a test.</summary>
public abstract class BundleRoomCollection : BaseRoomCollection
{
    /// <summary>Saves count on the order: new rooms go to the end.</summary>
    public List<PackageBundleContainerInfo> m_ContainersInfo = [];

    /// <summary>The game's version that it was made for. Those before 1.5.0 don't say it.</summary>
    public string m_GameVersion = "";

    public ABCohort currentCohort { get; set; }

    /// <summary>An older one lacks rooms and pieces that this game has; a newer one names some that it hasn't.</summary>
    public bool IsForThisGame => m_GameVersion == $"{Globals.AppVersion}";

    public override int Count => m_ContainersInfo.Count;

    public void SetCohort(ABCohort cohort) => currentCohort = cohort;
    public bool Validate() => m_ContainersInfo is { Count: > 0 };

    public override IRoomInfo GetRoomInfoAt(int index)
    {
        if (TryGetContainerInfo(index, out var info))
            return info;
        EngineLog.Error((uint)index < Count
            ? $"Cant get BundleContainerInfo with index [{index}] and cohort [{currentCohort}] "
            : $"Cant get PackageBundleContainerInfo with index [{index}]");
        return null;
    }

    public override bool TryGetRoomInfo(int index, out IRoomInfo roomInfo)
    {
        TryGetContainerInfo(index, out var info);
        roomInfo = info;
        return (uint)index < Count;
    }

    public bool TryGetContainerInfo(int index, out BundleContainerInfo info) =>
        (info = m_ContainersInfo.ElementAtOrDefault(index)?.GetInfoOrDefault(currentCohort)) is not null;

    public BundleContainerInfo[] GetBundleContainersInfo() => [.. m_ContainersInfo.Select(slot => slot.GetInfoOrDefault(currentCohort))];

    /// <summary>The rooms of a kind; none before its collection is read.</summary>
    public static IEnumerable<BundleContainerInfo> RoomsOf(RoomType kind) =>
        TryGet(kind, out var rooms) && rooms is BundleRoomCollection bundled ? bundled.GetBundleContainersInfo() : [];

    public override int GetIndexRoom(string ID) => m_ContainersInfo.FindIndex(slot => slot.Values.Any(info => $"{info.ID}" == ID));

    /// <summary>Looks among the rooms of just that group.</summary>
    public bool GetTryContainersInfo(string ID, ABCohort cohort, out BundleContainerInfo info)
    {
        info = SlotOf(ID, cohort)?[cohort];
        if (info is null)
            EngineLog.Warning($"Cant get packageBundleContainerInfo with ID [{ID} , {cohort}]");
        return info is not null;
    }

    public void UpdateRoomFurniturePrices(RoomBalance balance)
    {
        foreach (var (id, prices) in balance)
            foreach (var info in SlotOf(id, ABCohort.A1)?.Values ?? [])
                info.UpdateFurniturePrices(prices);
    }

    /// <summary>A room for a place beyond the row goes to its end.</summary>
    public void UpdateOrAddContainerInfo(int index, ABCohort cohort, BundleContainerInfo info)
    {
        if ((uint)index < Count)
            m_ContainersInfo[index][cohort] = info;
        else
            m_ContainersInfo.Add(new(info, cohort));
    }

    /// <summary>Cuts the row off, for all groups.</summary>
    public void RemoveOtherContainers(int startIndex, ABCohort cohort)
    {
        if (startIndex < Count)
            m_ContainersInfo.RemoveRange(startIndex, Count - startIndex);
    }

    PackageBundleContainerInfo SlotOf(string id, ABCohort cohort) => m_ContainersInfo.Find(slot => slot.TryGetValue(cohort, out var info) && $"{info.ID}" == id);
}

public class StoryRoomCollection : BundleRoomCollection
{
    public override RoomType RoomType => RoomType.Story;

    /// <summary>False, with -1, when all rooms are finished.</summary>
    public override bool GetActiveRoomIndex(out int index) =>
        (index = Enumerable.Range(0, Count).FirstOrDefault(room => !Progress.RoomIsCompleted(RoomType, room), -1)) >= 0;

    public override int GetCurrentIndexRoom() => Math.Max(base.GetCurrentIndexRoom(), 0);

    protected override PreviewState StateOf(int index, int active, bool isStarted, bool isCompleted) =>
        isCompleted ? PreviewState.Completed : isStarted || index == active ? PreviewState.Active : PreviewState.Locked;
}

public class SpecialEventRoomCollection : BundleRoomCollection, ISlideIndex
{
    public override RoomType RoomType => RoomType.Special;

    // Asked for each time: progress from the cloud takes the place of the whole record.
    static SpecialRoomEventData special_event => DataManager<EventDataManager>.Data.GetEvent<SpecialRoomEventData>();

    public override bool GetActiveRoomIndex(out int index)
    {
        index = special_event.m_EventIndex;
        return true;
    }

    /// <summary>How many rooms before the event's own are finished.</summary>
    public int GetSlideIndex() => GetBundleContainersInfo().Take(special_event.m_EventIndex).Count(info => Progress.GetRoomData(info) is { IsCompleted: true });

    protected override PreviewState StateOf(int index, int active, bool isStarted, bool isCompleted) =>
        isCompleted ? PreviewState.Completed : isStarted && index == active ? PreviewState.Active : PreviewState.Locked;
}

public class HolidayRoomCollection : BundleRoomCollection
{
    public override RoomType RoomType => RoomType.Holiday;

    public override bool GetActiveRoomIndex(out int index)
    {
        index = DataManager<EventDataManager>.Data.GetEvent<HolidayEventData>().m_Index;
        return true;
    }
}
