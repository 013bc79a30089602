using Game.Delivery;
using Game.Services;
using Meta.Rooms;

namespace Content.Rooms;

/// <summary>Collections of empty rooms, so that the game can start. Whoever builds the house deletes this file.</summary>
static class EmptyCollections
{
    [Bundled]
    public static IEnumerable<BundledObject> All() =>
    [
        Of<StoryRoomCollection>(EnvironmentVariables.STORY_COLLECTION_OBJECT_NAME, 7, 8),
        Of<SpecialEventRoomCollection>(EnvironmentVariables.SPECIAL_COLLECTION_OBJECT_NAME, 1),
        Of<HolidayRoomCollection>(EnvironmentVariables.HOLIDAY_COLLECTION_OBJECT_NAME, 2),
    ];

    static BundledObject Of<T>(string name, params int[] numbers) where T : BundleRoomCollection, new() => new(EnvironmentVariables.ROOM_COLLECTION_BUNDLE_NAME, name, () =>
    {
        var collection = new T();
        foreach (var id in numbers.Select(number => $"bc8740d7-6a25-44d7-82b1-b7365d622a9{number}"))
            collection.m_ContainersInfo.Add(new(new() { m_ID = id, m_AnalyticsKey = id, m_RoomType = collection.RoomType, m_LoadingType = BundleLoadingType.Streaming }, ABCohort.A1));
        return collection;
    });
}
