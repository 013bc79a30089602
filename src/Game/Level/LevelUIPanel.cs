using System;
using System.Linq;
using DataManagement;
using Engine;

namespace GameCore;

/// <summary>The panels around the board: goals and moves, boosters, and the coins of a won level.</summary>
public sealed class LevelUIPanel : Component
{
    /// <summary>Those who have played this version keep the levels at which boosters opened then.</summary>
    public const string VersionOfOldUnlocks = "2.7.2";

    public CanvasGroup goldPanel;
    public Text m_GoldText;

    /// <summary>Hammer, torpedo, glove.</summary>
    public AbilityButton[] ability_buttons = [];

    public LevelCondition level_condition;
    public Image m_GoldIcon;

    static LevelUIPanel() => World.OnNewWorld(() => Instance = null);

    public static LevelUIPanel Instance { get; private set; }

    public string goldText { get => m_GoldText.Content; set => m_GoldText.Content = value; }

    public Image CurrencyIcon => m_GoldIcon;

    public AbilityButton HammerAbility => ability_buttons[0];

    public void Init()
    {
        Instance = this;
        foreach (var button in ability_buttons)
            button.SetBoosterActive(GetBoosterStatus((int)button.type));
    }

    /// <summary>Whether the player may use the booster yet.</summary>
    public bool GetBoosterStatus(int id) =>
        Profile.Boosters.GetBooster(id) is { TutorialIsShown: true } or { UseTutorialIsShown: true } || LevelManager.LevelId >= UnlockLevelOf(id);

    public static int UnlockLevelOf(int id) =>
        (Profile.RegisteredVersions.Contains(VersionOfOldUnlocks) ? Repository.boosterOldUnlockLevel : Repository.boosterUnlockLevel)[id];

    public bool TryGetSelectedAbility(out AbilityButton button) => (button = Array.Find(ability_buttons, static one => one.Selected)) != null;

    /// <summary>The booster in the player's hand strikes, if there is one, and is paid for.</summary>
    public void UpdateAbilityStatus()
    {
        if (!TryGetSelectedAbility(out var button))
            return;
        DataBase.SaveTogether(() =>
        {
            var attempt = Profile.AnaliticsConteiner.GetCurrentTrying;
            attempt.SetBoosterUsed((int)button.type);
            Profile.AnaliticsConteiner.MergeLevelAnalitics(attempt);
            Profile.Boosters.SetUseTutorialShown((int)button.type);
            button.Count--;
        });
    }

    public void ShowSelectedAbility(SpecialActionType inHand)
    {
        // The one that is put away takes its darkness along, so it goes first.
        foreach (var button in ability_buttons.OrderBy(button => button.type == inHand))
            button.Selected = button.type == inHand;
    }
}
