using Content.Story;
using Engine;
using GameCore;

namespace Content.Level;

/// <summary>What a level's tutorial lays over the board and the HUD. Windows open above it.</summary>
static class LevelTutorial
{
    /// <summary>After all that adds to the HUD.</summary>
    public static void AddTo(LevelScene level)
    {
        var canvas = level.AddCanvas("Tutorial", "UI", Stage.HudOrder + 1);
        var (vignette, arrow) = (Guide.MakeVignette(canvas), Guide.MakeArrow(canvas));
        var tutorial = level.Table.TutorialManager = canvas.Add(new TutorialManager
        {
            RealTable = level.Table,
            Vignette = vignette,
            Arrow = arrow,
            MessageBox = Guide.MakeBox(canvas, vignette, arrow),
            ToLock = [.. level.Hud.SceneObject.FindAll<Canvas>(inactiveToo: true)],
            Abilities = level.Panels.ability_buttons,
        });
        // Above the booster that is lifted out of the darkness.
        tutorial.Arrow.SceneObject.Add(new Canvas { HasOwnOrder = true, Layer = "UI", Order = Stage.HudOrder + 3, CatchesPointer = false });
    }

    public static string PathOf(string hudKey, string below = "") => $"Hud/{hudKey}/{hudKey}/{below}".TrimEnd('/');
}
