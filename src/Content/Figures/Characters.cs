using Engine;

namespace Content;

/// <summary>The people of the story: they breathe and blink, and their faces change.</summary>
static class Characters
{
    [Asset("Figures/Tamsin")]
    public static SkeletonData Tamsin() => Start("Tamsin", Art.Characters.TamsinBody, Art.Characters.TamsinHead, Art.Characters.TamsinHair)
        .Part("body", Art.Characters.TamsinBodyTalk, "talking")
        .Face("calm", Art.Characters.TamsinMouthCalm, Art.Characters.TamsinEyesCalm, Art.Characters.TamsinBrowsCalm)
        .Face("happy", Art.Characters.TamsinMouthHappy, Art.Characters.TamsinEyesHappy, Art.Characters.TamsinBrowsHappy)
        .Face("sad", Art.Characters.TamsinMouthSad, Art.Characters.TamsinEyesSad, Art.Characters.TamsinBrowsSad)
        .Face("surprised", Art.Characters.TamsinMouthSurprised, Art.Characters.TamsinEyesSurprised, Art.Characters.TamsinBrowsSurprised)
        .Face("angry", Art.Characters.TamsinMouthAngry, Art.Characters.TamsinEyesAngry, Art.Characters.TamsinBrowsAngry)
        .Face("thinking", Art.Characters.TamsinMouthThinking, Art.Characters.TamsinEyesThinking, Art.Characters.TamsinBrowsThinking)
        .Build();

    [Asset("Figures/Imola")]
    public static SkeletonData Imola() => Start("Imola", Art.Characters.ImolaBody, Art.Characters.ImolaHead, Art.Characters.ImolaHair)
        .Part("body", Art.Characters.ImolaBodyTalk, "talking")
        .Face("calm", Art.Characters.ImolaMouthCalm, Art.Characters.ImolaEyesCalm, Art.Characters.ImolaBrowsCalm)
        .Face("happy", Art.Characters.ImolaMouthHappy, Art.Characters.ImolaEyesHappy, Art.Characters.ImolaBrowsHappy)
        .Face("sad", Art.Characters.ImolaMouthSad, Art.Characters.ImolaEyesSad, Art.Characters.ImolaBrowsSad)
        .Face("surprised", Art.Characters.ImolaMouthSurprised, Art.Characters.ImolaEyesSurprised, Art.Characters.ImolaBrowsSurprised)
        .Face("angry", Art.Characters.ImolaMouthAngry, Art.Characters.ImolaEyesAngry, Art.Characters.ImolaBrowsAngry)
        .Face("thinking", Art.Characters.ImolaMouthThinking, Art.Characters.ImolaEyesThinking, Art.Characters.ImolaBrowsThinking)
        .Build();

    static SkeletonBuilder Start(string name, Sprite body, Sprite head, Sprite hair) => new SkeletonBuilder(name, 480, 600)
        .Bone("hips", 240, 600)
        .Bone("neck", 240, 310, "hips")
        .Bone("lids", 243, 202, "neck")
        .Bone("forehead", 243, 165, "neck")
        .Slot("body", "hips").Slot("head", "neck").Slot("mouth", "neck", "calm").Slot("eyes", "lids", "calm").Slot("hair", "neck").Slot("brows", "forehead", "calm")
        .Part("body", body).Part("head", head).Part("hair", hair)
        .Animation("breathe", 4, move => move.Breathe())
        .Animation("cheer", 1.2f, move => move.Look("happy")
            .MoveY("hips", (0, 0), (0.2f, 0.22f), (0.4f, 0), (0.6f, 0.16f), (0.8f, 0), (1.2f, 0))
            .Turn("neck", (0, 0), (0.25f, 5), (0.65f, -5), (1.2f, 0)))
        .Animation("sigh", 1.6f, move => move.Look("sad")
            .ScaleY("hips", (0, 1), (0.5f, 1.02f), (1.1f, 0.98f), (1.6f, 1))
            .Turn("neck", (0, 0), (0.5f, 2), (1.1f, -6), (1.6f, 0)));

    static SkeletonBuilder.Movement Breathe(this SkeletonBuilder.Movement move) => move
        .ScaleY("hips", (0, 1), (2, 1.008f), (4, 1))
        .Turn("neck", (0, 0), (1, 1.2f), (3, -1.2f), (4, 0))
        .ScaleY("lids", (0, 1), (2.6f, 1), (2.67f, 0.08f), (2.76f, 1), (4, 1))
        .MoveY("forehead", (0, 0), (2.6f, 0), (2.67f, -0.05f), (2.78f, 0), (4, 0));

    static SkeletonBuilder.Movement Look(this SkeletonBuilder.Movement move, string mood) => move.Show("mouth", (0, mood)).Show("eyes", (0, mood)).Show("brows", (0, mood));

    /// <summary>A mood's parts, and an animation of its name that breathes in it.</summary>
    static SkeletonBuilder Face(this SkeletonBuilder figure, string mood, Sprite mouth, Sprite eyes, Sprite brows) =>
        figure.Part("mouth", mouth, mood).Part("eyes", eyes, mood).Part("brows", brows, mood).Animation(mood, 4, move => move.Breathe().Look(mood));
}
