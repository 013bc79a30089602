/*
 * Checks that time-limited things keep their length when the device's clock is wrong, is set back,
 * or changes zone. The Periods table pairs a way to begin something with a way to ask whether it
 * is still on, and the theories run over its names. The field right holds the true time and error
 * how far the device is off; Pass moves the first and sets the clock to their sum. Begin has to
 * come first, as it sets the time and opens a world on a new folder, which Restart later saves to
 * and reopens. AskService plays the server, which knows only the true time.
 */
using DataManagement;
using Engine;
using Game.Events;
using Game.Tests.Data;
using GameCore;
using Meta.Rooms;
using Velmora;
using Velmora.TowerOfChampions.Model;

namespace Game.Tests.Events;

/// <summary>Everything that lasts until a date, or is waited for, goes through the same wrong clocks.</summary>
public sealed class WrongClockTests
{
    /// <param name="Length">How long it may last.</param>
    /// <param name="Begin">Runs at the start of that time.</param>
    /// <param name="IsOn">As the player would find it.</param>
    sealed record Period(TimeSpan Length, Action Begin, Func<bool> IsOn)
    {
        /// <summary>It follows the player's calendar, which a journey or summer time moves by an hour.</summary>
        public bool IsLocal { get; init; }

        /// <summary>A mere wait, which a wrong clock may end.</summary>
        public bool IsWait { get; init; }
    }

    /// <summary>
    /// The moment is the margin by which the tests step past or stop short of an end, so none
    /// asserts exactly on the boundary.
    /// </summary>
    static readonly TimeSpan moment = TimeSpan.FromSeconds(2), year = TimeSpan.FromDays(365);

    /// <summary>By the player's clock: the hour at which the kitten wakes, on a Monday. Summer time begins or ends at the end of the last two's weeks.</summary>
    static readonly DateTime inMay = new(2027, 5, 3, 2, 0, 0), inMarch = new(2027, 3, 22, 2, 0, 0), inOctober = new(2027, 10, 25, 2, 0, 0);

    readonly SteppedClock clock = new();
    string folder;
    /// <summary>
    /// True time in UTC, never touched by error.
    /// </summary>
    DateTime right;
    TimeSpan error;
    /// <summary>
    /// Held by the test and not by the save, so it outlives a Restart; it stays null unless the
    /// contest is the period begun.
    /// </summary>
    LeaderboardRoomInfo contest;

    /// <summary>
    /// These shortcuts read through their managers on each use, so after a Restart they reach the
    /// data of the world then open.
    /// </summary>
    static EventDataManager Events => DataManager<EventDataManager>.Data;
    static Currency.Live Lives => Wallet.GetCurrency<Currency.Live>();
    static Currency.Gold Gold => Wallet.GetCurrency<Currency.Gold>();
    static TowerOfChampionsData Tower => Events.GetEvent<TowerOfChampionsData>();
    static FeedKittenEventData Kitten => Events.GetEvent<FeedKittenEventData>();
    static SpecialRoomEventData Veranda => Events.GetEvent<SpecialRoomEventData>();
    static WinStreakEventData Streak => Events.GetEvent<WinStreakEventData>();
    static BirdCollectEventData Bird => Events.GetEvent<BirdCollectEventData>();
    static VacationEventData Vacation => Events.GetEvent<VacationEventData>();
    /// <summary>
    /// Counted from the game's own idea of now, so a period begun on a wrong clock gets equally
    /// wrong dates.
    /// </summary>
    static long Stamp(TimeSpan fromNow) => (TimeHelper.Now + fromNow).DateTimeToUnixTimeStamp();

