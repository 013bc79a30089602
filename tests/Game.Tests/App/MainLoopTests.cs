using Content;
using Content.Levels;
using GameCore;
using Rewards;
using static Game.App.BaseSceneController;

namespace Game.Tests.App;

/// <summary>The game as it is shipped, from a new player's first start, touched only by pointer.</summary>
public class MainLoopTests
{
    static int Coins => Wallet.GetCurrency<Currency.Gold>().Count;
    static int Level => Profile.GameLevel;

    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_won_level_pays_for_a_piece_and_all_is_still_there_after_a_restart(bool hasService)
    {
        using var game = new HeadlessGame();
        if (!hasService)
            game.Service = null;
        game.Start();
        foreach (var (index, piece) in ((string[])["floor", "wall"]).Index())
        {
            // The guidance leads to the first level's window, and after that level through the first purchase.
            game.FollowAllGuidance();
            var before = Coins;
            if (index > 0)
                game.Tap("interface.play_button/Play");
            Win(game);
            Assert.InRange(Coins - before, 700, 1000);

            var left = Coins - 700;
            game.FollowAllGuidance();
            if (index > 0)
                game.Buy(game.Place(piece), design: index);
            game.SeeItThrough();
            game.Drop();

            game.Start();
            Assert.Equal((index + 2, left, index), (Level, Coins, game.Place(piece).DesignIndex));
            Assert.True(game.Place(piece).GetProduct().ProductIsBought);
        }
    }

    static void Win(HeadlessGame game)
    {
        game.Tap("Body/play");
        while (!new ScenePlayer(game).Play())
        {
            game.Tap(MainController.instance.interfaceController.ExtraTurnPanel.m_CancelButton);
            game.Tap("Body/play");
            game.WaitForScene(-1);
        }
        var rewards = game.WaitFor<RewardController>(limit: 90);
        game.WaitUntil(() => rewards.m_TapInfo.Color.A == 1);
        game.Tap(rewards.m_CloseButton);
        game.WaitForScene(META_SCENE_INDEX);
    }
}
