using Content;
using Content.Levels;
using Game.App;
using Game.Events;
using Game.Ui;
using GameCore;
using Meta.Hud;
using Rewards;
using static Game.App.BaseSceneController;

namespace Game.Tests.Events;

/// <summary>From the home into a level and back, by pointer. The level ends as the test says.</summary>
static class RoundTrip
{
    const string Play = $"{HudKeys.PlayButton}/Play";

    static MainController Main => MainController.instance;

    extension(HeadlessGame game)
    {
        /// <summary>Until nothing else has the screen and the whole HUD has slid in.</summary>
        public void WaitForHud()
        {
            game.WaitForScene(META_SCENE_INDEX);
            game.WaitUntil(() => game.World.Find<ManagersController>().IsEmpty && game.World.Find<WindowManager>().Empty && game.CanTap(Play), "the HUD");
            game.Run(0.5f);
        }

        public void TapPlay() => game.Tap(Play);

        /// <summary>From the start window, which is open or on its way.</summary>
        public void EnterLevel()
        {
            game.Tap(game.WaitFor<StartLevelWindow>().PlayButton);
            game.WaitForScene(GAME_SCENE_INDEX);
        }

        public ScenePlayer WaitForBoard() => new(game);

        /// <summary>Makes any moves, which cost nothing, until the event has something to lose.</summary>
        public T Collect<T>() where T : Engine.Component, IGameEventCurrencyWarning
        {
            var (player, collector) = (game.WaitForBoard(), game.World.Find<T>());
            while (collector.GetCount() == 0)
            {
                Assert.False(player.IsOver, $"{typeof(T).Name} got nothing in a whole level.");
                Main.ui_panel.level_condition.AddTurns(1, false);
                player.BeginAny();
                player.Settle(20);
            }
            return collector;
        }

        /// <summary>Gives the reward window, with all in it shown.</summary>
        public RewardController Win()
        {
            game.WaitForBoard();
            Main.WinTheGame();
            var window = game.WaitFor<RewardController>(120);
            game.WaitUntil(() => window.m_TapInfo.Color.A == 1);
            game.Run(0.1f);
            return window;
        }

        public void GoHome(RewardController window)
        {
            game.Tap(window.m_CloseButton);
            game.WaitForScene(META_SCENE_INDEX);
        }

        /// <summary>Runs out of moves and declines more. Gives the warnings that came on the way.</summary>
        public List<string> Lose()
        {
            game.WaitForBoard();
            Main.LoseTheGame();
            var decline = Main.interfaceController.ExtraTurnPanel.m_CancelButton;
            var warnings = new List<string>();
            for (game.Tap(decline); !Main.gameFinished; game.Tap(decline))
            {
                game.Run(0.6f);
                if (Main.gameFinished)
                    break;
                warnings.Add(game.World.FindAll<WarningPanel>().Single(panel => panel.Transform.LocalScale.X > 0.5f).m_WarningText.Content);
            }
            return warnings;
        }
    }
}
