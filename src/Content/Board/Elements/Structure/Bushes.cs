using Engine;
using GameCore;
using GameCore.Modules;

namespace Content.Board;

sealed class Bushes : Kind<BushesImagineModule>
{
    public override string[] Words => ["bushes"];

    // Birds sit in them, so they lie below those.
    protected override AttributeData Record() => Settings.Blocker("Bushes", Height.Rider);

    protected override Module MakeModule(SceneObject module) =>
        module.Add(new BushesModule { attribute_prefabs = [Templates.View<BushesRealAttribute>(Art.Blockers.Bushes)] });

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . . . . . . .
        B . . B . . B

        B = bushes
        goal: red 15
        """;
}
