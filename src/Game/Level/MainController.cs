using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore;

/// <summary>Leads a level: builds its boards and drives every turn, step by step, until the board is at rest.</summary>
public sealed class MainController : Component
{
    /// <summary>Seconds after a turn in which no other one begins.</summary>
    const float TurnPause = 0.1f;

    static MainController _instance;

    public RealTable real_table;
    public LevelUIPanel ui_panel;
    public Meta.CameraViewResizer m_CameraResizer;

    GameDefines defines;
    LevelData m_CurrentLevel;
    List<Module> modules;

    /// <summary>The turns that play, the oldest first.</summary>
    readonly List<TurnScenario> turns = [];

    /// <summary>The number of the player's move.</summary>
    int turn = 1;

    bool isTurnBlocked;
    bool m_GameIsEnded;

    /// <summary>The step that is shown now; the next one has to wait.</summary>
    CollapseResult m_DropResult;

    static MainController() => World.OnNewWorld(() => _instance = null);

    public static MainController instance => _instance != null ? _instance : _instance = World.Current.Find<MainController>();

    public static GameDefines GetDefines
    {
        get
        {
            if (instance != null)
                return instance.defines ??= World.Current.Resources.Load<GameDefines>("Data/GameDefines");
            EngineLog.Error("Get single ton GameDefince failed: 'defines' ref is null!");
            return new GameDefines();
        }
    }

    public LevelData level => m_CurrentLevel;

    public ImagineTable Imagine { get => real_table.imagine; set => real_table.imagine = value; }

    LevelCondition Condition => ui_panel.level_condition;

    /// <summary>A move of the player's own, which counts: no booster, and no tutorial around it.</summary>
    bool IsRealMove => real_table.isTutorialShowed && real_table.SpecialAction == SpecialActionType.None;

    // ---- the start of the level

    protected override void OnStarted()
    {
        if (LevelManager.HasLevel)
            Initialize(LevelManager.Data.currentLevel);
        else
            StartRoutine(LevelManager.Data.LoadOfflineLevels(_ => Initialize(LevelManager.Data.currentLevel)));
    }

    public void Initialize(LevelData current)
    {
        m_CurrentLevel = CopyOf(current);

        if (m_CameraResizer != null)
        {
            m_CameraResizer.SetVerticalSize(1.4f, m_CurrentLevel.Size.x);
            m_CameraResizer.UpdateCameraSize();
        }
        modules = m_CurrentLevel.modules.ConvertAll(stored => AttributeManager.Data.GetData(stored.type).module.Init(Transform, stored.DataString));
        ui_panel.Init();
        Condition.Init(modules, m_CurrentLevel.lose_condition);
        Condition.OnWin += BlockControl;
        Condition.OnLose += BlockControl;
        LevelFacts.GoalSubtypes = LevelCondition.GetWinConditionSubtype;
        LevelFacts.PowerupCoefficients = () => GetDefines.powerup_coef;

        Imagine = GetTable();
        real_table.Init(m_CurrentLevel, modules);
        real_table.OnStepTurnStarted += StartStepTurn;
        real_table.OnStepTurnEnded += StartStepTurn;
        real_table.OnResetResult += () => m_DropResult = null;
        real_table.OnTurnStart += TurnStarted;
        real_table.OnTurnEnd += TurnEnded;
        real_table.OnCollapseEnd += CollapseEnded;
        real_table.OnAnimationStarted += Imagine.AddTween;
        real_table.NoPossibleMoves += BlockControl;
        StartRoutine(real_table.StartInitialization(m_CurrentLevel));
    }

    // Choosing a layout writes into the list of layouts.
    static LevelData CopyOf(LevelData level)
    {
        var copy = new LevelData
        {
            Name = level.Name, SerrializedTable = level.SerrializedTable, Tutorials = level.Tutorials, AABTutorials = level.AABTutorials, version = level.version,
        };
        copy.Clone(level);
        copy.TableList = [.. level.TableList];
        return copy;
    }

    public ImagineTable GetTable()
    {
        m_CurrentLevel.GetIndex();
        return new ImagineTable(m_CurrentLevel.TableList[m_CurrentLevel.TargetTableIndex], modules.Select(module => module.BaseImagineModule));
    }

    // ---- turns

    /// <summary>The player swaps, taps or uses a booster.</summary>
    public void TurnStarted(CollapseStarter[] starters)
    {
        if (isTurnBlocked)
            return;
        var isRealMove = IsRealMove;
        if (isRealMove)
        {
            Condition.MoveNext();
            Condition.UpdateTurnLableCount();
        }
        var scenario = Imagine.CreateTurnResult(starters);
        scenario.special_action = real_table.SpecialAction;
        StartRoutine(TurnBlocker());
        turns.Add(scenario);
        if (isRealMove)
            turn++;
        Imagine.SetTurn(turn);
        Imagine.SetCompletePercent(LevelCondition.ConditionsCalculator.CompletePercent);
        if (!real_table.IsAsyncControlEnabled)
        {
            Imagine.ResetFinishers();
            real_table.IsPlaying = true;
        }
        real_table.StartTurn(scenario);
        m_DropResult = scenario.result;
        real_table.SpecialAction = SpecialActionType.None;
    }

    IEnumerator TurnBlocker()
    {
        isTurnBlocked = true;
        yield return Wait.Seconds(TurnPause);
        isTurnBlocked = false;
    }

    void CollapseEnded(CollapseResult collapse)
    {
        m_DropResult = null;
        StartStepTurn();
    }

    /// <summary>Lets the board do what comes next: fall, collapse again, finish the turn.</summary>
    public void StartStepTurn()
    {
        if (m_DropResult != null)
            return;
        var fall = Imagine.StepResult();
        if (fall.moves.Count > 0)
        {
            m_DropResult = fall;
            real_table.PlayFall(fall.moves);
            return;
        }
        if (Imagine.Collapsable())
        {
            var cascade = Imagine.CreateTurnResult([]);
            real_table.StartTurn(cascade);
            return;
        }
        // Whatever is busy calls again when it is done.
        if (Imagine.IsBusyAnywhere())
            return;
        if (Imagine.TurnFinishers.Count > 0 && turns is [{ special_action: SpecialActionType.None }, ..])
            real_table.Collapse(Imagine.TurnEnd(new CollapseResult { collapse_type = CollapseResultType.TurnEnd }));
        else
            real_table.TurnEnds();
    }

    /// <summary>The board is at rest.</summary>
    public void TurnEnded()
    {
        Imagine.EndTurn();
        // A refused swap ends without having been a turn.
        if (turns.Count > 0)
            turns.RemoveAt(0);
        if (!real_table.IsAsyncControlEnabled && !m_GameIsEnded)
            real_table.IsPlaying = false;
        Condition.CheckWin();
    }

    public void BlockControl()
    {
        m_GameIsEnded = true;
        real_table.EndTheGame();
    }

    public void Continue()
    {
        m_GameIsEnded = false;
        real_table.IsPlaying = false;
    }
}