    /// <summary>
    /// Built anew on each access. The actions run only when called, so they see the values that
    /// right and contest have at that time.
    /// </summary>
    Dictionary<string, Period> Periods => new()
    {
        ["unlimited lives"] = new(TimeSpan.FromHours(2), () => Lives.AppendUnlimitedLiveDuration(TimeSpan.FromHours(2)), () => Lives.IsUnlimited()),
        ["the next life"] = new(TimeSpan.FromMinutes(30), () =>
        {
            Lives.SetCount(4);
            // With four lives the wait for the next one begins here; it counts as on while no life
            // has been recovered.
            Lives.SetRecoveryNextLiveDate();
        }, () => !Lives.GetRemainingTimeToRecoverLive(out _, out var recovered) && recovered == 0)
        { IsWait = true },
        ["a free booster"] = new(TimeSpan.FromHours(1), () =>
        {
            var item = new SimpleTimeLimitedItem("rocket");
            item.AppendDuration(TimeSpan.FromHours(1));
            Profile.TimeLimitedManager.AddItem(item);
        }, () => Profile.TimeLimitedManager.TryGetItem("rocket", out var item) && item.IsInfinite()),
        ["more coins"] = new(TimeSpan.FromHours(1), () => Gold.AddMultiplier(3600, 2), () => Gold.Multiplier.Power == 2),
        ["a frame"] = new(TimeSpan.FromDays(7), () => Profile.SetFrame(new TemporalFrameData("crown", TimeHelper.Now.AddDays(7))), () => Profile.FrameData.FrameId == "crown") { IsLocal = true },
        ["a round of the tower"] = new(TimeSpan.FromDays(7), () =>
        {
            Tower.StartPack(new("east", [new(1, 1, true)]), new(), TimeHelper.Now.AddDays(7));
            // A floor other than the first is set so that a round that was reset shows, even if
            // time were left.
            Tower.CurrentFloorIndex = 1;
        }, () => Tower is { CurrentFloorIndex: 1, TimeLeft.Ticks: > 0 })
        { IsLocal = true },
        ["the kitten's bowl"] = new(TimeSpan.FromHours(22), () =>
        {
            Kitten.PushEventData(new() { enable = true, gift_indexes = [3], time_of_day = "02:00", timespan_format = @"hh\:mm", duration_in_hours = 22 });
            // Makes sure the bowl is open before progress is added; otherwise a later "off" would
            // prove nothing.
            Assert.True(Kitten.EventInProgress());
            Kitten.AppendProgress(1);
        }, () => Kitten.EventInProgress() && Kitten.EventProgress == 1)
        { IsLocal = true },
        ["the veranda"] = new(TimeSpan.FromHours(156), () =>
        {
            // The weekday comes from the game's clock, because a clock 365 days ahead shows the
            // next weekday, a Tuesday for a Monday.
            Veranda.PushSpecialRoomEventData(new() { day_of_week = (int)TimeHelper.Now.DayOfWeek, time_of_day = "02:00", timespan_format = @"hh\:mm", duration_in_hours = 156 });
            Assert.True(Veranda.EventInProgress());
            Progress.StartRoom(new RoomTests.Room(1, RoomType.Special));
        }, () => Veranda.EventInProgress() && Veranda.EventIndex == 0)
        { IsLocal = true },
        ["a win streak"] = new(TimeSpan.FromDays(3), () =>
        {
            Streak.Validate(new WinstreakEventInfo { Skin = "flame", m_StartDate = Stamp(default), m_EndDate = Stamp(TimeSpan.FromDays(3)), Stages = new() { [1] = [] } });
            Streak.IncreaseStreak(1);
        }, () => !Streak.IsOver && Streak.GetStreak() == 1),
        ["the bird's flight"] = new(TimeSpan.FromMinutes(45), () => Bird.FlyAway(TimeSpan.FromMinutes(45)), () => Bird.FlightLeft > TimeSpan.Zero) { IsWait = true },
        ["a flight that an older version saved"] = new(TimeSpan.FromMinutes(45), () =>
        {
            // Stores the arrival as an absolute time in ticks, where the entry above goes through
            // FlyAway; the assertion checks that it is still read as 45 minutes.
            Bird.TimeToArrive = TimeHelper.Now.AddMinutes(45).Ticks;
            Assert.Equal(45, Bird.FlightLeft.TotalMinutes);
        }, () => Bird.FlightLeft > TimeSpan.Zero)
        { IsWait = true },
        ["the rest after a vacation"] = new(TimeSpan.FromHours(2), () => Vacation.SetCooldownTime(TimeSpan.FromHours(2)), () => Vacation.InCooldown()) { IsWait = true },
        ["no more interludes"] = new(TimeSpan.FromHours(4), () => Profile.LastRewardShownDate = TimeHelper.Now,
            () => Profile.TimeSinceReward < TimeSpan.FromHours(4))
        { IsWait = true, IsLocal = true },
        ["a contest"] = new(TimeSpan.FromDays(3), () => contest = new()
        {
            m_EventStart = right.AddMinutes(-1).DateTimeToUnixTimeStamp(), m_EventFinish = right.AddDays(3).DateTimeToUnixTimeStamp(),
        }, () => AskService().GetEventStatement() == EventStatement.InProgress),
    };

