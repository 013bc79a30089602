using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Game.App;
using Game.Events;
using Game.Ui;

namespace GameCore;

/// <summary>Leads a level: builds its boards, and drives every turn step by step until the board is at rest.</summary>
public sealed partial class MainController : MetaManager
{
    /// <summary>Seconds after a turn in which no other one begins.</summary>
    const float TurnPause = 0.1f;

    /// <summary>Seconds that the turn which decides a level waits at most for what is on its way to the goals.</summary>
    const double LongestCount = 2;

    /// <summary>The camera has room for so many rows and columns.</summary>
    const float UsualCells = 9;

    static MainController _instance;

    // What the HUD shows: in play, once the goals are reached, and with the rewards.
    public InterfaceTypeCollection m_InterfaceCollection = new(), m_AfterFinishInterfaceCollection = new(), m_AfterRewardInterfaceCollection = new();
    public string[] m_InterfaceCollectionKeys = [], m_AfterFinishInterfaceKeys = [], m_AfterRewardInterfaceKeys = [];

    /// <summary>The HUD.</summary>
    public Game.Ui.InterfaceController m_InterfaceController;

    /// <summary>The level's windows.</summary>
    public InterfaceController interfaceController;

    public RealTable real_table;
    public LevelUIPanel ui_panel;
    public GameSceneController m_SceneController;
    public List<GameEventController> GameEvents = [];
    public Meta.CameraViewResizer m_CameraResizer;

    GameDefines defines;
    LevelData m_CurrentLevel;
    List<Module> modules;

    /// <summary>The turns that play, the oldest first.</summary>
    readonly List<TurnScenario> turns = [];

    /// <summary>The number of the player's move.</summary>
    int turn = 1;

    /// <summary>When the wait for what is on its way to the goals ends, in seconds of the world; null before it begins.</summary>
    double? countEnd;

    /// <summary>A move was made, and the attempt paid for with it.</summary>
    bool isRegistered;

    /// <summary>Seconds of play.</summary>
    float timer;

    /// <summary>When the latest turn began, in seconds of the world.</summary>
    double turnStart = double.NegativeInfinity;

    static MainController() => World.OnNewWorld(() => _instance = null);

    public static MainController instance => _instance != null ? _instance : _instance = World.Current.Find<MainController>();

    public static GameDefines GetDefines
    {
        get
        {
            if (instance != null)
                return instance.defines = instance.defines.IfAlive() ?? World.Current.Resources.Load<GameDefines>("Data/GameDefines");
            EngineLog.Error("Get single ton GameDefince failed: 'defines' ref is null!");
            return new GameDefines();
        }
    }

    /// <summary>A copy of the level's record; null until there is one.</summary>
    public LevelData level => m_CurrentLevel;

    public ImagineTable Imagine { get => real_table.imagine; set => real_table.imagine = value; }

    /// <summary>The attempt cost a life, as the first move does unless lives are unlimited.</summary>
    public bool IsLifeSpent { get; private set; }

    LevelCondition Condition => ui_panel.level_condition;

    static Currency.Live Lives => Wallet.GetCurrency<Currency.Live>();

    public override Type[] GetInterfaces() => (gameFinished ? m_AfterFinishInterfaceCollection : m_InterfaceCollection).GetInterfaces();

    public override string[] GetInterfaceKeys() => gameFinished ? m_AfterFinishInterfaceKeys : m_InterfaceCollectionKeys;

    public void SetCurrentLevel(LevelData level) => m_CurrentLevel = level;

    // ---- the start of the level

    public override void Initialize()
    {
        if (LevelManager.HasLevel)
            ContinueInitialization();
        else
            StartRoutine(FindLevel());
    }

    IEnumerator FindLevel()
    {
        yield return LevelManager.Data.LoadOfflineLevels(null);
        if (LevelManager.HasLevel)
        {
            ContinueInitialization();
            yield break;
        }
        // An empty one lets the change of scenes come to its end, so that the way home is free.
        m_CurrentLevel = new LevelData();
        m_InterfaceController.SetDefaultStatement([]);
        yield return Wait.While(() => BaseSceneController.IsChangingScene);
        GoHome();
    }

    void ContinueInitialization()
    {
        m_CurrentLevel = CopyOf(LevelManager.Data.currentLevel);
        m_CurrentLevel.Difficulty = LevelGoalPanel.DifficultyOf(m_CurrentLevel);
        FitCamera();
        interfaceController.LosePanel.Initialize();

        modules = m_CurrentLevel.modules.ConvertAll(stored => AttributeManager.Data.GetData(stored.type).module.Init(Transform, stored.DataString));
        // Rules and views ask for the goals as soon as they have a board.
        InitializePanels();
        Imagine = GetTable();
        InitializeEvents();
        InitializeTable();
        InitializeWindows();
        StartRoutine(Open());
    }

