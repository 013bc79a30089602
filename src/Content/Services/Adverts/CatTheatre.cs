/*
 * Builds one skeleton that holds the toy stage, the cat and the props, with a five-second
 * animation for each act. Make lays out the bones, hangs the pictures on them and then runs an
 * act's method on top of Staged, which supplies the curtain, the tail and the props that the act
 * needs. The acts only set keys on bones and slots by name, so a renamed bone has to be renamed in
 * them too. Interlude plays the result and takes the length and the names of the acts from here.
 */
using Engine;
using static Art.Interlude;
using static Engine.SkeletonBuilder;

namespace Content.Services;

/// <summary>A toy stage on which the cat gives one of three short acts, from curtain to curtain.</summary>
static class CatTheatre
{
    /// <summary>
    /// Bones are placed within Width and Height with y growing downwards: the seat is at 292, the
    /// skull above it at 160. Movements count y upwards, in units of a hundred of these. The moth,
    /// for example, starts at x 660, moves by -3.3 and so ends at 330, which is CatX, on the cat's
    /// head.
    /// </summary>
    public const float Width = 700, Height = 330, Seconds = 5;

    /// <summary>
    /// ClothX is the distance from a curtain's outer edge, where its bone sits, to the middle of
    /// its cloth. The right side uses the same distance, measured back from Width.
    /// </summary>
    const float CatX = 330, CurtainY = 162, ClothX = 176;

    /// <summary>
    /// These are the names under which Make registers its animations, and they reach the view as
    /// plain strings. A new act needs an entry here and an animation of the same name.
    /// </summary>
    public static readonly string[] Acts = ["cup", "wool", "moth"];

    /// <summary>
    /// Slots are drawn in the order in which they are added: the stage at the back, then stool, cat
    /// and props, then the curtains, and the frame in front of them all. Moving a line in this
    /// chain therefore changes what covers what. The eyes are one slot with five pictures, of which
    /// the acts show one at a time.
    /// </summary>
    [Asset("Figures/CatTheatre")]
    public static SkeletonData Make() => new SkeletonBuilder("CatTheatre", Width, Height)
        .Bone("middle", Width / 2, Height / 2)
        .Bone("seat", CatX, 292).Bone("belly", CatX, 250, "seat").Bone("tail", 296, 280, "seat").Bone("shoulder", 343.5f, 235, "seat")
        .Bone("neck", CatX, 204, "seat").Bone("skull", CatX, 160, "neck").Bone("eyes", CatX, 167.5f, "neck")
        .Bone("stool", 444, 276).Bone("cup", 428, 223).Bone("wool", 40, 272).Bone("moth", 660, 120)
        .Bone("left", 0, CurtainY).Bone("left cloth", ClothX, CurtainY, "left")
        .Bone("right", Width, CurtainY).Bone("right cloth", Width - ClothX, CurtainY, "right")
        .Thing("stage", "middle", Art.Interlude.Stage).Prop("stool", Stool)
        .Thing("tail", "tail", CatTail).Thing("body", "belly", CatBody).Thing("paw", "shoulder", CatPaw).Thing("head", "skull", CatHead)
        .Slot("eyes", "eyes", "front").Hang("eyes", CatEyesFront, name: "front").Hang("eyes", CatEyesShut, name: "shut").Hang("eyes", CatEyesUp, name: "up")
        .Hang("eyes", CatEyesLeft, name: "left").Hang("eyes", CatEyesRight, name: "right")
        .Prop("cup", Cup).Prop("wool", Wool).Prop("moth", Moth)
        .Thing("left", "left cloth", Curtain).Thing("right", "right cloth", Curtain).Thing("frame", "middle", Proscenium)
        .Animation("cup", Seconds, move => Staged(move, "cup", "stool").PushTheCup())
        .Animation("wool", Seconds, move => Staged(move, "wool").BatTheWool())
        .Animation("moth", Seconds, move => Staged(move, "moth").WearTheMoth())
        .Build();

    /// <summary>
    /// Adds a slot that shows its picture from the start, on a bone that may have another name.
    /// </summary>
    static SkeletonBuilder Thing(this SkeletonBuilder stage, string slot, string bone, Sprite picture) => stage.Slot(slot, bone).Hang(slot, picture);

    /// <summary>Only there in the acts that show it.</summary>
    static SkeletonBuilder Prop(this SkeletonBuilder stage, string name, Sprite picture) => stage.Slot(name, name, "away").Hang(name, picture);

    /// <summary>
    /// Gives an act what it shares with the others, before its own keys are added. Both curtains
    /// stay closed for 0.15 seconds, open a little too far by 0.6, settle at 0.75, and are closed
    /// again from 4.95 to the end. What an act does outside that span is hidden by the cloth.
    /// </summary>
    static Movement Staged(Movement move, params string[] props)
    {
        (float, float)[] curtain = [(0, 1), (0.15f, 1), (0.6f, 0.17f), (0.75f, 0.2f), (4.55f, 0.2f), (4.95f, 1), (Seconds, 1)];
        // A prop's slot starts on "away", a name under which no picture is hung, so a prop that
        // isn't listed here stays unseen.
        Array.ForEach(props, prop => move.Show(prop, (0, prop)));
        // Scaling a curtain's bone draws the cloth towards the outer edge: at 0.2 the middle of
        // the left cloth moves from 176 to about 35. The tail's constant -1 keeps it mirrored for
        // the whole act.
        return move.ScaleX("left", curtain).ScaleX("right", curtain).ScaleX("tail", (0, -1), (Seconds, -1))
            .Turn("tail", Swinging(-6, 12, every: 0.5f, until: Seconds));
    }

