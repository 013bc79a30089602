using Content;
using Content.Levels;
using Content.Rooms;
using DataManagement;
using Engine;
using Game.App;
using Game.Events;
using GameCore;
using Meta.Hud;
using Meta.Rooms;
using static Game.Tests.Rooms.Household;

namespace Game.Tests.Events;

public sealed class EventRoomTests : IDisposable
{
    // Nothing else shall ask for the screen.
    const string Alone = """
        {"contest":{"enabled":false},"live_ops":{"modules_order":{"default_order":["room_livecycle","special_event","refund_special"],
            "scene_specific_order":{"game":["special_event","refund_special"]}}}}
        """;

    /// <summary>By the player's own clock: an hour before a week's room opens, and before the winter's.</summary>
    static readonly DateTime mondayMorning = new(2027, 3, 22, 8, 0, 0), winterEve = new(2027, 12, 9, 23, 0, 0);

    HeadlessGame game;

    static SpecialRoomEventData Special => EventRecords.GetEvent<SpecialRoomEventData>();

    public void Dispose() => game?.Dispose();

    [Theory]
    [InlineData("Pacific/Pago_Pago")]
    [InlineData("Pacific/Tongatapu")]
    [InlineData("Europe/Berlin")]
    public void The_veranda_is_announced_opens_comes_again_until_it_is_entered_and_then_refunds_what_is_left(string zone)
    {
        using var local = new LocalZone(zone);
        Start(mondayMorning);
        game.Tap("Ok");
        WaitForHud();
        Assert.True(Button<SpecialEventButtonInterfaceButton>().m_Flag[0].IsActive);

        // It begins while its announcement is open again.
        game.Tap(Button<SpecialEventButtonInterfaceButton>().m_TargetButton);
        SkipTo(mondayMorning.AddHours(1));
        game.Tap("skip");
        game.Tap("Close");
        WaitForHud();

        // Berlin's summer time begins on the Sunday, and the room still closes at nine in the evening.
        SkipTo(mondayMorning.AddHours(157), seconds: -30);
        Assert.NotNull(Button<SpecialEventButtonInterfaceButton>());
        game.Skip(TimeSpan.FromSeconds(33));
        Assert.Null(Button<SpecialEventButtonInterfaceButton>());

        Restart(mondayMorning.AddDays(8));
        GoIn(RoomType.Special);
        PreparedSave.Give<Currency.Bolt>(30);
        game.Buy(game.Place("floor"), 0);
        game.SeeItThrough();
        var crystals = Balance<Currency.Cristal>();

        Restart(mondayMorning.AddDays(15));
        game.Tap("claim");
        WaitForHud();
        Assert.Equal((0, crystals + 10, 1, null), (Balance<Currency.Bolt>(), Balance<Currency.Cristal>(), Special.m_EventIndex, Button<SpecialEventButtonInterfaceButton>()));
    }

    [Fact]
    public void The_hall_opens_each_winter_and_keeps_its_coins_until_it_is_finished()
    {
        Start(winterEve);
        game.Tap("Close");
        WaitForHud();
        SkipTo(winterEve.AddHours(1));
        game.Tap("skip");
        GoIn(RoomType.Holiday);
        PreparedSave.Give<Currency.HolidayCoin>(77);
        DataManager<CurrencyDataManager>.Save();

        // It ends during a level that was begun from the hall.
        var level = PlaySomeMoves<HolidayGameEventController>();
        SkipTo(winterEve.AddDays(43));
        var kept = 77 + Win(level);
        Assert.Equal((RoomType.Story, kept, null), (Progress.GetCurrentRoomType(), Balance<Currency.HolidayCoin>(), Button<HolidayButtonInterfaceButton>()));

        Restart(winterEve.AddYears(1).AddDays(2));
        game.Tap("Close");
        WaitForHud();
        Assert.Equal($"{kept}", game.World.Find<ViewHolidayCoinPanel>().m_CountText.Content);
        Assert.Null(game.World.Find<ViewSpecialBoltPanel>());

        game.Save = () =>
        {
            Progress.CompleteRoom(BaseRoomOf(House.Hall));
            DataManager<FurnitureDataManager>.Save();
        };
        game.Start();
        WaitForHud();
        Assert.Equal((null, null), (Button<HolidayButtonInterfaceButton>(), game.World.Find<ViewHolidayCoinPanel>()));

        static IRoomInfo BaseRoomOf(RoomPlan plan) => new BundleContainerInfo { m_ID = plan.Id, m_AnalyticsKey = plan.Key, m_RoomType = plan.Kind };
    }

