using DataManagement;
using Engine;
using Game.Delivery;
using Game.Events;
using Game.Services;
using Game.Tests.Services;
using GameCore;
using Meta.Rooms;
using Velmora.Notifications;

namespace Game.Tests.Data;

public class EventTests
{
    /// <summary>A Wednesday.</summary>
    static readonly DateTime wednesday = new(2027, 1, 6, 12, 0, 0);

    readonly SteppedClock clock = new();
    readonly ScriptedNotifications reminders = new();

    public EventTests()
    {
        _ = new World(clock) { Outside = new() { Notifications = reminders } };
        Notification.NotificationsAllowed = true;
        Now = wednesday;
        Profile.GameLevel = 20;
    }

    DateTime Now { set => clock.UtcNow = value.ToUniversalTime(); }

    DateTime Reminder<T>() where T : INotificationId => reminders.Waiting[new NotificationIdMaster().GetId<T>()].FireTime;

    static EventDataManager Events => DataManager<EventDataManager>.Data;
    static FurnitureDataManager Rooms => Progress;
    static Currency Bolts => Wallet.GetCurrency<Currency.Bolt>();

    // ---- the special rooms: from Saturday, 18:00, for two days

    static SpecialRoomEventData SpecialRooms()
    {
        var special = Events.GetEvent<SpecialRoomEventData>();
        special.PushSpecialRoomEventData(new SpecialEventInfo { day_of_week = 6, time_of_day = "18:00", timespan_format = @"hh\:mm", duration_in_hours = 48, min_duration = 8 * 3600 });
        special.SetAvailableRoomsCount(2);
        Rooms.SortRoomsData(RoomType.Special, new RoomTests.Rooms(RoomType.Special, 1, 2));
        return special;
    }

    static readonly DateTime saturday = new(2027, 1, 9, 18, 0, 0);

    [Theory]
    [InlineData("evening", @"hh\:mm")]
    [InlineData("18:00", "'")]
    [InlineData(null, null)]
    public void An_event_without_a_proper_time_of_day_does_not_run(string time, string format)
    {
        var special = SpecialRooms();
        special.PushSpecialRoomEventData(new SpecialEventInfo { time_of_day = time, timespan_format = format, duration_in_hours = 24 * 7 });

        Assert.Equal((SpecialRoomEventData.EventStatement.NotAvailable, false), (special.GetEventStatement(), special.EventInProgress()));
    }

    [Fact]
    public void A_special_room_opens_every_week()
    {
        var special = SpecialRooms();
        Assert.Equal((SpecialRoomEventData.EventStatement.InCooldown, saturday), (special.GetEventStatement(), special.StartEventDate));
        Assert.Equal((saturday, saturday.AddDays(1)), (Reminder<SpecialStartNotificationArgs>(), Reminder<SpecialReminderNotificationArgs>()));

        Now = saturday;
        Assert.True(special.EventInProgress());
        // Too late to begin, but not to finish.
        Now = saturday.AddHours(42);
        Rooms.SetCurrentRoom(RoomType.Special, 0);
        Assert.Equal((SpecialRoomEventData.EventStatement.NotAvailable, RoomType.Story), (special.GetEventStatement(), Rooms.GetCurrentRoomType()));
        Rooms.StartRoom(new RoomTests.Room(1, RoomType.Special));
        Assert.Equal(SpecialRoomEventData.EventStatement.InProgress, special.GetEventStatement());
    }

    [Fact]
    public void A_clock_that_was_ahead_for_a_while_costs_no_event()
    {
        var special = SpecialRooms();
        Now = wednesday.AddYears(1);
        special.GetEventStatement();
        Now = wednesday;

        Assert.Equal((SpecialRoomEventData.EventStatement.InCooldown, saturday), (special.GetEventStatement(), special.StartEventDate));
    }

    [Theory]
    [InlineData(-9)]
    [InlineData(-400)]
    public void A_clock_that_is_behind_for_a_while_ends_no_begun_room(int days)
    {
        var special = SpecialRooms();
        Now = saturday.AddHours(1);
        Assert.True(special.EventInProgress());
        Rooms.StartRoom(new RoomTests.Room(1, RoomType.Special));
        Bolts.Earn(25, default);

        Now = saturday.AddDays(days);
        Assert.True(special.EventInProgress());
        Now = saturday.AddHours(2);
        Assert.Equal((true, 0, 25), (special.EventInProgress(), special.EventIndex, Bolts.Count));
    }

