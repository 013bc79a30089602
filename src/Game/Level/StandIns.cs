using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using DataManagement;
using Engine;
using Game.Delivery;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

// The least that the board needs of parts of the level that are still to be built. Whoever builds one takes its class out of
// here; the board itself needn't change.

/// <summary>The level that the player is at; the first one unless another is set.</summary>
public static class LevelManager
{
    static LevelData current;

    static LevelManager() => World.OnNewWorld(() => current = null);

    public static LevelData CurrentLevel { get => current ??= Load(1); set => current = value; }

    /// <summary>Whether a level was asked for or set.</summary>
    public static bool HasLevel => current is not null;

    /// <summary>Whether there is a level with the player's number.</summary>
    public static bool CanGetNextLevel() =>
        DataManager<Repository>.Data is var profile && profile.LevelCohortCount >= Math.Max(profile.GameLevel, 1);

    /// <summary>Takes a level from its pack.</summary>
    public static LevelData Load(int number) =>
        Bundle.Open(System.IO.Path.Combine(ContentFolder.Path, "levels", "0-100" + BundleFolder.Ending)).Load<LevelData>($"Level {number}")
            ?? throw new ArgumentException($"There is no level {number}");
}

/// <summary>The goals and the moves, as plain text in a corner.</summary>
public sealed class LevelCondition : Component
{
    public event Action OnWin;
    public event Action OnLose;

    public WinConditionView[] win_condition_views = [];
    public Text label;

    int turnsLimit, turnsPassed;

    public static ConditionCalculator ConditionsCalculator { get; private set; }

    static LevelCondition() => World.OnNewWorld(() => ConditionsCalculator = new ConditionCalculator());

    public int Turns => Math.Max(turnsLimit - turnsPassed, 0);

    public void Init(List<Module> modules, LoseCondition lose_cond)
    {
        var goals = modules.Select(module => module.BaseImagineModule).OfType<IWinConditionModule>().SelectMany(module => module.WinConditions);
        ConditionsCalculator = new ConditionCalculator();
        foreach (var (view, goal) in win_condition_views.Zip(goals))
        {
            view.Init(goal);
            ConditionsCalculator.nodes.Add(view);
        }
        foreach (var module in modules)
            module.OnConditionProgress += (key, count) =>
            {
                ConditionsCalculator.Progress(key, count);
                CheckWin();
            };
        (turnsLimit, turnsPassed) = (lose_cond.value, 0);
        UpdateTurnLableCount();
    }

    public void MoveNext()
    {
        if (++turnsPassed >= turnsLimit)
            OnLose?.Invoke();
    }

    public void UpdateTurnLableCount() => label.Content = $"Moves {Turns}";

    public bool CheckWin()
    {
        var won = ConditionsCalculator.nodes.Count > 0 && ConditionsCalculator.AllCompleted;
        if (won)
            OnWin?.Invoke();
        return won;
    }

    public bool CheckLose() => Turns == 0;

    public void ShowEnd(bool isWon) => label.Content = isWon ? "Well done!" : "No moves left";

    public static int[] GetWinConditionSubtype(AttributeType type) =>
        [.. ConditionsCalculator.nodes.Where(node => node.Condition.type == type).Select(node => node.Condition.special)];

    public int ConditionLeft(WinConditionKey key) => ConditionsCalculator.Find(key).Remaining;

    public WinConditionView GetWinConditionView(AttributeType type, int subtype)
    {
        foreach (var view in win_condition_views)
            if (view.Condition.type == type && view.Condition.special == subtype)
                return view;
        return null;
    }

    public WinConditionView[] GetWinConditionViews(AttributeType type) => Array.FindAll(win_condition_views, view => view.Condition.type == type);
}

/// <summary>One goal of the level: what is reached, and what the player has seen of it.</summary>
public sealed class WinConditionView : Component, IWinCondition
{
    public Text count_label;

    /// <summary>Where collected elements fly to.</summary>
    public Transform fly_point;

    WinCondition condition;
    int current_progress;

