using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Goals;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"target 2": a tile under the gem, which matches on it and blasts wear. It is no goal: statues and boxes of fireworks lie under it.</summary>
sealed class Target : Kind<TargetImagineModule>
{
    static Sprite[] Pictures => [Target1, Target2, Target3];

    public override string[] Words => ["target"];

    public override int Layers => 3;

    protected override AttributeData Record() => new AttributeData { title = "Target tile", order = Height.Floor }.WornBy(Collapsed | Bang | Roller);

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<TargetRealAttribute>(Target1);
        view.m_FillDurabilitySprites = Pictures;
        view.m_Dissolving = Templates.Dissolving();
        view.m_CenterRomb = TargetMarker;
        view.m_RombRenderer = view.SceneObject.Part("Mark", null);
        view.m_BangParticles = [Shards(7, "#C4D2DC"), Shards(4, "#5CC4C8"), Shards(4, "#D89A60")];
        return module.Add(new TargetModule { attribute_prefabs = [view], DestructionSound = Audio.Sound(module, Sounds.StoneHit, 0.55f, pitch: 1.7f) });
    }

    public static Particles Shards(int count, string tint) => Bursts.Debris(Art.Blockers.BitStone, count, "#E4ECF0", 0.4f, tint);

    protected override IEnumerable<Sprite> PicturesOf(Attribute element) => [Pictures[element.durability - 1]];

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . a a b b c c
        . a a b b c c
        . . . . . . .
        . . . . . . .

        a = target; b = target 2; c = target 3
        goal: red 20
        """;
}
