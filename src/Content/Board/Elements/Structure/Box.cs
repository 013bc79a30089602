using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"box 3": a carton of so many layers. It falls, but can't be moved.</summary>
sealed class Box : Kind<BoxImagineModule>
{
    static Sprite[] Pictures => [Box1, Box2, Box3, Box4];

    public override string[] Words => ["box"];

    public override int Layers => 4;

    protected override AttributeData Record() => Settings.Piece("Box").WornBy(Splash | Bang | Roller).Icon(Box1).With(box => box.block_player_drag = true);

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<BoxRealAttribute>(Box4);
        var straps = Bursts.Debris(BitRope, 5, "#D9F5F0", tint: "#6FE0D8");
        (view.Sprites, view.Particles) =
            (Pictures, [Bursts.Debris(BitCard, 12, "#F0D5B0", 0.6f), Bursts.Debris(BitCard, 6, "#F0D5B0", 0.42f), straps, straps]);
        view.Blocker = view.SceneObject.Plays<BoxBlockerEffect>(Templates.Rattle(), Break());
        return module.Add(new BoxModule
        {
            attribute_prefabs = [view],
            DecreaseDestructionSounds = [Audio.Sound(module, Sounds.CartonTear), Audio.Sound(module, Sounds.RopeSnap)],
        });
    }

    /// <summary>A squash that tells when the box is at its largest.</summary>
    public static Clip Break(string path = "")
    {
        var clip = Templates.Squash(path);
        clip.Events = [new(0.13f, nameof(BoxBlockerEffect.CallMaxScaleAction))];
        return clip;
    }

    protected override IEnumerable<Sprite> PicturesOf(Attribute element) => [Pictures[element.durability - 1]];

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . a . . . d .
        . . b . c . .
        . . . . . . .

        a = box; b = box 2; c = box 3; d = box 4
        goal: blue 25
        """;
}
