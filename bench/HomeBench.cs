using System.Diagnostics;
using Content;
using Content.Rooms;
using DataManagement;
using Engine;
using SkiaSharp;

namespace Bench;

/// <summary>A frame of the furnished home with its whole HUD, a life on its way and a letter waiting, besides the drawing library's own work.</summary>
static class HomeBench
{
    public static Figure Measure()
    {
        var save = PreparedSave.AtLevel(40, coins: 900) + PreparedSave.InRoom(House.LivingRoom, House.LivingRoom.Pieces.Length - 1) + UseUpLives;
        using var game = new HeadlessGame { Save = save }.Start();
        using var nowhere = new SKNoDrawCanvas(1280, 720);
        game.SeeItThrough();
        game.Run(3);
        Console.WriteLine($"  {game.World.FindAll<Graphic>().Count} graphics; at best {Cost.Of(Frame)}");

        // Most frames only draw what stands; the mean also has those in which a label changes.
        var frames = new double[3600];
        for (var i = 0; i < frames.Length; i++)
        {
            var start = Stopwatch.GetTimestamp();
            Frame();
            frames[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Console.WriteLine($"  the longest frame of a minute: {frames.Max():0.00} ms");
        return new(frames.Average(), "ms");

        void Frame()
        {
            game.Step();
            game.World.Draw(nowhere);
        }
    }

    static void UseUpLives()
    {
        var lives = DataManager<CurrencyDataManager>.Data.GetCurrency<Currency.Live>();
        lives.SetRecoveryNextLiveDate();
        lives.SetCount(0);
        DataManager<CurrencyDataManager>.Save();
    }
}
