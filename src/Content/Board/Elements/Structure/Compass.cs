using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"compass up": goes when a match or a blast hits the cell that it points at. It turns clockwise with every move.</summary>
sealed class Compass : Kind<CompassImagineModule>
{
    public override string[] Words => ["compass"];

    public override int Layers => 4;

    protected override AttributeData Record() =>
        Settings.Blocker("Compass").Answers(Splash | Bang, ReactionType.Special).Icon(CompassTarget, CompassImagineModule.GoalKey);

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<CompassRealAttribute>(CompassDial);
        view.Bg = view.Renderer;
        view.TargetSprite = CompassTarget;
        view.SideLight = [.. Phrase.SideWords.Select(side => view.SceneObject.Part($"Light {side}", CompassLight))];
        foreach (var (side, light) in view.SideLight.Index())
            light.Transform.LocalAngles = new(0, 0, 90 - 90 * side);
        view.Arrow = view.SceneObject.Part("Arrow", CompassArrow).SceneObject;
        view.m_Sparks = Bursts.Effect("Sparks", 0.6f, Bursts.Sparks(12, 5, 0.5f, Color.White, Color.Parse("#FFD860"))).Get<Particles>();
        return module.Add(new CompassModule
        {
            attribute_prefabs = [view],
            sounds = [Audio.Collected(module), Audio.Sound(module, Sounds.ClockTick, 0.5f, pitch: 0.8f)],
        });
    }

    public override Attribute[] Read(Phrase words, Spot spot) => [new(Type, (int)words.Side() + 1)];

    public override bool Shows(RealAttribute view, Attribute element) =>
        ((CompassRealAttribute)view).SideLight.Index().All(light => light.Item.Color.A > 0.5f == (light.Index == element.durability - 1));

    public override int Worth(PossibleChain move, ImagineTable table) =>
        2 * WorthBeside(move, table, (compass, point) => move.all_points.Contains(point + CompassImagineModule.Heading(compass)));

    public override void Strew(BoardSketch board) => board.Scatter(4, () => $"compass {board.AnyOf(Phrase.SideWords)}");

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . a . b . .
        . . . . . . .
        . d . . . c .
        . . . . . . .

        a = compass up; b = compass right; c = compass down; d = compass left
        goal: compass
        """;
}
