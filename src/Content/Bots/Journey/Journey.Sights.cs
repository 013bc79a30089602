using Engine;
using Game.App;
using Game.Delivery;
using Game.Events;
using Game.Ui;
using GameCore;
using Meta.Hud;
using Meta.Rooms;
using Meta.Story;
using static Game.App.BaseSceneController;
using static Game.Data.PlayerData;

namespace Content.Journeys;

// What the player sees, and what is worth a picture or a remark.
public sealed partial class Journey
{
    /// <summary>Seconds for which the player looks at something new; a dialog has to write its words first.</summary>
    const float FirstLook = 2, FirstPhrase = 3.5f;

    const string BetweenScenes = "between scenes";

    readonly HashSet<string> seen = [], remarks = [];

    /// <summary>The folder for a picture of every scene, window and step of a tutorial.</summary>
    public string? Pictures { get; init; }

    /// <summary>The panel with controls in the middle of the screen, or else the window on top.</summary>
    Component? Window
    {
        get
        {
            for (var part = World.Interaction.HitsAt(World.ScreenSize / 2).FirstOrDefault(); part is not null; part = part.Parent)
                if (part.Get<PopupPanel>() is { IsActive: true } panel && part.Find<Selectable>() is not null)
                    return panel;
            return World.Find<WindowManager>()?.PeekWindow();
        }
    }

    /// <summary>A name for what is on the screen.</summary>
    string Sight()
    {
        if (game.Scene < 0)
            return World.Find<StartScreenView>() is { } porch && game.CanTap(porch._playButton.SceneObject) ? "start screen" : BetweenScenes;
        var place = game.Scene switch
        {
            META_SCENE_INDEX => $"{Progress.GetCurrentRoomType()} room {Progress.GetCurrentRoomIndex(Progress.GetCurrentRoomType()) + 1} at {PiecesIn(Progress.GetCurrentRoomType())} pieces",
            GAME_SCENE_INDEX => TowerFloor.IsPlayed ? $"floor {TowerFloor.Number}" : $"level {LevelsWon + (World.Find<MainController>() is { gameFinished: true, levelFinished: true } ? 0 : 1)}",
            ROOM_SELECTION_SCENE_INDEX => hasTriedTab ? $"{wantedKind} rooms" : "rooms",
            _ => World.ActiveScene.Name,
        };
        return World.Find<TutorialMessageBox>() is { CanvasGroup.Alpha: > 0 } box ? $"hint {WordsOf(box, 40)}"
            : World.Find<DialogView>() != null ? $"dialog in {place}"
            : Window is { } window ? NameOf(window)
            : World.Find<WinStreakGameView>() != null ? "win streak's bonus"
            : World.Find<FurnitureInfoPad>() != null ? "pad"
            : game.Scene == META_SCENE_INDEX && game.CanTap(ApplyDesign) ? "designs"
            : game.Scene == META_SCENE_INDEX && !game.CanTap(World.Find<StartLevelController>()?.OpenButton.SceneObject!) ? "home without its buttons"
            : place;
    }

    string Said() => World.Find<DialogView>() is { } dialog ? WordsOf(dialog, int.MaxValue) : "";

    /// <summary>Many windows are of one class, and differ by their first words.</summary>
    static string NameOf(Component window) => $"{window.GetType().Name} {window.SceneObject.Find<Translator>(inactiveToo: true)?.m_String.Key}".TrimEnd();

    /// <summary>Tells the pages and states of a window apart, by the texts and controls that it has.</summary>
    string Page() => Window?.SceneObject is not { } window ? ""
        : string.Join(' ', window.FindAll<Translator>().Select(text => text.m_String?.Key).Concat(window.FindAll<Selectable>().Select(control => control.Name)).Distinct());

    static string WordsOf(Component part, int most) =>
        string.Concat(part.SceneObject.FindAll<Text>().SelectMany(text => text.Content).Where(sign => char.IsLetter(sign) || sign == ' ').Take(most));

    /// <summary>Takes a moment for what is new. False when it isn't.</summary>
    bool LookAt(string sight)
    {
        if (sight == BetweenScenes || seen.Contains(sight + Page()))
            return false;
        Wait(Said() == "" ? FirstLook : FirstPhrase);
        if (Sight() != sight)
            return true;
        // It was on its way to a page that is known.
        if (!seen.Add(sight + Page()))
            return false;
        if (Pictures is not null)
            game.SavePicture(Path.Combine(Pictures, $"{seen.Count:000} {sight.Replace('/', ' ')}.png"));
        foreach (var label in World.FindAll<Text>().Where(label => label.Content != ""))
            if (LayoutCheck.FaultIn(label) is { } fault)
                Remark($"{label.SceneObject.Parent?.Name}/{label.Name}: {fault}");
        return true;
    }

    /// <summary>A level stands before a picture of the room, for which that one frame has to be drawn.</summary>
    void DrawBackdrop()
    {
        if (Pictures is not null && World.Find<Screenshooter>() is { m_TargetCamera.Enabled: true })
            Picture.Of(World, (int)World.ScreenSize.X, (int)World.ScreenSize.Y).Dispose();
    }

    void Remark(string words)
    {
        if (remarks.Add(words))
            Tell($"remark: {words}");
    }
}
