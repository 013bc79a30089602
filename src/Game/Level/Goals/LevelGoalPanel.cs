using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;
using Game.Delivery;
using GameCore.Modules;
using OvellPlugins.ContentManagement;

namespace GameCore;

/// <summary>The place of one goal in a window.</summary>
public struct LevelGoalView
{
    public SceneObject targetPlace;
    public Image icon;
    public Text label;
}

public sealed class DifficultyTemplatesDictionary : Dictionary<LevelDifficulty, AddressableContentLoader>;

/// <summary>The base of windows that show the number and the goals of a level that isn't being played.</summary>
public abstract class LevelGoalPanel : Component
{
    public sealed class DifficultyDictionary : Dictionary<LevelDifficulty, LocalizedString>;

    public LevelGoalView[] levelsGoalView = [];
    public string titleText = "Уровень";
    public Color DiffColor;
    public LocalizedString m_LevelString = Texts.UiLevel.Panel.Level;
    public LocalizedString m_VacationString = Texts.UiLevel.Panel.Floor;

    protected WinCondition[] currentWinCondition;

    public abstract void SetTitleText(string text);

    public LevelDifficulty GetDifficulty() => LevelManager.HasLevel ? DifficultyOf(LevelManager.Data.currentLevel) : LevelDifficulty.Replay;

    /// <summary>As what a level is played now: one that is no step on the player's way pays nothing.</summary>
    internal static LevelDifficulty DifficultyOf(LevelData level) =>
        LevelManager.Data.IsNextLevelOffered() ? level.Difficulty : LevelDifficulty.Replay;

    internal static string TitleOf(LevelDifficulty difficulty, LocalizedString level, LocalizedString floor) =>
        difficulty == LevelDifficulty.Replay ? $"{floor} {TowerFloor.Number}" : $"{level} {LevelManager.LevelId}";

    internal static Sprite IconOf(WinCondition goal) => AttributeManager.Data.GetData(goal.type).GetWinConditionSprite(goal.special);

    public virtual void InitDifficulty() => titleText = TitleOf(GetDifficulty(), m_LevelString, m_VacationString);

    public virtual void InitTargetPanel()
    {
        SetTitleText(titleText);
        getConditions(ShowGoals);
    }

    /// <param name="onComplete">Gets null while there is no level.</param>
    public void getConditions(Action<WinCondition[]> onComplete)
    {
        if (currentWinCondition is null && LevelManager.HasLevel)
            currentWinCondition = [.. LevelManager.Data.currentLevel.modules.Select(RuleModules.Read).SelectMany(LevelCondition.GoalsOf)];
        onComplete?.Invoke(currentWinCondition);
    }

    public void ClearWinCondition() => currentWinCondition = null;

    void ShowGoals(WinCondition[] goals)
    {
        if (goals is null)
            return;
        foreach (var (i, view) in levelsGoalView.Index())
            view.targetPlace.Active = i < goals.Length;
        foreach (var (view, goal) in levelsGoalView.Zip(goals))
        {
            view.icon.Sprite = IconOf(goal);
            view.label.Content = goal.count.ToString(CultureInfo.InvariantCulture);
        }
    }
}
