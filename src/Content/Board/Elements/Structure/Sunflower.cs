using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"sunflower 3" is closed. Two hits in moves that follow each other make it bloom, and pieces lie on it then.</summary>
sealed class Sunflower : Kind<SunflowerImagineModule>
{
    static Sprite[] Frames => [Sunflower1, Sunflower2, Sunflower3, Sunflower4, Sunflower5, Sunflower6, Sunflower7];

    public override string[] Words => ["sunflower"];

    public override int Layers => 3;

    protected override AttributeData Record() => Settings.Blocker("Sunflower", Height.Bloom)
        .With(flower => flower.blocks_interaction_for_lower_attributes = default)
        .Answers(Splash | Bang | Roller, ReactionType.Decrease).Answers(Special, ReactionType.Increase);

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<SunflowerRealAttribute>();
        view.m_Flower = view.SceneObject.Part("Flower", Sunflower1);
        view.m_FrameTime = 0.08f;
        view.m_Dictionary = new() { [2] = Frames[0..4], [1] = Frames[3..7] };
        view.m_Petals = Bursts.Effect("Petals", 0.9f, Bursts.Bits(BitCard, 7, 0.34f, Color.Parse("#FFD23F"))).Get<Particles>();
        return module.Add(new SunflowerModule
        {
            attribute_prefabs = [view],
            sounds = [.. new[] { 1.1f, 0.75f, 1.4f }.Select(pitch => Audio.Sound(module, Sounds.LeavesRustle, 0.5f, pitch))],
        });
    }

    protected override IEnumerable<Sprite> PicturesOf(Attribute element) => [Frames[3 * (Layers - element.durability)]];

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . a . b . c .
        . . . . . . .

        a = sunflower + red; b = sunflower 2; c = sunflower 3
        goal: red 30
        """;
}
