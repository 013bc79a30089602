using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"wall right down": nothing is swapped, and nothing falls, across these sides of the cell.</summary>
sealed class Wall : Kind<WallImagineModule>
{
    public override string[] Words => ["wall"];

    protected override AttributeData Record() => new() { title = "Wall", order = Height.Border };

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<WallRealAttribute>();
        view.m_WallRenderer = view.SceneObject.Part("Wall", WallSide);
        view.m_ShadowRenderer = view.m_WallRenderer.SceneObject.Part("Shadow", WallSideShadow, order: 0);
        view.Horizontal = WallSide;
        view.m_HorizontalShadow = WallSideShadow;
        view.Vertical = WallTop;
        view.m_VerticalShadow = WallTopShadow;
        return module.Add(new WallModule { attribute_prefabs = [view] });
    }

    public override Attribute[] Read(Phrase words, Spot spot) =>
        [.. words.Sides().DefaultIfEmpty(Direction.Up).Select(side => new Attribute(Type) { SpecialDirection = side })];

    public override void Strew(BoardSketch board) => board.Scatter(5, () => $"wall {board.AnyOf(["right down", .. Phrase.SideWords])}");

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . R . U . L .
        . C . . . L .
        . . . D . . .
        . . . . . . .

        R = wall right; L = wall left; U = wall up; D = wall down; C = wall right down
        goal: red 20
        """;
}
