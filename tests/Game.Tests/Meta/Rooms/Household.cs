using Content;
using Content.Rooms;
using DataManagement;
using Meta.Rooms;

namespace Game.Tests.Rooms;

/// <summary>What the tests of rooms share.</summary>
static class Household
{
    public const int Fortune = 100_000;

    public static EventDataManager EventRecords => DataManager<EventDataManager>.Data;

    public static int Balance<T>() where T : Currency => Wallet.GetCurrency<T>().Count;
    public static RoomPlan Plan(string name) => House.Rooms.Single(room => room.Name == name);
    public static RoomData Saved(this RoomPlan room) => Progress.GetRoomsData(room.Kind)[room.Id];

    /// <summary>Offline, so that no setting of the service changes the events' dates; the room's event runs.</summary>
    public static HeadlessGame In(RoomPlan room, int pieces = 0, int coins = Fortune, (int, int)? size = null, Action also = null)
    {
        var game = new HeadlessGame { Service = null, Size = size ?? (1280, 720) };
        game.Save = PreparedSave.AtLevel(30, coins);
        game.Save += () => Progress.CompleteCurrentTutorialStep(RoomType.Story);
        game.Save += () => RunEvent(room.Kind);
        game.Save += PreparedSave.InRoom(room, pieces) + also;
        game.Start();

        // The game always starts in the story's room.
        if (room.Kind != RoomType.Story)
            game.Visit(room);
        return game;
    }

    public static void RunEvent(RoomType kind)
    {
        var now = TimeHelper.Now;
        var holiday = EventRecords.GetEvent<HolidayEventData>();
        var special = EventRecords.GetEvent<SpecialRoomEventData>();
        if (kind == RoomType.Holiday)
        {
            holiday.PushSpecialRoomEventData(new() { holiday_range = new(now.AddDays(-3), now.AddDays(2)) });
            holiday.m_Index = 0;
            holiday.m_TutorialIsShown = true;
            holiday.m_InfoIsShown = [.. Enum.GetValues<HolidayEventData.EventStatement>()];
            PreparedSave.Give<Currency.HolidayCoin>(Fortune);
        }
        if (kind == RoomType.Special)
        {
            special.PushSpecialRoomEventData(new() { day_of_week = (int)now.AddDays(-1).DayOfWeek, duration_in_hours = 72, time_of_day = "10:00", timespan_format = @"hh\:mm" });
            special.m_AvilibleRoomsCount = 1;
            special.m_StartEventDate = now.Date.AddDays(-1).AddHours(10);
            special.m_DurationInHours = 72;
            special.m_TutorialIsShown = true;
            special.m_InfoIsShown = [.. Enum.GetValues<SpecialRoomEventData.EventStatement>()];
            PreparedSave.Give<Currency.Bolt>(Fortune);
        }
        DataManager<EventDataManager>.Save();
        DataManager<CurrencyDataManager>.Save();
    }
}
