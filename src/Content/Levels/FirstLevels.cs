/*
 * Holds twenty levels as text pictures, each with its number, its moves and what has to be
 * collected. An entry is a LevelText, whose Build turns it into the LevelData that a game is
 * played from. The goals stand in the initializer, as Gems or Powerups, or in a goal line below
 * the picture, as in level 9. The colour arrays come first because the list reads them while it is
 * being built. The teach lines name cells of the picture above them, so picture and steps have to
 * be changed together.
 */
using GameCore;
using static GameCore.BangType;
using static GameCore.PureGemColors;

namespace Content.Levels;

/// <summary>The levels that teach the game, one new thing at a time.</summary>
public static class FirstLevels
{
    /// <summary>
    /// Has to stay above All, as does the array below: static fields are initialized in the order
    /// of the text, and All reads both while it is built, so from further down it would hand null
    /// to the levels. Levels 1, 2 and 4 are given this same array object, and readonly guards only
    /// the field, not the elements. A level that uses it can ask only for these four colours as
    /// gems; level 2, for one, wants blue and yellow.
    /// </summary>
    static readonly PureGemColors[] four = [Red, Green, Blue, Yellow];
    /// <summary>
    /// Adds orange to the four, for levels such as 6 and 11 that ask for orange gems. Levels 10,
    /// 12, 13, 16, 17 and 20 name no colours at all and leave the choice to the default of
    /// LevelText. Level 13 shows why that matters: it asks for magenta, which is in neither array,
    /// so giving it this one would leave out a colour that its goal needs.
    /// </summary>
    static readonly PureGemColors[] five = [Red, Green, Blue, Yellow, Orange];

