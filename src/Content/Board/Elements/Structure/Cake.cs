using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>
/// "cake red green blue yellow": four to six parts, each of which goes with a match of its colour beside the cake. Nothing else hurts it.
/// </summary>
sealed class Cake : Kind<CakeImagineModule>
{
    /// <summary>The middles of four, five and six parts, from the back; in pixels of the tray.</summary>
    static readonly (int X, int Y)[][] places =
    [
        [(36, 35), (92, 35), (36, 87), (92, 87)],
        [(34, 30), (94, 30), (64, 59), (34, 91), (94, 91)],
        [(36, 26), (92, 26), (36, 60), (92, 60), (36, 94), (92, 94)],
    ];

    static readonly (string Light, string Middle, string Dark, string Rim, Sprite Sign)[] icing =
    [
        ("#FF6458", "#DE1C2B", "#A30A2B", "#7E0624", CakeSignRed),
        ("#B2F05F", "#43C044", "#13863F", "#0A5230", CakeSignGreen),
        ("#5FB0FF", "#2266EA", "#1A37AE", "#122A7C", CakeSignBlue),
        ("#FFF596", "#FFDA36", "#F7A812", "#A86200", CakeSignYellow),
        ("#FFCE78", "#FF9626", "#E8660E", "#A63F06", CakeSignOrange),
        ("#FFB0EE", "#F04FC6", "#BC1B9C", "#7E0C6C", CakeSignMagenta),
    ];

    public override string[] Words => ["cake"];

    public override int Layers => CakeImagineModule.MostParts;

    protected override AttributeData Record() => Settings.Blocker("Cake").Icon(CakeGoal);

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<CakeRealAttribute>(CakeTray);
        view.Cakes = [.. places.Select(middles => Set(view.SceneObject, middles))];
        foreach (var (color, (light, middle, dark, rim, sign)) in icing.Index())
            view.Colors[(PureGemColors)color] = new()
            {
                foundation = Color.Parse(middle), shine = Color.Parse(light), flare = Color.White, sidePart = Color.Parse(dark), outline = Color.Parse(rim),
                topping = sign,
            };
        view.m_Crumbs = Bursts.Debris(Art.Effects.Bead, 6, "#FFF3E0", size: 0.24f, tint: "#F2C98A");
        return module.Add(new CakeModule
        {
            attribute_prefabs = [view],
            sounds = [Audio.Sound(module, Sounds.GooSquelch, 0.7f, pitch: 1.5f), Audio.Collected(module)],
        });
    }

    static CakeParts Set(SceneObject tray, (int X, int Y)[] middles)
    {
        var parts = new CakeParts();
        foreach (var (x, y) in middles)
        {
            var number = parts.Count + 1;
            var cup = tray.Part($"Parts_{middles.Length}_{number}", CakePartCup, order: 10 * number, scale: middles.Length > 4 ? 0.84f : 1).SceneObject;
            cup.Transform.LocalPosition = Templates.At(CakeTray, x, y);
            parts[number] = cup.Add(new CakePart
            {
                outline = Layer(CakePartOutline), foundation = Layer(CakePartFoundation), sidePart = Layer(CakePartSide),
                shine = Layer(CakePartShine), flare = Layer(CakePartFlare), topping = Layer(null),
            });

            SpriteRenderer Layer(Sprite? picture) =>
                cup.Part($"Layer {cup.Children.Count}", picture, order: 10 * number + cup.Children.Count + 1);
        }
        return parts;
    }

    public override Attribute[] Read(Phrase words, Spot spot) => words.Colors() is { Count: >= CakeImagineModule.FewestParts } colors
        ? [new(Type, colors.Count) { SpecialCake = new() { Colors = colors } }]
        : throw words.Fault("it has four to six colours");

    public override bool Shows(RealAttribute view, Attribute element) => view.SceneObject.FindAll<CakePart>().Count() == element.durability;

    public override int Worth(PossibleChain move, ImagineTable table) =>
        WorthBeside(move, table, (cake, _) => table.GetModule<CakeImagineModule>().PartsOf(cake).Contains(move.chain_color));

    public override void Strew(BoardSketch board) => board.Scatter(3, () => "cake red green blue yellow");

    protected override int Moves => 60;

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . . A . . .
        . . . . . . .
        . . . . . . .
        B . . . . . C

        A = cake red green blue yellow; B = cake blue yellow orange red green; C = cake red green blue yellow orange magenta
        gems: red green blue yellow orange magenta
        goal: cake 1
        """;
}
