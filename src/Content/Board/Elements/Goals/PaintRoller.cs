using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Goals;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>
/// "roller right 8 red": when so many gems of its colour were cleared anywhere, it rolls to the board's edge and hits all on its way. Without
/// a colour it takes one of the gems'. Gems that it takes count for no goal.
/// </summary>
sealed class PaintRoller : Kind<RollerImagineModule>
{
    static (Sprite Dry, Sprite Paint, Sprite Sign)[] Drums =>
    [
        (RollerRedDry, RollerRedPaint, RollerSignRed), (RollerGreenDry, RollerGreenPaint, RollerSignGreen), (RollerBlueDry, RollerBluePaint, RollerSignBlue),
        (RollerYellowDry, RollerYellowPaint, RollerSignYellow), (RollerOrangeDry, RollerOrangePaint, RollerSignOrange),
        (RollerMagentaDry, RollerMagentaPaint, RollerSignMagenta),
    ];

    public override string[] Words => ["roller"];

    public override int Layers => 0;

    // It hides its colour from rainbows.
    protected override AttributeData Record() => Settings.Blocker("Roller").With(roller => roller.isColorable = roller.hides_child_behaviours = true);

    protected override Module MakeModule(SceneObject module) => module.Add(new RollerModule
    {
        attribute_prefabs = [.. Drums.Select((drum, color) => View(drum, Gems.Colors[color]))],
        collapseSnd = Audio.Matches(module),
        goalSound = Audio.Sound(module, Sounds.BubblePop, 0.35f, pitch: 0.8f),
        rollerActivateSound = Audio.Sound(module, Sounds.LiquidPour),
        rollerSound = Audio.Sound(module, Sounds.BeltMove, pitch: 1.5f),
        rollerUseSound = Audio.Sound(module, Sounds.GooSquelch, pitch: 1.2f),
    });

    static RollerRealAttribute View((Sprite Dry, Sprite Paint, Sprite Sign) pictures, Color color)
    {
        var view = Templates.View<RollerRealAttribute>();
        view.paintRoad = view.SceneObject.AddChild("Road").Add(new Line
        {
            IsInWorld = true, Width = 1.2f, Color = color, Colors = new(Color.White.WithAlpha(0.35f), Color.White), Layer = GameDefines.AttributesLayer,
        });
        view.rotationRoot = view.SceneObject.AddChild("Side").Transform;
        var frame = view.rotationRoot.SceneObject.Part("Frame", RollerFrame, order: 1).SceneObject;
        var drum = frame.Part("Drum", pictures.Dry, order: 2).SceneObject;
        view.roller = frame.Transform;
        view.m_Drum = drum.Transform;
        view.m_Paint = drum.Part("Paint", pictures.Paint, order: 3);
        view.m_Sign = drum.Part("Sign", pictures.Sign, order: 4).Transform;
        view.m_Sign.LocalPosition = Templates.At(pictures.Dry, 85, 64);
        return view;
    }

    public override Attribute[] Read(Phrase words, Spot spot)
    {
        var color = words.Color();
        return [new(Type, words.Layers(Layers), (int?)color ?? 0) { SpecialRoller = new((int)words.Side(), color is not null) }];
    }

    public override int Worth(PossibleChain move, ImagineTable table) =>
        2 * table.CellsWith(Type).Select(cell => move.Matches(cell.attribute_group.color)).DefaultIfEmpty().Max();

    public override bool Shows(RealAttribute view, Attribute element)
    {
        if (view is not RollerRealAttribute roller)
            return false;
        var durability = element.durability == roller.maxDurability ? element.durability : element.durability - 1;
        return roller.Durability == durability && roller.m_Paint.Sprite!.Name == Drums[element.subtype].Paint.Name;
    }

    public override void Strew(BoardSketch board) =>
        board.Scatter(4, () => $"roller {board.AnyOf(Phrase.SideWords)} {board.Random.Range(1, 15)} {board.AnyOf("", board.AnyColor)}");

    public override string Level => """
        . . . . . . . .
        . . . . . . . .
        . . . . . . . .
        . . . . . . . .
        . . . . . . . .
        A . c . c . . .
        . c . c . c . B
        . . . . . . C .

        A = roller right 3 red; B = roller left 9 blue; C = roller up 6; c = block 2 gold
        goal: block
        """;
}