    [Theory]
    [InlineData(48, 49, false)]
    [InlineData(48, 49, true)]
    [InlineData(48, 24 * 30, true)]
    [InlineData(2, 3, true)]
    [InlineData(48, 1, true, 10)]
    [InlineData(48, -24 * 30, false)]
    public void Asking_for_an_events_state_again_changes_neither_the_answer_nor_the_event(int duration, int hoursAfterStart, bool isBegun, int holidayDays = 0)
    {
        var special = SpecialRooms();
        special.m_RoomEventData.duration_in_hours = duration;
        special.m_RoomEventData.min_duration = 0;
        Now = saturday;
        special.GetEventStatement();
        if (isBegun)
            Rooms.StartRoom(new RoomTests.Room(1, RoomType.Special));
        Events.GetEvent<HolidayEventData>().PushSpecialRoomEventData(new Holiday { holiday_range = new DateRange(saturday, saturday.AddDays(holidayDays)) });

        Now = saturday.AddHours(hoursAfterStart);
        var answers = Enumerable.Range(0, 3).Select(_ =>
        {
            Bolts.Earn(1, default);
            return (special.GetEventStatement(), special.StartEventDate, special.EventIndex, Bolts.Count > 0);
        }).ToArray();
        Assert.Equal((answers[1].Item1, answers[1].StartEventDate, answers[1].EventIndex), (answers[0].Item1, answers[0].StartEventDate, answers[0].EventIndex));
        Assert.True(answers[1].Item4 && answers[2] == answers[1]);
    }

    [Fact]
    public void A_week_that_ends_takes_the_coins_and_leads_to_the_next_room()
    {
        var special = SpecialRooms();
        special.GetEventStatement();
        Rooms.StartRoom(new RoomTests.Room(1, RoomType.Special));
        Rooms.SetCurrentRoom(RoomType.Special, 0);
        Bolts.Earn(25, default);
        var unfinished = 0;
        special.OnRoomEnds += () => unfinished++;

        Now = saturday.AddHours(48);
        special.GetEventStatement();

        Assert.Equal((1, saturday.AddDays(7), 1), (special.EventIndex, special.StartEventDate, unfinished));
        Assert.Equal((0, 25), (Bolts.Count, special.NotRefundCurrency));
        Assert.Equal(RoomType.Story, Rooms.GetCurrentRoomType());
        special.DropCurrency();
        Assert.Equal(25, special.NotRefundCurrency);
    }

    [Fact]
    public void A_special_room_gives_way_to_a_holiday()
    {
        var special = SpecialRooms();
        special.GetEventStatement();
        var end = new DateTime(2027, 1, 12, 0, 0, 0);
        Events.GetEvent<HolidayEventData>().PushSpecialRoomEventData(new Holiday { holiday_range = new DateRange(saturday.AddDays(-1), end) });

        Assert.Equal((SpecialRoomEventData.EventStatement.InCooldown, saturday.AddDays(7)), (special.GetEventStatement(), special.StartEventDate));
    }

    [Fact]
    public void A_room_that_was_finished_early_opens_the_next_one_in_another_week()
    {
        var special = SpecialRooms();
        var room = new RoomTests.Room(1, RoomType.Special);
        Rooms.StartRoom(room);
        Rooms.CompleteRoom(room);
        Now = saturday.AddHours(1);

        special.HardResetEventDates(room, 6, TimeSpan.FromHours(18), 48);

        Assert.Equal((1, saturday.AddDays(7)), (special.EventIndex, special.StartEventDate));
    }

    [Theory]
    [InlineData(18, -1, HolidayEventData.EventStatement.NotAvailable)]
    [InlineData(19, -1, HolidayEventData.EventStatement.InCooldown)]
    [InlineData(19, 0, HolidayEventData.EventStatement.InProgress)]
    [InlineData(19, 10, HolidayEventData.EventStatement.Completed)]
    public void A_holiday_lasts_from_one_date_to_another(int level, int days, HolidayEventData.EventStatement expected)
    {
        Profile.GameLevel = level;
        var holiday = Events.GetEvent<HolidayEventData>();
        Assert.Equal(HolidayEventData.EventStatement.NotAvailable, holiday.GetEventStatement());
        holiday.PushSpecialRoomEventData(new Holiday { holiday_range = new DateRange(wednesday, wednesday.AddDays(10)) });
        Rooms.SetCurrentRoomType(RoomType.Holiday);

        Now = wednesday.AddDays(days);
        Assert.Equal(expected, holiday.GetEventStatement());
        Assert.Equal(expected == HolidayEventData.EventStatement.Completed ? RoomType.Story : RoomType.Holiday, Rooms.GetCurrentRoomType());
        if (days == 0)
        {
            Assert.Equal(wednesday.Date.AddHours(13), Reminder<HolidayReminderNotificationArgs>());
            Assert.Equal(wednesday.AddDays(10).AddHours(-1.5), Reminder<HolidayEndNotificationArgs>());
        }
    }

