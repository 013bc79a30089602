using Engine;
using GameCore;
using static Content.Board.Templates;

namespace Content.Board;

/// <summary>The templates that draw the kinds that every level is made of.</summary>
static class ElementModules
{
    [Asset("Modules/Void")]
    public static SceneObject Holes() => Module<VoidModule>(AttributeType.Void, View<VoidRealAttribute>(disablesBack: true));
}
