using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Goals;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>
/// "cart 3 big 1 small 2", on 2 by 2 cells: after so many hits it lays tiles up to two cells around itself, with statues of 2 by 4 and
/// 1 by 2 under them; two big ones if none are named. A big one without room becomes a small one.
/// </summary>
sealed class Cart : Kind<TargetCartImagineModule>
{
    static Sprite[] Pictures => [Cart1, Cart2, Cart3];

    public override string[] Words => ["cart"];

    public override int Layers => 3;

    public override AttributeType[] Needs => [AttributeType.Statue];

    protected override AttributeData Record() => Large.Standing("Cart");

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<TargetCartRealAttribute>();
        view.m_Cart = view.SceneObject.Part("Cart", Cart3);
        view.m_durabilitySprites = Pictures;
        view.m_StateSprites = Array.ConvertAll([CartFlash1, CartFlash2, CartFlash3], flash => view.SceneObject.Part(flash.Name, flash).Unseen());
        view.m_DustParticles = Bursts.Debris(Art.Blockers.BitWood, 9, "#F3DDB5", 0.6f, "#FF9080");
        view.m_TileParticles = Target.Shards(20, "#C4D2DC");
        view.m_TileParticles.Transform.LocalScale = new(1.6f);
        return module.Add(new TargetCartModule
        {
            attribute_prefabs = [view, Large.Part()],
            sounds =
            [
                Audio.Sound(module, Sounds.WoodHit, 0.4f, pitch: 1.3f),
                Audio.Sound(module, Sounds.WoodHit, pitch: 0.8f),
                Audio.Sound(module, Sounds.WoodBreak, pitch: 0.8f),
            ],
        });
    }

    public override Attribute[] Read(Phrase words, Spot spot)
    {
        var load = new TargetCartInfo(spot.Id, (int?)words.Number("big") ?? 0, (int?)words.Number("small") ?? 0);
        return [new(Type, words.Layers(Layers)) { SpecialTargetCart = load }];
    }

    public static int StatuesOn(LevelDraft level) => level.Anchors(AttributeType.TargetCart)
        .Sum(cart => cart.SpecialTargetCart.BigCnt + cart.SpecialTargetCart.SmallCnt is > 0 and var count ? count : 2);

    public override int Worth(PossibleChain move, ImagineTable table) => 15 * move.Touches(table, table.GetModule<TargetCartImagineModule>().TargetCarts);

    public override bool Shows(RealAttribute view, Attribute element) =>
        view is not TargetCartRealAttribute cart || cart.m_Cart.Sprite!.Name == Pictures[element.durability - 1].Name;

    public override void Strew(BoardSketch board)
    {
        for (var i = 0; i < 2; i++)
            board.Put($"cart {board.Random.Range(1, 4)} big {board.Random.Range(0, 3)} small {board.Random.Range(0, 3)}", board.FindRoom(2, 2));
    }

    protected override int Moves => 60;

    public override string Level => """
        . . . . . . . .
        . . . . . . . .
        . . . . . . . .
        . . . C C . . .
        . . . C C . . .
        . . . . . . . .
        . . . . . . . .
        . . . . . . . .

        C = cart 3 big 1 small 2
        goal: statue
        """;
}
