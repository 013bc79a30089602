using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"mushroom 3": two hits make it foam. All mushrooms burst together, when the last one foams.</summary>
sealed class Mushroom : Kind<MushroomImagineModule>
{
    static readonly Color foam = Color.Parse("#EAFBFF");

    static Sprite[] Pictures => [Art.Blockers.Mushroom, MushroomLiquid, MushroomFoam];

    public override string[] Words => ["mushroom"];

    public override int Layers => 3;

    protected override AttributeData Record() => Settings.Blocker("Mushroom").Answers(Splash | Bang | Roller, ReactionType.Decrease);

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<MushroomRealAttribute>();
        view.m_Mushroom = view.SceneObject.Part("Mushroom", Pictures[0], order: 0);
        var body = view.m_Mushroom.SceneObject;
        (view.m_LiquidRenderer, view.m_FoamRenderer) = (body.Part("Liquid", MushroomLiquid), body.Part("Foam", MushroomFoam));
        view.m_LiquidRenderer.Material = Templates.Dissolving();
        view.m_FoamParticles = body.AddChild("Bubbles").Add(new Particles
        {
            Loops = true, PlaysWhenEnabled = true, Rate = 2.5f, Area = new(0.8f), Spread = 20, Speed = (0.5f, 0.9f),
            Life = (0.6f, 1), Size = (0.12f, 0.26f),
            Sprites = [Glass1], ColorOverLife = Bursts.Fading, Layer = GameDefines.AttributesLayer, Order = 5,
        });
        view.m_HitParticles = Bursts.Effect("Drops", 0.9f, Bursts.Bits(BitDrop, 5, 0.32f, foam)).Get<Particles>();
        view.m_ExplosionParticles = Bursts.Debris(BitDrop, 12, "#EAFBFF").SceneObject.With("Ring", Bursts.Wave(2.6f, 0.3f, foam)).Get<Particles>();
        return module.Add(new MushroomModule
        {
            attribute_prefabs = [view],
            decreaseSound = Audio.Sound(module, Sounds.LiquidPour, 0.7f, pitch: 1.3f),
            destroySound = Audio.Sound(module, Sounds.BubblePop, pitch: 0.7f),
        });
    }

    protected override IEnumerable<Sprite> PicturesOf(Attribute element) => Pictures[..(4 - element.durability)];

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . a . b . c .
        . . . . . . .
        . . . . . . .

        a = mushroom; b = mushroom 2; c = mushroom 3
        goal: red 30
        """;
}
