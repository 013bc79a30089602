using static GameCore.LevelDifficulty;

namespace Content.Levels;

partial class HouseLevels
{
    static LevelText[] From81 =>
    [
        // Milkshakes on a washing line, high above another.
        new(81, 17, """
            . F . F . F . F .
            d d d d d d d d d
            . . . . . . . . .
            . . . . . . . . .
            . D . D . D . D .
            . . . . . . . . .
            x . x . x . x . x
            _ _ _ _ _ _ _ _ _

            x = box; F = faller; _ = faller-catcher; d = rope down; D = rope down 3
            gems: red green blue yellow orange
            faller: at-once 4 chance 0.2
            goal: faller 3
            """) { Difficulty = Hard },

        // Three planters on the sill of an arched window.
        new(82, 26, """
            # # . . . # #
            # . . . . . #
            . . . . . . .
            . . . . . . .
            . . . . . . .
            . . . . . . .
            . Y . Y . Y .

            Y = flowerbed
            gems: red green blue yellow orange
            goal: garden 9
            """),

        // A round bed in the middle of the lawn, with rabbits at the edge.
        new(83, 17, """
            # # . . . . . # #
            # R . . . . . R #
            R . . . . . . . R
            . . . Y . Y . . .
            . . . . . . . . .
            R . . Y . Y . . R
            # R . . . . . R #
            # # . R . R . # #

            Y = flowerbed; R = rabbit
            gems: red green blue yellow magenta
            goal: garden 12, rabbit
            """),

        // Paper cranes nest on a staircase.
        new(84, 16, """
            . . . . # # # # #
            . . . . . # # # #
            . . . . . . # # #
            O . . . . . . # #
            . O . . . . . . #
            . . O . . . . . .
            # . . O . . . . .
            # # O . O . O . .

            O = origami 3
            gems: red green blue yellow magenta
            goal: origami
            """),

        // Jars on the pantry shelf: mind what spills.
        new(85, 23, """
            . . . . . . .
            . . . . . . .
            . j . j . j .
            . . . . . . .
            j . j . j . j
            . j . j . j .
            # . . . . . #

            j = jar
            gems: red green blue yellow magenta
            goal: jar, red 20
            """),

        // Jars rest on ropes over a clean floor of tiles.
        new(86, 25, """
            # . . . . . . . #
            . . . . . . . . .
            . j . j . j . j .
            . d . d . d . d .
            . . . . . . . . .
            t t . t t t . t t
            S S t Z t Z t S S
            # t t Z t Z t t #

            j = jar; d = rope down 2; S = statue + target; Z = statue + target 2; t = target
            goal: statue, jar
            """),

        // An arch of ivy over two planters.
        new(87, 20, """
            # # . . . . . # #
            # . . . . . . . #
            . . . w w w . . .
            . . w W . W w . .
            . w w . . . w w .
            . w . . . . . w .
            . . . Y . Y . . .
            . . . . . . . . .

            Y = flowerbed; w = ivy; W = ivy upper
            gems: red green blue yellow magenta 2
            goal: ivy, garden 6
            """),

        // A cellar with four bays, each with its lantern behind a chain.
        new(88, 17, """
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . c . c . c . c .
            c L c L c L c L c
            # L # L # L # L #

            c = chain; L = fireflies 5
            gems: red green blue yellow magenta 4
            goal: fireflies
            """) { Difficulty = Hard },

        // Two dust sheets, and gold beneath them.
        new(89, 24, """
            . . . . . . . .  |  . . . . . . . .
            . . . . . . . .  |  . . . . . . . .
            . . . . . . . .  |  . . . . . . . .
            . . . . . . . .  |  . . . . . . . .
            A A A . . a a a  |  . . . . . . . .
            A A A . . a a a  |  . G . . . . G .
            A A A . . a a a  |  G . G . . G . G

            a = blanket blue 12; A = blanket red 12; G = block gold
            gems: red green blue yellow orange
            goal: block
            """),

        // The bed is made: under the blanket lie cubes and a bomb.
        new(90, 26, """
            # . . . . . . . #  |  . . . . . . . . .
            . . . . . . . . .  |  . . . . . . . . .
            . . . . . . . . .  |  . . . . . . . . .
            . . . . . . . . .  |  . . . . . . . . .
            # . A A A A A . #  |  . . . q . q . . .
            # . A A A A A . #  |  . . q . 2 . q . .
            # . A A A A A . #  |  . . . Q . Q . . .
            # . A A A A A . #  |  . . Q . Q . Q . .

            A = blanket green 15 yellow 15; q = cube 2; Q = cube 3
            gems: red green blue yellow orange
            goal: cube
            """),

        // A walled garden, open to the sky, with statues along its walls.
        new(91, 19, """
            # . . . . . . . #
            . . . . . . . . .
            . . . . . . . . .
            l Z t . t . t Z L
            l Z t . Z . t Z L
            l t t . Z . t t L
            l Z t . t . t Z L
            l Z t t t t t Z L

            Z = statue + target 2; t = target; L = wall left; l = wall right
            gems: red green blue yellow orange
            goal: statue
            """),

        // Four alarm clocks, with time to spare.
        new(92, 27, """
            # . . . . . #
            . d . . . d .
            . . . . . . .
            . . . . . . .
            . . . . . . .
            . . D . D . .
            # . . . . . #

            d = clock 18; D = clock 22
            gems: red green blue yellow orange
            goal: blue 35
            """),

        // A clock face: the alarms stand at three, six, nine and twelve.
        new(93, 20, """
            # # . . d . . # #
            # . . . . . . . #
            . . . . . . . . .
            . . . . . . . . .
            d . . . # . . . d
            . . . . . . . . .
            . . . . . . . . .
            # . . . . . . . #
            # # . . d . . # #

            d = clock 20
            gems: red green blue yellow magenta
            goal: red 40, green 40
            """),

        // A patchwork quilt of three blankets over a sheet of ice.
        new(94, 19, """
            . . . . . . . . .  |  . . . . . . . . .
            . . . . . . . . .  |  . . . . . . . . .
            . . . . . . . . .  |  . . . . . . . . .
            . . . . . . . . .  |  . . . . . . . . .
            . . . . . . . . .  |  . . . . . . . . .
            A A . D D D . a a  |  . i . . i . . i .
            A A . D D D . a a  |  i . . i . i . . i
            # . . . . . . . #  |  . . . . . . . . .

            D = blanket any 20; a = blanket blue 8; A = blanket red 8; i = ice
            gems: red green blue yellow magenta
            goal: ice
            """),

        // The cuckoo clock: paper in its gable, and alarms that keep coming.
        new(95, 21, """
            # # # . . . # # #
            # # . . . . . # #
            # . . . . . . . #
            . . . . d . . . .
            . O . . . . . O .
            O . O . . . O . O
            # O . O . O . O #
            # . O . O . O . #

            d = clock 16; O = origami 3
            gems: red green blue yellow orange
            clock: weight 0.4 turns 16
            goal: origami
            """) { Difficulty = Hard },

        // Canaries hop along a hedge.
        new(96, 23, """
            # . . # . # . . #
            . . . . . . . . .
            . . . . . . . . .
            . Y . B . B . Y .
            . . . . . . . . .
            . . . . . . . . .
            # B . Y . Y . B #

            B = bushes; Y = canary
            gems: red green blue yellow magenta
            canary: at-once 4
            goal: canary 8
            """),

        // An aviary, with butterflies for company.
        new(97, 20, """
            # # Y . Y . Y # #
            # . . . . . . . #
            . . . . . . . . .
            . D . . B . . D .
            . . . . . . . . .
            . . . f . f . . .
            B . f . . . f . B
            . V . V D V . V .

            B = bushes; f = butterfly; Y = butterfly-catcher; V = butterfly-spawner; D = canary
            gems: red green blue yellow orange
            canary: at-once 3
            butterfly: at-once 4 chance 0.5
            goal: canary 10, butterfly 16
            """),

        // Chests from the attic: most of them hold fireworks of some kind.
        new(98, 30, """
            # . . # # . . #
            . . . . . . . .
            . M . M M . M .
            M . M . . M . M
            . M . M M . M .
            M . M . . M . M
            # . . # # . . #

            M = mystery
            gems: red green blue yellow orange
            mystery: petard 10 glass 3
            goal: orange 45
            """),

        // A treasure island, with chests on the beach and gold from shore to shore.
        new(99, 26, """
            # # . . . . . # #
            # . M . . . M . #
            . . . . . . . . .
            G . . . M . . . G
            H G . . . . . G H
            J H M . G . M H J
            H G . G H G . G H
            # . G H J H G . #
            # # H J J J H # #

            H = block 2 gold; J = block 3 gold; G = block gold; M = mystery
            gems: red green blue yellow magenta
            mystery: petard 5 stone 3 ice 3
            goal: block
            """),

        // The hundredth: a one and two noughts, in ice and gold.
        new(100, 17, """
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            I . H H H . H H H
            I . H . H . H . H
            I . H 2 H . H 2 H
            I . H . H . H . H
            I . G G G . G G G

            H = block 2 gold; G = block gold; I = ice 2
            goal: block, ice
            """) { Difficulty = VeryHard },
    ];
}
