using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"block 2": a crate of so many layers. "block gold" holds gold for the goal, "block bomb" a power-up.</summary>
sealed class Block : Kind<BlockImagineModule>
{
    static Sprite[] Closed => [BlockPlain1, BlockPlain2, BlockSteel3];
    static Sprite[] Open => [BlockOpen1, BlockOpen2, BlockSteel3];

    public override string[] Words => ["block"];

    public override int Layers => 3;

    protected override AttributeData Record() => Settings.Blocker("Block").WornBy(Splash | Bang | Roller).Icon(BlockGold, BlockImagineModule.GoalSpecial);

    protected override Module MakeModule(SceneObject module)
    {
        var plain = View<BlockRealAttribute>(Closed);
        var gold = View<BlockRealAttribute>(Open);
        gold.FlyAwayObject = gold.SceneObject.Part("Gold", BlockGold, order: 1, scale: 0.6f).SceneObject;
        var bomb = View<BombBlockRealAttribute>(Open);
        bomb.m_BombRenderer = bomb.SceneObject.Part("Power-up", Art.Board.Power1Petard, order: 1, scale: 0.6f);
        return module.Add(new BlockModule
        {
            attribute_prefabs = [plain], m_EmptyBlocks = [plain], m_GoldBlocks = [gold], m_BombBlocks = [bomb],
            DestructionSound = Audio.Sound(module, Sounds.WoodBreak),
            GotProgressSound = Audio.Collected(module),
        });
    }

    /// <summary>What is inside lies between the first layer and the second.</summary>
    static T View<T>(Sprite[] layers) where T : BlockRealAttribute, new()
    {
        var view = Templates.View<T>();
        view.BlockParts = [.. layers.Select((picture, layer) => view.SceneObject.Part($"Layer {layer + 1}", picture, order: 2 * layer))];
        view.DestructionParticles =
            [Bursts.Debris(BitWood, 12, "#F0CFA0", 0.6f), Bursts.Debris(BitWood, 7, "#F0CFA0"), Bursts.Debris(BitStone, 6, "#DDE3F0", 0.4f, "#D5DEFF")];
        return view;
    }

    public override Attribute[] Read(Phrase words, Spot spot) => [new(Type, words.Layers(Layers), words.Choice(["gold", .. Powerup.Strengths]) + 1 ?? 0)];

    public override int CountOn(LevelDraft level) => level.Elements(Type).Count(block => block.GroundSubtype == GroundPrize.Gold);

    public override int? Progress(CollapseResult collapse) => BlockImagineModule.CountGold(collapse);

    protected override IEnumerable<Sprite> PicturesOf(Attribute element) => element.GroundSubtype switch
    {
        GroundPrize.None => Closed[..element.durability],
        GroundPrize.Gold => [.. Open[..element.durability], BlockGold],
        _ => [.. Open[..element.durability], Of(AttributeType.BangPowerup).Records[0].presentation_image[(int)BlockImagineModule.PowerupIn(element)!]],
    };

    public override void Strew(BoardSketch board) => board.Scatter(5, () => $"block {board.Random.Range(1, 4)} {board.AnyOf("", "gold", "gold", "bomb")}");

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . . . . . . .
        a A . P . B c
        b Q . C . R a

        a = block; b = block 2; c = block 3
        A = block gold; B = block 2 gold; C = block 3 gold
        P = block petard; Q = block 2 bomb; R = block 3 rocket
        goal: block
        """;
}