    [Fact]
    public void Bolts_ride_on_gems_are_lost_with_a_level_and_paid_with_a_won_one()
    {
        Start(mondayMorning.AddDays(1), level: 20);
        game.Tap("Close");
        WaitForHud();
        var level = PlaySomeMoves<SpecialGameEventController>();
        Assert.True(((IGameEventWarning)level).Enabled);
        Assert.False(game.World.Find<HolidayGameEventController>().EventIsActive);
        MainController.instance.LoseTheGame();
        game.Run(1);
        game.Start();
        WaitForHud();
        Assert.Equal(0, Balance<Currency.Bolt>());

        var won = Win(PlaySomeMoves<SpecialGameEventController>());
        game.WaitUntil(() => game.Shows($"+{won}"));
        Assert.Equal(won, Balance<Currency.Bolt>());
    }

    [Fact]
    public void Some_twenty_won_levels_pay_for_a_room()
    {
        var earned = Enumerable.Range(1, Rounds.Of(3, 20)).Select(seed =>
        {
            Start(mondayMorning.AddDays(1), level: 20, seed);
            game.Tap("Close");
            WaitForHud();
            var player = EnterLevel();
            var level = game.World.Find<SpecialGameEventController>();
            player.Play();
            return level.GetCount();
        }).ToArray();
        Assert.InRange(House.Veranda.Pieces.Sum(piece => piece.Price) / earned.Average(), 8, 40);
    }

    [Theory]
    [InlineData("""{"live_ops":{"room_event_config":null}}""")]
    [InlineData("""{"remote_settings":{"holiday":{"index":7}}}""")]
    [InlineData(null)]
    public void With_settings_that_close_the_gate_name_no_room_or_never_come_the_home_works_and_shows_no_event(string settings)
    {
        game = new HeadlessGame { Service = settings is null ? null : world => world.WithService(settings), Save = PreparedSave.AtLevel(20) }.Start();
        WaitForHud();
        Assert.Null(game.World.Find<RoomEventButton>());
    }

    void Start(DateTime now, int level = 19, int seed = 1)
    {
        game?.Dispose();
        game = new HeadlessGame { Seed = (ulong)seed, Clock = new(now.ToUniversalTime()), Service = world => world.WithService(Alone), Save = PreparedSave.AtLevel(level) }.Start();
    }

    void Restart(DateTime now)
    {
        game.Quit();
        game.Clock.UtcNow = now.ToUniversalTime();
        game.Start();
    }

    void SkipTo(DateTime now, int seconds = 3) => game.Skip(now.ToUniversalTime().AddSeconds(seconds) - game.Clock.UtcNow);

    T Button<T>() where T : RoomEventButton => game.World.Find<T>();

    void WaitForHud()
    {
        game.WaitForScene(BaseSceneController.META_SCENE_INDEX);
        game.WaitUntil(() => game.World.Find<ManagersController>().IsEmpty && game.CanTap(game.World.Find<StartLevelController>().OpenButton.SceneObject));
    }

    void GoIn(RoomType kind)
    {
        game.Tap("Go in");
        game.WaitUntil(() => game.Scene < 0);
        game.Tap("skip");
        WaitForHud();
        Assert.Equal((kind, null), (Progress.GetCurrentRoomType(), Button<RoomEventButton>()));
    }

    ScenePlayer EnterLevel()
    {
        game.Tap(game.World.Find<StartLevelController>().OpenButton);
        game.Tap(game.WaitFor<StartLevelWindow>().m_PlayButton);
        game.WaitForScene(BaseSceneController.GAME_SCENE_INDEX);
        return new ScenePlayer(game);
    }

    T PlaySomeMoves<T>() where T : RoomGameEventController
    {
        var (player, level) = (EnterLevel(), game.World.Find<T>());
        Assert.Equal(game.World.FindAll<EventAttributeRealAttribute>().Count, MainController.instance.Imagine.CellsWith(AttributeType.EventAttribute).Count());
        while (level.GetCount() == 0)
        {
            player.BeginAny();
            player.Settle(20);
        }
        return level;
    }

    /// <summary>Gives what was collected in all.</summary>
    int Win(RoomGameEventController level)
    {
        MainController.instance.WinTheGame();
        var window = game.WaitFor<global::Rewards.RewardController>(60);
        game.WaitUntil(() => window.m_TapInfo.Color.A == 1);
        game.Step();
        game.Tap(window.m_CloseButton);
        WaitForHud();
        return level.GetCount();
    }
}
