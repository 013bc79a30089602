using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"vial" is empty, "vial red" full. It falls and is swapped; a match beside it fills it, and one of the same colour collects it.</summary>
sealed class Vial : Kind<VialImagineModule>
{
    static Sprite[] Liquids => [VialLiquidRed, VialLiquidGreen, VialLiquidBlue, VialLiquidYellow, VialLiquidOrange, VialLiquidMagenta];

    public override string[] Words => ["vial"];

    public override int Layers => 3;

    protected override AttributeData Record() => Settings.Piece("Vial").Answers(Collapsed | Bang | Roller, ReactionType.Special)
        .With(vial => vial.isColorable = vial.block_collapse = true).Icon(VialGoal);

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<VialRealAttribute>();
        view.m_Flask = view.SceneObject.Part("Flask", Art.Blockers.Vial, order: 0);
        view.m_Colors = Liquids;
        view.m_ColorRenderer = view.m_Flask.SceneObject.Part("Liquid", null);
        view.m_ColorRenderer.Material = Templates.Dissolving();
        view.m_CapRender = view.m_Flask.SceneObject.Part("Cap", VialCap);
        view.m_Drops = Bursts.Effect("Drops", 0.9f, Bursts.Bits(BitDrop, 5, 0.3f, Color.White)).Get<Particles>();
        return module.Add(new VialModule
        {
            attribute_prefabs = [view],
            sounds = [Audio.Collected(module), Audio.Sound(module, Sounds.LiquidPour),
                Audio.Sound(module, Sounds.BubblePop, 0.7f, pitch: 0.8f)],
        });
    }

    // An empty one has the colour that no match has.
    public override Attribute[] Read(Phrase words, Spot spot) =>
        [words.Color() is { } color ? new(Type, color) : new(Type, VialImagineModule.Filled + 1, (int)PureGemColors.Garden)];

    protected override IEnumerable<Sprite> PicturesOf(Attribute element) =>
        element.durability > VialImagineModule.Filled ? [Art.Blockers.Vial, VialCap] : [Art.Blockers.Vial, VialCap, Liquids[element.subtype]];

    public override int Worth(PossibleChain move, ImagineTable table) =>
        WorthBeside(move, table, (vial, _) => vial.durability > VialImagineModule.Filled || vial.ColorSubtype == move.chain_color);

    public override void Strew(BoardSketch board) => board.Scatter(5, () => $"vial {board.AnyOf("", board.AnyColor)}");

    public override string Level => """
        . . . . . . .
        . . V . V . .
        . . . . . . .
        . a . V . c .
        . . . . . . .
        . . . . . . .

        V = vial; a = vial red; c = vial blue
        goal: vial
        """;
}