    /// <summary>What the label says for each count that may be left, made before the play begins.</summary>
    string[] lines = [];

    /// <summary>The scale at which a gem of the board is as large as the goal's picture.</summary>
    public float IconScale => 0.5f;

    public void Init(WinCondition condition)
    {
        this.condition = condition;
        WriteLines();
        Current = 0;
    }

    void WriteLines()
    {
        var kind = condition.type == AttributeType.PureColor ? $"{(PureGemColors)condition.special}" : $"{(BangType)condition.special}";
        lines = [.. Enumerable.Range(0, condition.count + 1).Select(left => $"{kind} {left}")];
    }

    public WinCondition Condition => condition;
    public int condition_special => condition.special;
    public int shown_progress { get; private set; }

    public int Current
    {
        get => current_progress;
        set => labelCount = current_progress = Math.Clamp(value, 0, condition.count);
    }

    public int Remaining => condition.count - current_progress;
    public bool Completed { get => current_progress == condition.count; set { } }

    public void EditCount(int diff)
    {
        condition.count -= diff;
        WriteLines();
        Current = current_progress;
    }

    /// <summary>The progress that the label tells; it may lag behind, but not run ahead.</summary>
    public int labelCount
    {
        get => shown_progress;
        set
        {
            if (value > current_progress)
                return;
            shown_progress = value;
            count_label.Content = lines[condition.count - shown_progress];
        }
    }

    public Tween ScaleTween()
    {
        Transform.LocalScale = new Vector3(1.2f);
        return Transform.ScaleTo(1, 0.4f).Eased(Ease.OutBack);
    }

    public void ShowProgress() { }
}

/// <summary>The panels around the board.</summary>
public sealed class LevelUIPanel : Component
{
    public LevelCondition level_condition;

    /// <summary>Hammer, torpedo, glove.</summary>
    public AbilityButton[] ability_buttons = [new(), new(), new()];

    public static LevelUIPanel Instance { get; private set; }

    static LevelUIPanel() => World.OnNewWorld(() => Instance = null);

    public void Init() => Instance = this;
}

[Stored]
public sealed class AbilityButton
{
    public Image icon;
}

/// <summary>Says whether the panels around the board have come in.</summary>
public sealed class ConditionInterface : Component
{
    public bool Loading => true;
}

public sealed class TutorialManager : Component
{
    public event Action OnTutorialEnds;

    public void Initilize(List<TutorialObjectBase> tutorials) => OnTutorialEnds?.Invoke();

    /// <summary>False when there is none to show.</summary>
    public bool StartNextTutorial() => false;
}

/// <summary>The view of a generator.</summary>
public abstract class GeneratorRealAttribute : RealAttribute
{
    /// <summary>Slides its switch out, or back.</summary>
    public abstract Tween MoveSwitch(bool isReturn);
}

// ---- what the boosters show on the board

public sealed class VacuumCleaner : Component
{
    public float ComebackInterval => 0.5f;

    public Sequence VacuumAttackTween(RealCell target_cell, Image booster_icon) => new Sequence().AppendInterval(0.5f);
}

public sealed class Torpedo : Component
{
    public Sequence TorpedoTween(Vector3 targetPos, Image icon, List<RealCell> waveCells) => new Sequence().AppendInterval(0.5f);
}

public sealed class Rake : Component
{
    public Sequence RakeTween(Vector3 startPos) => new Sequence().AppendInterval(0.5f);
}

public sealed class SwapGlove : Component
{
    [NotStored] public List<RealCell> Cells = [];

    public void AddCellToSelected(RealCell cell) => Cells.Add(cell);

    public Sequence SwapSlotGems(RealCell first, RealCell second, Image icon, SoundController sound) => new Sequence()
        .Append(first.MoveTrans.MoveTo(second.MoveTrans.Position, GameDefines.swap_time))
        .Join(second.MoveTrans.MoveTo(first.MoveTrans.Position, GameDefines.swap_time))
        .AppendCallback(() => first.SwapMovable(second));
}
