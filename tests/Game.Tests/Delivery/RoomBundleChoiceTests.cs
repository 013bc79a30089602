using DataManagement;
using Engine;
using Game.Delivery;
using Game.Services;
using Meta.Rooms;

namespace Game.Tests.Delivery;

/// <summary>Rooms that are the service's: "p3" is the card of room 3, "r3" the room itself.</summary>
public class RoomBundleChoiceTests
{
    readonly SteppedClock clock = new();

    public RoomBundleChoiceTests() => _ = new World(clock);

    static EventDataManager Events => DataManager<EventDataManager>.Data;

    static T Rooms<T>(int count, int completed) where T : BundleRoomCollection, new()
    {
        var rooms = new T();
        for (var i = 0; i < count; i++)
        {
            var room = new BundleContainerInfo { m_ID = $"{Guid.NewGuid()}", m_AnalyticsKey = $"{i}", m_RoomType = rooms.RoomType, m_PreviewBundleName = $"p{i}", m_RoomBundleName = $"r{i}" };
            rooms.m_ContainersInfo.Add(new(room, ABCohort.A1));
            Progress.PushRoomData(rooms.RoomType, room.m_ID, room.KeyAnalytics, [], started: false, completed: i < completed);
            Progress.UpdateActivityDate(room, TimeHelper.Now);
        }
        return rooms;
    }

    static string Wanted(IBundleInfoHandler handler, BaseRoomCollection rooms) => string.Join(' ', handler.GetToLoadBundleInfo(rooms, out _).Select(info => info.Name));

    [Theory]
    [InlineData(20, 5, 5, 0, "r0 r1 p2 r2 p3 r3 p4 r4 p5 r5 p6 r6 p7 p8 p9")]
    [InlineData(20, 5, 1, 2, "p0 p1 r1 p2 p3 p4 p5 r5 p6 r6 p7 p8 p9")]
    [InlineData(5, 4, 4, 2, "p1 p2 p3 p4 r4")]
    public void The_story_wants_cards_around_the_player_and_the_rooms_in_play(int count, int active, int current, int daysAway, string wanted)
    {
        var rooms = Rooms<StoryRoomCollection>(count, active);
        Progress.SetCurrentRoom(RoomType.Story, current);
        clock.UtcNow += TimeSpan.FromDays(daysAway);
        Assert.Equal(wanted, Wanted(new StoryRoomsBundleInfoHandler(AssetBundleManager.Instance), rooms));
    }

    [Theory]
    [InlineData(47, "holiday_common p0 r0 p1 r1")]
    [InlineData(49, "holiday_common p0 r0 p1")]
    public void A_holiday_room_is_fetched_two_days_ahead(int hoursAhead, string wanted)
    {
        Profile.GameLevel = 100;
        var start = TimeHelper.Now.AddHours(hoursAhead);
        Events.GetEvent<HolidayEventData>().PushSpecialRoomEventData(new() { index = 1, holiday_range = new(start, start.AddDays(9)) });
        Assert.Equal(wanted, Wanted(new HolidayRoomsBundleInfoHandler(AssetBundleManager.Instance), Rooms<HolidayRoomCollection>(3, 1)));
    }

    [Fact]
    public void Special_rooms_are_counted_also_without_a_schedule_or_with_one_that_cant_be_read()
    {
        var handler = new SpecialRoomsBundleInfoHandler(AssetBundleManager.Instance);
        var rooms = Rooms<SpecialEventRoomCollection>(5, 0);
        var special = Events.GetEvent<SpecialRoomEventData>();
        Assert.Equal(("", 5), (Wanted(handler, rooms), special.m_AvilibleRoomsCount));
        special.PushSpecialRoomEventData(new() { time_of_day = "noon", timespan_format = "hh\\:mm", duration_in_hours = 48 });
        Assert.Equal("", Wanted(handler, rooms));
        special.m_RoomEventData.time_of_day = "12:00";
        Assert.Equal("p2 p1 r0 p0", Wanted(handler, rooms));
    }
}
