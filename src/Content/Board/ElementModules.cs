using Engine;
using GameCore;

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

    static SceneObject Module<T>(AttributeType type, params RealAttribute[] views) where T : Module, new()
    {
        var module = new SceneObject(type.ToString());
        module.Add(new T { Type = type, attribute_prefabs = views });
        return module;
    }

    static T View<T>(Sprite? sprite = null, bool disablesBack = false) where T : RealAttribute, new()
    {
        var view = new SceneObject(sprite?.Name ?? typeof(T).Name);
        if (sprite is not null)
            view.Add(new SpriteRenderer { Sprite = sprite });
        return view.Add(new T { disable_back = disablesBack });
    }
}
