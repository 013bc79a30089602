using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>
/// "belt right", or an arrow: what lies on the cell goes that way after every move. Belts must close to rings; one that runs into a
/// teleport goes on at its exit.
/// </summary>
sealed class Belt : Kind<ElevatorImagineModule>
{
    public override string[] Words => ["belt"];

    public override (char, string)[] Signs => [.. "^>v<".Zip(Phrase.SideWords, (sign, side) => (sign, $"belt {side}"))];

    protected override AttributeData Record() => new() { title = "Belt", order = Height.Belt };

    protected override Module MakeModule(SceneObject module) => module.Add(new ElevatorModule
    {
        attribute_prefabs = [View()],
        CornerLeftTop = ElevatorCornerLeftTop, CornerLeftBottom = ElevatorCornerLeftBottom,
        CornerRightTop = ElevatorCornerRightTop, CornerRightBottom = ElevatorCornerRightBottom,
        StraightUp = ElevatorStraightUp, StraightDown = ElevatorStraightDown, StraightRight = ElevatorStraightRight, StraightLeft = ElevatorStraightLeft,
        MoveSound = Audio.Sound(module, Sounds.BeltMove, 0.5f),
    });

    static ElevatorRealAttribute View()
    {
        var view = Templates.View<ElevatorRealAttribute>(ElevatorStraightUp);
        view.m_Arrow = view.SceneObject.AddChild("Way").Transform;
        var arrow = view.m_Arrow.SceneObject.Part("Arrow", ElevatorArrow, order: 100 * Height.Blanket - 1);
        arrow.Transform.LocalPosition = Templates.At(ElevatorStraightUp, 128, 64);
        return view;
    }

    public override Attribute[] Read(Phrase words, Spot spot) => [new(Type) { SpecialDirection = words.Side() }];

    /// <summary>A ring of two rows.</summary>
    public override void Strew(BoardSketch board)
    {
        var room = board.FindRoom(2, board.Random.Range(2, 5));
        foreach (var cell in room)
            board.Put(cell == room[1] ? "belt up" : cell == room[^2] ? "belt down" : cell.x == room[0].x ? "belt right" : "belt left", cell);
    }

    public override string Level => """
        . . . . . . .  |  . . . . . . .
        . > > > > v .  |  . . . . . . .
        . ^ . . . v .  |  . . . . . . .
        . ^ < < < < .  |  . . . B . . .
        . . . . . . .  |  . . . . . . .
        > > > > > > >  |  a . . . . . A

        B = block 2; A = teleport in right hidden; a = teleport out left hidden
        goal: yellow 25
        """;
}
