using Engine;
using GameCore;
using GameCore.Modules;

namespace Content.Board;

/// <summary>A hole inside the board's frame.</summary>
sealed class Pit : Kind<PhysicalVoidImagineModule>
{
    public override string[] Words => ["pit"];

    protected override AttributeData Record() => Settings.Blocker("Pit").With(pit => pit.hides_child_behaviours = true);

    protected override Module MakeModule(SceneObject module) =>
        module.Add(new PhysicalVoidModule { attribute_prefabs = [Templates.View<PhysicalVoidRealAttribute>(Art.Blockers.PhysicalVoid)] });

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . P . . . P .
        . . . P . . .
        . . . . . . .
        . . . . . . .

        P = pit
        goal: red 15
        """;
}
