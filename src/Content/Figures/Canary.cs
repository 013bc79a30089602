/*
 * Builds the skeleton of the canary as one chain of calls: bones first, then slots, skins,
 * animations and the blending between them. Head and wing hang from the feet bone, so what
 * stretches, lifts or tilts the feet carries the whole bird. The six skins fill the same three
 * slots, body, wing and head, so each animation works for each colour. Bones, slots and animations
 * are tied by their names alone, and a renamed one has to be changed throughout the chain.
 */
using Content.Board;
using Engine;

namespace Content;

/// <summary>The bird of the canary goal: sits, hops before it leaves, and flies. A skin for each colour.</summary>
static class Canary
{
    /// <summary>
    /// Times are in seconds and run up to the animation's length. "sit", "fly" and "ready" end in
    /// the pose they begin with, so they can repeat without a jerk. "take-off" ends with the wing
    /// at 68 and the head at 6, where "fly" begins; the blending of 0.08 covers what differs, such
    /// as the tilt of -8. "hop" raises "jump" at 0.1, when the bird is pressed down to 0.85 and is
    /// about to rise.
    /// </summary>
    [Asset("Figures/Canary")]
    public static SkeletonData Make() => Templates.Figure("Canary")
        .Bone("feet", 64, 116)
        .Bone("head", 50, 62, "feet")
        .Bone("wing", 78, 73, "feet")
        .Slot("body", "feet").Slot("wing", "wing").Slot("head", "head")
        .Skin("red", ("body", Art.Goals.CanaryRedBody), ("wing", Art.Goals.CanaryRedWing), ("head", Art.Goals.CanaryRedHead))
        .Skin("green", ("body", Art.Goals.CanaryGreenBody), ("wing", Art.Goals.CanaryGreenWing), ("head", Art.Goals.CanaryGreenHead))
        .Skin("blue", ("body", Art.Goals.CanaryBlueBody), ("wing", Art.Goals.CanaryBlueWing), ("head", Art.Goals.CanaryBlueHead))
        .Skin("yellow", ("body", Art.Goals.CanaryYellowBody), ("wing", Art.Goals.CanaryYellowWing), ("head", Art.Goals.CanaryYellowHead))
        .Skin("orange", ("body", Art.Goals.CanaryOrangeBody), ("wing", Art.Goals.CanaryOrangeWing), ("head", Art.Goals.CanaryOrangeHead))
        .Skin("magenta", ("body", Art.Goals.CanaryMagentaBody), ("wing", Art.Goals.CanaryMagentaWing), ("head", Art.Goals.CanaryMagentaHead))
        .Animation("sit", 2.4f, move => move
            .ScaleY("feet", (0, 1), (1.2f, 0.97f), (2.4f, 1))
            .Turn("head", (0, 0), (0.3f, 0), (0.5f, -9), (1.1f, -9), (1.3f, 0), (1.7f, 5), (2.1f, 0), (2.4f, 0))
            .Turn("wing", (0, 0), (1.4f, 0), (1.5f, 12), (1.6f, 0), (1.7f, 12), (1.8f, 0), (2.4f, 0)))
        .Animation("hop", 0.5f, move => move
            .ScaleY("feet", (0, 1), (0.1f, 0.85f), (0.25f, 1.08f), (0.42f, 0.92f), (0.5f, 1))
            .MoveY("feet", (0, 0), (0.1f, 0), (0.25f, 0.22f), (0.4f, 0), (0.5f, 0))
            .Turn("wing", (0, 0), (0.1f, 0), (0.22f, 70), (0.4f, 0), (0.5f, 0))
            .Event(0.1f, "jump"))
        .Animation("fly", 0.24f, move => move
            .Turn("feet", (0, -8), (0.24f, -8))
            .MoveY("feet", (0, 0), (0.12f, 0.05f), (0.24f, 0))
            .Turn("wing", (0, 68), (0.12f, -30), (0.24f, 68))
            .Turn("head", (0, 6), (0.24f, 6)))
        .Animation("ready", 0.9f, move => move
            .ScaleY("feet", (0, 1), (0.1f, 0.9f), (0.22f, 1.05f), (0.36f, 0.95f), (0.46f, 1), (0.9f, 1))
            .MoveY("feet", (0, 0), (0.1f, 0), (0.22f, 0.1f), (0.34f, 0), (0.9f, 0))
            .Turn("wing", (0, 10), (0.1f, 65), (0.2f, 5), (0.3f, 65), (0.42f, 10), (0.9f, 10))
            .Turn("head", (0, -10), (0.5f, -10), (0.65f, -18), (0.9f, -10)))
        .Animation("take-off", 0.3f, move => move
            .ScaleY("feet", (0, 1), (0.14f, 0.8f), (0.3f, 1.08f))
            .Turn("wing", (0, 0), (0.1f, 80), (0.2f, -20), (0.3f, 68))
            .Turn("head", (0, 0), (0.14f, -12), (0.3f, 6)))
        .Animation("land", 0.3f, move => move
            .ScaleY("feet", (0, 1.05f), (0.1f, 0.84f), (0.3f, 1))
            .Turn("wing", (0, 75), (0.15f, 50), (0.3f, 0)))
        .Blended(0.08f)
        .Build();
}
