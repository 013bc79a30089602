using System;
using System.Collections.Generic;
using System.Linq;
using Game.Services;

namespace Meta.Rooms;

/// <summary>Ids of rooms, in the order that the remote settings want.</summary>
public class CustomRoomCollectionSetting : ILiveOpsParams
{
    public List<string> special;
    public List<string> story;

    public bool Validate() => true;
}

/// <summary>Lets the remote settings choose and order the rooms of the story and the special ones.</summary>
public class CustomRoomCollection : ILiveOpsImpl
{
    const ABCohort _cohort = ABCohort.A1;

    CustomRoomCollectionSetting _customRoomCollectionSetting;

    public CustomRoomCollection() => LiveOpsPresenter.RegisterImpl(this, updateParameters: true);

    public string ImplKey => "room_collections";
    public Type ParametersType => typeof(CustomRoomCollectionSetting);

    public void UpdateParameters(ILiveOpsParams parameters) => _customRoomCollectionSetting = parameters as CustomRoomCollectionSetting ?? _customRoomCollectionSetting;

    public void SetDefaultParameters() { }

    /// <summary>To be called each time the collections were taken from their bundle.</summary>
    public void UpdateCollection()
    {
        Reorder(RoomType.Story, _customRoomCollectionSetting?.story);
        Reorder(RoomType.Special, _customRoomCollectionSetting?.special);
        Progress.SaveUnmarked();
    }

    // The player's rooms follow the collection also without a list: it may be the first time after one was taken back.
    static void Reorder(RoomType type, List<string> ids)
    {
        if (!BaseRoomCollection.TryGet(type, out var found) || found is not BundleRoomCollection collection)
            return;
        Reorder(collection, ids ?? []);
        Progress.SortRoomsData(type, collection);
    }

    /// <summary>A list that names none of the rooms changes nothing.</summary>
    static void Reorder(BundleRoomCollection collection, List<string> ids)
    {
        var rooms = CreateCustomCollection(collection.RoomType, ids, collection);
        if (rooms.Count == 0)
            return;

        // What the player has paid for stays, also in a room that the list leaves out.
        var furnished = Progress.GetRoomsData(collection.RoomType).Where(room => room.Value.GetCompletedTasksCount() > 0).Select(room => room.Key);
        UpdateRoomCollection([.. rooms.Union(CreateCustomCollection(collection.RoomType, furnished, collection))], collection);
    }

    static List<BundleContainerInfo> CreateCustomCollection(RoomType kind, IEnumerable<string> ids, BundleRoomCollection collection)
    {
        var rooms = new List<BundleContainerInfo>();
        foreach (var id in ids)
        {
            BundleContainerInfo room = null;
            if (!Enum.GetValues<ABCohort>().Any(cohort => collection.GetTryContainersInfo(id, cohort, out room)))
                continue;
            room.SetNewRoomType(kind);
            rooms.Add(room);
        }
        return rooms;
    }

    static void UpdateRoomCollection(List<BundleContainerInfo> rooms, BundleRoomCollection collection)
    {
        foreach (var (index, room) in rooms.Index())
            collection.UpdateOrAddContainerInfo(index, _cohort, room);
        collection.RemoveOtherContainers(rooms.Count, _cohort);
    }
}
