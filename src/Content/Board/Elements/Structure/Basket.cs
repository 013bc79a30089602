using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;

namespace Content.Board;

/// <summary>Holds a gem that doesn't fall, and rides with it on a belt. Only a swap fills an empty one.</summary>
sealed class Basket : Kind<BasketImagineModule>
{
    public override string[] Words => ["basket"];

    protected override AttributeData Record() => new() { title = "Basket", order = Height.Rider, block_drop = true };

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<BasketRealAttribute>(BasketHorizontal);
        (view.m_Horizontal, view.m_Vertical) = (BasketHorizontal, BasketVertical);
        return module.Add(new BasketModule { attribute_prefabs = [view] });
    }

    public override string Level => """
        . . . . . . .  |  . . . . . . .
        . . . . . . .  |  . . . . . . .
        . . . . . . .  |  . . . . . . .
        . . . . . . .  |  . . . . . . .
        . . B . . . .  |  . > > > > v .
        . . . . B . .  |  . ^ < < < < .

        B = basket
        goal: green 20
        """;
}
