using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"cattail 3": reeds that lose a head to every hit. While they stand on a belt, it doesn't move.</summary>
sealed class Cattail : Kind<CattailImagineModule>
{
    static Sprite[] Pictures => [Cattail1, Cattail2, Cattail3, Cattail4];

    public override string[] Words => ["cattail"];

    public override int Layers => 4;

    protected override AttributeData Record() => Settings.Blocker("Cattail").WornBy(Splash | Bang | Roller);

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<CattailRealAttribute>(Cattail4);
        view.Sprites = Pictures;
        var head = Bursts.Debris(BitReed, 6, "#F3E3C3", 0.42f);
        view.Particles = [Bursts.Debris(BitReed, 13, "#F3E3C3"), head, head, head];
        return module.Add(new CattailModule
        {
            attribute_prefabs = [view],
            sounds = [Audio.Sound(module, Sounds.LeavesRustle, 0.5f), Audio.Sound(module, Sounds.LeavesRustle, 0.5f, pitch: 0.8f)],
        });
    }

    protected override IEnumerable<Sprite> PicturesOf(Attribute element) => [Pictures[element.durability - 1]];

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . . . . . . .
        a . . . . . d
        . . b . c . .

        a = cattail; b = cattail 2; c = cattail 3; d = cattail 4
        goal: green 25
        """;
}
