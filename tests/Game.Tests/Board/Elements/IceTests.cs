/*
 * Checks that ice takes hits in place of the piece it covers, falls with it, and counts for the
 * goal once its last layer is gone. Single hits go through Trial; the last test plays quick turns
 * on seeded boards under a BoardWatch.
 */
using Content.Levels;

namespace Game.Tests.Board;

public class IceTests
{
    /// <summary>
    /// A match and a drag leave the ice as it was; the other hits take one layer and spare the
    /// piece, even a bomb.
    /// </summary>
    [Theory]
    [InlineData("ice 3 + red", Hit.Splash, "Ice 2 + PureColor")]
    [InlineData("ice + red", Hit.Splash, "PureColor")]
    [InlineData("ice + red", Hit.Match, "Ice 1 + PureColor")]
    [InlineData("ice 2 + red", Hit.Blast, "Ice 1 + PureColor")]
    [InlineData("ice + bomb", Hit.Blast, "Bomb")]
    [InlineData("ice 2 + red", Hit.Rainbow, "Ice 1 + PureColor")]
    [InlineData("ice 2 + red", Hit.TwoRainbows, "Ice 1 + PureColor")]
    [InlineData("ice + red", Hit.Hammer, "PureColor")]
    [InlineData("ice + red", Hit.Torpedo, "PureColor")]
    [InlineData("ice + green", Hit.Drag, "Ice 1 + PureColor")]
    public void Ice_takes_every_hit_in_the_place_of_its_piece(string phrase, Hit hit, string left) => Assert.Equal(left, Trial.After(phrase, hit));

    [Fact]
    public void Ice_falls_with_its_gem_and_counts_when_its_last_layer_goes()
    {
        using var trial = new Trial("I / J / b", "I = ice 2 + red; J = ice + green; goal: ice 5");
        // The hammer removes b, so both pieces fall one cell with their ice whole.
        trial.Use(GameCore.SpecialActionType.Hammer, new Point(2, 0));
        Assert.Equal(("Ice 2 + PureColor", 0), (trial[1, 0], Trial.Progress));
        // The torpedo runs through the column and takes a layer from each. Only J loses its last
        // one, so the progress is 1, not 2.
        trial.Use(GameCore.SpecialActionType.Torpedo, new Point(2, 0));
        Assert.Equal(("Ice 1 + PureColor", "PureColor", 1), (trial[1, 0], trial[2, 0], Trial.Progress));
    }

    /// <summary>Ice answers to a splash, so its cells are busy with collapses of their own while their gems could match.</summary>
    [Fact]
    public void Quick_turns_among_ice_end_with_the_screen_showing_what_the_rules_say()
    {
        const string board = """
            . . . . . . . .
            . a . . . . a .
            . . b . 2 b . .
            c . . a a . . c
            . a . . * . a .
            . . b . . b . .
            a . . c c . . a
            . b . . . . b .

            a = ice; b = ice 2; c = ice 3
            gems: red green blue yellow orange
            """;
        using var watch = new BoardWatch();
        for (var seed = 1; seed <= Rounds.Of(5, 250); seed++)
        {
            watch.Enter(new LevelText(10, 1000, board).Build(), seed, $"seed {seed}");
            // All twenty turns asked for must have been played, or the run would prove too little.
            Assert.Equal(20, watch.PlayQuickly(20));
        }
    }
}
