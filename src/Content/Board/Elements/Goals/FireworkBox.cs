using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Goals;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>
/// "firework-box + target": lies under tiles as a statue does, in the same sizes. Uncovered, it fires a petard for each of its cells, at goals
/// first.
/// </summary>
sealed class FireworkBox : Kind<FireworkBoxImagineModule>
{
    public override string[] Words => ["firework-box"];

    public override AttributeType[] Needs => [AttributeType.Target];

    protected override AttributeData Record() => new() { title = "Box of fireworks", order = Height.Buried };

    protected override Module MakeModule(SceneObject module)
    {
        var view = Large.Buried<FireworkBoxRealAttribute>(Art.Goals.FireworkBox);
        view.m_PetardPrefab = new SceneObject("Petard").Flying(FireworkPetard1, "#FFC860", Projectiles.Bang());
        view.m_PetardSprites = [FireworkPetard1, FireworkPetard2, FireworkPetard3];
        view.m_BangParticleSystem = Bursts.Effect("Burst", 1.2f)
            .With("Smoke", Bursts.Smoke(7, area: 2.5f, speed: 4, seconds: 0.6f, size: 2.6f, Color.Parse("#E8DCF8")))
            .With("Light", Bursts.Flash(Art.Effects.Glow, 9, 0.35f, Color.Parse("#FFE2A0")))
            .With("Confetti", Bursts.Confetti(50, 14, 1.1f)).Get<Particles>();
        return module.Add(new FireworkBoxModule
        {
            attribute_prefabs = [view],
            activateSound = Audio.Sound(module, Sounds.Rocket, 0.7f, pitch: 1.2f),
            hitSound = Audio.Sound(module, Sounds.Petard, 0.3f, pitch: 1.2f),
        });
    }

    public override Attribute[] Read(Phrase words, Spot spot) => [new(Type) { SpecialInt = spot.Id }];

    public override int Worth(PossibleChain move, ImagineTable table) => 4 * move.Uncovers(table, table.GetModule<FireworkBoxImagineModule>().boxes);

    public override void Strew(BoardSketch board)
    {
        board.Bury(Name, widest: 2);
        board.Bury(Name, widest: 1);
    }

    public override string Level => """
        . . . . . . . .  |  . . . . . . . .
        . . . . . . . .  |  . . . . . . . .
        . A A A A . B .  |  . a a . . . a .
        . A A A A . B .  |  . a a a . . . .
        . . . . . . . .  |  . . . . . . . .
        . . . . . . . .  |  . . . . . . . .
        c . . c c . . c  |  . . . . . . . .

        A B = firework-box; a = target; c = cube 2
        goal: cube
        """;
}
