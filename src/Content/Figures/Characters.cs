using Engine;

namespace Content;

/// <summary>A character's faces. Dialogs hold these numbers.</summary>
enum Mood { Calm, Happy, Sad, Surprised, Angry, Thinking }

/// <summary>The people of the story: they breathe and blink, and their faces change.</summary>
static class Characters
{
    /// <summary>The slots that have a part for each mood, under its name in lower case.</summary>
    public static readonly string[] FaceSlots = ["mouth", "eyes", "brows"];

    [Asset("Figures/Tamsin")] public static SkeletonData Tamsin() => Figure("Tamsin", eyesAt: 202).Part("body", Art.Characters.TamsinBodyTalk, "talking").Build();
    [Asset("Figures/Imola")] public static SkeletonData Imola() => Figure("Imola", eyesAt: 200).Part("body", Art.Characters.ImolaBodyTalk, "talking").Build();
    [Asset("Figures/Alder")] public static SkeletonData Alder() => Figure("Alder", eyesAt: 190).Build();
    [Asset("Figures/Carpenter")] public static SkeletonData Carpenter() => Figure("Carpenter", eyesAt: 200).Build();

    public static string NameOf(Mood mood) => mood.ToString().ToLowerInvariant();

    /// <summary>One of the pictures that a character is stacked from: "head", "mouth-happy".</summary>
    public static Sprite Layer(string who, string part) => Assets.Picture($"characters/{who.ToLowerInvariant()}-{part}");

    static SkeletonBuilder Figure(string name, float eyesAt)
    {
        var figure = new SkeletonBuilder(name, 480, 600)
            .Bone("hips", 240, 600)
            .Bone("neck", 240, 310, "hips")
            .Bone("lids", 243, eyesAt, "neck")
            .Bone("forehead", 243, 165, "neck")
            .Slot("body", "hips").Slot("head", "neck").Slot("mouth", "neck", "calm").Slot("eyes", "lids", "calm").Slot("hair", "neck").Slot("brows", "forehead", "calm")
            .Part("body", Layer(name, "body")).Part("head", Layer(name, "head")).Part("hair", Layer(name, "hair"))
            .Animation("breathe", 4, move => move.Breathe())
            .Animation("cheer", 1.2f, move => move.Look("happy")
                .MoveY("hips", (0, 0), (0.2f, 0.22f), (0.4f, 0), (0.6f, 0.16f), (0.8f, 0), (1.2f, 0))
                .Turn("neck", (0, 0), (0.25f, 5), (0.65f, -5), (1.2f, 0)))
            .Animation("sigh", 1.6f, move => move.Look("sad")
                .ScaleY("hips", (0, 1), (0.5f, 1.02f), (1.1f, 0.98f), (1.6f, 1))
                .Turn("neck", (0, 0), (0.5f, 2), (1.1f, -6), (1.6f, 0)));
        // Each mood has its parts, and an animation of its name that breathes in it.
        foreach (var mood in Enum.GetValues<Mood>().Select(NameOf))
        {
            foreach (var slot in FaceSlots)
                figure.Part(slot, Layer(name, $"{slot}-{mood}"), mood);
            figure.Animation(mood, 4, move => move.Breathe().Look(mood));
        }
        return figure;
    }

    static SkeletonBuilder.Movement Breathe(this SkeletonBuilder.Movement move) => move
        .ScaleY("hips", (0, 1), (2, 1.008f), (4, 1))
        .Turn("neck", (0, 0), (1, 1.2f), (3, -1.2f), (4, 0))
        .ScaleY("lids", (0, 1), (2.6f, 1), (2.67f, 0.08f), (2.76f, 1), (4, 1))
        .MoveY("forehead", (0, 0), (2.6f, 0), (2.67f, -0.05f), (2.78f, 0), (4, 0));

    static SkeletonBuilder.Movement Look(this SkeletonBuilder.Movement move, string mood) => FaceSlots.Aggregate(move, (face, slot) => face.Show(slot, (0, mood)));
}
