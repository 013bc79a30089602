using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"ice 2": a frozen piece. It falls, but is neither moved nor matched until matches beside it, or blasts, have thawed it.</summary>
sealed class Ice : Kind<IceImagineModule>
{
    static Sprite[][] Looks => [[Ice1], [Ice2Back, Ice2], [Ice3Back, Ice3]];

    public override string[] Words => ["ice"];

    public override int Layers => 3;

    // A roller takes the piece too, and no ice may be left without one.
    protected override AttributeData Record() => Settings.Cover("Ice", Height.Ice, shields: Settings.AnyHit)
        .WornBy(Collapsed | Splash | Bang).Answers(Roller, ReactionType.Destroy)
        .Icon(IceGoal, IceImagineModule.GoalSpecial)
        .With(ice => ice.floating_attribute = ice.block_collapse = true);

    protected override Module MakeModule(SceneObject module) => module.Add(new IceModule
    {
        attribute_prefabs = [View()],
        DecreaseSounds =
            [Audio.Sound(module, Sounds.IceBreak), Audio.Sound(module, Sounds.GlassCrack), Audio.Sound(module, Sounds.GlassCrack, pitch: 0.85f)],
    });

    static IceRealAttribute View()
    {
        var view = Templates.View<IceRealAttribute>();
        view.m_DurabiltyObjects = [.. Looks.Select(Look)];
        view.m_DurabiltyParticles =
            [Bursts.Debris(BitIce, 12, "#E4F6FF"), Bursts.Debris(BitIce, 7, "#E4F6FF", 0.42f), Bursts.Debris(BitIce, 7, "#FFFFFF", 0.42f)];
        view.m_ShineParticles = Bursts.Effect("Shine", 0.3f, Bursts.Flash(Art.Effects.Glow, 2.2f, 0.22f, Color.Parse("#BFE8FFB0"))).Get<Particles>();
        view.m_TapParticles = Bursts.Effect("Frost", 0.5f, Bursts.Sparks(5, 2.5f, 0.4f, Color.White, Color.Parse("#9FDCFF"))).Get<Particles>();
        return view;

        SceneObject Look(Sprite[] parts, int index)
        {
            var look = view.SceneObject.AddChild($"Layers {index + 1}");
            foreach (var part in parts)
                look.Part(part.Name, part).Material = Templates.Dissolving();
            return look;
        }
    }

    public override int CountOn(LevelDraft level) => base.CountOn(level) + Fridge.IceOn(level);

    // A refrigerator's ice that finds no gem counts too.
    public override int? Progress(CollapseResult collapse) => collapse.Touches(AttributeType.Refrigerator) ? null : base.Progress(collapse);

    protected override IEnumerable<Sprite> PicturesOf(Attribute element) => Looks[element.durability - 1];

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . a . . . a .
        . . b . b . .
        . . . c . . .

        a = ice; b = ice 2; c = ice 3
        goal: ice
        """;
}
