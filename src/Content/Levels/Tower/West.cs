namespace Content.Levels;

partial class TowerLevels
{
    static LevelText[] West =>
    [
        // The postern: a low door, with jam oozing under it.
        new(13, 19, """
            # # . . . . . # #
            # . . . . . . . #
            . . . . . . . . .
            . . . . . . . . .
            . . . k k k . . .
            . . k u U u k . .
            . . k u U u k . .
            u u u U U U u u u

            k = block; u = goo; U = goo 2
            gems: red green blue yellow magenta
            goal: goo
            """),

        // The cistern: bubbles pass from one tank to the next.
        new(14, 20, """
            . . . . # # # # #
            . a a . # # # # #
            . . . . # Q Q Q Q
            a . . a # . . . .
            . a a . . . . . .
            . . . . . . . . .
            E E E E # A . . A
            # # # # # . A A .
            # # # # # A . . A

            a = glass; A = glass 2; E = teleport in; Q = teleport out
            gems: red green blue yellow
            glass: weight 4
            goal: glass 30
            """),

        // The wine cellar: vials in their racks.
        new(15, 15, """
            # . . . . . . . #
            . . . . . . . . .
            . V . V . V . V .
            . d . d . d . d .
            . . . . . . . . .
            V . V . V . V . V
            # . # . # . # . #

            V = vial; d = wall down
            gems: red green blue yellow
            goal: vial
            """),

        // The workshop: machines make cubes, and rollers clear the bench.
        new(16, 28, """
            # M # M . M # M #
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            R . . . . . . . E
            . . q . q . q . .
            # q . q . q . q #

            q = cube 2; M = generator cube 10 gem 20; E = roller left 10; R = roller right 10
            goal: cube 16
            """),

        // The herb garden: planters in a square, sunflowers between them.
        new(17, 20, """
            # . . . . . . . #
            . . . . . . . . .
            . . D . Y . D . .
            . . . . . . . . .
            . . Y . . . Y . .
            . . . . . . . . .
            . . D . Y . D . .
            # . . . . . . . #

            D = flowerbed; Y = sunflower 3
            gems: red green blue yellow orange
            goal: garden 18
            """),

        // The banquet hall: cakes down a long table, and bubbles at every seat.
        new(18, 27, """
            # . # . # . # . #
            . . . . . . . . .
            . . . . . . . . .
            . Y . . Y . . Y .
            . . . . . . . . .
            . . . . . . . . .
            a . a . a . a . a
            # A # A # A # A #

            Y = cake red green blue yellow; a = glass; A = glass 2
            gems: red green blue yellow magenta
            goal: cake, glass
            """),

        // The gallery: statues along both walls, under dust sheets.
        new(19, 28, """
            . . . . . . . . .  |  . . . . . . . . .
            . . . . . . . . .  |  . . . . . . . . .
            S t . . . . . t S  |  . . . . . . . . .
            S t . . . . . t S  |  . . . . . . . . .
            A A . . . . . A A  |  Z . . . . . . . Z
            A A . . t . . A A  |  Z . . . . . . . Z
            A A . . Z . . A A  |  . . . . . . . . .
            t t . . Z . . t t  |  . . . . . . . . .

            A = blanket any 30; S = statue + target; Z = statue + target 2; t = target
            gems: red green blue yellow magenta
            goal: statue
            """),

        // The nursery: presents, cubes and a chest of toys.
        new(20, 24, """
            . . # # # # # . .
            . . . # # # . . .
            . q . . . . . q .
            . . p . . . p . .
            M . . . q . . . M
            . P . M . M . P .
            q . . . p . . . q
            # . . . . . . . #

            q = cube 3; p = festival 2; P = festival 3; M = mystery
            gems: red green blue yellow magenta
            mystery: petard 10 glass 3
            goal: festival, cube
            """),

        // The music room: a boom box on a frozen floor.
        new(21, 24, """
            # # . . . . # #
            # . . . . . . #
            . . . . . . . .
            . . . Y Y . . .
            i . . Y Y . . i
            I i . . . . i I
            I I i i i i I I
            # I I I I I I #

            Y = boombox red green blue yellow; i = ice; I = ice 2
            goal: boombox, ice
            """),

        // The aviary: butterflies escape through the arrow slits.
        new(22, 20, """
            Y # Y # Y # Y # Y
            . . . . . . . . .
            . . . . . . . . .
            . c . c . c . c .
            . . f . . . f . .
            f . . . f . . . f
            . . . . . . . . .
            V . V . V . V . V

            f = butterfly; Y = butterfly-catcher; V = butterfly-spawner; c = chain
            gems: red green blue yellow orange
            butterfly: at-once 6 chance 0.6
            goal: butterfly 32
            """),

        // The observatory: compasses under a dome.
        new(23, 18, """
            # # # . . . # # #
            # . . . . . . . #
            # . . D . D . . #
            . . . . . . . . .
            A . . . . . . . a
            . . . . E . . . .
            . . . . . . . . .
            n E n . D . n E n

            D = compass down; a = compass left; A = compass right; E = compass up; n = stone 2
            gems: red green blue yellow magenta
            goal: compass
            """),

        // The western battlements: balloons take off between the merlons.
        new(24, 26, """
            . # . # . # . # .
            . . . . . . . . .
            . . . . . . . . .
            . Y . Y . Y . Y .
            . . . . . . . . .
            . . . . . . . . .
            . . Y . . . Y . .
            G . . . G . . . G
            H G . G H G . G H

            Y = balloon 3; H = block 2 gold; G = block gold
            gems: red green blue yellow magenta
            goal: balloon, block
            """),
    ];
}
