using GameCore;
using static GameCore.BangType;
using static GameCore.PureGemColors;

namespace Content.Levels;

/// <summary>The levels that teach the game, one new thing at a time.</summary>
public static class FirstLevels
{
    static readonly PureGemColors[] four = [Red, Green, Blue, Yellow];
    static readonly PureGemColors[] five = [Red, Green, Blue, Yellow, Orange];

    public static readonly IReadOnlyList<LevelText> All =
    [
        // Three in a row.
        new(1, 9, """
            . . . . . .
            . . . . . .
            . . . . . .
            . . . . . .
            . . . . . .
            """) { Colors = four, Gems = [(Red, 15)] },

        new(2, 8, """
            . . . . . .
            . . . . . .
            . . . . . .
            . . . . . .
            . . . . . .
            . . . . . .
            """) { Colors = four, Gems = [(Blue, 15), (Yellow, 15)] },

        new(3, 18, """
            # . . . . . #
            . . . . . . .
            . . . . . . .
            . . . . . . .
            . . . . . . .
            # . . . . . #
            """) { Colors = five, Gems = [(Green, 20)] },

        // Four make a petard; it goes off when it is moved.
        new(4, 11, """
            . . . . . . .
            . . . . . . .
            . . 1 . 1 . .
            . . . . . . .
            . . 1 . 1 . .
            . . . . . . .
            . . . . . . .
            """) { Colors = four, Powerups = [(Petard, 6)] },

        new(5, 18, """
            . . . . . . .
            . . . . . . .
            . . . . . . .
            . . . . . . .
            . . . . . . .
            . . . . . . .
            . . . . . . .
            """) { Colors = five, Gems = [(Red, 25)], Powerups = [(Petard, 2)] },

        // Five make a bomb, six a rocket, seven a nuke.
        new(6, 13, """
            . . . . . . . .
            . . . . . . . .
            . . . 2 . . . .
            . . . . . . . .
            . . . . 2 . . .
            . . . . . . . .
            . . . . . . . .
            """) { Colors = five, Gems = [(Orange, 25), (Blue, 25)] },

        new(7, 15, """
            . . . # # . . .
            . . . . . . . .
            . . . . . . . .
            . 3 . . . . 3 .
            . . . . . . . .
            . . . . . . . .
            . . . # # . . .
            """) { Colors = five, Gems = [(Yellow, 40)] },

        new(8, 13, """
            # . . . . . . #
            . . . . . . . .
            . . . . . . . .
            . . . . 4 . . .
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            # . . . . . . #
            """) { Colors = five, Gems = [(Green, 35), (Red, 35)] },

        // The rainbow takes the colour that it is moved onto.
        new(9, 20, """
            . . . . . . . .
            . . . . . . . .
            . . . * . . . .
            . . . . . . . .
            . . . . * . . .
            . . . . . . . .
            . . . . . . . .
            """) { Gems = [(Magenta, 22)] },

        new(10, 17, """
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            . . . * * . . .
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            """) { Gems = [(Red, 20), (Blue, 20)] },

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