    /// <summary>
    /// Level n stands at index n - 1, so the numbers must stay without gaps and in order. Cells are
    /// named by column letter from the left and row number from the top. A swap step names the two
    /// cells to exchange, then the others that take part. In level 4, d6 is green and d7 yellow;
    /// exchanging them puts green into d7, between b7, c7 and e7, and makes four in a row. In level
    /// 8 the red from e4 lands in e5, joining c5 to f5 with e6 and e7: four across and two below
    /// make the six for a rocket.
    /// </summary>
    public static readonly IReadOnlyList<LevelText> All =
    [
        // Three in a row. What falls in after the first swap is fixed, so that the second one is still there.
        new(1, 14, """
            b y g b y g  |  . R Y R . .
            g r r y r b  |  . . . . . .
            y b y g b y  |  . . . . . .
            b g r y b g  |  . . . . . .
            r y b r y b  |  . . . . . .

            R = spawner red; Y = spawner yellow
            teach level/swap: swap e2 d2 b2-c2
            teach level/column: swap f5 e5 e3-e4
            teach level/goals: show goals
            """) { Colors = four, Gems = [(Red, 15)] },

        new(2, 12, """
            . . . . . .
            . . . . . .
            . . . . . .
            . . . . . .
            . . . . . .
            . . . . . .

            teach level/moves: show moves
            """) { Colors = four, Gems = [(Blue, 15), (Yellow, 15)] },

        new(3, 25, """
            # . . . . . #
            . . . . . . .
            . . . . . . .
            . . . . . . .
            . . . . . . .
            # . . . . . #
            """) { Colors = five, Gems = [(Green, 20)] },

        // Four make a petard. In the lowest row nothing can carry it off before the next step.
        new(4, 17, """
            . . . . . . .
            . . . . . . .
            . . . . . . .
            . . . . . . .
            . . . . . . .
            . . . g . . .
            . g g y g b .

            teach level/four: swap d6 d7 b7-e7
            teach level/blast: blast d7 c7-e7 d6
            teach level/meter: show meter
            """) { Colors = four, Powerups = [(Petard, 5)] },

        new(5, 16, """
            . . . . . . .
            . . . . . . .
            . b . . . b .
            . . . * b . .
            . . b . . . .
            . . . . . b .
            b . . . . . .

            teach level/rainbow: swap d4 e4 b3 f3 c5 f6 a7
            """) { Colors = five, Gems = [(Blue, 28)] },

        // Five make a bomb, six a rocket, seven a nuke.
        new(6, 14, """
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            . . . . o . . .
            . . o o g o o .

            teach level/five: swap e6 e7 c7-g7
            teach level/move_bomb: swap e7 e6
            """) { Colors = five, Gems = [(Orange, 28), (Blue, 22)] },

        new(7, 21, """
            . . . # # . . .
            . . . . . . . .
            . . . . . . . .
            . 1 . . . . 1 .
            . . . . . . . .
            . . . . . . . .
            . . . # # . . .
            """) { Colors = five, Gems = [(Yellow, 30)] },

        new(8, 15, """
            # . . . . . . #
            . . . . . . . .
            . . . . . . . .
            . . . . r . . .
            . . r r b r g .
            . . . . r . . .
            . . . . r . . .
            # . . . . . . #

            teach level/six: swap e4 e5 c5-f5 e6-e7
            """) { Colors = five, Gems = [(Green, 30), (Red, 35)] },

        // The first blockers.
        new(9, 21, """
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            B . . B B . . B
            B B B B B B B B

            B = block gold
            goal: block
            """) { Colors = five },

        new(10, 20, """
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . b . . . .
            . . b b y b b . .
            . . . . b . . . .
            . . . . b . . . .
            . . . . . . . . .

            teach level/seven: swap e4 e5 c5-g5 e6-e7
            """) { Gems = [(Red, 25), (Blue, 32)] },

        // Holes: what is above slides round them.
        new(11, 25, """
            . . . . . . . .
            . . . . . . . .
            . . # . . # . .
            . . . . . . . .
            . . . . . . . .
            . . # . . # . .
            . . . . . . . .
            . . . . . . . .
            """) { Colors = five, Gems = [(Orange, 35)] },

        new(12, 28, """
            # # . . . . . # #
            # . . . . . . . #
            . . . . . . . . .
            . . . . # . . . .
            . . . . . . . . .
            # . . . . . . . #
            # # . . . . . # #
            """) { Gems = [(Green, 25)] },

        new(13, 28, """
            . . . # . # . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            # . . . . . . . #
            # # . . . . . # #
            # # # . . . # # #
            """) { Gems = [(Red, 22), (Magenta, 22)] },

        new(14, 27, """
            . . . . # . . . .
            . . . . # . . . .
            . . . . # . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . # . . . .
            . . . . # . . . .
            . . . . # . . . .
            """) { Colors = five, Gems = [(Blue, 40)], Powerups = [(Petard, 3)] },

        new(15, 23, """
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . # . . . .
            . . . # # # . . .
            . . . . # . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            """) { Colors = five, Gems = [(Yellow, 40), (Orange, 40)] },

        // All of it together.
        new(16, 26, """
            # . . . . . . . #
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            # . . . . . . . #
            """) { Gems = [(Blue, 30)], Powerups = [(Petard, 3)] },

        new(17, 25, """
            . . # . . . # . .
            . . . . . . . . .
            . . . . . . . . .
            # . . . * . . . #
            . . . . . . . . .
            . . . . . . . . .
            . . # . . . # . .
            """) { Gems = [(Red, 26), (Green, 26)] },

        new(18, 27, """
            . . . . . . . . .
            . # . # . # . # .
            . . . . . . . . .
            . . . . . . . . .
            . # . # . # . # .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            """) { Colors = five, Gems = [(Orange, 40), (Yellow, 40)] },

        new(19, 22, """
            # # # . . . # # #
            # # . . . . . # #
            # . . . . . . . #
            . . . . . . . . .
            . . . . . . . . .
            # . . . . . . . #
            # # . . . . . # #
            # # # . . . # # #
            """) { Colors = five, Gems = [(Green, 45)], Powerups = [(Bomb, 3)], Difficulty = LevelDifficulty.Hard },

        new(20, 30, """
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            """) { Gems = [(Red, 40), (Blue, 40)], Powerups = [(Petard, 4)], Difficulty = LevelDifficulty.Hard },
    ];
}