    IEnumerator Open()
    {
        yield return real_table.StartInitialization(m_CurrentLevel, GameEvents);
        Enter(Phase.Playing);
    }

    // Choosing a layout writes into the list of layouts.
    static LevelData CopyOf(LevelData level)
    {
        var copy = new LevelData
        {
            Name = level.Name,
            SerrializedTable = level.SerrializedTable,
            Tutorials = level.Tutorials,
            AABTutorials = level.AABTutorials,
            version = level.version,
        };
        copy.Clone(level);
        copy.TableList = [.. level.TableList];
        return copy;
    }

    void FitCamera()
    {
        if (m_CameraResizer == null)
            return;
        var zoom = Math.Max(Math.Max(m_CurrentLevel.Size.x, m_CurrentLevel.Size.y) / UsualCells, 1);
        m_CameraResizer.m_HorizontalSize *= zoom;
        m_CameraResizer.m_VerticalSize *= zoom;
        m_CameraResizer.UpdateCameraSize();
    }

    void InitializePanels()
    {
        ui_panel.Init();
        foreach (var button in ui_panel.ability_buttons)
        {
            button.OnClick += AbilityChangeState;
            button.OnCancel += Item_OnCancel;
        }
        Condition.Init(modules, m_CurrentLevel.lose_condition);
        Condition.OnWin += Item_OnCancel;
        // A won level can't be given up.
        Condition.OnWin += () => interfaceController.AccessExitPanel.CloseWindow();
        Condition.OnLose += Item_OnCancel;
        LevelFacts.IsLevelOpening = static () => instance is { Now: Phase.Opening };
        LevelFacts.IsLevelDecided = static () => instance is { Now: >= Phase.Deciding };
        LevelFacts.IsLevelDone = static () => instance is { levelFinished: true };
        LevelFacts.GoalSubtypes = LevelCondition.GetWinConditionSubtype;
        LevelFacts.PowerupCoefficients = () => GetDefines.powerup_coef;
    }

    public ImagineTable GetTable()
    {
        m_CurrentLevel.GetIndex();
        return new ImagineTable(m_CurrentLevel.TableList[m_CurrentLevel.TargetTableIndex], modules.Select(module => module.BaseImagineModule));
    }

    void InitializeEvents()
    {
        // One that fails takes no part in the level.
        GameEvents.RemoveAll(gameEvent => !Guard.Run(gameEvent, one => one.Initialize(Imagine, modules)));
        foreach (var warning in GameEvents.OfType<IGameEventWarning>())
            interfaceController.ExtraTurnPanel.AddGameEventWarning(warning);
    }

    void InitializeTable()
    {
        real_table.Init(m_CurrentLevel, modules);
        real_table.OnStepTurnStarted += StartStepTurn;
        real_table.OnStepTurnEnded += StartStepTurn;
        real_table.OnTurnStart += TurnStarted;
        real_table.OnSpecialActionChanged += ui_panel.ShowSelectedAbility;
        real_table.OnTurnEnd += TurnEnded;
        real_table.OnSkip += OnSkip;
        real_table.OnCurrencyAdded += AddCurrencyToLabel;
        real_table.OnCollapseEnd += _ => StartStepTurn();
        real_table.OnAnimationStarted += AddAnimation;
        real_table.NoPossibleMoves += () => GameLose(spendLive: false);
    }

    void InitializeWindows()
    {
        interfaceController.Init();
        // A double click on a window's button must not strike what lies under it.
        interfaceController.OnOpen += Item_OnCancel;
        interfaceController.ExtraTurnPanel.OnContinued += ExtraTurnBought;
        interfaceController.OnLose += () => GameLose(spendLive: true);
        interfaceController.ExitGame += repeat => LoadScene(repeat ? m_SceneController.GameIndex : m_SceneController.MetaIndex);
    }

    protected override void OnFrame()
    {
        if (Condition.isGameStarted && !gameFinished)
            timer += World.Time.Delta;
    }

    // ---- turns

