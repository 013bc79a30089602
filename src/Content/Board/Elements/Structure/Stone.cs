using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"stone 3": only blasts wear it down; its last layer also breaks beside a match.</summary>
sealed class Stone : Kind<StoneImagineModule>
{
    static Sprite[] Pictures => [Stone1, Stone2, Stone3];

    public override string[] Words => ["stone"];

    public override int Layers => 3;

    protected override AttributeData Record() => Settings.Blocker("Stone").WornBy(Bang | Roller).Answers(Splash, ReactionType.Special);

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<StoneRealAttribute>(Stone3);
        view.m_DurabilitySprites = Pictures;
        view.m_Expl = Bursts.Debris(BitStone, 11, "#D8D2D0", 0.55f);
        return module.Add(new StoneModule { attribute_prefabs = [view], Sound = Audio.Sound(module, Sounds.StoneHit) });
    }

    protected override IEnumerable<Sprite> PicturesOf(Attribute element) => [Pictures[element.durability - 1]];

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . . . 2 . . .
        . . . . . . .
        a b . c . b a

        a = stone; b = stone 2; c = stone 3
        goal: red 25
        """;
}
