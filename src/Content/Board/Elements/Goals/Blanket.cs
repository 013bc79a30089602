using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Goals;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>
/// "blanket red 10 any 8", on any oblong: hides what lies there until so many gems of up to four colours were cleared anywhere. Gems that it
/// takes count for no goal.
/// </summary>
sealed class Blanket : Kind<BlanketImagineModule>
{
    static readonly Shader turning = new("Turning wool", """
        uniform shader _MainTex;
        uniform float4 _Region;
        uniform float4 _ScrollSpeed;
        uniform float _Time;

        half4 main(float2 texel) {
            float down = (texel.y - _Region.y) / _Region.w;
            half4 wool = _MainTex.eval(float2(texel.x, _Region.y + 1 + fract(down - _Time * _ScrollSpeed.y / 8) * (_Region.w - 2)));
            return half4(wool.rgb * half(0.7 + 0.3 * sin(down * 2.6 + 0.4)), wool.a);
        }
        """);

    public override string[] Words => ["blanket"];

    public override int Layers => 0;

    protected override AttributeData Record() => Settings.Cover("Blanket", Height.Blanket, shields: Settings.AnyHit)
        .With(blanket => blanket.block_collapse = blanket.block_drop = blanket.hides_child_behaviours = true);

    protected override Module MakeModule(SceneObject module) => module.Add(new BlanketModule
    {
        attribute_prefabs = [.. Enumerable.Range(1, BlanketImagineModule.MostTargets).Select(View), Large.Part()],
        goalSound = Audio.Sound(module, Sounds.GoalCollected, 0.5f, pitch: 0.75f),
        activateSound = Audio.Sound(module, Sounds.Reshuffle),
    });

    static BlanketRealAttribute View(int targets)
    {
        var view = Templates.View<BlanketRealAttribute>();
        view.m_Fabric = view.SceneObject.Part("Fabric", BlanketFabric, order: 0);
        view.m_TargetSprites = [.. Gems.Pictures];
        view.m_TargetParent = view.SceneObject.AddChild("Counters").Transform;
        view.m_TargetRenderers = [.. Enumerable.Range(0, targets).Select(_ => Counter(view.m_TargetParent.SceneObject))];

        var roll = view.SceneObject.Part("Roll", BlanketRoll, order: 10).Unseen();
        roll.Size = BlanketRoll.Area.Size;
        var wool = roll.SceneObject.Part("Wool", BlanketRollWool, order: 11).Unseen();
        wool.Size = BlanketRoll.Area.Size;
        wool.Material = new(turning);
        view.m_RollerParts = [roll, wool];
        return view;
    }

    static BlanketTargetRenderer Counter(SceneObject counters)
    {
        var counter = counters.AddChild("Counter");
        counter.Part("Shadow", BlanketCounterShadow);
        counter.Part("Patch", BlanketCounter);
        var gem = counter.Part("Gem", null, scale: 0.7f);
        var corner = counter.AddChild("Corner");
        corner.Transform.LocalPosition = new(0.42f, -0.42f, 0);
        corner.Transform.LocalScale = new(0.78f / Art.Ui.Badge.Area.Width);
        var badge = corner.Part("Badge", Art.Ui.Badge, order: 4);
        var number = badge.SceneObject.Number(58 * Art.Ui.Badge.Area.Width, Color.White, order: 5);
        var mark = badge.SceneObject.Part("Check mark", Art.Ui.IconCheck, order: 5, scale: 1.3f * Art.Ui.Badge.Area.Width / Art.Ui.IconCheck.Area.Width);
        return counter.Add(new BlanketTargetRenderer { targetRenderer = gem, counter1Renderer = badge, m_CounterText = number, m_CheckMark = mark });
    }

    public override Attribute[] Read(Phrase words, Spot spot)
    {
        var targets = words.Pairs().ConvertAll(pair => Wanted(pair.Word, pair.Number, words));
        return [new(Type) { special = new BlanketInfo { Id = spot.Id, Targets = targets }.Encode() }];
    }

    static BlanketInfo.BlanketInfoTarget Wanted(string word, float? count, Phrase words)
    {
        var color = Array.IndexOf(Phrase.ColorWords, word);
        if (color < 0 && word != "any" || count is not >= 1)
            throw words.Fault("it wants colours, or any, each with a number");
        return new() { isColored = color >= 0, color = (PureGemColors)Math.Max(color, 0), count = (int)count };
    }

    public override int Worth(PossibleChain move, ImagineTable table) => 4 * table.GetModule<BlanketImagineModule>().Blankets.Values
        .SelectMany(blanket => blanket.Targets).Select(target => Math.Min(target.count, move.Matches(target.color))).DefaultIfEmpty().Max();

    public override bool Shows(RealAttribute view, Attribute element) => view is not BlanketRealAttribute blanket
        || blanket.m_TargetRenderers.Select(counter => counter.Shown).SequenceEqual(blanket.GetBlanket().Targets.Select(target => target.count));

    public override void Strew(BoardSketch board)
    {
        board.Put($"blanket {board.AnyColor} {board.Random.Range(3, 20)}", board.FindRoom(board.Random.Range(1, 4), board.Random.Range(1, 4)));
        board.Put($"blanket any 6 any 5 {board.AnyColor} 4", board.FindRoom(2, 2));
    }

    public override string Level => """
        . . . . . . . .  |  . . . . . . . .
        . . . . . . . .  |  . . . . . . . .
        . . . . . . . .  |  . . . . . . . .
        . . . . . . . .  |  . . . . . . . .
        A A A . . . B B  |  . . . . . . . .
        A A A . . . B B  |  . c . . . . c .
        A A A . . . B B  |  . . . . . . . .

        A = blanket red 9 any 12; B = blanket blue 6; c = cube
        goal: cube
        """;
}
