using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Goals;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>
/// "fireflies 3": a lantern on two cells, one above the other; more cells of the sign make more lanterns. Every match beside it and every
/// blast lets one of its 1 to 6 fireflies out. "goal: fireflies" counts them all.
/// </summary>
sealed class Fireflies : Kind<FireflyImagineModule>
{
    public override string[] Words => ["fireflies"];

    public override int Layers => 0;

    protected override AttributeData Record() => Large.Standing("Fireflies").Icon(Firefly);

    protected override Module MakeModule(SceneObject module) => module.Add(new FireflyModule
    {
        attribute_prefabs = [View(), Large.Part()],
        WinConditionSnd = Audio.Collected(module),
        tapSoundController = Audio.Sound(module, Sounds.FurnitureDelicate, 0.5f),
        openSoundController = Audio.Sound(module, Sounds.WingsFlutter, 0.7f, pitch: 1.6f),
        deleteSoundController = Audio.Sound(module, Sounds.GlassCrack),
    });

    static FireflyRealAttribute View()
    {
        var view = Templates.View<FireflyRealAttribute>();
        var body = view.SceneObject.AddChild("Body");
        view.m_SkeletonAnimation = body.AddChild("Jar").Add(new Skeleton { Data = Made.By(Lantern.Make), Layer = GameDefines.AttributesLayer });
        view.m_BodyTransofrm = body.Transform;
        view.m_Animations = [.. Lantern.Holding];
        view.m_OpenAnimation = "open";

        var firefly = body.AddChild("Firefly");
        firefly.Part("Glow", FireflyGlow, scale: 1.5f);
        firefly.Part("Firefly", Firefly).SceneObject.Loop(0.16f, Creatures.Turning((0, -7), (0.08f, 7), (0.16f, -7)));
        firefly.Active = false;
        view.m_FishTransform = firefly.Transform;

        var growing = Curve.Through((0, 0.45f), (0.15f, 0.5f), (0.35f, 0.9f));
        var going = Curve.Through((0, 1), (0.08f, 1.1f), (0.18f, 0.3f));
        view.m_Blocker = body.Plays<FireflyBlockerEffect>(
            new Clip("fish_drop", 0.35f,
                ClipTrack.Of((Transform rising) => rising.LocalPosition.Y, Curve.Through((0, 0.2f), (0.1f, 0.25f), (0.35f, 1.5f)), "Firefly"),
                ClipTrack.Of((Transform rising) => rising.LocalScale.X, growing, "Firefly"),
                ClipTrack.Of((Transform rising) => rising.LocalScale.Y, growing, "Firefly")),
            new Clip("destroy", 0.18f,
                ClipTrack.Of((Transform jar) => jar.LocalScale.X, going, "Jar"),
                ClipTrack.Of((Transform jar) => jar.LocalScale.Y, going, "Jar")),
            new Clip("block", 0.3f, Templates.Rattle("Jar").Tracks));
        view.m_Shards = Bursts.Debris(Art.Blockers.BitIce, 14, "#EAFFC0", tint: "#E0FFE8");
        return view;
    }

    public override Attribute[] Read(Phrase words, Spot spot)
    {
        var pair = spot.Cells.Chunk(2).Single(cells => cells.Contains(spot.Point));
        if (pair is not [var top, var bottom] || bottom != top + Point.Down)
            throw words.Fault($"the lantern at {spot.Point} needs two cells, one above the other");
        return [new(Type, words.Layers(Lantern.Holding.Length - 1)) { SpecialInt = TableCarcase.PointToId(bottom, spot.Level.Size) }];
    }

    public override int CountOn(LevelDraft level) => level.Elements(Type).Sum(half => half.durability) / 2;

    public override int? Progress(CollapseResult collapse) => base.Progress(collapse) + collapse.Of(Type, ReactionType.Decrease).Count;

    public override bool Shows(RealAttribute view, Attribute element) =>
        view is not FireflyRealAttribute lantern || lantern.m_SkeletonAnimation.AnimationName == Lantern.Holding[element.durability];

    public override void Strew(BoardSketch board)
    {
        for (var count = 0; count < 3; count++)
            board.Put($"fireflies {board.Random.Range(1, 7)}", board.FindRoom(2, 1));
    }

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . . . . . . .
        a . b . c . d
        a . b . c . d

        a = fireflies 1; b = fireflies 3; c = fireflies 6; d = fireflies 2
        goal: fireflies
        """;
}
