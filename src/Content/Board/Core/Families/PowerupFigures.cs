using Engine;

namespace Content.Board;

/// <summary>The figures of the power-ups: each lives while it waits, is excited when it is chosen, and has an end.</summary>
/// <remarks>
/// Places are pixels of the drawings. At the end stands the event at which the power-up goes off: its time is a part of the whole, 0 to 1.
/// </remarks>
static class PowerupFigures
{
    public const string Idle = "idle", Active = "active", End = "end", Bang = "bang";

    [Asset("Figures/Petard")]
    public static SkeletonData Petard() => Templates.Figure("Petard")
        .Bone("body", 40, 106).Bone("spark", 99, 28, "body")
        .Slot("body", "body").Slot("spark", "spark")
        .Part("body", Art.Board.PetardBody).Hang("spark", Art.Board.FuseSpark)
        .Animation(Idle, 2.4f, move => Burn(move, 2.4f)
            .Turn("body", (0, 0), (0.6f, 3), (1.8f, -3), (2.4f, 0))
            .ScaleY("body", (0, 1), (1.2f, 0.97f), (2.4f, 1)))
        .Animation(Active, 0.6f, move => Burn(move, 0.6f, 1.35f)
            .Turn("body", (0, 0), (0.1f, 6), (0.25f, -6), (0.4f, 5), (0.5f, -3), (0.6f, 0))
            .Scale("body", (0, 1), (0.3f, 1.08f), (0.6f, 1)))
        .Animation(End, 0.2f, move => Fuse(move, 0.5f, 0.2f))
        .Build();

    [Asset("Figures/Bomb")]
    public static SkeletonData Bomb() => Templates.Figure("Bomb")
        .Bone("body", 58, 119).Bone("spark", 106, 24, "body")
        .Slot("body", "body").Slot("spark", "spark")
        .Part("body", Art.Board.BombBody).Hang("spark", Art.Board.FuseSpark)
        .Animation(Idle, 2.8f, move => Burn(move, 2.8f)
            .Turn("body", (0, 0), (0.7f, -4), (2.1f, 4), (2.8f, 0))
            .ScaleY("body", (0, 1), (0.7f, 0.965f), (1.4f, 1), (2.1f, 0.965f), (2.8f, 1))
            .ScaleX("body", (0, 1), (0.7f, 1.02f), (1.4f, 1), (2.1f, 1.02f), (2.8f, 1)))
        .Animation(Active, 0.7f, move => Burn(move, 0.7f, 1.4f)
            .ScaleX("body", (0, 1), (0.2f, 1.1f), (0.45f, 0.96f), (0.7f, 1))
            .ScaleY("body", (0, 1), (0.2f, 0.92f), (0.45f, 1.1f), (0.7f, 1)))
        .Animation(End, 0.2f, move => Fuse(move, 0.5f, 0.2f))
        .Build();

    [Asset("Figures/Rocket")]
    public static SkeletonData Rocket() => Templates.Figure("Rocket")
        .Bone("body", 66, 60).Bone("flame", 47, 79, "body")
        .Slot("flame", "flame").Slot("body", "body")
        .Part("flame", Art.Board.RocketFlame).Part("body", Art.Board.RocketBody)
        .Animation(Idle, 2, move => Flicker(move, 2, 1)
            .MoveX("body", (0, 0), (1, 0.04f), (2, 0)).MoveY("body", (0, 0), (1, 0.04f), (2, 0))
            .Turn("body", (0, 0), (0.5f, 2), (1.5f, -2), (2, 0)))
        .Animation(Active, 0.6f, move => Flicker(move, 0.6f, 1.35f)
            .MoveX("body", (0, 0), (0.08f, -0.05f), (0.16f, 0.03f), (0.24f, -0.04f), (0.32f, 0.04f), (0.44f, -0.03f), (0.6f, 0))
            .MoveY("body", (0, 0), (0.1f, 0.04f), (0.2f, -0.04f), (0.3f, 0.05f), (0.4f, -0.02f), (0.6f, 0)))
        .Animation(End, 0.3f, move => move
            .Scale("flame", (0, 1), (0.15f, 1.8f), (0.3f, 0))
            .Scale("body", (0, 1), (0.15f, 1), (0.3f, 2)).Fade("body", (0, 1), (0.15f, 1), (0.3f, 0)).Fade("flame", (0, 1), (0.15f, 1), (0.2f, 0))
            .Event(0.5f, Bang))
        .Build();

    [Asset("Figures/Nuke")]
    public static SkeletonData Nuke() => Templates.Figure("Nuke")
        .Bone("body", 64, 63).Bone("burst", 64, 63, "body").Bone("atom", 64, 63, "body")
        .Slot("burst", "burst").Slot("body", "body").Slot("atom", "atom")
        .Part("burst", Art.Board.NukeBurst).Part("body", Art.Board.NukeBody).Part("atom", Art.Board.NukeAtom)
        .Animation(Idle, 9, move => move.Spin("burst", 9, -360).Spin("atom", 9, 360)
            .Scale("burst", Pulse(9, 6, 1, 1.05f)))
        .Animation(Active, 1.5f, move => move.Spin("burst", 1.5f, -360).Spin("atom", 1.5f, 360)
            .Scale("burst", Pulse(1.5f, 4, 1, 1.16f)).Scale("body", Pulse(1.5f, 4, 1, 1.05f)))
        .Animation(End, 0.3f, move => move
            .Spin("burst", 0.3f, -270).Spin("atom", 0.3f, 360)
            .Scale("body", (0, 1), (0.15f, 1), (0.3f, 2.4f))
            .Fade("body", (0, 1), (0.15f, 1), (0.3f, 0)).Fade("burst", (0, 1), (0.15f, 1), (0.3f, 0)).Fade("atom", (0, 1), (0.15f, 1), (0.3f, 0))
            .Event(0.5f, Bang))
        .Build();

    /// <summary>Up and down so many times.</summary>
    static (float, float)[] Pulse(float seconds, int times, float low, float high) =>
        [.. Enumerable.Range(0, 2 * times + 1).Select(i => (i * seconds / (2 * times), i % 2 == 0 ? low : high))];

    /// <summary>The spark at the end of a fuse flickers and turns.</summary>
    static SkeletonBuilder.Movement Burn(SkeletonBuilder.Movement move, float seconds, float size = 1) => move
        .Scale("spark", [.. Enumerable.Range(0, 17).Select(i => (i * seconds / 16, size * (i % 16 == 0 ? 1 : 0.8f + i * 7 % 5 * 0.11f)))])
        .Spin("spark", seconds, -360);

    static SkeletonBuilder.Movement Flicker(SkeletonBuilder.Movement move, float seconds, float size) => move
        .Scale("flame", [.. Enumerable.Range(0, 13).Select(i => (i * seconds / 12, size * (i % 12 == 0 ? 1 : 0.86f + i * 5 % 7 * 0.05f)))]);

    /// <summary>The fuse burns down, and the body flies apart.</summary>
    static SkeletonBuilder.Movement Fuse(SkeletonBuilder.Movement move, float bang, float seconds) => move
        .Scale("spark", (0, 1.2f), (bang * seconds, 2)).Fade("spark", (0, 1), (bang * seconds, 1), (seconds, 0))
        .Scale("body", (0, 1), (bang * seconds, 1), (seconds, 2)).Fade("body", (0, 1), (bang * seconds, 1), (seconds, 0))
        .Event(bang, Bang);
}
