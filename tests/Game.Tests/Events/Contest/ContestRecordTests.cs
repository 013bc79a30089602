using DataManagement;
using Engine;
using Game.Events;

namespace Game.Tests.Events;

public sealed class ContestRecordTests
{
    readonly SteppedClock clock = new();

    public ContestRecordTests()
    {
        _ = new World(clock);
        Profile.GameLevel = 18;
    }

    [Theory]
    [InlineData(-1, EventStatement.InCooldown, false, true)]
    [InlineData(100, EventStatement.InCooldown, false, false)]
    [InlineData(101, EventStatement.InProgress, true, false)]
    [InlineData(300, EventStatement.InProgress, true, false)]
    [InlineData(301, EventStatement.InProgress, true, true)]
    [InlineData(400, EventStatement.InProgress, false, true)]
    [InlineData(501, EventStatement.Completed, false, true)]
    public void A_room_goes_by_the_services_clock_however_wrong_the_devices_is(int seconds, EventStatement statement, bool isEntryOpen, bool isStale)
    {
        var served = clock.UtcNow.AddHours(2).DateTimeToUnixTimeStamp();
        var room = new LeaderboardRoomInfo { m_CurrentTime = served, m_EventStart = served + 100, m_EventLastReg = served + 400, m_EventFinish = served + 500 };
        room.CreateTimeEventInfoJson();
        clock.UtcNow += TimeSpan.FromSeconds(seconds);
        Assert.Equal((statement, isEntryOpen, isStale), (room.GetEventStatement(), room.RegistrationIsAvailable(), room.InfoIsOutOfDate()));
    }

    [Fact]
    public void Every_result_is_owed_the_first_one_first_and_a_contest_that_comes_again_pays_for_no_second_entry()
    {
        var data = new LeaderboardEventData();
        Array.ForEach([5, 3, 7], id => data.SetUncompletedEventInfo(new() { m_EventId = id }));
        foreach (var first in new[] { 3, 5, 7 })
        {
            Assert.Equal((true, first), (data.HasUncompletedEvents(out var owed), owed));
            data.CompleteEvent(first);
        }
        Assert.False(data.HasUncompletedEvents(out _));
        data.EnterEvent(5, League.Beginner);
        Assert.True(data.LeaderboardShown);
    }
}