    [Fact]
    public void A_newer_holiday_begins_without_the_coins_of_the_last()
    {
        var (holiday, coins) = (Events.GetEvent<HolidayEventData>(), Wallet.GetCurrency<Currency.HolidayCoin>());
        Assert.True(holiday.UpgradeEventIndex(0));
        coins.Earn(30, default);
        Assert.Equal((false, 30), (holiday.UpgradeEventIndex(0), coins.Count));
        Assert.Equal((true, 0), (holiday.UpgradeEventIndex(1), coins.Count));
    }

    [Fact]
    public void The_start_event_is_won_or_lost_once()
    {
        var start = Events.GetEvent<StartEventData>();
        var reported = new List<AnalyticsArgs>();
        start.AnalyticsCallback = reported.Add;
        new RoomTests.Rooms(RoomType.Special, 7, 8).Initialize();
        Assert.True(start.SetActiveRoom($"{new RoomTests.Room(8).ID}"));
        start.StartEvent();
        start.CheckTutorial();
        start.SetDurationEvent(72);
        Assert.False(start.SetActiveRoom("other"));

        Now = wednesday.AddHours(119);
        Assert.Equal(EventStatement.InProgress, start.Statement);
        Assert.True(start.IsStartRoom(1));
        Now = wednesday.AddHours(121);
        Assert.Equal(EventStatement.Wasted, start.Statement);
        start.UpdateInfoStartEvent();
        start.UpdateInfoStartEvent();
        Assert.Equal(20, start.EndLevel);
        Assert.Equal(["BeginStartEvent", "EndStartEvent"], reported.Select(args => args.Key));
        Assert.Equal(["RoomKey: ", "RoomID: ", "room_type", "Reason: "], reported[1].Params.Keys);

        Rooms.SortRoomsData(RoomType.Special, new RoomTests.Rooms(RoomType.Special, 7, 8));
        Rooms.CompleteRoom(new RoomTests.Room(8, RoomType.Special));
        Assert.Equal(EventStatement.Completed, start.Statement);
    }

    [Fact]
    public void The_kitten_is_fed_every_day_from_ten_on()
    {
        var kitten = Events.GetEvent<FeedKittenEventData>();
        var (ten, hours) = (TimeSpan.FromHours(10), 6);
        EventStatement State(out DateTime start, bool complete = true) => kitten.ValidateEventStatement(ten, hours, out start, out _, complete);

        // A present has to be there.
        kitten.PushEventData(new FeedKittenEventInfo { enable = true, gift_indexes = [] });
        Assert.Equal(EventStatement.NotAvailable, State(out _));

        kitten.PushEventData(new FeedKittenEventInfo { enable = true, gift_indexes = [3, 6, 10] });
        for (var asked = 0; asked < 2; asked++)
        {
            Assert.Equal(EventStatement.InProgress, State(out var begun));
            Assert.Equal((wednesday.Date + ten, 10), (begun, kitten.GetEventMaxValue()));
        }

        kitten.AppendProgress(10);
        Assert.Equal((EventStatement.Completed, 10), (State(out _, complete: false), kitten.EventProgress));
        Assert.Equal((EventStatement.Completed, 0), (State(out _), kitten.EventProgress));

        Now = wednesday.AddDays(1);
        State(out var start);
        Assert.Equal(wednesday.Date.AddDays(1) + ten, start);
    }

    static WinstreakEventInfo Streak(string skin, params int[] lengths) => new() { Skin = skin, Stages = lengths.ToDictionary(length => length, _ => new Dictionary<string, int>()) };

    [Fact]
    public void A_win_streak_grows_to_its_last_stage_and_falls_with_a_loss()
    {
        Assert.Equal([1, 0], Events.ComparstionValues());
        var streak = Events.GetEvent<WinStreakEventData>();
        Assert.Equal([2, 0], Events.ComparstionValues());
        Assert.False(streak.StartDialogShowed("spring"));

        streak.Validate(Streak("spring", 1, 2, 3, 4));
        streak.UpdateCurrentSkinDialogState(true);
        streak.IncreaseStreak(5);
        Assert.Equal((4, 3, true), (streak.GetStreak(), streak.GetClampedStreak(3), streak.StartDialogShowed("spring")));
        streak.DropStreak();
        Assert.Equal(0, streak.GetStreak());
    }

    [Fact]
    public void A_vacation_lasts_while_there_is_no_new_level()
    {
        var vacation = Events.GetEvent<VacationEventData>();
        vacation.ClearCompilation();
        vacation.CompleteCurrentCimpilationLevel();
        Assert.Equal(0.2f, vacation.NormalizedProgress(5));
        Assert.True(vacation.GetCurrentCimpilationLevelIndex(Enumerable.Range(1, 9), 5, out var level));
        Assert.InRange(level, 1, 9);

        Profile.LevelCohortCount = 20;
        Assert.True(LevelManager.Data.CanGetNextLevel());
        Assert.Equal(0, vacation.NormalizedProgress(5));
    }
}
