using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"glass 2": bubbles that fall and are swapped like gems, and pop beside a match. "glass: weight 5" lets more come.</summary>
sealed class Glass : Kind<GlassImagineModule>
{
    const string Idle = "idle", Block = "block", Pop = "pop";

    public override string[] Words => ["glass"];

    public override int Layers => 2;

    protected override AttributeData Record() => Settings.Piece("Glass").WornBy(Settings.AnyHit).Icon(GlassGoal);

    protected override Module MakeModule(SceneObject module) => module.Add(new GlassModule
    {
        attribute_prefabs = [View()],
        DestractionSounds = Audio.Sound(module, Sounds.BubblePop, variety: 0.1f),
        DecreaseSounds = Audio.Sound(module, Sounds.BubblePop, 0.6f, variety: 0.1f),
    });

    static GlassRealAttribute View()
    {
        var view = Templates.View<GlassRealAttribute>();
        var figure = view.SceneObject.AddChild("Figure");
        var skeleton = figure.Add(new Skeleton { Data = One(), StartAnimation = Idle, Layer = GameDefines.AttributesLayer });
        view.BubbleEffect = figure.Add(new BubbleEffect { m_Animation = skeleton, Idle = Idle, Block = Block, Destict = Pop });
        view.m_SkeletonDatas = [skeleton.Data!, Two()];
        view.maskSprites = [Glass1, Glass2];
        view.m_Drops = Bursts.Effect("Drops", 0.9f)
            .With("Ring", Bursts.Wave(2.2f, 0.25f, Color.Parse("#CFEFFFA0")))
            .With("Drops", Bursts.Bits(BitDrop, 9, 0.36f, Color.White)).Get<Particles>();
        return view;
    }

    static SkeletonData One() => Templates.Figure("One bubble")
        .Bone("large", 64, 64).Slot("large", "large").Hang("large", Glass1)
        .Animation(Idle, 3, move => Wobble(move, "large", 3, 0.03f))
        .Animation(Block, 0.4f, move => Wobble(move, "large", 0.4f, 0.12f))
        .Animation(Pop, 0.36f, move => Burst(move, "large"))
        .Build();

    /// <summary>The small one within the large one pops first.</summary>
    static SkeletonData Two() => Templates.Figure("Two bubbles")
        .Bone("large", 64, 64).Slot("large", "large").Hang("large", Glass1)
        .Bone("small", 66, 70).Slot("small", "small").Hang("small", GlassInner, 0.55f)
        .Animation(Idle, 3, move => Wobble(Wobble(move, "large", 3, 0.03f), "small", 3, -0.06f))
        .Animation(Block, 0.4f, move => Wobble(Wobble(move, "large", 0.4f, 0.12f), "small", 0.4f, -0.12f))
        .Animation(Pop, 0.7f, move => Wobble(Burst(move, "small"), "large", 0.7f, 0.1f))
        .Build();

    static SkeletonBuilder.Movement Wobble(SkeletonBuilder.Movement move, string bone, float seconds, float by) => move
        .ScaleX(bone, (0, 1), (seconds / 4, 1 + by), (seconds * 3 / 4, 1 - by), (seconds, 1))
        .ScaleY(bone, (0, 1), (seconds / 4, 1 - by), (seconds * 3 / 4, 1 + by), (seconds, 1))
        .Turn(bone, (0, 0), (seconds / 3, 4), (seconds * 2 / 3, -4), (seconds, 0));

    static SkeletonBuilder.Movement Burst(SkeletonBuilder.Movement move, string bubble) =>
        move.Scale(bubble, (0, 1), (0.12f, 0.88f), (0.36f, 1.35f)).Fade(bubble, (0.18f, 1), (0.36f, 0));

    public override bool Shows(RealAttribute view, Attribute element) =>
        view is GlassRealAttribute glass && glass.BubbleEffect.Animation.Data == glass.m_SkeletonDatas[element.durability - 1];

    public override void Strew(BoardSketch board)
    {
        base.Strew(board);
        board.Say("glass: weight 2");
    }

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . a . a . .
        . . . . . . .
        . b . b . b .
        . . . . . . .

        a = glass; b = glass 2
        glass: weight 5
        goal: glass 12
        """;
}
