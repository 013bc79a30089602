/*
 * Plays random input against one small level per seed and checks that the level comes to an end
 * and that its books balance. The test builds a board from the seed, starts it through the base
 * class, then alternates one random act with a random stretch of game time until the game scene is
 * left. What the player holds afterwards must match either a win paid once or no win at all. Since
 * seed and board fix the random choices, a seed named in a failure can be replayed.
 */
using System.Numerics;
using Content.Board;
using Content.Levels;
using Engine;
using GameCore;
using static Game.App.BaseSceneController;

namespace Game.Tests.Level;

public class WildHandTests(ITestOutputHelper output) : LevelTest
{
    const string Board = """
        . . . . . . .
        . . 2 . . * .
        . . . . . . .
        . i i # . . .
        . . . . . 1 .
        . . . . . . .

        i = ice
        """;

    [Fact]
    public void Whatever_is_clicked_and_whenever_a_level_comes_to_its_end_and_pays_at_most_once()
    {
        var ends = new List<string>();
        var kinds = Kind.All.Where(kind => kind.Level is not null).ToList();
        foreach (var seed in Seed.UpTo(Rounds.Of(4, 300)))
        {
            // Even seeds take a kind's own level and odd ones this board, whose red goal is 4, 10,
            // 16, 22 or 28, so some are hard to reach in the 3 to 9 moves.
            var plain = new LevelText(0, 0, Board) { Gems = [(PureGemColors.Red, 4 + seed % 5 * 6)] };
            var board = seed % 2 == 0 ? kinds[seed / 2 % kinds.Count].OwnLevel() : plain;
            var level = board with { Number = Number, Moves = 3 + seed % 7, Difficulty = (LevelDifficulty)(seed % 3) };
            // Spends all but 0, 100, 200 or 300 crystals: seed 5 gives 5 / 2 % 4 = 2 and leaves
            // 200.
            Start(level, () => Balance<Currency.Cristal>().Spend(Crystals - seed / 2 % 4 * 100, default), (ulong)seed);
            var (main, random) = (Main, new Random(seed));
            for (var end = game.World.Time.RealNow + 600; game.Scene == GAME_SCENE_INDEX; game.Run(random.Next(4) == 0 ? random.NextSingle() : 0))
            {
                if (game.World.Time.RealNow > end)
                    throw game.Fault("the level doesn't end");
                Act(random);
            }

            var isWon = main.levelFinished;
            var now = Holdings.Now;
            // Whole division by 700 turns the coins into a count of payments: 700 to 1399 give 1,
            // and a second payment would give 2.
            Assert.True((now.Level, now.Feed, now.Coins / 700) == (isWon ? (Number + 1, 1, 1) : (Number, 0, 0)), $"seed {seed}: {now}");
            Assert.True(Holdings.Now.Lives == Lives - feeding.Losses.Count && feeding.Losses.Count <= (isWon ? 0 : 1), $"seed {seed}: {Holdings.Now}");
            game.WaitUntil(() => game.Scene != -1 && game.Buttons().Count > 0, "the next scene to take input");
            ends.Add(isWon ? "won" : feeding.Losses.Count > 0 ? "lost" : "left");
        }
        output.WriteLine(string.Join(", ", ends.CountBy(end => end)));
    }

    void Act(Random random)
    {
        Vector2 Anywhere() => game.World.ScreenSize * new Vector2(random.NextSingle(), random.NextSingle());
        switch (random.Next(10))
        {
            case < 2 when game.Buttons() is { Count: > 0 } buttons:
                game.TapAt(game.PixelOf(buttons[random.Next(buttons.Count)].SceneObject).Value);
                break;
            case < 4:
                game.TapAt(Anywhere());
                break;
            case 4:
                game.Drag(Anywhere(), Anywhere());
                break;
            case < 7:
                player.Tap(player.Table.ListedTable[random.Next(player.Table.ListedTable.Count)].coordinates);
                break;
            case 7 when random.Next(10) == 0:
                game.Press(Key.Escape);
                break;
            // A case whose condition fails falls through to a later one: while the table is
            // playing, 8 and 9 only let time pass.
            case > 7 when !player.Table.IsPlaying:
                player.BeginAny();
                break;
            default:
                game.Step(random.Next(2) * 0.2f);
                break;
        }
    }
}
