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

    static SkeletonBuilder Start(string name, Sprite body, Sprite head, Sprite hair) => new SkeletonBuilder(name, 480, 600)
        .Bone("hips", 240, 600)
        .Bone("neck", 240, 310, "hips")
        .Bone("lids", 243, 202, "neck")
        .Bone("forehead", 243, 165, "neck")
        .Slot("body", "hips").Slot("head", "neck").Slot("mouth", "neck", "calm").Slot("eyes", "lids", "calm").Slot("hair", "neck").Slot("brows", "forehead", "calm")
        .Part("body", body).Part("head", head).Part("hair", hair)
        .Animation("breathe", 4, move => move
            .ScaleY("hips", (0, 1), (2, 1.008f), (4, 1))
            .Turn("neck", (0, 0), (1, 1.2f), (3, -1.2f), (4, 0))
            .ScaleY("lids", (0, 1), (2.6f, 1), (2.67f, 0.08f), (2.76f, 1), (4, 1))
            .MoveY("forehead", (0, 0), (2.6f, 0), (2.67f, -0.05f), (2.78f, 0), (4, 0)));

    static SkeletonBuilder Face(this SkeletonBuilder figure, string mood, Sprite mouth, Sprite eyes, Sprite brows) =>
        figure.Part("mouth", mouth, mood).Part("eyes", eyes, mood).Part("brows", brows, mood);
}
