using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>
/// "ivy": lies below a piece and goes with it. "ivy upper" has also grown over the piece, and holds it like a chain.
/// Both spread after every move that hits none of them.
/// </summary>
sealed class Ivy : Kind<IvyImagineModule>
{
    const InteractionType Hits = Collapsed | Bang | Roller;

    public override string[] Words => ["ivy"];

    // It keeps from under what stays for ever.
    protected override AttributeData Record() => new AttributeData { title = "Ivy", order = Height.Carpet }
        .Answers(Hits, ReactionType.Destroy).Icon(IvyGoal)
        .Avoids(AttributeType.Goo, AttributeType.Honeycombs, AttributeType.Bushes, AttributeType.WizardHat,
            AttributeType.FireworkBox, AttributeType.ButterflySpawner);

    protected override AttributeData[] OtherRecords() =>
    [
        Settings.Cover("Upper ivy", Height.Chain, shields: Settings.AnyHit).Answers(Hits, ReactionType.Destroy)
            .With(upper => upper.type = AttributeType.IvyUpper)
            .With(upper => upper.most_layers = 1)
            .With(upper => upper.block_drop = true),
    ];

    protected override Module MakeModule(SceneObject module)
    {
        var carpet = Templates.View<IvyRealAttribute>(Art.Blockers.Ivy);
        carpet.Renderer.Material = Templates.Dissolving();
        carpet.m_DestroyParticles = Threads(7);
        var upper = Templates.View<IvyUpperRealAttribute>(IvyUpper6);
        upper.m_Dictionary[0] = [IvyUpper1, IvyUpper2, IvyUpper3, IvyUpper4, IvyUpper5, IvyUpper6];
        upper.m_FrameTime = 0.05f;
        upper.m_DestroyParticles = Threads(5);
        return module.Add(new IvyModule
        {
            attribute_prefabs = [carpet, upper],
            m_Create = Audio.Sound(module, Sounds.LeavesRustle, 0.5f, pitch: 0.8f),
            m_Destroy = Audio.Sound(module, Sounds.LeavesRustle, 0.5f),
        });
    }

    public static Particles Threads(int count) => Bursts.Debris(BitRope, count, "#B5F2EA", tint: "#4FE0E8");

    public override Attribute[] Read(Phrase words, Spot spot) => words.Has("upper") ? [new(Type), new(AttributeType.IvyUpper)] : [new(Type)];

    public override int CountOn(LevelDraft level) => base.CountOn(level) + level.Elements(AttributeType.BasketWithYarn).Count();

    public override int? Progress(CollapseResult collapse) =>
        base.Progress(collapse) + collapse.Of(AttributeType.BasketWithYarn, ReactionType.Destroy).Count;

    public override void Strew(BoardSketch board) => board.Scatter(5, () => board.AnyOf("ivy", "ivy", "ivy upper"));

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . . a b a . .
        . . a a a . .
        . . . . . . .

        a = ivy; b = ivy upper
        goal: ivy
        """;
}
