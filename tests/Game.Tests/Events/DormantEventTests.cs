using Content;
using DataManagement;
using Engine;
using Game.Events;
using Game.Services;
using Game.Ui;
using GameCore;
using Meta.Hud;
using Meta.Rooms;
using Rewards;
using static Game.Tests.Rooms.Household;

namespace Game.Tests.Events;

/// <summary>What no scene starts.</summary>
public sealed class DormantEventTests
{
    [Fact]
    public void A_finished_vacation_pays_once_and_then_rests_for_two_hours()
    {
        using var game = new HeadlessGame { Service = null, Save = PreparedSave.AtLevel(20) }.Start();
        game.WaitForScene(1);
        var vacation = Vacation(game.World);
        Assert.False(vacation.Open(null));

        Profile.GameLevel = LevelManager.Data.GetLevelsCount() + 1;
        var data = EventRecords.GetEvent<VacationEventData>();
        for (var i = 0; i <= VacationManager.CompilationSize; i++)
            data.CompleteCurrentCimpilationLevel();
        vacation.Initilize();
        Assert.Equal((true, false, "500/500"), (vacation.ShowInfo(null), vacation.ShowInfo(null), vacation.m_ProgressText.Content));
        game.Tap(vacation.m_ConfirmInfoButton);

        var (before, left) = (Balance<Currency.Cristal>(), 0);
        vacation.Open(() => left++);
        game.Tap(vacation.m_OpenStartLevelPanel);
        vacation.CompleteVacation();
        game.Tap(game.WaitFor<RoomRewardController>().m_CloseButton);
        game.Skip(TimeSpan.FromMinutes(29.5));
        Assert.Equal((before + 50, 1, " 01h 30min"), (Balance<Currency.Cristal>(), left, vacation.m_TimerText.Content));

        vacation.Open(() => left++);
        game.Tap(vacation.m_ConfirmInfoButton);
        game.Skip(TimeSpan.FromHours(2));
        Assert.Equal((2, false), (left, vacation.m_CooldownTimerObject.Active));
    }

    [Theory]
    [InlineData(true, false, 0, true, 2)]
    [InlineData(true, false, 1, true, 1)]
    [InlineData(true, true, 0, false, 2)]
    [InlineData(false, false, 0, false, 0)]
    public void The_pass_offers_two_points_for_a_first_attempt(bool isOn, bool isFirstStart, int attempts, bool isActive, int points)
    {
        var controller = new World { Resources = ContentFolder.Open() }.Create("Pass").Add<DiamondRunEventController>();
        var pass = DataManager<PurchasingDataManager>.Data.DiamondRunData;
        pass.m_IsActive = isOn;
        pass.m_IsFirstStart = isFirstStart;
        pass.m_CurrentEvent = new() { start = TimeHelper.Now.AddDays(-1), end = TimeHelper.Now.AddDays(1) };
        for (var i = 0; i < attempts; i++)
            Profile.AnaliticsConteiner.AddNewTrying();
        controller.Initialize(null, []);
        Assert.Equal((isActive, isOn, points), (controller.EventIsActive, ((IGameEventWarning)controller).Enabled, controller.GetCollection().Sum(reward => reward.Count)));
    }

    [Theory]
    [InlineData(ABCohort.B, EventStatement.InProgress)]
    [InlineData(ABCohort.A1, EventStatement.NotAvailable)]
    public void The_start_event_begins_for_its_group_alone_and_asks_for_no_turn(ABCohort cohort, EventStatement statement)
    {
        using var game = new HeadlessGame { Service = null, Save = PreparedSave.AtLevel(10) }.Start();
        game.WaitForHud();
        var module = game.World.Create("Start event").Add<StartEventSceneModuleBehaviour>();
        module.UpdateParameters(new StartEventRoom { room_id = Plan("veranda").Id.ToString(), duration_of_event = 48 });
        module.SetABTestCohort(cohort);
        module.Initialize();
        Assert.Equal((statement, false), (EventRecords.GetEvent<StartEventData>().Statement, module.NeedViewModule()));
    }

    [Theory]
    [InlineData(-60, 60, "snow")]
    [InlineData(-120, -60, "")]
    [InlineData(60, 120, "")]
    [InlineData(-60, 9_999_999_999_999, "snow")]
    public void A_holidays_skin_holds_between_two_instants_wherever_the_player_is(int from, long to, string skin)
    {
        using var local = new LocalZone("Pacific/Tongatapu");
        var world = new World(new SteppedClock());
        var dresser = world.Create("Skins").Add<HolidayEventLiveOpsImpl>();
        var now = world.Time.UtcNow.DateTimeToUnixTimeStamp();
        var told = "nothing";
        dresser.m_OnSetEventKey.Add(key => told = key);
        dresser.UpdateParameters((ILiveOpsParams)Converter.Extended.Deserialize(
            $$"""{"m_Enabled":true,"m_ActiveEvent":"snow","m_Targets":{"main_characters":{"m_StartTime":{{now + from}},"m_EndTime":{{now + to}} } } }""", dresser.ParametersType));
        Assert.Equal(skin, told);
    }

    static VacationManager Vacation(World world)
    {
        var (info, main) = (Frame.Of<DirectionWindow>(null), Frame.Of<DirectionWindow>(null));
        var play = main.Foot(null);
        var time = main.Body.TimerPlate(y: 100);
        var words = Texts.UiGeneral.Common.Ok;
        var vacation = world.Create("Vacation").Add(new VacationManager
        {
            m_InfoWindow = info.Window, m_MainWindow = main.Window, m_DescriptionText = info.Message(null), m_ConfirmInfoButton = info.Foot(null),
            m_InfoButton = main.Body.RoundButton(Art.Ui.ButtonInfo, null, 50, 150), m_OpenStartLevelPanel = play, m_MainWindowButtonText = play.Caption(),
            m_TimerText = time, m_CooldownTimerObject = time.SceneObject.Parent, m_ProgressSlider = main.Body.Bar(200), m_ProgressText = main.Body.Label("", 20, 200, 30),
            m_RewardCollection = new() { m_Rewards = [CristalReward.Create(50, Art.Ui.IconCrystal)] }, m_GameReward = VacationCoinReward.Create(100),
            m_RoomRewardController = world.Find<RoomRewardControllerPopup>(), m_StartLevelController = world.Find<StartLevelController>(),
            m_VacationInfoString = words, m_CooldownInfoString = words, m_MainWindowButtonPlay = words, m_MainWindowButtonReceive = words, m_RewardText = words,
        });
        world.Find<WindowManager>().SceneObject.AddChild(info.Root).Parent.AddChild(main.Root);
        return vacation;
    }
}
