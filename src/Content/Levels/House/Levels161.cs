using static GameCore.LevelDifficulty;

namespace Content.Levels;

partial class HouseLevels
{
    static LevelText[] From161 =>
    [
        // A marble run: milkshakes drop out of the hopper, and come down in the hall.
        new(161, 21, """
            # # F . F . F # #
            # # . . . . . # #
            # # E E E E E # #
            # # # # # # # # #
            s s Q Q Q Q Q s s
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            _ _ _ _ _ _ _ _ _

            F = faller; _ = faller-catcher; s = spawner; E = teleport in; Q = teleport out
            gems: red green blue yellow orange
            faller: at-once 3 chance 0.4
            goal: faller 4
            """),

        // Sunflowers stand guard over a trench of jars.
        new(162, 28, """
            # . . . . . . . #
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            Y . Y . Y . Y . Y
            j j j j j j j j j
            # j # j # j # j #

            j = jar; Y = sunflower 3
            gems: red green blue yellow orange
            goal: jar
            """),

        // A lighthouse: lanterns up its tower, compasses on the rocks.
        new(163, 23, """
            # # # . . . # # #
            # # . . . . . # #
            # # . . L . . # #
            # . . . L . . . #
            . . . . . . . . .
            L . . . . . . . L
            L . . D . D . . L
            n . . . n . . . n
            N D n n N n n D N

            D = compass up; L = fireflies 6; n = stone 2; N = stone 3
            gems: red green blue yellow orange
            goal: fireflies, compass
            """) { Difficulty = Hard },

        // Interval cake: one slice for each colour.
        new(164, 22, """
            # # . . . . # #
            # . . . . . . #
            . . Y . . Y . .
            . . . . . . . .
            # . Y . . Y . #
            # . . . . . . #
            # # . . . . # #

            Y = cake red green blue yellow
            gems: red green blue yellow
            goal: cake
            """),

        // A cake stand of three tiers, with bubbles on the table.
        new(165, 24, """
            # # # . . . # # #
            # # # . . . # # #
            # . . . Y . . . #
            # . . . . . . . #
            . . Y . . . Y . .
            . . . . . . . . .
            . . . . . . . . .
            a a . a a a . a a

            Y = cake red green blue yellow; a = glass
            gems: red green blue yellow orange
            glass: weight 6
            goal: cake, glass 16
            """),

        // A birthday: cakes, presents, and a balloon above them.
        new(166, 25, """
            # . . . . . . . #
            . . . . . . . . .
            . . . . D . . . .
            . . . . . . . . .
            . . Y . . . Y . .
            . . . . . . . . .
            R . . . G . . . B
            # B . W . R . G #

            D = balloon 4; Y = cake red green blue yellow
            R = festival 2 red; G = festival 2 green; B = festival 2 blue; W = festival 2 yellow
            gems: red green blue yellow orange 2
            goal: cake, festival
            """),

        // Rollers on the stairs paint over a carpet of ivy.
        new(167, 17, """
            . . . . . # # # #
            . . . . . . # # #
            . . . . . . . # #
            R w w w w w w . #
            . . . . . . . . .
            # . w w W w w w L
            # # . . . . . . .
            # # # w W w W w .

            w = ivy; W = ivy upper; L = roller left 10 blue; R = roller right 10 red
            gems: red green blue yellow magenta 5
            goal: ivy
            """),

        // The wardrobe: two doors of blanket, with hats behind them.
        new(168, 26, """
            # . . . . . . . #  |  . . . . . . . . .
            . . . . . . . . .  |  . . . . . . . . .
            . . . . . . . . .  |  . . . . . . . . .
            A A A . . . a a a  |  . . . . . . . . .
            A A A . . . a a a  |  . h . . . . . h .
            A A A . . . a a a  |  . . . . . . . . .
            A A A . . . a a a  |  h . h . . . h . h
            # . . . . . . . #  |  . . . . . . . . .

            A = blanket green 14; a = blanket yellow 14; h = hat 2
            gems: red green blue yellow orange
            goal: rabbit
            """),

        // A sushi bar: vials and cubes go round in baskets' company.
        new(169, 20, """
            # . . . . . . . #  |  . . . . . . . . .  |  . . . . . . . . .
            . V . q . q . V .  |  . > > > > > > v .  |  . . . . Y . . . .
            . . . . . . . . .  |  . ^ . . . . . v .  |  . . . . . . . . .
            q . . . . . . . q  |  . ^ . . . . . v .  |  . . . . . . . . .
            . . . . . . . . .  |  . ^ . . . . . v .  |  . . . . . . . . .
            . V . q . q . V .  |  . ^ < < < < < < .  |  . . . . Y . . . .
            . . . . . . . . .  |  . . . . . . . . .  |  . . . . . . . . .
            # . . . V . . . #  |  . . . . . . . . .  |  . . . . . . . . .

            Y = basket; q = cube 3; V = vial
            goal: vial, cube
            """),

        // A teacup: cakes float in it, and honey rises from the bottom.
        new(170, 22, """
            . . . . . . . # #
            . . . . . . . . .
            . . Y . Y . . # .
            . . . . . . . . .
            . . . Y . . . # #
            u . . . . . u # #
            D u . . . u D # #
            # u u . u u # # #

            Y = cake red green blue yellow; u = goo; D = honeycombs
            goal: cake
            """) { Difficulty = Hard },

        // The stage door: a key, with gold for its teeth.
        new(171, 18, """
            # # . . . . . # #
            # . . . . . . . #
            # . . . # . . . #
            # . . . . . . . #
            # # . . . . . # #
            # # # . . . # # #
            # # # . . . H # #
            # # # . . . # # #
            # # # G G G H # #

            G H = block 2 gold
            gems: red green blue yellow
            goal: block, red 40
            """),

        // The orchestra pit: two boom boxes behind a rope.
        new(172, 18, """
            # # . . . . . # #
            # . . . . . . . #
            . . . . . . . . .
            . d d d d d d d .
            . . . . . . . . .
            . Y Y . . . E E .
            . Y Y . . . E E .
            # . . . # . . . #

            Y = boombox red green blue; E = boombox yellow blue red; d = rope down 2
            gems: red green blue yellow magenta
            goal: boombox
            """),

        // Footlights: a row of lanterns before a curtain of chains.
        new(173, 33, """
            . . . . . . . . .
            c . . . . . . . c
            c c . . . . . c c
            c c c . . . c c c
            c . . . . . . . c
            . . . . . . . . .
            . L . L . L . L .
            . L . L . L . L .

            c = chain; L = fireflies 5
            goal: fireflies
            """),

        // The trapdoor: what drops through the stage comes out in the cellar.
        new(174, 16, """
            # . . . . . . . #
            . h . . h . . h .
            . . . . . . . . .
            . . . E E E . . .
            . . # # # # # . .
            . . s Q Q Q s . .
            . R . R . R . R .
            R . R . R . R . R

            h = hat; R = rabbit; s = spawner; E = teleport in; Q = teleport out
            gems: red green blue yellow
            goal: rabbit
            """),

        // The prop room: everything is under something else.
        new(175, 17, """
            . . . . . . . . .  |  . . . . . . . . .
            . . . . . . . . .  |  . . . . . . . . .
            . x . x . x . x .  |  . . . . . . . . .
            A A . . X . . a a  |  . . . . . . . . .
            A A . u u u . a a  |  Z Z . . . . . Z Z
            A A u U U U u a a  |  . . . . Z . . . .
            . . u U U U u . .  |  . . . . Z . . . .
            . . . . . . . . .  |  . . . . . . . . .

            a = blanket blue 12; A = blanket red 12; x = box; X = box 3; u = goo; U = goo 2; Z = statue + target 2
            gems: red green blue yellow magenta 5
            goal: statue, goo
            """) { Difficulty = VeryHard },

        // Confetti: fireworks and sparks over a floor of paper.
        new(176, 23, """
            # . # . # . # . #
            . . f . . . f . .
            . p . p . p . p .
            . . . . f . . . .
            . . . . . . . . .
            O . O . O . O . O
            . O . O . O . O .

            f = fireworks; O = origami 4; p = primer
            fireworks: weight 0.5
            primer: weight 1 chance 0.3
            goal: origami
            """),

        // The fly loft: balloons and sandbags hang between the ropes.
        new(177, 21, """
            . x . . x . . x .
            . d . . d . . d .
            . . . . . . . . .
            . . Y . . . Y . .
            . . . . . . . . .
            l . . . Y . . . L
            l . . . . . . . L
            # . . . . . . . #

            Y = balloon 4; x = box; d = rope down 2; L = rope left 2; l = rope right 2
            goal: balloon
            """),

        // The mask of comedy: frozen eyes, and a smile of jam.
        new(178, 21, """
            # . . . . . . . #
            . . . . . . . . .
            . I I . . . I I .
            . I I . . . I I .
            . . . . . . . . .
            u . . . . . . . u
            U u . . . . . u U
            # U u u u u u U #
            # # . . . . . # #

            u = goo; U = goo 2; I = ice 2
            gems: red green blue yellow orange 5
            goal: ice, goo
            """),

        // The mask of tragedy: cakes for eyes, and a frown of ivy.
        new(179, 24, """
            # . . . . . . . #
            . . . . . . . . .
            . . Y . . . Y . .
            . . . . . . . . .
            . . . . . . . . .
            . . w W w W w . .
            . W w . . . w W .
            # w . . . . . w #
            # # . . . . . # #

            Y = cake red green blue yellow; w = ivy; W = ivy upper
            gems: red green blue yellow orange 4
            goal: cake, ivy
            """),

        // The cloakroom: hats on two rails, with cubes coming down between.
        new(180, 27, """
            . . # . M . # . .
            . . . . . . . . .
            . . . . . . . . .
            h . h . . . h . h
            . . . . . . . . .
            h . h . . . h . h
            . . . . . . . . .
            # # . . . . . # #

            M = generator cube 10 gem 15; h = hat 2
            gems: red green blue yellow orange
            goal: rabbit, cube 8
            """),
    ];
}
