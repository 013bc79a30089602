using Content.Hud;
using Content.Level;
using Content.Story;
using Engine;
using Game.Events;
using GameCore;
using Meta.Hud;
using Rewards;
using Words = Texts.UiEvents.Contest;

namespace Content.Events;

/// <summary>The contest in the home and in levels. Its dates, rivals and prizes are the service's.</summary>
static partial class Contest
{
    const string ButtonPath = "Contest/Button";

    public static void AddTo(HomeScene home)
    {
        var windows = home.Windows.Transform;
        var manager = home.AddPart(new LeaderboardManager
        {
            m_Content = Made.By(Model),
            m_EventButtonLoader = Stage.Loader(ButtonPath),
            m_EventButtonParent = home.Layout.LeftEvents.Transform,
            m_EventEntryLoader = Stage.Loader(EntryPath),
            m_EventEntryParent = windows,
            m_MainWindowLoader = Stage.Loader(TablePath),
            m_MainWindowParent = windows,
            m_LeaderboardRewardWindowLoader = Stage.Loader(PrizePath),
            m_LeaderboardRewardWindowParent = windows,
            m_LeaguesLoader = Stage.Loader(LeaguesPath),
            m_PromotionLoader = Stage.Loader(PromotionPath),
            m_ReductionLoader = Stage.Loader(ReductionPath),
            m_StartLevelController = home.Find<StartLevelController>(),
            m_ManagersController = home.Managers,
            m_InterfaceController = home.Hud,
            m_EntryTutorial = new Screenplay(home, "Contest entry").Tell(home.Dialogs.m_DialogWizard, "contest", "start").Collection,
            m_AnalyticsEvent = Services.Reports.ToAll(),
            m_InputBlocker = home.Overlay.ShowBlocker(),
        });
        home.AddModule(new LeaderboardSceneModuleBehaviour { m_Manager = manager });
        home.AddModule(new LeaderboardRewardModuleBehaviour { m_Manager = manager });
    }

    public static void AddTo(LevelScene level) =>
        level.AddEvent(new LeaderboardGameController { m_EventImage = Scores.Rising(new LeaderboardAddedScoreView(), Art.Board.GemRed), m_WarningText = Words.AtStake });

    [Asset("Contest/Model")]
    public static LeaderboardContentModel Model() => new()
    {
        m_EventTargets = new()
        {
            [PureGemColors.Red] = Art.Board.GemRed, [PureGemColors.Green] = Art.Board.GemGreen, [PureGemColors.Blue] = Art.Board.GemBlue,
            [PureGemColors.Yellow] = Art.Board.GemYellow, [PureGemColors.Orange] = Art.Board.GemOrange, [PureGemColors.Magenta] = Art.Board.GemMagenta,
        },
        m_LeagueIcons = new()
        {
            [League.Beginner] = Art.Ui.League1Beginner, [League.Apprentice] = Art.Ui.League2Apprentice, [League.Designer] = Art.Ui.League3Designer,
            [League.Professional] = Art.Ui.League4Professional, [League.Master] = Art.Ui.League5Master,
        },
        m_LeagueNames = new()
        {
            [League.Beginner] = Words.Beginner, [League.Apprentice] = Words.Apprentice, [League.Designer] = Words.Designer,
            [League.Professional] = Words.Professional, [League.Master] = Words.Master,
        },
        m_PlaceButtonIcons = Rosettes(),
        m_DefaultButtonIcon = Art.Ui.IconCup,
        m_EntryReward = new() { m_Rewards = [CristalReward.Create(10, Art.Ui.IconCrystal)] },
        m_RegistrationCompletedText = Words.Entered,
        m_OnTimersCompletedText = Texts.UiGeneral.Common.TimeOver,
        m_RegistrationReward = Words.Welcome,
        m_RewardTitle = Words.Prize,
        m_Top3RewardSubtitles = [Words.First, Words.Second, Words.Third],
        m_ResultText = Words.Result,
        m_LeftCharacterSettings = new() { CharacterAsset = Made.By(Cast.Imola), Emotion = (int)Mood.Happy },
    };

    [Asset(ButtonPath)]
    public static SceneObject Button()
    {
        var made = HomeHud.AddEventButton(null, Art.Ui.IconCup);
        var (root, medallion) = (made.Root, made.Button.SceneObject);
        root.Name = "Contest";
        var button = root.Add(new LeaderboardEventButton
        {
            m_LeaderboardButton = made.Button,
            m_TimerText = made.Time,
            m_ButtonIcon = medallion.Child("Icon")!.Get<Image>(),
            m_TargetIcon = medallion.Icon(Art.Board.GemRed, 42, 38, 16),
        });
        button.m_EnterWithin = HomeHud.AddPurpose(made.Button, Words.EnterWithin);
        button.m_ScoreAnimation = Scores.Beside(root, button.m_OnScoreChanged, side: 1);
        return root;
    }

    static List<Sprite> Rosettes() => [Art.Ui.Place1, Art.Ui.Place2, Art.Ui.Place3];
}
