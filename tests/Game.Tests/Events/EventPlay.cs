using Content;
using Engine;
using Game.Tests.Services;
using GameCore;

namespace Game.Tests.Events;

/// <summary>The whole game, for the win streak and the tower.</summary>
public abstract class EventPlay : IDisposable
{
    /// <summary>What asks for the player at home, in turn.</summary>
    protected const string StreakThenTower = """ "win_streak", "tower_of_champions" """;

    internal static readonly DateTime Weekend = new(2027, 1, 8, 12, 0, 0, DateTimeKind.Utc);

    protected HeadlessGame game { get; private set; }

    protected static MainController Main => MainController.instance;
    protected static int Crystals => Wallet.GetCurrencyCount<Currency.Cristal>();

    /// <param name="save">What the player begins with.</param>
    /// <param name="liveOps">Members of "live_ops" that differ.</param>
    /// <param name="failsOnErrors">False where the game is right to log one, also of settings that our own service would refuse.</param>
    /// <param name="now">A Monday unless something else is said; the win streak is on at the <see cref="Weekend"/>.</param>
    /// <param name="language">Of the device.</param>
    protected void Start(Action save, string liveOps = "", bool failsOnErrors = true, DateTime? now = null, string language = "en")
    {
        game = new HeadlessGame { Save = save, FailsOnErrors = failsOnErrors, Language = language };
        game.Clock.UtcNow = now ?? game.Clock.UtcNow;
        Serve(liveOps, isStrange: !failsOnErrors);
        game.Start();
    }

    /// <summary>For the runs that follow.</summary>
    /// <param name="liveOps">Members of "live_ops" that differ.</param>
    /// <param name="isStrange">Our own service would refuse them.</param>
    /// <param name="order">What may ask for the player at home, in turn.</param>
    protected void Serve(string liveOps, bool isStrange = false, string order = StreakThenTower)
    {
        var settings = $$"""
            { "live_ops": { {{liveOps}} "ads_reward": null, "modules_order": { "default_order": [{{order}}], "scene_specific_order": { "game": [{{order}}] } } } }
            """;
        game.Service = world => _ = isStrange ? world.WithStrangeService(settings) : world.WithService(settings);
    }

    protected void DoubleTap(Component button)
    {
        game.WaitUntil(() => game.CanTap(button.SceneObject));
        game.Run(1.2f);
        var pixel = game.PixelOf(button.SceneObject).Value;
        game.TapAt(pixel);
        game.TapAt(pixel);
    }

    public void Dispose()
    {
        game?.Dispose();
        GC.SuppressFinalize(this);
    }
}
