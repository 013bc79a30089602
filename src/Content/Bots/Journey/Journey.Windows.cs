using Engine;
using Game.Ui;
using GameCore;
using Meta.Hud;
using static Game.App.BaseSceneController;

namespace Content.Journeys;

// A window is answered with its main button. When that leaves it open, the next thing is tried: so every window ends.
public sealed partial class Journey
{
    const int MostWindowsInARow = 2;

    /// <summary>The rank of a control that neither agrees nor closes.</summary>
    const int Aside = 3;

    /// <summary>How often each control was tapped since the screen was last free of windows.</summary>
    readonly Dictionary<Selectable, int> tries = new(ReferenceEqualityComparer.Instance);

    /// <summary>Those that came by themselves since the player came home.</summary>
    readonly List<string> windowsInARow = [];

    /// <summary>False when there is none.</summary>
    bool AnswerWindow()
    {
        if (Window is not { } window)
            return false;
        if (window is WindowManager.Window { IsChanging: true } or PopupPanel { IsChanging: true } || window.SceneObject.FindAll<Selectable>().Any(control => control.IsTooNew))
            return true;
        // It watches the shows that a click would hurry.
        if (window.SceneObject.Find<ShowBlocker>() != null)
            return true;
        if (Skill is not null && UseHelp(window))
            return true;
        if (Skill is null && TakeBoosterAlong(window))
            return true;
        if (errands == 0 && game.Scene == META_SCENE_INDEX && !windowsInARow.Contains(NameOf(window)))
            windowsInARow.Add(NameOf(window));

        var controls = game.Buttons().FindAll(control => control is not InputField && !Wears(control, Art.Ui.ButtonRed));
        // Counters beside a window lead away from it. But what covers all of a window may be no part of it.
        if (controls.Exists(control => control.SceneObject.IsWithin(window.SceneObject)))
            controls.RemoveAll(control => !control.SceneObject.IsWithin(window.SceneObject));
        else
            controls.RemoveAll(control => Rank(control) == Aside);
        // The tower's window opens by itself after each game, and would lead into the next one.
        if (towerGames >= TowerGames && !LevelManager.Data.IsNextLevelOffered() && game.Scene == META_SCENE_INDEX && Tap(controls.Find(control => control.Name == "Close")))
            return true;
        // Else crystals would win nearly every level.
        if (window is ExtraTurnPanel && OneIn(2) && Tap(controls.Find(control => control.Name == "Close")))
            return true;
        var isCurious = Skill is null && OneIn(4);
        var choice = isCurious && controls.FindAll(control => Rank(control) == Aside && !tries.ContainsKey(control)) is [_, ..] others ? AnyOf(others)
            : controls.MinBy(control => (tries.GetValueOrDefault(control) + (Rank(control) == Aside ? 2 : 0), Rank(control)));
        if (choice is not null)
        {
            tries[choice] = tries.GetValueOrDefault(choice) + 1;
            Tap(choice);
            Wait(0.3f);
        }
        else if (OneIn(20))
        {
            Note("taps beside the window");
            game.TapAt(World.ScreenSize * 0.02f);
        }
        return true;
    }

    /// <summary>Now and then one is chosen for the level, or put back. An empty one leads into its shop.</summary>
    bool TakeBoosterAlong(Component window) =>
        window.SceneObject.Find<StartLevelWindow>() is { } start && OneIn(3) && Tap(AnyOf(Array.FindAll(start.BButtons, booster => booster.active.Active))?.button);

    static int Rank(Selectable control) => Wears(control, Art.Ui.ButtonGreen) ? 0 : control.Name == "Anywhere" ? 1 : control.Name == "Close" ? 2 : Aside;

    static bool Wears(Selectable control, Sprite face) => control.Get<Image>()?.Sprite?.Name == face.Name;

    void LeaveWindows()
    {
        if (windowsInARow.Count > MostWindowsInARow && !HasMonkey)
            Remark($"{windowsInARow.Count} windows in a row after level {LevelsWon}: {string.Join(", ", windowsInARow)}");
        windowsInARow.Clear();
        tries.Clear();
    }
}