    /// <summary>The player swaps, taps or uses a booster.</summary>
    public void TurnStarted(CollapseStarter[] starters)
    {
        if (gameFinished || World.Time.Now < turnStart + TurnPause)
            return;
        turnStart = World.Time.Now;
        // A booster's turn is no move, and neither is one of a tutorial or of the show at the end.
        if (Now == Phase.Playing && real_table.SpecialAction == SpecialActionType.None)
        {
            RegistrateGameStart();
            Condition.MoveNext();
            Condition.UpdateTurnLableCount();
            turn++;
        }
        var scenario = Imagine.CreateTurnResult(starters);
        scenario.special_action = real_table.SpecialAction;
        turns.Add(scenario);
        UpdateTurnParametres();
        if (!real_table.IsAsyncControlEnabled)
            Imagine.ResetFinishers();
        real_table.StartPlayersTurn(scenario);
        real_table.SpecialAction = SpecialActionType.None;
    }

    void UpdateTurnParametres()
    {
        ui_panel.UpdateAbilityStatus();
        Imagine.SetTurn(turn);
        Imagine.SetCompletePercent(LevelCondition.ConditionsCalculator.CompletePercent);
    }

    /// <summary>The first move costs a life, which a win gives back, and the boosters that the player has taken along. Called before it counts.</summary>
    void RegistrateGameStart(string message = "level_start")
    {
        if (isRegistered)
            return;
        DataBase.SaveTogether(() => PayAttempt(message));
        isRegistered = true;
    }

    void PayAttempt(string message)
    {
        Meta.Hud.Lives.Recover();
        if (Lives.LivesIsRecovered() && !Lives.IsUnlimited())
            Lives.SetRecoveryNextLiveDate();
        IsLifeSpent = !Lives.IsUnlimited() && Lives.CanSpend() && Lives.Spend(1, new CurrencySpendArgs { Scene = "Game", Amount = 1, Message = message });
        DataManager<CurrencyDataManager>.Save();

        var boosters = Profile.Boosters;
        Profile.LevelTryCount++;
        Profile.AnaliticsConteiner.AddNewTrying();
        var attempt = Profile.AnaliticsConteiner.GetCurrentTrying;
        attempt.SetAdsRewardUsed(boosters.AdsBooster);
        foreach (var id in Enumerable.Range(0, boosters.Length).Where(boosters.IsBoosterUsed))
        {
            boosters.SetBoosterStatus(id, false);
            boosters.SetBoosterTutorialShown(id);
            boosters.IncreaseUseCount(id, 1);
            if (!real_table.IsBoosterFree(id))
                boosters.SetBoosterCount(id, Math.Max(boosters.GetBoosterCount(id) - 1, 0));
            attempt.SetBoosterUsed(id);
        }
        Profile.AnaliticsConteiner.MergeLevelAnalitics(attempt);
        boosters.AdsBooster.Reset();
        DataManager<Repository>.Save();
    }

    public void AddAnimation(TweenCell cell) => Imagine.AddTween(cell);

    /// <summary>Lets the board do what comes next: fall, collapse again, finish the turn.</summary>
    public void StartStepTurn()
    {
        if (real_table.IsStepInFlight || real_table.skipTweenStarted || BaseSceneController.IsChangingScene)
            return;
        var fall = Imagine.StepResult();
        if (fall.moves.Count > 0)
        {
            real_table.PlayFall(fall.moves);
            return;
        }
        if (Imagine.Collapsable())
        {
            real_table.StartTurn(Imagine.CreateTurnResult([]));
            return;
        }
        // The board calls again when it is at rest. A refused swap was no turn: there is none to end.
        if (Imagine.IsBusyAnywhere() || real_table.IsStrikeComing || !real_table.IsTurnPlaying)
            return;
        if (!levelFinished && Imagine.TurnFinishers.Count > 0 && turns.Exists(static one => one.special_action == SpecialActionType.None))
            real_table.Collapse(Imagine.TurnEnd(new CollapseResult { collapse_type = CollapseResultType.TurnEnd }));
        // The player is told that it is decided once the labels say so.
        else if (Now == Phase.Deciding && !Condition.AreLabelsCurrent && World.Time.Now < (countEnd ??= World.Time.Now + LongestCount))
            return;
        // A board that is won needs no further move, and so no reshuffle.
        else if (IsWon)
            real_table.NoMoves();
        else
            real_table.TurnEnds();
    }

    // ---- boosters

    /// <summary>Hands the player the button's booster, or puts it away again.</summary>
    public void AbilityChangeState(AbilityButton button)
    {
        if (real_table.BoosterInUseAndAnimated || Now >= Phase.Deciding)
            return;
        var takes = !button.Selected;
        Item_OnCancel();
        if (takes)
            real_table.SpecialAction = button.type;
    }

    public void Item_OnCancel()
    {
        // One that is on its way will strike, and is paid for then.
        if (real_table.IsStrikeComing)
            return;
        real_table.DeselectCell();
        real_table.SpecialAction = SpecialActionType.None;
    }
}
