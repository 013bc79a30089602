using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Goals;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>
/// "boombox red blue blue", on 2 by 2 cells: each gem of these that is matched beside it puts a lamp out; the last one blasts the whole board.
/// </summary>
sealed class BoomBox : Kind<BoomBoxImagineModule>
{
    /// <summary>Pixels of the drawing from one socket to the next, by their number.</summary>
    static readonly float[] pitches = [66, 66, 66, 51, 41, 34];

    public override string[] Words => ["boombox"];

    protected override AttributeData Record() => Large.Standing("Boom box").Icon(Boombox);

    protected override Module MakeModule(SceneObject module) => module.Add(new BoomBoxModule
    {
        attribute_prefabs = [View(), Large.Part()],
        sounds = [Audio.Sound(module, Sounds.MeterFill), Audio.Sound(module, Sounds.RainbowCharge)],
    });

    static BoomBoxRealAttribute View()
    {
        var view = Templates.View<BoomBoxRealAttribute>();
        var body = view.SceneObject.Part("Body", BoomboxBody, order: 0).SceneObject;
        view.m_Body = body.Transform;
        view.colorRoots = [.. pitches.Select((pitch, i) => Sockets(body, i + 1, pitch))];
        view.m_CanRenderer = body.Part("Lid", BoomboxLid);
        view.colorDictionary = Enum.GetValues<PureGemColors>().ToDictionary(color => color, color => Gems.Pictures[(int)color]);
        view.m_ShineParticles = Bursts.Effect("Shine", 0.6f)
            .With("Light", Bursts.Flash(Art.Effects.Glow, 2, 0.4f, Color.Parse("#FFF3C8")))
            .With("Sparks", Bursts.Sparks(8, 4, 0.5f, Color.White, Color.Parse("#FFC42E"))).Get<Particles>();
        view.m_RainbowBang = Bursts.Effect("Burst", 1.2f)
            .With("Wave", Bursts.Wave(6, 0.4f, Color.White))
            .With("Confetti", Bursts.Confetti(40, 12, 1.1f)).Get<Particles>();
        return view;
    }

    static SceneObject Sockets(SceneObject body, int count, float pitch)
    {
        var row = body.AddChild($"{count} colours");
        for (var i = 0; i < count; i++)
        {
            var socket = row.Part($"Socket {i + 1}", BoomboxSocket, order: 1, scale: (pitch - 2) / 128);
            socket.Transform.LocalPosition = Templates.At(BoomboxBody, 128 + pitch * (i - (count - 1) / 2f), 117);
            socket.SceneObject.Part("Lamp", null, order: 2, scale: 0.98f);
        }
        return row;
    }

    public override Attribute[] Read(Phrase words, Spot spot)
    {
        var colors = words.Colors();
        return [new(Type) { SpecialBoombox = new BoomboxInfo(spot.Id, colors) { ColorSize = colors.Count } }];
    }

    public override int CountOn(LevelDraft level) => level.Objects(Type);

    // Only its own colours do anything to it.
    public override int Worth(PossibleChain move, ImagineTable table) => table.GetModule<BoomBoxImagineModule>().BoomBoxes
        .Where(box => box.Colors.Exists(color => move.Matches(color) > 0)).Sum(box => 30 * move.all_points.Count(box.PointIsNeighbor));

    public override bool Shows(RealAttribute view, Attribute element) =>
        view is not BoomBoxRealAttribute box || box.Colors.SequenceEqual(((BoomBoxImagineModule.BoomBox)box.Footprint).Colors);

    public override void Strew(BoardSketch board)
    {
        for (var i = 0; i < 2; i++)
            board.Put($"boombox {string.Join(' ', Enumerable.Range(0, board.Random.Range(1, 4)).Select(_ => board.AnyColor))}", board.FindRoom(2, 2));
    }

    public override string Level => """
        . . . . . . . . .
        . . . . . . . . .
        . . . . . . . . .
        . A A . . . B B .
        . A A . . . B B .
        . . . . . . . . .
        . . . . . . . . .

        A = boombox red blue; B = boombox red green green blue yellow
        goal: boombox
        """;
}