    /// <summary>A nudge, a long look at the audience, and the push.</summary>
    static void PushTheCup(this Movement move) => move
        .Show("eyes", (0, "front"), (0.8f, "right"), (1.75f, "front"), (3.2f, "right"), (3.85f, "shut"))
        .Turn("neck", (0, 0), (0.8f, 0), (1, -10), (1.7f, -10), (1.9f, 4), (3.1f, 4), (3.3f, -16), (3.8f, -16), (4, 7), (Seconds, 7))
        .Turn("shoulder", (0, 0), (1, 0), (1.3f, 98), (1.55f, 102), (2.35f, 102), (2.8f, 109), (3.3f, 109), (3.6f, 0), (Seconds, 0))
        .ScaleY("shoulder", (0, 1), (1.3f, 1), (1.55f, 1.22f), (2.35f, 1.22f), (2.8f, 1.5f), (3.3f, 1.4f), (3.6f, 1), (Seconds, 1))
        .Turn("seat", (0, 0), (1.3f, 0), (1.55f, -4), (2.35f, -4), (2.8f, -12), (3.3f, -10), (3.7f, 0), (Seconds, 0))
        .MoveX("cup", (0, 0), (1.35f, 0), (1.55f, 0.12f), (2.35f, 0.12f), (2.8f, 0.38f), (3.05f, 0.68f), (3.4f, 1), (3.9f, 1.3f), (Seconds, 1.3f))
        .MoveY("cup", (0, 0), (3.05f, 0), (3.2f, -0.16f), (3.38f, -0.66f), (3.52f, -0.45f), (3.68f, -0.66f), (Seconds, -0.66f))
        .Turn("cup", (0, 0), (2.95f, 0), (3.15f, -40), (3.5f, -170), (3.9f, -360), (4.05f, -350), (4.2f, -360), (Seconds, -360));

    /// <summary>It rolls by, is sent off, and comes back from above.</summary>
    static void BatTheWool(this Movement move) => move
        .Show("eyes", (0, "left"), (1.25f, "right"), (2.6f, "front"), (3.05f, "up"), (3.45f, "shut"), (4.05f, "front"))
        .Turn("neck", (0, 10), (0.9f, 12), (1.6f, -14), (2.5f, -12), (2.8f, 0), (3.45f, 0), (3.65f, 12), (3.85f, -10), (4.05f, 5), (4.2f, 0), (Seconds, 0))
        .Turn("shoulder", (0, 0), (1.7f, 0), (2, -30), (2.15f, 80), (2.5f, 70), (2.7f, 0), (Seconds, 0))
        .ScaleY("seat", (0, 1), (1.7f, 1), (2, 0.9f), (2.15f, 1.05f), (2.4f, 1), (3.42f, 1), (3.52f, 0.8f), (3.7f, 1.04f), (3.85f, 1), (Seconds, 1))
        .MoveX("wool", (0, 0), (0.5f, 0), (1.7f, 3.6f), (2.1f, 3.6f), (2.45f, 6.25f), (2.85f, 6.25f), (3.45f, 2.9f), (4, 1.7f), (4.5f, 1.3f), (Seconds, 1.3f))
        .MoveY("wool", (0, 0), (2.1f, 0), (2.45f, 0.8f), (2.85f, 1.5f), (3.2f, 2.15f), (3.5f, 1.55f), (3.72f, 1.9f), (4.05f, 0), (4.2f, 0.25f), (4.35f, 0), (Seconds, 0))
        .Turn("wool", (0, 0), (0.5f, 0), (1.7f, -790), (2.1f, -790), (2.45f, -1100), (3.45f, -700), (4.5f, -200), (Seconds, -200));

    /// <summary>The hunt ends with the hunted on the hunter's head.</summary>
    static void WearTheMoth(this Movement move) => move
        .Show("eyes", (0, "right"), (1.7f, "up"), (2.05f, "left"), (2.9f, "up"), (3.8f, "shut"))
        .Turn("neck", (0, -8), (1.2f, -14), (2.3f, 15), (2.8f, 12), (3.3f, 0), (3.8f, 0), (4.1f, 4), (4.5f, -4), (Seconds, 0))
        .Turn("shoulder", (0, 0), (1.1f, 0), (1.35f, 135), (1.5f, 90), (1.65f, 140), (1.95f, 0), (Seconds, 0))
        .MoveY("seat", (0, 0), (1.2f, 0), (1.45f, 0.22f), (1.7f, 0), (Seconds, 0))
        .MoveX("moth", (0, 0), (0.4f, 0), (1.3f, -2.2f), (1.8f, -3.1f), (2.4f, -4.7f), (2.8f, -4.3f), (3.4f, -3.3f), (Seconds, -3.3f))
        .MoveY("moth", (0, 0), (0.7f, 0.2f), (1.25f, -0.65f), (1.7f, 0.5f), (2.4f, -0.3f), (3, 0.45f), (3.5f, 0.1f), (Seconds, 0.1f))
        .ScaleX("moth", [.. Swinging(1, 0.3f, every: 0.1f, until: 3.4f), (3.9f, 0.6f), (4.3f, 1), (Seconds, 0.6f)]);

    /// <summary>
    /// Gives keys that alternate between two values, with both ends included. The tail's call makes
    /// 5 / 0.5 + 1 = 11 keys, and as the last index, 10, is even, the swing ends on -6 where it
    /// began. Rounding keeps the last key when the division comes out just below a whole number.
    /// </summary>
    static (float, float)[] Swinging(float from, float to, float every, float until) =>
        [.. Enumerable.Range(0, (int)MathF.Round(until / every) + 1).Select(i => (i * every, i % 2 == 0 ? from : to))];
}
