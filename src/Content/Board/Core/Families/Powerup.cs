using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

sealed class Powerup : Kind<BangPowerupImagineModule>
{
    /// <summary>By strength.</summary>
    public static readonly string[] Strengths = ["petard", "bomb", "rocket", "nuke"];

    public override string[] Words => Strengths;

    public override (char, string)[] Signs => [.. "1234".Zip(Strengths)];

    // It doesn't answer to a match: a new one already stands in the chain that made it.
    protected override AttributeData Record() => Settings.Piece("Power-up").Answers(Move | Bang | Roller, ReactionType.Destroy)
        .With(powerup => powerup.presentation_image = [Art.Board.Power1Petard, Art.Board.Power2Bomb, Art.Board.Power3Rocket, Art.Board.Power4Nuke]);

    protected override Module MakeModule(SceneObject module) => Made.By(Powerups.Module).Get<Module>()!;

    public override Attribute[] Read(Phrase words, Spot spot) => [new(Type, 1, Array.IndexOf(Strengths, words.Word))];

    public override WinCondition Goal(Phrase words, LevelDraft level) => new(Type, words.Number() ?? 0, Array.IndexOf(Strengths, words.Word));

    public override bool Shows(RealAttribute view, Attribute element) => view.GetType() == element.data.module.attribute_prefabs[element.subtype].GetType();
}
