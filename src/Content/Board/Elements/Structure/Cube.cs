using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"cube 3": a puzzle cube that so many hits solve. It falls and is swapped like a gem.</summary>
sealed class Cube : Kind<RubikCubeImagineModule>
{
    const string Turn = "Turn";

    static Sprite[] Pictures => [PuzzleCube1, PuzzleCube2, PuzzleCube3];

    public override string[] Words => ["cube"];

    public override int Layers => 3;

    protected override AttributeData Record() => Settings.Piece("Puzzle cube").WornBy(Splash | Bang | Roller).Icon(PuzzleCube1);

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<RubikCubeRealAttribute>(PuzzleCube3);
        view.Sprites = Pictures;
        view.m_TurnFrames = [PuzzleCubeTurn1, PuzzleCubeTurn2, PuzzleCubeTurn3];
        view.m_NameStepAnimation = Turn;
        var turning = new Clip(Turn, 1, ClipTrack.Of((RubikCubeRealAttribute cube) => cube.TurnFrame, Curve.Line(0, 11.9f)));
        view.m_Animator = view.SceneObject.Add(new Animator { Enabled = false, States = [new() { Name = Turn, Clip = turning }] });
        view.m_Sparks = Bursts.Effect("Sparks", 0.6f, Bursts.Sparks(9, 6, 0.5f, Color.White, Color.Parse("#8FF0E0"), 0.45f)).Get<Particles>();
        return module.Add(new RubikCubeModule
        {
            attribute_prefabs = [view],
            DecreaseSounds = Audio.Sound(module, Sounds.CubeTurn, 0.5f),
            ArrivalSound = Audio.Collected(module),
        });
    }

    protected override IEnumerable<Sprite> PicturesOf(Attribute element) => [Pictures[element.durability - 1]];

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . a . b . c .
        . . . . . . .
        . . . . . . .
        . . . . . . .

        a = cube; b = cube 2; c = cube 3
        goal: cube
        """;
}
