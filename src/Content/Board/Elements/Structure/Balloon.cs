using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>
/// "balloon 3": a hit ties it with so many ropes to the cells around it, and it flies when they are all matched away.
/// "balloon 2 tied" begins with its ropes, and so does "balloon up down-left", on those sides.
/// </summary>
sealed class Balloon : Kind<BalloonImagineModule>
{
    const string Loose = "loose", Tied = "tied";

    /// <summary>By <see cref="BalloonRopeSides"/>.</summary>
    static readonly string[] sideWords = ["up-left", "left", "down-left", "up", "", "down", "up-right", "right", "down-right"];

    static Sprite?[] Ropes =>
        [BalloonRopeUpLeft, BalloonRopeLeft, BalloonRopeDownLeft, BalloonRopeUp, null, BalloonRopeDown,
            BalloonRopeUpRight, BalloonRopeRight, BalloonRopeDownRight];

    public override string[] Words => ["balloon"];

    public override int Layers => 8;

    protected override AttributeData Record() => Settings.Blocker("Balloon").Answers(Splash | Bang, ReactionType.Special).Icon(BalloonGoal);

    // A rope keeps from under what stays for ever, and off belts.
    protected override AttributeData[] OtherRecords() =>
    [
        new AttributeData { type = AttributeType.BalloonRope, title = "Balloon's rope", order = Height.Rider, most_layers = 1 }
            .Answers(Collapsed | Bang | Roller, ReactionType.Destroy)
            .Avoids(AttributeType.Balloon, AttributeType.Elevator, AttributeType.Honeycombs, AttributeType.Bushes, AttributeType.WizardHat,
                AttributeType.FireworkBox, AttributeType.ButterflySpawner),
    ];

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<BalloonRealAttribute>();
        view.m_Animator = view.SceneObject.AddChild("Figure")
            .Add(new Skeleton { Data = Figure(), StartAnimation = Loose, Layer = GameDefines.AttributesLayer });
        view.m_NameBalloonAnimation = Tied;
        var rope = Templates.View<BalloonRopeRealAttribute>(BalloonRopeUp);
        rope.m_Snap = Bursts.Debris(BitRope, 6, "#F3DDB5");
        foreach (var side in Enum.GetValues<BalloonRopeSides>())
            rope.m_BalloonRopeSides[side] = Ropes[(int)side];
        return module.Add(new BalloonModule
        {
            attribute_prefabs = [view, rope],
            Sounds =
            [
                Audio.Sound(module, Sounds.BubblePop, 0.7f, pitch: 0.6f), Audio.Sound(module, Sounds.PaperFold, 0.6f, pitch: 0.8f),
                Audio.Sound(module, Sounds.RopeSnap), Audio.Collected(module),
            ],
        });
    }

    static SkeletonData Figure() => Templates.Figure("Balloon")
        .Bone("envelope", 64, 94).Bone("basket", 64, 94, "envelope")
        .Slot("basket", "basket").Slot("envelope", "envelope").Part("basket", BalloonBasket).Part("envelope", BalloonEnvelope)
        .Animation(Loose, 3, move => move.MoveY("envelope", Clock.Swing(3, 1, 0.03f)))
        .Animation(Tied, 1.6f, move => move.Turn("basket", Clock.Swing(1.6f, 1, 12)).Turn("envelope", Clock.Swing(1.6f, 1, -4)))
        .Build();

    public override Attribute[] Read(Phrase words, Spot spot)
    {
        var sides = words.Choices(sideWords).ConvertAll(side => (BalloonRopeSides)side);
        var info = new BalloonInfo { Active = words.Has(Tied) || sides.Count > 0, BalloonRopeSides = sides };
        return [new(Type, words.Number() ?? Math.Max(sides.Count, 1)) { SpecialBalloon = info }];
    }

    public override bool Shows(RealAttribute view, Attribute element) =>
        view is BalloonRealAttribute balloon
            ? balloon.IsActive == element.SpecialBalloon.Active
            : view.Renderer.Sprite!.Name == Ropes[element.SpecialInt]!.Name;

    public override int Worth(PossibleChain move, ImagineTable table) =>
        12 * move.all_points.Count(point => table[point].attribute_group.HasAttribute(AttributeType.BalloonRope));

    public override void Strew(BoardSketch board) => board.Scatter(3, () => $"balloon {board.Random.Range(1, 4)} {board.AnyOf("", Tied)}");

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . A . . . B .
        . . . . . . .
        . . . C . . .
        . . . . . . .

        A = balloon 2; B = balloon up down-right left; C = balloon up-left down up-right right
        goal: balloon
        """;
}
