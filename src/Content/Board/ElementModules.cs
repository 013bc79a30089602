using Engine;
using GameCore;
using static Content.Board.Templates;

namespace Content.Board;

/// <summary>The templates that draw the kinds that every level is made of.</summary>
static class ElementModules
{
    [Asset("Modules/PureColor")]
    public static SceneObject Gems() => Module<PureColorModule>(AttributeType.PureColor,
        View<RealAttribute>(Art.Board.GemRed), View<RealAttribute>(Art.Board.GemGreen), View<RealAttribute>(Art.Board.GemBlue),
        View<RealAttribute>(Art.Board.GemYellow), View<RealAttribute>(Art.Board.GemOrange), View<RealAttribute>(Art.Board.GemMagenta));

    [Asset("Modules/BangPowerup")]
    public static SceneObject Powerups() => Module<BangPowerupModule>(AttributeType.BangPowerup,
        View<RealAttribute>(Art.Board.Power1Petard), View<RealAttribute>(Art.Board.Power2Bomb),
        View<RealAttribute>(Art.Board.Power3Rocket), View<RealAttribute>(Art.Board.Power4Nuke));

    [Asset("Modules/Rainbow")]
    public static SceneObject Rainbows() => Module<RainbowModule>(AttributeType.Rainbow, View<RealAttribute>(Art.Board.Power5Rainbow));

    [Asset("Modules/Void")]
    public static SceneObject Holes() => Module<VoidModule>(AttributeType.Void, View<VoidRealAttribute>(disablesBack: true));
}
