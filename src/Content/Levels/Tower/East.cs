namespace Content.Levels;

partial class TowerLevels
{
    static LevelText[] East =>
    [
        // The gatehouse: gold behind a portcullis of chains.
        new(1, 23, """
            . # . # . # . # .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . c c c c c . .
            k . c . c . c . k
            G k . G G G . k G
            H G G H H H G G H

            k = block; H = block 2 gold; G = block gold; c = chain
            gems: red green blue yellow magenta
            goal: block
            """),

        // The moat: reeds and ice round a dry island.
        new(2, 23, """
            # . . . . . . . #
            . . . . . . . . .
            . z i . i . i z .
            . i . . . . . i .
            . I . . # . . I .
            . i . . . . . i .
            . z I i I i I z .
            # . . . . . . . #

            z = cattail 2; i = ice; I = ice 2
            goal: ice
            """),

        // The well: milkshakes go down a narrow shaft.
        new(3, 18, """
            # # . F . F . # #
            # # . . . . . # #
            # . . . . . . . #
            . . . . . . . . .
            _ _ . x . x . _ _
            # # . . . . . # #
            # # k . k . k # #
            # # _ _ _ _ _ # #

            k = block; x = box; F = faller; _ = faller-catcher
            gems: red green blue yellow
            faller: at-once 2 chance 0.3
            goal: faller 5
            """),

        // The armoury: bombs in crates, boulders on the gold.
        new(4, 22, """
            # . . . . . . #
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            p . . p p . . p
            . n n . . n n .
            n H H n n H H n
            G J J G G J J G

            p = block 2 bomb; H = block 2 gold; J = block 3 gold; G = block gold; n = stone 2
            goal: block
            """),

        // The dovecote: canaries in every niche.
        new(5, 20, """
            # # . . . . . # #
            # . . . . . . . #
            . . D . B . D . .
            . . . . . . . . .
            B . . . . . . . B
            . . . D . D . . .
            . . . . . . . . .
            D . B . # . B . D

            B = bushes; D = canary
            canary: at-once 4
            goal: canary 8
            """),

        // The kitchen: jars on the shelves and a fridge by the door.
        new(6, 21, """
            . . . . . . . .
            j . j . . j . j
            d . d . . d . d
            . . . . . . . .
            . j . . . . j .
            . d . Y Y . d .
            . . . Y Y . . .
            # . . . . . . #

            Y = fridge 3; j = jar; d = rope down
            goal: jar, ice
            """),

        // The winding stair: a belt climbs past the statues.
        new(7, 22, """
            # # . . . . . # #  |  . . . . . . . . .
            . . . . . . . . .  |  . . . > > v . . .
            S t . . . . . t S  |  . . . ^ . v . . .
            S t . . . . . t S  |  . . . ^ . v . . .
            . . . . . . . . .  |  . . . ^ . v . . .
            Z t . . . . . t Z  |  . . . ^ . v . . .
            Z t . . . . . t Z  |  . . . ^ < < . . .
            # # . . . . . # #  |  . . . . . . . . .

            S = statue + target; Z = statue + target 2; t = target
            goal: statue
            """),

        // The library: paper on every shelf.
        new(8, 28, """
            # . . . . . . . #
            . . . . . . . . .
            O O . O . O . O O
            . . . . . . . . .
            . O . O O O . O .
            . . . . . . . . .
            O O . O . O . O O

            O = origami 3
            gems: red green blue yellow orange
            goal: origami
            """),

        // The guard room: hats stand in a row behind mushrooms.
        new(9, 23, """
            . # . . . . . # .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . M . M . M . M .
            . . . . . . . . .
            h . h . h . h . h
            # . # . # . # . #

            h = hat; M = mushroom 2
            gems: red green blue yellow orange
            goal: rabbit
            """),

        // The balcony: ivy has climbed both parapets.
        new(10, 29, """
            . . . . . . . . .
            . . . . . . . . .
            w . . . . . . . w
            W w . . . . . w W
            W w . . . . . w W
            # w W . . . W w #
            # # w w . w w # #
            # # # w w w # # #

            w = ivy; W = ivy upper
            gems: red green blue yellow magenta
            goal: ivy
            """),

        // The belfry: clocks swing among the lanterns.
        new(11, 16, """
            # # # . . . # # #
            # # . . . . . # #
            # . . d . d . . #
            # . . . . . . . #
            . . L . . . L . .
            . . L . L . L . .
            . . . . L . . . .
            # . . . . . . . #

            d = clock 18; L = fireflies 6
            goal: fireflies
            """),

        // The eastern roof: tiles, and a weathervane that turns.
        new(12, 20, """
            # # # . . . # # #
            # # . . . . . # #
            # . . . A . . . #
            . . . . . . . . .
            . . . D d D . . .
            . . D d . d D . .
            . D d . . . d D .
            D d . . . . . d D

            A = compass right; d = tile; D = tile 2
            gems: red green blue yellow orange
            goal: tile, compass
            """),
    ];
}
