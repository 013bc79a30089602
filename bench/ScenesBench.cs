using System.Diagnostics;
using Content;
using Engine;
using Game.App;
using SkiaSharp;
using static Game.App.BaseSceneController;

namespace Bench;

/// <summary>The longest frame on the way from the home into a level and back, at the pace of a display, besides the drawing library's own work.</summary>
static class ScenesBench
{
    const int Rounds = 7;

    public static Figure Measure()
    {
        using var game = new HeadlessGame { Save = PreparedSave.AtLevel(10) }.Start();
        using var nowhere = new SKNoDrawCanvas(1280, 720);
        game.World.WorksAtOnce = false;
        Assets.Prepare("ui", "effects", "table", "board", "sounds").Wait();
        Longest(() => { });

        var rounds = new List<double>();
        for (var round = 0; round <= Rounds; round++)
        {
            var there = Longest(() => game.World.Find<MetaSceneController>()!.StartTheGame(GAME_SCENE_INDEX, null));
            var back = Longest(() => Current.LoadAsync(META_SCENE_INDEX));
            Console.WriteLine($"  into the level {there:0.0} ms, home {back:0.0} ms{(round == 0 ? " (with the compiling that a published game has behind it)" : "")}");
            if (round > 0)
                rounds.Add(Math.Max(there, back));
        }
        return new(rounds.Order().ElementAt(Rounds / 2), "ms");

        double Longest(Action leave)
        {
            var longest = 0.0;
            game.World.Post(leave);
            for (var settled = 0; settled < 30; settled = IsChangingScene ? 0 : settled + 1)
            {
                var start = Stopwatch.GetTimestamp();
                game.Step();
                // Without a graphics card the processor would draw them, pixel by pixel.
                game.World.Camera.Get<CameraEffect>()?.Enabled = false;
                game.World.Draw(nowhere);
                var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                longest = Math.Max(longest, time);
                Thread.Sleep((int)Math.Max(1000 * HeadlessGame.Frame - time, 0));
            }
            return longest;
        }
    }
}
