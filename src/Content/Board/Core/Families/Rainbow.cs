using Engine;
using GameCore;
using GameCore.Modules;

namespace Content.Board;

sealed class Rainbow : Kind<RainbowImagineModule>
{
    public override string[] Words => ["rainbow"];

    public override (char, string)[] Signs => [('*', "rainbow")];

    // It answers to nothing: whatever answered would be gone before the rainbow's own rule looks for it.
    protected override AttributeData Record() => Settings.Piece("Rainbow");

    protected override Module MakeModule(SceneObject module) => Made.By(Rainbows.Module).Get<Module>()!;
}
