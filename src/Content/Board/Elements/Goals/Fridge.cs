using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Goals;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"fridge 3", on 2 by 2 cells: each of so many hits lets it freeze three gems. "goal: ice" counts its ice too.</summary>
sealed class Fridge : Kind<RefrigeratorImagineModule>
{
    public override string[] Words => ["fridge"];

    public override int Layers => 3;

    public override AttributeType[] Needs => [AttributeType.Ice];

    protected override AttributeData Record() => Large.Standing("Refrigerator");

    protected override Module MakeModule(SceneObject module) => module.Add(new RefrigeratorModule
    {
        attribute_prefabs = [View(), Large.Part()],
        openDoor = Audio.Sound(module, Sounds.FurnitureSoft, 0.6f, pitch: 1.2f),
        fly = Audio.Sound(module, Sounds.Swap, 0.3f, pitch: 1.5f),
        freezeIce = Audio.Sound(module, Sounds.GlassCrack, 0.35f, pitch: 1.4f),
    });

    static RefrigeratorRealAttribute View()
    {
        var view = Templates.View<RefrigeratorRealAttribute>();
        var body = view.SceneObject.Part("Inside", FridgeInside, order: 0).SceneObject;
        view.m_Body = body.Transform;
        view.Ices = [.. Array.ConvertAll([FridgeIce1, FridgeIce2, FridgeIce3], ice => body.Part(ice.Name, ice).Unseen())];
        view.Open = body.Part("Open door", FridgeOpen).Unseen();
        view.Close = body.Part("Door", FridgeClosed);
        view.Num = body.Number(78, Color.Parse("#1F6E78"), order: 10);
        view.Num.Transform.LocalPosition = Templates.At(FridgeClosed, 113, 165);

        view.destroyIceParticle = Bursts.Debris(Art.Blockers.BitIce, 10, "#E4F6FF");
        view.onClick = Frost(5);
        view.IcePrefab = new SceneObject("Ice").Flying(IcePiece, "#9FDCFF", Frost(10));
        view.IcePrefab.m_Thrust = 1;
        view.IcePrefab.m_Stray = 1;
        view.IcePrefab.m_Turns = false;
        view.IcePrefab.Transform.LocalScale = new(0.7f);
        return view;
    }

    static Particles Frost(int sparks) => Bursts.Effect("Frost", 0.6f)
        .With("Light", Bursts.Flash(Art.Effects.Glow, 2.4f, 0.35f, Color.Parse("#BFE8FFB0")))
        .With("Sparks", Bursts.Sparks(sparks, 4, 0.5f, Color.White, Color.Parse("#9FDCFF"))).Get<Particles>()!;

    public override Attribute[] Read(Phrase words, Spot spot) => [new(Type, words.Layers(Layers)) { SpecialRefrigerator = new(spot.Id) }];

    public static int IceOn(LevelDraft level) => level.Anchors(AttributeType.Refrigerator).Sum(fridge => RefrigeratorModule.Pieces * fridge.durability);

    public override int Worth(PossibleChain move, ImagineTable table) => 10 * move.Touches(table, table.GetModule<RefrigeratorImagineModule>().Refrigerators);

    public override bool Shows(RealAttribute view, Attribute element) =>
        view is not RefrigeratorRealAttribute fridge
        || fridge is { Num.Enabled: true, Close.Color.A: 1 } && fridge.Num.Content == $"{RefrigeratorModule.Pieces * element.durability}";

    public override void Strew(BoardSketch board)
    {
        for (var i = 0; i < 2; i++)
            board.Put($"fridge {board.Random.Range(1, 4)}", board.FindRoom(2, 2));
    }

    public override string Level => """
        . . . . . . . .
        . . . . . . . .
        . . . . . . . .
        . . . . . . . .
        . . . . . . . .
        . A A . . B B .
        . A A . . B B .

        A = fridge 3; B = fridge
        goal: ice
        """;
}
