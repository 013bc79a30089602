using Content;
using Content.Levels;
using DataManagement;
using Engine;
using Game.Ui;
using GameCore;
using Meta.Hud;
using Rewards;
using static Game.App.BaseSceneController;

namespace Game.Tests.Events;

/// <summary>The whole game, for events that go along with the player from the home into levels and back. Levels end as the test says.</summary>
public abstract class EventPlay : IDisposable
{
    protected HeadlessGame game { get; private set; }

    protected static MainController Main => MainController.instance;
    protected static Repository Profile => DataManager<Repository>.Data;
    protected static int Crystals => DataManager<CurrencyDataManager>.Data.GetCurrencyCount<Currency.Cristal>();
    protected static ExtraTurnPanel Offer => Main.interfaceController.ExtraTurnPanel;

    /// <param name="save">What the player begins with.</param>
    /// <param name="liveOps">Members of "live_ops" that differ.</param>
    /// <param name="failsOnErrors">False where the game is right to log one.</param>
    protected void Start(Action save, string liveOps = "", bool failsOnErrors = true)
    {
        game = new HeadlessGame { Save = save, FailsOnErrors = failsOnErrors };
        Serve(liveOps);
        game.Start();
    }

    /// <summary>For the runs that follow. Nothing else at home asks for the player.</summary>
    protected void Serve(string liveOps) => game.Service = world => world.WithService($$"""
        { "live_ops": { {{liveOps}} "ads_reward": null, "modules_order": { "default_order": ["win_streak", "tower_of_champions"], "scene_specific_order": { "game": ["win_streak", "tower_of_champions"] } } } }
        """);

    protected void EnterLevel()
    {
        game.Tap(game.Until(() => game.World.Find<StartLevelWindow>(), "the start window").PlayButton);
        game.WaitForScene(GAME_SCENE_INDEX);
    }

    protected ScenePlayer WaitForBoard() => new(game);

    protected RewardController Win()
    {
        WaitForBoard();
        Main.WinTheGame();
        game.WaitUntil(() => Main.gameFinished, limit: 120);
        var window = Main.interfaceController.RewardWindow;
        game.WaitUntil(() => window.m_TapInfo.Color.A == 1);
        return window;
    }

    protected void GoHome(RewardController window)
    {
        game.Tap(window.m_CloseButton);
        game.WaitForScene(META_SCENE_INDEX);
    }

    /// <summary>Runs out of moves and declines more. Gives the warnings that came on the way.</summary>
    protected List<string> Lose()
    {
        WaitForBoard();
        Main.LoseTheGame();
        var warnings = new List<string>();
        for (game.Tap(Offer.m_CancelButton); !Main.gameFinished; game.Tap(Offer.m_CancelButton))
        {
            game.Run(0.6f);
            if (Main.gameFinished) break;
            warnings.Add(Offer.m_GameWarning.m_RewardWarningPanel.m_WarningText.Content);
        }
        return warnings;
    }

    /// <summary>Until no window is open and the whole HUD has slid in.</summary>
    protected void WaitForRoom()
    {
        game.WaitUntil(() => game.World.Find<WindowManager>().Empty && game.CanTap($"{HudKeys.PlayButton}/Play"), "the room");
        game.Run(0.5f);
    }

    protected void TapPlay() => game.Tap($"{HudKeys.PlayButton}/Play");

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
