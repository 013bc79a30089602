using static GameCore.LevelDifficulty;

namespace Content.Levels;

partial class HouseLevels
{
    static LevelText[] From181 =>
    [
        // The boxes: statues in four balconies, and one down in the stalls.
        new(181, 19, """
            # . . . . . . . #
            S t . . . . . t S
            S t . . . . . t S
            # . . . . . . . #
            . . . . . . . . .
            Z T . . . . . T Z
            Z T . . Z . . T Z
            # # . . Z . . # #

            S = statue + target; Z = statue + target 2; t = target; T = target 2
            gems: red green blue yellow orange
            goal: statue
            """) { Difficulty = Hard },

        // The interval: milkshakes for forty, straight from the fridge.
        new(182, 25, """
            # . F . . F . #
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            Y Y . . . . Y Y
            Y Y . . . . Y Y
            _ _ _ _ _ _ _ _

            F = faller; _ = faller-catcher; Y = fridge 2
            gems: red green blue yellow magenta 3
            faller: at-once 3 chance 0.3
            goal: faller 4, ice
            """),

        // A chandelier of ice hangs by its chains.
        new(183, 28, """
            . . . . C . . . .
            . . . . c . . . .
            . . c . I . c . .
            . I . i I i . I .
            I i I I i I I i I
            . I . i . i . I .
            . . . . . . . . .
            # . . . . . . . #
            # # . . . . . # #

            c = chain; C = chain 2; i = ice; I = ice 2
            goal: ice
            """),

        // The painted forest: canaries, mushrooms and tulips on a backdrop.
        new(184, 30, """
            . # . # . # . # .
            . . . . . . . . .
            . . . . . . . . .
            D . . . B . . . D
            . . M . . . M . .
            . . . . . . . . .
            B . . Y . Y . . B
            . M . . D . . M .

            B = bushes; D = canary; Y = flowerbed; M = mushroom 2
            gems: red green blue yellow magenta
            canary: at-once 3
            goal: canary 5, garden 6
            """),

        // The revolving stage turns twice, and carries cartons over the statues.
        new(185, 18, """
            # . . . . . . . #  |  . . . . . . . . .
            . . . . . . . . .  |  . > > v . v < < .
            . X . . . . . X .  |  . ^ . v . v . ^ .
            . . . . . . . . .  |  . ^ . v . v . ^ .
            . . . X . X . . .  |  . ^ < < . > > ^ .
            . . . . . . . . .  |  . . . . . . . . .
            Z . Z . Z . Z . Z  |  . . . . . . . . .
            Z T Z T Z T Z T Z  |  . . . . . . . . .

            X = box 3; Z = statue + target 2; T = target 2
            gems: red green blue yellow magenta
            goal: statue
            """),

        // The prompter's box: compasses in a tight corner, and flasks for time.
        new(186, 16, """
            . . . . . . . . .
            . . . . . . . . .
            . e . . . . . e .
            . . . D . D . . .
            . . . . . . . . .
            # . A . . . a . #
            # # . . e . . # #
            # # # . . . # # #

            D = compass down; a = compass left; A = compass right; e = moves 2
            goal: compass, green 25
            """),

        // A grand piano: black keys of stone, white keys of gold.
        new(187, 33, """
            # . . . # # # # #
            . . . . . # # # #
            . . . . . . . . #
            . . . . . . . . .
            . . . . . . . . .
            . n . n . n . n .
            G n G n G n G n G
            G G G G G G G G G

            G = block gold; n = stone 2
            gems: red green blue yellow magenta
            primer: weight 1 chance 0.5
            goal: block
            """),

        // The dress rehearsal: a clock, jars, and a roof coming down.
        new(188, 23, """
            . . . . . . . . .
            D D . D D D . D D
            d d . d d d . d d
            . . . . . . . . .
            . . . . k . . . .
            . . . . . . . . .
            j . j . j . j . j
            j j . j . j . j j
            # j j j j j j j #

            k = clock 22; j = jar; d = tile; D = tile 2
            gems: red green blue yellow magenta
            goal: tile, jar
            """) { Difficulty = Hard },

        // A bouquet: tulips and butterflies above a narrow wrapping.
        new(189, 17, """
            # Y . Y . Y . Y #
            . . . . . . . . .
            . D . . . . . D .
            . . . . D . . . .
            # . f . . . f . #
            # # . . . . . # #
            # # # . f . # # #
            # # # V V V # # #

            f = butterfly; Y = butterfly-catcher; V = butterfly-spawner; D = flowerbed
            gems: red green blue yellow orange
            butterfly: at-once 4 chance 0.6
            goal: garden 12, butterfly 8
            """),

        // The ticket, torn in two: fireworks cross the tear to the other half.
        new(190, 18, """
            . . . . . # # # #
            . f . f . # . . .
            . . . . . # O . O
            . . . . . # . O .
            . . f . . # O . O
            . . . . . # . O .
            . . . . . # O . O
            # # # # # # O O O

            f = fireworks; O = origami 3
            fireworks: weight 1
            gems: red green blue yellow orange
            goal: origami
            """),

        // The stalls: rows of presents with an aisle, and a roller for each row.
        new(191, 20, """
            # . . . . . . . #
            . . . . . . . . .
            . . . . . . . . .
            R p p p . p p p E
            . . . . . . . . .
            R P P P . P P P E
            . . . . . . . . .
            # . . . . . . . #

            p = festival; P = festival 2; E = roller left 12; R = roller right 12
            goal: festival
            """),

        // The scene dock: two carts come in through the reeds.
        new(192, 19, """
            . . # . . . # . .
            . . . . . . . . .
            . . . . . . . . .
            . z . . z . . z .
            . Y Y . . . Y Y .
            . Y Y . z . Y Y .
            . . z . . . z . .
            . . . . . . . . .

            Y = cart 2 big 1; z = cattail 2
            gems: red green blue yellow orange 5
            goal: statue
            """),

        // Make-up: vials before a mirror of bubbles.
        new(193, 24, """
            # # . . . . . # #
            # . a a a a a . #
            # a A . A . A a #
            # . a a a a a . #
            . . . . . . . . .
            . V . V . V . V .
            . . . . V . . . .
            # . . . . . . . #

            a = glass; A = glass 2; V = vial
            gems: red green blue yellow orange
            glass: weight 5
            goal: vial, glass 26
            """),

        // The cat's entrance: pointed ears, and yarn for eyes.
        new(194, 18, """
            . # # # # # # # .
            . . # # # # # . .
            . . . . . . . . .
            . . . . . . . . .
            . . Y . . . Y . .
            . . . . . . . . .
            . . . . h . . . .
            # . . . . . . . #
            # # . . . . . # #

            h = hat; Y = yarn 3
            gems: red green blue yellow orange 5
            goal: ivy, rabbit
            """),

        // Stage fright: jam in the wings, and the lanterns in the thick of it.
        new(195, 26, """
            # . . . . . . . #
            . . . . . . . . .
            u . . . . . . . u
            L u . . . . . u L
            L u . . . . . u L
            u u . . L . . u u
            D u . . L . . u D
            u u u . u . u u u

            L = fireflies 5; u = goo; D = honeycombs
            goal: fireflies
            """) { Difficulty = Hard },

        // The overture: a boom box, ducks and fireworks, all for show.
        new(196, 24, """
            # # . . . . # #
            # . f . . f . #
            . . . . . . . .
            . . . Y Y . . .
            D . . Y Y . . D
            . . . . . . . .
            . f . . . . f .
            # . B . . B . #

            Y = boombox red blue yellow; B = bushes; D = duck; f = fireworks
            gems: red green blue yellow magenta
            duck: petard 10 rainbow 2 total 8 at-once 2
            fireworks: weight 0.5
            goal: red 105, blue 105
            """),

        // The curtain rises: three blankets, one after another, on a golden set.
        new(197, 24, """
            . . . . . . . . .  |  . . . . . . . . .
            . . . . . . . . .  |  . . . . . . . . .
            . . . . . . . . .  |  . . . . . . . . .
            . . . . . . . . .  |  . . . . . . . . .
            A A . . . . . A A  |  . . . . . . . . .
            A A . . . . . A A  |  . G . . . . . G .
            A A D D D D D A A  |  G . H . H . H . G
            # . D D D D D . #  |  . . . G . G . . .

            A = blanket any 20; D = blanket red 10 blue 10; H = block 2 gold; G = block gold
            gems: red green blue yellow magenta
            goal: block
            """),

        // The last scene: two statues meet under an arch of balloons.
        new(198, 22, """
            # # . . . . . # #
            # . . . Y . . . #
            . Y . . . . . Y .
            . . . . . . . . .
            . . T T . T T . .
            . T Z Z . Z Z T .
            . T Z Z . Z Z T .
            . T Z Z . Z Z T .
            # T Z Z . Z Z T #

            Y = balloon 3; Z = statue + target 2; T = target 2
            gems: red green blue yellow orange
            goal: statue, balloon
            """),

        // Applause: cranes fly up from every seat, and cake is served.
        new(199, 28, """
            . . . . . . . . .
            . . . . Y . . . .
            . . . . . . . . .
            O . . . . . . . O
            . O . . . . . O .
            O . O . . . O . O
            # O . O . O . O #
            # # O . O . O # #

            Y = cake red green blue yellow; O = origami 3
            gems: red green blue yellow magenta
            goal: origami, cake
            """),

        // The house is lit: a lantern in every window, and gold in the cellar.
        new(200, 20, """
            # # # . . . # # #
            # # . . . . . # #
            # . . . . . . . #
            . . . . . . . . .
            . L . . L . . L .
            . L . . L . . L .
            . . . . . . . . .
            n L c . c . c L n
            H L H J H J H L H

            H = block 2 gold; J = block 3 gold; c = chain; L = fireflies 6; n = stone 2
            gems: red green blue yellow magenta 2
            goal: fireflies, block
            """) { Difficulty = VeryHard },
    ];
}