    /// <summary>
    /// Only the keys are needed, so a throwaway instance will do and no period is begun.
    /// </summary>
    public static TheoryData<string> Names => [.. new WrongClockTests().Periods.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void What_began_a_year_ahead_lasts_no_longer_than_it_may_once_the_clock_is_right(string name)
    {
        // For two hours of unlimited lives: 30 minutes pass on the wrong clock, then 60 and then
        // 30 on the right one, plus two seconds. They must be on at 90 minutes and over at the
        // end.
        var period = Begin(name, inMay, error: year);
        Pass(period.Length / 4);
        Assert.True(period.IsOn());
        Restart(default, error: default);
        Assert.True(period.IsOn() || period.IsWait);
        Restart(period.Length / 2, error: default);
        Assert.True(period.IsOn() || period.IsWait);
        Restart(period.Length / 4 + moment, error: default);
        Assert.False(period.IsOn());
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void What_began_on_a_right_clock_outlives_one_that_is_a_year_behind(string name)
    {
        var period = Begin(name, inMay);
        Pass(period.Length / 4);
        Assert.True(period.IsOn());
        Restart(default, error: -year);
        Assert.True(period.IsOn() || period.IsWait);
        Restart(period.Length / 4, error: -year);
        Assert.True(period.IsOn() || period.IsWait);
        Restart(default, error: default);
        // Half the length has truly passed, so even a mere wait must be on again here, with no
        // exception as above.
        Assert.True(period.IsOn());
        Restart(period.Length / 2 + moment, error: default);
        Assert.False(period.IsOn());
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void A_clock_that_is_set_back_while_the_game_is_open_makes_nothing_last_longer(string name)
    {
        var period = Begin(name, inMay);
        Pass(period.Length / 2);
        Assert.True(period.IsOn());
        error = -period.Length / 4;
        // Passes no time, but puts the changed error into the clock.
        Pass(default);
        // Fifty steps of a hundredth make up the second half. The check comes before the step, so
        // the last one is made at 99 percent of the length.
        for (var i = 0; i < 50; i++)
        {
            Assert.True(period.IsOn() || period.IsWait);
            Pass(period.Length / 100);
        }
        Pass(moment);
        Assert.False(period.IsOn());
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void Neither_summer_time_nor_a_journey_takes_or_gives_more_than_the_calendar_says(string name)
    {
        foreach (var (start, destination) in new[] { (inMarch, "Europe/Berlin"), (inOctober, "Europe/Berlin"), (inMay, "Europe/Helsinki"), (inMay, "Europe/London") })
        {
            // Set before Begin, which converts the local start to UTC by the zone in force. Both
            // zones are disposed at the end of the round, the later one first.
            using var zone = new LocalZone("Europe/Berlin");
            var period = Begin(name, start);
            var shift = period.IsLocal ? TimeSpan.FromHours(1) : TimeSpan.Zero;
            Pass(period.Length / 2);
            using var away = new LocalZone(destination);
            Assert.True(period.IsOn());
            // A seven-day frame must still be on at 6 days 22:59:58 and be over at 7 days
            // 01:00:02; a period not bound to the calendar gets only the two seconds either way.
            Pass(period.Length / 2 - shift - moment);
            Assert.True(period.IsOn());
            Pass(2 * shift + 2 * moment);
            Assert.False(period.IsOn());
        }
    }

    [Fact]
    public void What_never_ends_lasts_as_long_as_the_calendar()
    {
        Begin("a win streak", inMay);
        // Only the end moves, to the last second a date can hold; the skin stays the same and the
        // streak of 1 must remain.
        Streak.Validate(new WinstreakEventInfo { Skin = "flame", m_EndDate = DateTimeOffset.MaxValue.ToUnixTimeSeconds() });
        Restart(100 * year, error: default);
        Assert.Equal((false, 1), (Streak.IsOver, Streak.GetStreak()));
    }

    /// <param name="name">Of the period.</param>
    /// <param name="now">By the player's clock, were it right.</param>
    /// <param name="error">By which the clock is ahead.</param>
    Period Begin(string name, DateTime now, TimeSpan error = default)
    {
        (right, this.error) = (now.ToUniversalTime(), error);
        // The clock must show the starting time before Open builds the world on it.
        Pass(default);
        folder = Storage.Temporary().Folder;
        Open();
        Profile.GameLevel = 30;
        var period = Periods[name];
        period.Begin();
        return period;
    }

    void Pass(TimeSpan time) => clock.UtcNow = (right += time) + error;

    /// <summary>The game is closed for that time.</summary>
    void Restart(TimeSpan away, TimeSpan error)
    {
        // Saving comes before the error and the time change, so the files are written under the
        // clock the game was closed with.
        DataManager<Repository>.Save();
        DataManager<CurrencyDataManager>.Save();
        DataManager<EventDataManager>.Save();
        DataManager<FurnitureDataManager>.Save();
        this.error = error;
        Pass(away);
        Open();
        // Forces the next AskService to fetch the time again, as a newly opened game would.
        contest?.SetInfoOutdated();
    }

    void Open()
    {
        _ = new World(clock) { Storage = new Storage(folder) };
        // Set again on each opening, together with the two rooms; the veranda counts as on only
        // while its index is still 0.
        Veranda.SetAvailableRoomsCount(2);
        Progress.SortRoomsData(RoomType.Special, new RoomTests.Rooms(RoomType.Special, 1, 2));
    }

    /// <summary>The game does so whenever its record is stale.</summary>
    LeaderboardRoomInfo AskService()
    {
        if (!contest.InfoIsOutOfDate())
            return contest;
        // The true time is handed over without the error, so a wrong device clock never enters the
        // service's answer.
        contest.m_CurrentTime = right.DateTimeToUnixTimeStamp();
        contest.CreateTimeEventInfoJson();
        return contest;
    }
}
