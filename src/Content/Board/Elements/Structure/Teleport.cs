using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>
/// "teleport in 2" and "teleport out 2": what would fall out of the one comes out of the other. Several cells of one sign are paired in their
/// order. The portals lie below the entrance and above the exit, unless a side is named; "hidden" shows none.
/// </summary>
sealed class Teleport : Kind<TeleportImagineModule>
{
    static readonly TeleportDirection[] sides = [TeleportDirection.Top, TeleportDirection.Right, TeleportDirection.Bottom, TeleportDirection.Left];

    static readonly Shader wipe = new("Wipe", """
        uniform shader _MainTex;
        uniform shader _FadeTranspositionsTex;
        uniform float2 _FadeTranspositionsTex_Size;
        uniform float4 _Region;
        uniform float _Fade;

        half4 main(float2 texel) {
            float grey = _FadeTranspositionsTex.eval((texel - _Region.xy) / _Region.zw * (_FadeTranspositionsTex_Size - 1) + 0.5).r;
            return _MainTex.eval(texel) * half(saturate((grey + 0.25 - _Fade * 1.25) * 4));
        }
        """);

    public override string[] Words => ["teleport"];

    protected override AttributeData Record() => new() { title = "Teleport", order = Height.Border };

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<TeleportRealAttribute>();
        view.m_Portal = view.SceneObject.Part("Portal", TeleportTop);
        view.m_TeleportSprites = new()
        {
            [Direction.Up] = TeleportTop, [Direction.Right] = TeleportRight,
            [Direction.Down] = TeleportBottom, [Direction.Left] = TeleportLeft
        };
        view.m_TeleportpPaticles = Enum.GetValues<Direction>().ToDictionary(side => side, side => Motes(view.m_Portal.SceneObject, side));
        return module.Add(new TeleportModule { attribute_prefabs = [view], m_Wipe = new(wipe), Sound = Audio.Sound(module, Sounds.TeleportPass, 0.45f) });
    }

    /// <summary>They drift from the portal into its cell.</summary>
    static Particles Motes(SceneObject portal, Direction side)
    {
        var motes = portal.AddChild($"Motes {side}");
        motes.Transform.LocalAngles = new(0, 0, 180 - 90 * (int)side);
        return motes.Add(new Particles
        {
            Loops = true, PlaysWhenEnabled = true, Rate = 3, Area = new(1, 0.1f), IsAreaRound = false, Spread = 10,
            Speed = (0.3f, 0.6f), Life = (0.7f, 1.1f),
            Size = (0.14f, 0.26f), Sprites = [BitSpark], StartColor = Color.Parse("#9FEFFF"), IsAdditive = true, SizeOverLife = Bursts.Shrinking,
            Layer = GameDefines.AttributesLayer, Order = 2,
        });
    }

    public override Attribute[] Read(Phrase words, Spot spot)
    {
        var isEntrance = (words.Choice("in", "out") ?? throw words.Fault("in or out?")) == 0;
        var side = words.Sides().DefaultIfEmpty(isEntrance ? Direction.Down : Direction.Up).First();
        var isVisible = !words.Has("hidden");
        if (!isEntrance && isVisible)
            spot.Level.Close(spot.Point);
        var id = 100 * (words.Number() ?? 1) + Array.IndexOf(spot.Cells, spot.Point);
        return [new(Type) { SpecialTeleport = new(id, isEntrance, isVisible, (int)sides[(int)side]) }];
    }

    /// <summary>Always downwards, so that nothing goes round for ever.</summary>
    public override void Strew(BoardSketch board)
    {
        for (var pair = 1; pair <= 2; pair++)
            if (board.FindRoom(1, 1) is [var one] && board.FindRoom(1, 1) is [var other] && one.x != other.x)
            {
                board.Put($"teleport in {pair} {board.AnyOf("", "", "hidden")}", one.x < other.x ? one : other);
                board.Put($"teleport out {pair}", one.x < other.x ? other : one);
            }
    }

    public override string Level => """
        . . . . # a a a a
        . . . . # . . . .
        . . . . # . . . .
        . . . . # . . . .
        . . . . # . . . .
        A A A A # . . . .

        A = teleport in; a = teleport out
        goal: red 25
        """;
}
