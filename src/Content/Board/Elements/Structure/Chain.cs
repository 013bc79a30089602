using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"chain 2": holds a piece in its cell. The gem can be matched there, which breaks one layer in its place.</summary>
sealed class Chain : Kind<ChainImagineModule>
{
    static Sprite[] Pictures => [Chain1, Chain2, Chain3];

    public override string[] Words => ["chain"];

    public override int Layers => 3;

    // A roller takes the piece too: a chain without one could never be matched.
    protected override AttributeData Record() => Settings.Cover("Chain", Height.Chain, shields: Settings.AnyHit)
        .WornBy(Collapsed | Bang).Answers(Roller, ReactionType.Destroy).With(chain => chain.block_drop = true);

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<ChainRealAttribute>();
        view.m_BlockerParts = [.. Pictures.Select((picture, layer) => view.SceneObject.Part($"Layer {layer + 1}", picture).SceneObject)];
        view.m_DecreseClips = [SlideOut("Layer 1", 0.6f, -0.6f), SlideOut("Layer 2", -0.6f, -0.6f), SlideOut("Layer 3", 0.1f, -1)];
        view.m_BlockClip = Templates.Rattle();
        view.m_AnimatedBlocker = view.SceneObject.Add<AnimatedBlocker>();
        view.m_Links = Bursts.Effect("Links", 0.9f)
            .With("Sparks", Bursts.Sparks(5, 4, 0.3f, Color.White, Color.Parse("#FFE9A0")))
            .With("Links", Bursts.Bits(BitLink, 7, 0.42f, Color.White)).Get<Particles>();
        return module.Add(new ChainModule
        {
            attribute_prefabs = [view],
            m_Sound = Audio.Sound(module, Sounds.ChainBreak),
            m_ClickSound = Audio.Sound(module, Sounds.ChainRattle, 0.6f),
        });
    }

    /// <summary>The part tightens, then slips away by so many units and fades.</summary>
    static Clip SlideOut(string part, float x, float y) => new(part, 0.35f,
        ClipTrack.Of((Transform chain) => chain.LocalPosition.X, Curve.Through((0, 0), (0.08f, -0.1f * x), (0.35f, x)), part),
        ClipTrack.Of((Transform chain) => chain.LocalPosition.Y, Curve.Through((0, 0), (0.08f, -0.1f * y), (0.35f, y)), part),
        ClipTrack.Of((SpriteRenderer chain) => chain.Color.A, Curve.Through((0.15f, 1), (0.35f, 0)), part));

    protected override IEnumerable<Sprite> PicturesOf(Attribute element) => Pictures[..element.durability];

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . a . . . a .
        . . b . b . .
        . . . c . . .

        a = chain; b = chain 2; c = chain 3
        goal: yellow 25
        """;
}
