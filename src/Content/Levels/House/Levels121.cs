using static GameCore.LevelDifficulty;

namespace Content.Levels;

partial class HouseLevels
{
    static LevelText[] From121 =>
    [
        // Ducks bring presents to whoever catches them.
        new(121, 26, """
            # . . . . . #
            . . . . . . .
            . . . . . . .
            . D . B . D .
            . . . . . . .
            . . . . . . .
            B . D . D . B

            B = bushes; D = duck
            gems: red green blue yellow magenta
            duck: petard 10 rainbow 1 total 8 at-once 2
            goal: blue 45, yellow 45
            """),

        // A duck pond in the reeds, with lanterns on its shore.
        new(122, 26, """
            # # . . . . . # #
            # . . . . . . . #
            . . . . . . . . .
            L . . . D . . . L
            L . . . . . . . L
            z z . . . . . z z
            L z B . . . B z L
            L z z . L . z z L
            # z z z L z z z #

            B = bushes; z = cattail 2; D = duck; L = fireflies 5
            gems: red green blue yellow magenta
            duck: petard 10 total 3 at-once 1
            goal: fireflies
            """),

        // Mushrooms hold up a roof.
        new(123, 20, """
            . . . . . . . . .
            . D d D d D d D .
            . M . M . M . M .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . M . M . M . .
            # . . . . . . . #

            M = mushroom 3; d = tile; D = tile 2
            gems: red green blue yellow magenta
            goal: tile, green 35
            """),

        // A keyhole: presents in its round, and more under the blanket in its slot.
        new(124, 30, """
            # # . . . . . # #  |  . . . . . . . . .
            # . . . . . . . #  |  . . . . . . . . .
            . . p . . . p . .  |  . . . . . . . . .
            . . . . p . . . .  |  . . . . . . . . .
            # . . . . . . . #  |  . . . . . . . . .
            # # . . . . . # #  |  . . . . . . . . .
            # . A A A A A . #  |  . . . 2 . 2 . . .
            # . A A A A A . #  |  . . p . p . p . .

            A = blanket any 30; p = festival 2
            gems: red green blue yellow orange
            goal: festival
            """),

        // The clock tower: alarms come down on a floor of jam, with gold beneath.
        new(125, 16, """
            # # . . . . . # #
            # # . . d . . # #
            # . . . . . . . #
            # . . . . . . . #
            . . . . . . . . .
            c . . . . . . . c
            u u u u u u u u u
            H u H u H u H u H
            G G G G G G G G G

            H = block 2 gold; G = block gold; c = chain; d = clock 14; u = goo
            gems: red green blue yellow magenta 5
            clock: weight 0.3 turns 14
            goal: block
            """) { Difficulty = VeryHard },

        // A fridge that throws ice whenever it is opened.
        new(126, 25, """
            # . . . . . . #
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            . Y Y . . Y Y .
            . Y Y . . Y Y .

            Y = fridge 3
            gems: red green blue yellow orange
            goal: ice
            """),

        // The cold store: milkshakes pass between two fridges, over a patch of ice.
        new(127, 27, """
            . . F . . . F . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            Y Y . . . . . Y Y
            Y Y . . . . . Y Y
            . . . i i i . . .
            _ _ _ _ _ _ _ _ _

            F = faller; _ = faller-catcher; Y = fridge 2; i = ice
            gems: red green blue yellow orange
            faller: at-once 2 chance 0.25
            goal: ice, faller 3
            """),

        // Ducks on a frozen lake.
        new(128, 23, """
            # # . . . . . # #
            # . . . . . . . #
            . . . . . . . . .
            . I . i . i . I .
            I . I D i D I . I
            I I . I I I . I I
            I I I B I B I I I
            # I I I I I I I #

            B = bushes; D = duck; i = ice; I = ice 2
            gems: red green blue yellow magenta
            duck: petard 10 total 3 at-once 1
            goal: ice
            """),

        // Vials take the colour of a match, and then want it again.
        new(129, 16, """
            # . . . . . #
            . . V . V . .
            . . . . . . .
            . V . V . V .
            . . . . . . .
            . . V . V . .
            # . . . . . #

            V = vial
            gems: red green blue yellow
            goal: vial
            """),

        // A retort: a machine drips vials into its neck.
        new(130, 21, """
            # # # . M . # # #
            # # # . . . # # #
            # # . . . . . # #
            # . . . . . . . #
            . . V . . . V . .
            . . . . V . . . .
            # . V . . . V . #
            # # . . . . . # #

            M = generator vial 10 gem 25; V = vial
            gems: red green blue yellow orange
            goal: vial 9
            """),

        // The laboratory: vials behind ropes, and a fridge at the back.
        new(131, 15, """
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . V . V . V . V .
            d d . d d d . d d
            V . . . . . . . V
            . V . . . . . V .
            Y Y . . . . . Y Y
            Y Y . . V . . Y Y

            Y = fridge 2; d = rope down 2; V = vial
            gems: red green blue yellow magenta 2
            goal: vial, ice
            """) { Difficulty = Hard },

        // Baskets of yarn, and the tangle that they spill.
        new(132, 20, """
            # . . . . . #
            . . . . . . .
            . Y . . . Y .
            . . . . . . .
            . Y . . . Y .
            . . . . . . .
            # # . . . # #

            Y = yarn 2
            gems: red green blue yellow
            goal: ivy
            """),

        // The cat's corner: yarn on a blanket's edge, cubes underneath.
        new(133, 23, """
            # . . . . . . . #  |  . . . . . . . . .
            . . . . . . . . .  |  . . . . . . . . .
            . . . . Y . . . .  |  . . . . . . . . .
            . . . . . . . . .  |  . . . . . . . . .
            . . . . . . . . .  |  . . . . . . . . .
            A A A . . . a a a  |  q . q . . . q . q
            A A A . Y . a a a  |  . q . . . . . q .
            A A A . . . a a a  |  q . q . . . q . q

            a = blanket green 12; A = blanket red 12; q = cube 2; Y = yarn 2
            gems: red green blue yellow magenta 5
            goal: ivy, cube
            """),

        // A pinwheel, with cranes on each sail.
        new(134, 17, """
            # # # . . . . # #
            # # # . O . . # #
            . . . . . . . # #
            . . . O . O . . .
            . O . . . . . O .
            . . . O . O . . .
            # # . . . . . . .
            # # . . O . # # #
            # # . . . . # # #

            O = origami 4
            gems: red green blue yellow orange
            goal: origami
            """),

        // Baskets ride the belt, and their gems never fall.
        new(135, 26, """
            # . . . . . . #  |  . . . . . . . .  |  . . . . . . . .
            . . . . . . . .  |  . . . . . . . .  |  . . . . . . . .
            . . . . . . . .  |  . . . . . . . .  |  . . . . . . . .
            . . . . . . . .  |  . > > > > > v .  |  . Y . . Y . . .
            . . . . . . . .  |  . ^ < < < < < .  |  . . . Y . . Y .
            . . . . . . . .  |  . . . . . . . .  |  . . . . . . . .
            . . . . . . . .  |  . . . . . . . .  |  . . . . . . . .

            Y = basket
            gems: red green blue yellow orange
            goal: orange 38
            """),

        // A ski lift: baskets climb between two slopes of ice.
        new(136, 28, """
            # . . . . . . #  |  . . . . . . . .  |  . . . . . . . .
            . . . . . . . .  |  . . . > v . . .  |  . . . Y . . . .
            i . . . . . . i  |  . . . ^ v . . .  |  . . . . . . . .
            I i . . . . i I  |  . . . ^ v . . .  |  . . . . Y . . .
            i I . . . . I i  |  . . . ^ v . . .  |  . . . . . . . .
            I i I . . I i I  |  . . . ^ < . . .  |  . . . Y . . . .
            # I i . . i I #  |  . . . . . . . .  |  . . . . . . . .
            # # I . . I # #  |  . . . . . . . .  |  . . . . . . . .

            Y = basket; i = ice; I = ice 2
            goal: ice
            """),

        // Butterflies rise through a laboratory of vials.
        new(137, 15, """
            # Y # Y # Y # Y #
            . . . . . . . . .
            . . V . . . V . .
            . . . . V . . . .
            . V . . . . . V .
            . . . f . f . . .
            . f . . . . . f .
            # E . E . E . E #

            f = butterfly; Y = butterfly-catcher; E = butterfly-spawner; V = vial
            gems: red green blue yellow orange
            butterfly: at-once 4 chance 0.5
            goal: vial, butterfly 10
            """),

        // Yarn in the corners of a cloister, jam in its middle.
        new(138, 16, """
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . U U U . . .
            . . U U # U U . .
            . . . U U U . . .
            . . . . . . . . .
            Y . . . . . . . Y
            # Y . . . . . Y #

            U = goo 2; Y = yarn 2
            gems: red green blue yellow
            goal: ivy, goo
            """) { Difficulty = Hard },

        // A cart that tips out tiles, with statues under them.
        new(139, 16, """
            # . . . . . . #
            . . . . . . . .
            . . . . . . . .
            . . . Y Y . . .
            . . . Y Y . . .
            . . . . . . . .
            . . . . . . . .
            # . . . . . . #

            Y = cart 3 big 1 small 2
            gems: red green blue yellow orange
            goal: statue
            """),

        // Two carts in a yard, with a box of fireworks between them.
        new(140, 20, """
            . . . . . . . . .
            . . . . . . . . .
            . . . . t . . . .
            . . . . D . . . .
            . Y Y . D . Y Y .
            . Y Y . t . Y Y .
            . . . . . . . . .
            # . . . . . . . #

            Y = cart 2 small 2; D = firework-box + target; t = target
            goal: statue
            """),
    ];
}
