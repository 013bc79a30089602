using GameCore;
using static GameCore.BangType;
using static GameCore.PureGemColors;

namespace Content.Levels;

partial class HouseLevels
{
    static readonly PureGemColors[] four = [Red, Green, Blue, Yellow];
    static readonly PureGemColors[] five = [Red, Green, Blue, Yellow, Orange];

    /// <summary>The levels that teach the game, one new thing at a time.</summary>
    static LevelText[] From1 =>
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

        // Two goals, and only so many moves.
        new(2, 12, """
            . . . . . .
            . . . . . .
            . . . . . .
            . . . . . .
            . . . . . .
            . . . . . .

            teach level/moves: show counter
            """) { Colors = four, Gems = [(Blue, 15), (Yellow, 15)] },

        // A fifth colour, and corners that are missing.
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

        // A rainbow takes all gems of a colour.
        new(5, 16, """
            y g r o g y o
            g y o r y o g
            o b y g r b y
            r g y * b g r
            b y b o r y b
            b r g b g b o
            y b o b r b g

            teach level/rainbow: swap d4 e4 b3 f3 a5 c5 g5 a6 d6 f6 b7 d7 f7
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
            teach level/move_bomb: swap e7 f7
            """) { Colors = five, Gems = [(Orange, 28), (Blue, 22)] },

        // Two petards lie ready, and the first booster opens.
        new(7, 24, """
            . . . # # . . .
            . . . . . . . .
            . . . . . . . .
            . 1 . . . . 1 .
            . . . . . . . .
            . . . . . . . .
            . . . # # . . .
            """) { Colors = five, Gems = [(Yellow, 30)] },

        // Six make a rocket.
        new(8, 16, """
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

        // Seven make a nuke, and all six colours come.
        new(10, 22, """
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
    ];
}
