using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"generator cube 3 gem": refills its cell with up to three kinds, each with its weight or 10. It stands in the cell above.</summary>
sealed class Generator : Kind<GeneratorImagineModule>
{
    public override string[] Words => ["generator"];

    protected override AttributeData Record() => new() { title = "Generator", order = Height.Border };

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<GeneratorRealAttribute>();
        var body = view.SceneObject.Part("Body", GeneratorBody, order: 0).SceneObject;
        body.Transform.LocalPosition = new(0, 0.93f * CellTemplate.Size, 0);
        view.attributeRenderers = [.. Enumerable.Range(-1, 3).Select(Picture)];
        view.m_SwitchTransform = body.Part("Switch", GeneratorSwitch).Transform;
        view.m_SwitchEndPos = new(0, -0.21f);
        view.m_SwitchMoveTime = 0.1f;
        return module.Add(new GeneratorModule { attribute_prefabs = [view], sound = Audio.Sound(module, Sounds.Toggle, 0.5f, pitch: 0.7f) });

        SpriteRenderer Picture(int place)
        {
            var picture = body.Part($"Picture {place + 2}", null, scale: 0.3f);
            picture.Transform.LocalPosition = new(0.3f * place, 0.04f, 0);
            return picture;
        }
    }

    public override Attribute[] Read(Phrase words, Spot spot)
    {
        spot.Level.Close(spot.Point);
        var given = words.Pairs().ConvertAll(pair => Entry(pair.Word, (int)(pair.Number ?? 10)));
        foreach (var entry in given)
            spot.Level.Use(entry.type);
        return given.Count is >= 1 and <= 3
            ? [new(Type) { SpecialGenerator = new() { Weights = given } }]
            : throw words.Fault("it gives one to three kinds");
    }

    static GeneratorInfo.LightAttributeWeight Entry(string word, int weight)
    {
        var type = new Phrase(word).Kind.Type;
        var variant = type switch
        {
            AttributeType.PureColor => Gems.AnyColor,
            AttributeType.Vial => (int)PureGemColors.Garden,
            _ => Math.Max(Array.IndexOf(Powerup.Strengths, word), 0),
        };
        return new(type, variant, weight);
    }

    public override void Strew(BoardSketch board) => board.Put($"generator gem 20 {board.AnyOf("cube", "glass", "box", "petard")} 5", new Point(0, 2));

    public override string Level => """
        . A . B . C .
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . . . . . . .

        A = generator glass; B = generator glass gem; C = generator gem 30 glass petard 2
        goal: glass 6
        """;
}
