using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>
/// "statue + target 2": collected when no tile lies on it any more. Its cells make an oblong of 1 by 2, 2 by 4, 3 by 6 or 4 by 8,
/// standing or lying. "goal: statue" also counts those that carts carry.
/// </summary>
sealed class Statue : Kind<StatueImagineModule>
{
    public override string[] Words => ["statue"];

    public override AttributeType[] Needs => [AttributeType.Target];

    // Carts lay no tiles where no gem ever comes to clear them.
    protected override AttributeData Record() => new AttributeData { title = "Statue", order = Height.Buried }.Icon(Art.Goals.Statue)
        .Avoids(AttributeType.Bushes, AttributeType.WizardHat, AttributeType.Garden, AttributeType.Sunflower, AttributeType.FireworkBox);

    protected override Module MakeModule(SceneObject module)
    {
        var view = Large.Buried<StatueRealAttribute>(Art.Goals.Statue);
        view.m_Shine = Bursts.Effect("Shine", 0.9f)
            .With("Rays", Bursts.Flash(Art.Effects.Rays, 7, 0.8f, Color.Parse("#FFE9A0"), spin: 50))
            .With("Sparks", Bursts.Sparks(16, 9, 0.8f, Color.White, Color.Parse("#FFC42E"), 0.5f)).Get<Particles>();
        return module.Add(new StatueModule
        {
            attribute_prefabs = [view],
            m_UncoverSound = Audio.Sound(module, Sounds.GiftOpen, 0.7f),
            WinConditionSnd = Audio.Collected(module),
        });
    }

    public override Attribute[] Read(Phrase words, Spot spot) => [new(Type) { SpecialInt = spot.Id }];

    public override int CountOn(LevelDraft level) => level.Objects(Type) + Cart.StatuesOn(level);

    public override int Worth(PossibleChain move, ImagineTable table) => 10 * move.Uncovers(table, table.GetModule<StatueImagineModule>().statues);

    public override void Strew(BoardSketch board)
    {
        board.Bury(Name, widest: 3);
        board.Bury(Name, widest: 1);
    }

    protected override int Moves => 50;

    public override string Level => """
        . . . . . . . .  |  . . . . . . . .
        . A A . . . . .  |  . a a . . . . .
        . A A . B B . .  |  . a a a b b . .
        . A A . . . . .  |  . a . a . . a .
        . A A . . C . .  |  . a a . a a a .
        . . . . . C . .  |  . . . . . a . .
        . . . . . . . .  |  . . . . . . . .

        A B C = statue; a = target; b = target 2
        goal: statue
        """;
}
