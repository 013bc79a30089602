using Engine;
using GameCore;

namespace Content.Board;

/// <summary>The kinds that shape a board without any rule of their own.</summary>
static class StructureKinds
{
    [Asset("Attributes/PhysicalVoid")]
    static AttributeData Pit() => new()
    {
        type = AttributeType.PhysicalVoid,
        title = "Pit",
        module = Made.By(Pits).Get<Module>(),
        order = 100,
        fit_slot = true,
        block_player_drag = true,
        block_collapse = true,
        block_drop = true,
        hides_child_behaviours = true,
    };

    [Asset("Modules/PhysicalVoid")]
    static SceneObject Pits() => Templates.Module<PhysicalVoidModule>(AttributeType.PhysicalVoid, Templates.View<PhysicalVoidRealAttribute>(Art.Blockers.PhysicalVoid));

    // Birds sit in them, so they lie below.
    [Asset("Attributes/Bushes")]
    static AttributeData Bush() => new()
    {
        type = AttributeType.Bushes,
        title = "Bushes",
        module = Made.By(Bushes).Get<Module>(),
        order = 10,
        fit_slot = true,
        block_player_drag = true,
        block_collapse = true,
        block_drop = true,
    };

    [Asset("Modules/Bushes")]
    static SceneObject Bushes() => Templates.Module<BushesModule>(AttributeType.Bushes, Templates.View<BushesRealAttribute>(Art.Blockers.Bushes));
}
