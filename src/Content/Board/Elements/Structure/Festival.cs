using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"festival 3 red": a gift that only matches of its colour beside it open, and blasts. Without a colour it gets one by chance.</summary>
sealed class Festival : Kind<FestivalBoxImagineModule>
{
    static readonly string[] states = ["open", "shut", "with bow"], leaving = ["", "lid off", "bow off"];

    static Sprite[] Bodies => [FestivalBodyRed, FestivalBodyGreen, FestivalBodyBlue, FestivalBodyYellow, FestivalBodyOrange, FestivalBodyMagenta];
    static Sprite[] Lids => [FestivalLidRed, FestivalLidGreen, FestivalLidBlue, FestivalLidYellow, FestivalLidOrange, FestivalLidMagenta];

    public override string[] Words => ["festival"];

    public override int Layers => 3;

    protected override AttributeData Record() =>
        Settings.Blocker("Festival box").WornBy(Collapsed | Bang | Roller).With(box => box.isColorable = true).Icon(FestivalGoal);

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<FestivalBoxRealAttribute>();
        view.skeletonAnimation = view.SceneObject.AddChild("Box").Add(new Skeleton { Data = Figure(), Layer = GameDefines.AttributesLayer });
        view.skinNames = Phrase.ColorWords[..Bodies.Length];
        view.durabilityStates = states;
        view.leavingStates = leaving;
        view.Particles = [.. Gems.Colors.Take(Bodies.Length).Select(Confetti)];
        var swell = Curve.Through((0, 1), (0.07f, 0.85f), (0.18f, 1.35f));
        view.Blocker = view.SceneObject.Plays<BoxBlockerEffect>(Templates.Rattle("Box"), Box.Break("Box"),
            new("Destroy", 0.18f, ClipTrack.Of((Transform box) => box.LocalScale.X, swell, "Box"),
                ClipTrack.Of((Transform box) => box.LocalScale.Y, swell, "Box")));
        return module.Add(new FestivalBoxModule { attribute_prefabs = [view], DecreaseDestructionSound = Audio.Sound(module, Sounds.GiftOpen, 0.7f) });
    }

    static Particles Confetti(Color color)
    {
        var confetti = Bursts.Confetti(26, 8, 0.9f);
        confetti.StartColors = new(color, color, Color.White);
        confetti.Size = (0.14f, 0.26f);
        return Bursts.Effect("Confetti", 1).With("Dust", Bursts.Dust(3, color)).With("Confetti", confetti).Get<Particles>()!;
    }

    static SkeletonData Figure()
    {
        var box = Templates.Figure("Festival box")
            .Bone("body", 64, 64).Bone("lid", 8, 60, "body").Bone("bow", 64, 34, "lid")
            .Slot("body", "body").Slot("lid", "lid").Slot("bow", "bow").Part("bow", FestivalBow)
            .Animation(states[2], 2.4f, move => move.Turn("bow", Clock.Swing(2.4f, 1, 4)))
            .Animation(leaving[2], 0.35f, move => move.MoveY("bow", (0, 0), (0.35f, 0.7f)).Turn("bow", (0, 0), (0.35f, 70))
                .Fade("bow", (0.15f, 1), (0.35f, 0)))
            .Animation(states[1], 2.4f, move => move.Show("bow", (0, "")).Turn("lid", (0, 0), (2, 0), (2.2f, 4), (2.4f, 0)))
            .Animation(leaving[1], 0.35f, move => move.Show("bow", (0, "")).Turn("lid", (0, 0), (0.35f, 75)).Fade("lid", (0.15f, 1), (0.35f, 0)))
            .Animation(states[0], 1, move => move.Show("bow", (0, "")).Show("lid", (0, "")));
        foreach (var (color, body) in Bodies.Index())
            box.Skin(Phrase.ColorWords[color], ("body", body), ("lid", Lids[color]));
        return box.Build();
    }

    public override Attribute[] Read(Phrase words, Spot spot) => [words.Dye(new(Type, words.Layers(Layers)))];

    public override bool Shows(RealAttribute view, Attribute element) => ((FestivalBoxRealAttribute)view).skeletonAnimation is var box
        && box.AnimationName == states[element.durability - 1] && box.Skin == Phrase.ColorWords[element.subtype];

    public override int Worth(PossibleChain move, ImagineTable table) => WorthBeside(move, table, (box, _) => box.ColorSubtype == move.chain_color);

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . a . b . c .
        . . . . . . .
        . . . . . . .

        a = festival red; b = festival 2 blue; c = festival 3 yellow
        goal: festival
        """;
}
