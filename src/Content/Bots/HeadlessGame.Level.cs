using Content.Levels;
using Game.App;
using GameCore;

namespace Content;

public sealed partial class HeadlessGame
{
    /// <summary>Begins a run that goes straight to a level, and waits until the board takes a move.</summary>
    /// <param name="level">In place of the player's own; the player is put at its number.</param>
    /// <param name="prepare">Runs before the level is set up.</param>
    public ScenePlayer StartLevel(LevelData? level = null, Action<MainController>? prepare = null)
    {
        Launch(BaseSceneController.GAME_SCENE_INDEX);
        var main = WaitFor<MainController>(limit: 120);
        if (level is not null)
            LevelManager.StartAt(level);
        prepare?.Invoke(main);
        return new ScenePlayer(this);
    }
}
