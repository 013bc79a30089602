using Content;
using Content.Rooms;
using DataManagement;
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
        Console.WriteLine($"  within reach: {game.Buttons().Count} buttons");
        Console.WriteLine($"  step: {Cost.Of(() => game.Step())}");
        Console.WriteLine($"  draw: {Cost.Of(() => game.World.Draw(nowhere))}");
        return new(Cost.Of(() =>
        {
            game.Step();
            game.World.Draw(nowhere);
        }).Milliseconds, "ms");
    }

    static void UseUpLives()
    {
        var lives = DataManager<CurrencyDataManager>.Data.GetCurrency<Currency.Live>();
        lives.SetRecoveryNextLiveDate();
        lives.SetCount(0);
        DataManager<CurrencyDataManager>.Save();
    }
}
