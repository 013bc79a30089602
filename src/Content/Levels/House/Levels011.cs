using static GameCore.LevelDifficulty;

namespace Content.Levels;

partial class HouseLevels
{
    static LevelText[] From11 =>
    [
        // Bubbles in a glass: they pop beside any match, and more keep coming.
        new(11, 22, """
            . . . . . . .
            . . . . . . .
            . . . . . . .
            . a . a . a .
            # . a . a . #
            # a . a . a #
            # # a . a # #

            a = glass
            gems: red green blue yellow orange
            glass: weight 9
            goal: glass 24
            """),

        // Four pillars in a hall: gems slide round them.
        new(12, 29, """
            . . . . . . . .
            . . . . . . . .
            . . # . . # . .
            . . . . . . . .
            . . . . . . . .
            . . # . . # . .
            . . . . . . . .
            . . . . . . . .

            gems: red green blue yellow orange
            goal: orange 40, blue 40
            """),

        // A heart with gold in its tip.
        new(13, 17, """
            # . . # # # . . #
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            # . . . G . . . #
            # # . G G G . # #
            # # # G H G # # #

            H = block 2 gold; G = block gold
            gems: red green blue yellow magenta
            goal: block, red 25
            """),

        // A chain across the room holds up everything above it.
        new(14, 26, """
            . . . . . . .
            . . . . . . .
            . . . . . . .
            c . c c c . c
            . c . . . c .
            . . . . . . .
            . . . . . . .

            c = chain
            gems: red green blue yellow orange
            goal: green 32
            """),

        // Two towers of crates, with a petard walled into each.
        new(15, 24, """
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . G . . . . . G .
            G k G . . . G k G
            G p G . . . G p G
            G G G . . . G G G
            H H H . . . H H H

            k = block; H = block 2 gold; G = block gold; p = block petard
            gems: red green blue yellow orange
            goal: block
            """),

        // An hourglass: the bubbles must squeeze through its waist.
        new(16, 19, """
            . . . . . . . . .
            . . . . . . . . .
            # . a . a . a . #
            # # . a . a . # #
            # # # . . . # # #
            # # . . . . . # #
            # . a . a . a . #
            . a . a . a . a .

            a = glass
            gems: red green blue yellow orange
            glass: weight 3
            goal: glass 18
            """),

        // Milkshakes, and a row of trays to bring them down to. Petards help with the last step.
        new(17, 24, """
            # . F . . F . #
            . F . . . . F .
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            _ _ P _ _ P _ _

            F = faller; _ = faller-catcher; P = faller-catcher + petard
            gems: red green blue yellow orange 4
            faller: at-once 4 chance 0.5
            goal: faller 4
            """),

        // A necklace of chains, with gold hanging below it.
        new(18, 20, """
            . . . . . . . . .
            . . . . . . . . .
            c . . . . . . . c
            . c . . . . . c .
            . . c . . . c . .
            G . . c c c . . G
            G G . . . . . G G
            G G G . G . G G G

            G = block gold; c = chain
            gems: red green blue yellow magenta
            goal: block
            """),

        // A diamond with a rainbow at its heart: save it for the right colour.
        new(19, 26, """
            # # # . . . # # #
            # # . . . . . # #
            # . . . . . . . #
            . . . . * . . . .
            . . . . . . . . .
            # . . . . . . . #
            # # . . . . . # #
            # # # . . . # # #

            goal: red 26, green 26
            """),

        // A stepped pyramid of gold, thicker towards its foot.
        new(20, 21, """
            # . . . . . . . #
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . G . . . .
            . . . G H G . . .
            . . G H H H G . .
            . G H H H H H G .
            G H H H H H H H G

            H = block 2 gold; G = block gold
            gems: red green blue yellow magenta
            goal: block
            """) { Difficulty = Hard },
    ];
}
