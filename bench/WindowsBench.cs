using System.Diagnostics;
using Content;
using Content.Levels;
using Engine;
using Game.App;
using Game.Ui;
using GameCore;
using SkiaSharp;

namespace Bench;

/// <summary>
/// The frame in which a window opens, in a game that has just come home, or into a level: reading its template, copying it, laying it out, making
/// its letters and handing all to the drawing library, which draws nothing. Each window is opened for the first time in this run.
/// </summary>
static class WindowsBench
{
    public static Figure Measure()
    {
        // The tower's windows are seen only by a player who is past the last level.
        static bool IsOfTower(string name) => name.StartsWith("Windows/Tower");
        // These ask the level that they were opened in.
        static bool IsOfLevel(string name) => name is "Windows/Exit" or "Windows/MoreMoves";
        double[] longest =
        [
            LongestAt(30, name => !IsOfTower(name) && !IsOfLevel(name)),
            LongestAt(30, IsOfLevel, BaseSceneController.GAME_SCENE_INDEX),
            LongestAt(LevelManager.Data.GetLevelsCount() + 1, IsOfTower),
        ];
        return new(longest.Max(), "ms");
    }

    static double LongestAt(int level, Func<string, bool> isOpened, int? scene = null)
    {
        using var game = new HeadlessGame { Save = PreparedSave.AtLevel(level) };
        using var nowhere = new SKNoDrawCanvas(1280, 720);
        game.AfterFrame = () => game.World.Draw(nowhere);
        game.Launch(scene);
        GameWorld.Prepare();
        if (scene is null)
            game.Play();
        else
            _ = new ScenePlayer(game);
        game.Run(5);

        var stack = game.World.Find<WindowManager>()!;
        var windows = new List<(string Name, Func<WindowManager.Window?> Make)>();
        foreach (var inScene in game.World.FindAll<WindowManager.Window>(inactiveToo: true))
            windows.Add((inScene.Name, () => inScene));
        foreach (var path in Bundle.Open(Path.Combine(ContentFolder.Path, "objects", "Windows" + BundleFolder.Ending)).Names)
            windows.Add((path, () => FromTemplate(path)));

        WindowManager.Window? FromTemplate(string path)
        {
            var template = game.World.Resources.Load<SceneObject>(path)!;
            return template.Clone(stack.SceneObject).Get<WindowManager.Window>();
        }

        var longest = 0.0;
        WindowManager.Window? window;
        foreach (var (name, make) in windows.Where(window => isOpened(window.Name)))
        {
            window = null;
            var first = TimeOf(() =>
            {
                window = make();
                window?.TryOpenWindow();
            });
            var again = TimeOf(() => window?.TryOpenWindow());
            if (window is null)
                continue;
            Console.WriteLine($"  {name,-36} first {first,6:0.0} ms, again {again,5:0.0} ms");
            longest = Math.Max(longest, first);
        }
        return longest;

        double TimeOf(Action open)
        {
            var start = Stopwatch.GetTimestamp();
            open();
            game.Step();
            var taken = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            game.Run(0.5f);
            while (window is { IsActive: true } && WindowManager.PopWindow())
                game.Run(0.5f);
            return taken;
        }
    }
}
