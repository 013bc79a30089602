using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"tile 2": a roof tile, with its upper grade. It holds up what is above, until there is room below it at a turn's end.</summary>
sealed class Tile : Kind<TileImagineModule>
{
    public override string[] Words => ["tile"];

    public override int Layers => 2;

    protected override AttributeData Record() =>
        Settings.Blocker("Roof tile").WornBy(Splash | Bang | Roller).Icon(Art.Blockers.Tile).With(tile => tile.floating_attribute = true);

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<TileRealAttribute>(Art.Blockers.Tile);
        view.m_UpperGradeRenderer = view.SceneObject.Part("Upper grade", TileUpper1);
        view.m_UpperSprites = [TileUpper1, TileUpper2, TileUpper3];
        view.m_LvlParticles = [Bursts.Debris(BitStone, 11, "#EBC0A8", tint: "#FF9A70"), Bursts.Debris(BitStone, 8, "#C8F0EA", 0.42f, "#70F0E8")];
        return module.Add(new TileModule
        {
            attribute_prefabs = [view],
            sounds = [null, Audio.Sound(module, Sounds.StoneHit, pitch: 1.5f), Audio.Sound(module, Sounds.StoneHit, pitch: 1.25f)],
        });
    }

    public override bool Shows(RealAttribute view, Attribute element) => ((TileRealAttribute)view).m_UpperGradeRenderer.Enabled == element.durability > 1;

    public override void Strew(BoardSketch board)
    {
        board.Put("tile", board.FindRoom(2, 3));
        board.Scatter(2, () => "tile 2");
    }

    public override string Level => """
        . . . . . . .
        . . b b b . .
        . . a a a . .
        . . . . . . .
        . . . . . . .
        . . . . . . .

        a = tile; b = tile 2
        goal: tile
        """;
}
