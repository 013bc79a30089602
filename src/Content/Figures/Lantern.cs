using Engine;

namespace Content;

/// <summary>The jar that holds fireflies: its lid tips open and lets one out.</summary>
static class Lantern
{
    [Asset("Figures/Lantern")]
    public static SkeletonData Make() => new SkeletonBuilder("Lantern", 128, 256, 85)
        .Bone("jar", 64, 246)
        .Bone("lid", 108, 66, "jar")
        .Bone("low", 46, 106, "jar").Bone("middle", 84, 144, "jar").Bone("high", 44, 182, "jar")
        .Slot("back", "jar").Slot("firefly 1", "low", "firefly").Slot("firefly 2", "middle", "firefly").Slot("firefly 3", "high", "firefly").Slot("front", "jar").Slot("lid", "lid")
        .Part("back", Art.Goals.LanternBack).Part("front", Art.Goals.LanternFront).Part("lid", Art.Goals.LanternLid)
        .Hang("firefly 1", Art.Goals.Firefly, 0.5f, "firefly").Hang("firefly 2", Art.Goals.Firefly, 0.5f, "firefly").Hang("firefly 3", Art.Goals.Firefly, 0.5f, "firefly")
        .Animation("glow", 3, move => Hover(Hover(Hover(move, "low", 0), "middle", 0.7f), "high", 1.4f))
        .Animation("open", 0.8f, move => move
            .Turn("lid", (0, 0), (0.25f, -75), (0.5f, -70), (0.8f, 0))
            .ScaleY("jar", (0, 1), (0.1f, 0.95f), (0.25f, 1.04f), (0.4f, 1), (0.8f, 1))
            .Event(0.25f, "out"))
        .Build();

    static SkeletonBuilder.Movement Hover(SkeletonBuilder.Movement move, string bone, float ahead) => move
        .MoveY(bone, (0, 0), (0.5f + ahead / 2, 0.09f), (1.5f + ahead / 2, -0.07f), (3, 0))
        .MoveX(bone, (0, 0), (0.8f, 0.05f - ahead / 20), (2.2f, ahead / 20 - 0.05f), (3, 0));
}
