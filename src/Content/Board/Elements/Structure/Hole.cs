using Engine;
using GameCore;
using GameCore.Modules;

namespace Content.Board;

sealed class Hole : Kind<VoidImagineModule>
{
    public override string[] Words => ["hole"];

    public override (char, string)[] Signs => [('#', "hole")];

    protected override AttributeData Record() => Settings.Blocker("Hole", Height.Hole).With(hole => hole.hides_child_behaviours = true);

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<VoidRealAttribute>();
        view.disable_back = true;
        return module.Add(new VoidModule { attribute_prefabs = [view] });
    }
}
