using Engine;
using GameCore.Modules;

namespace GameCore;

/// <summary>Bushes, which canaries and ducks look for.</summary>
public sealed class BushesModule : Module
{
    public override ImagineModule InitModule(string data) => new BushesImagineModule();
}

public sealed class BushesRealAttribute : RealAttribute
{
    public override Tween? BlockDrag() => Transform.Waggle();
}
