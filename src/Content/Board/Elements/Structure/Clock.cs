using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>
/// "clock 12 red": is matched like a gem, and the level is lost when it has counted so many moves. Without a colour it gets one by chance.
/// "clock: weight 1 turns 8" lets more come.
/// </summary>
sealed class Clock : Kind<DeathClockImagineModule>
{
    const string Idle = "idle", Tap = "tap", Tick = "tick", Alarm = "alarm";

    static Sprite[] Cases => [DeathClockRed, DeathClockGreen, DeathClockBlue, DeathClockYellow, DeathClockOrange, DeathClockMagenta];
    static Sprite[] Bells =>
        [DeathClockBellsRed, DeathClockBellsGreen, DeathClockBellsBlue, DeathClockBellsYellow, DeathClockBellsOrange, DeathClockBellsMagenta];

    public override string[] Words => ["clock"];

    public override int Layers => 0;

    protected override AttributeData Record() => Settings.ColoredPiece("Death clock").Icon(DeathClockRed);

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<DeathClockRealAttribute>();
        view.m_Animation = view.SceneObject.AddChild("Figure").Add(new Skeleton { Data = Figure(), Layer = GameDefines.AttributesLayer });
        view.m_IdleAnim = Idle;
        view.m_TapAnim = Tap;
        view.m_DecreaseAnim = Tick;
        view.m_DestroyAnim = Alarm;
        view.m_SkinNames = Phrase.ColorWords[..Cases.Length];
        view.m_TextColors = [Color.Parse("#33233A"), Color.Parse("#E01818")];
        view.tm = view.SceneObject.AddChild("Number").Add(new TextMesh
        {
            Layer = GameDefines.AttributesLayer, Order = 1, Rim = new() { OutlineColor = Color.White, OutlineWidth = 0.04f },
            Settings = new()
            {
                FontSize = 54, Style = FontStyle.Bold, Anchor = TextAnchor.MiddleCenter,
                HorizontalOverflow = HorizontalOverflow.Overflow, VerticalOverflow = VerticalOverflow.Overflow,
            },
        });
        view.tm.Transform.LocalPosition = new(0, -8 / Templates.PixelsPerUnit, 0);
        view.m_DestroyParticles = Bursts.Debris(BitCog, 8, "#FFF3D0");
        return module.Add(new DeathClockModule
        {
            attribute_prefabs = [view],
            sounds = [Audio.Sound(module, Sounds.ClockTick, 0.6f), Audio.Sound(module, Sounds.ClockAlarm),
                Audio.Sound(module, Sounds.ChainBreak, 0.7f, pitch: 1.4f)],
        });
    }

    static SkeletonData Figure()
    {
        var clock = Templates.Figure("Clock")
            .Bone("case", 64, 72).Bone("bells", 64, 70, "case").Bone("hammer", 64, 30, "case")
            .Slot("hammer", "hammer").Slot("bells", "bells").Slot("case", "case").Part("hammer", DeathClockHammer)
            .Animation(Idle, 1.2f, move => move.Turn("hammer", Swing(1.2f, 1, 10)))
            .Animation(Tap, 0.3f, move => move.Turn("bells", Swing(0.3f, 2, 5)))
            .Animation(Tick, 0.3f, move => move.Scale("case", (0, 1), (0.1f, 0.92f), (0.2f, 1.06f), (0.3f, 1)))
            .Animation(Alarm, 1.2f, move => move.Turn("bells", Swing(1.2f, 10, 6)).Turn("hammer", Swing(1.2f, 10, 25)).Turn("case", Swing(1.2f, 6, 9))
                .Scale("case", (0, 1), (0.15f, 1.35f), (1, 1.35f), (1.2f, 1)));
        foreach (var (color, picture) in Cases.Index())
            clock.Skin(Phrase.ColorWords[color], ("case", picture), ("bells", Bells[color]));
        return clock.Build();
    }

    /// <summary>To and fro so many times, from the middle and back to it.</summary>
    public static (float, float)[] Swing(float seconds, int times, float by) =>
        [(0, 0), .. Enumerable.Range(0, 2 * times).Select(half => (seconds * (half + 0.5f) / (2 * times), half % 2 == 0 ? by : -by)), (seconds, 0)];

    public override Attribute[] Read(Phrase words, Spot spot) => [words.Dye(new(Type, words.Number() ?? throw words.Fault("how many moves?")))];

    public override void Configure(ImagineModule rules, Phrase words, LevelDraft level)
    {
        if (words.Number("turns") is { } turns)
            ((DeathClockImagineModule)rules).GeneratedDurability = (int)turns;
        base.Configure(rules, words, level);
    }

    public override bool Shows(RealAttribute view, Attribute element) =>
        view is DeathClockRealAttribute clock && clock.tm.Content == $"{element.durability}" && clock.Animation.Skin == Phrase.ColorWords[element.subtype];

    public override int Worth(PossibleChain move, ImagineTable table) => move.all_points.Append(move.to_move)
        .Sum(point => table[point].attribute_group.GetAttribute(Type) is { } clock ? 100 / Math.Max(clock.durability, 1) : 0);

    public override void Strew(BoardSketch board)
    {
        board.Scatter(4, () => "clock 99");
        board.Say("clock: weight 1 turns 99");
    }

    public override string Level => """
        . . . . . . .
        . . a . . . .
        . . . . b . .
        . c . . . . .
        . . . d . . .
        . . . . . . .

        a = clock 9 red; b = clock 12 green; c = clock 15 blue; d = clock 20 yellow
        goal: red 20
        """;
}
