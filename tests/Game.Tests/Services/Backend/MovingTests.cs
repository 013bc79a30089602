using Content;
using DataManagement;
using Engine;
using Game.App;
using Game.Delivery;
using Meta.Hud;
using Service;

namespace Game.Tests.Services;

/// <summary>The whole game, on a second computer.</summary>
public sealed class MovingTests
{
    static void Commit(HeadlessGame game)
    {
        DataBase.CommitChanges();
        game.WaitUntil(() => !DataBase.HasUncommitedChanges());
    }

    [Fact]
    public void With_the_built_in_service_one_moves_by_copying_the_folder_that_the_window_names()
    {
        using var game = new HeadlessGame { Save = PreparedSave.AtLevel(8), Service = world => world.WithService().Web.IsBuiltIn = true }.Start();
        game.Run(2);
        game.World.Find<RestoreProgressWindow>(inactiveToo: true).OpenWindow();
        game.WaitUntil(() => game.Shows(game.Folder));
        Assert.False(game.Shows(UserProfile.RestoreKey));
        var player = UserProfile.PlayerId;
        game.Quit();

        using var moved = new HeadlessGame();
        foreach (var file in Directory.GetFiles(game.Folder, "*", SearchOption.AllDirectories).Where(file => !file.EndsWith("-shm")))
        {
            var copy = new FileInfo(Path.Combine(moved.Folder, Path.GetRelativePath(game.Folder, file)));
            copy.Directory.Create();
            File.Copy(file, copy.FullName);
        }
        moved.Start();
        Assert.Equal((8, player), (Device.Profile.GameLevel, UserProfile.PlayerId));
    }

    [Fact]
    public void The_start_screen_waits_while_the_game_is_open_elsewhere()
    {
        var clock = new SteppedClock();
        using var service = new GameService(Storage.Temporary().Folder, () => clock.UtcNow);
        using var first = new HeadlessGame { Save = PreparedSave.AtLevel(8), Service = world => world.WithService(service) }.Start();
        Commit(first);
        var key = UserProfile.RestoreKey;
        first.Drop();

        using var second = new HeadlessGame { Service = world => world.WithService(service), Save = () => UserProfile.SetRestoreKey(key) }.Launch();
        second.WaitUntil(() => second.Shows(Texts.UiGeneral.Account.ElsewhereRetry.Text));
        clock.UtcNow += TimeSpan.FromMinutes(6);
        second.Tap("Button");
        second.Play();
        Assert.Equal((8, BaseSceneController.META_SCENE_INDEX), (Device.Profile.GameLevel, second.Scene));
    }
}
