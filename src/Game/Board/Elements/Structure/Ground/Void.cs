using GameCore.Modules;

namespace GameCore;

/// <summary>A hole in the board.</summary>
public sealed class VoidModule : Module
{
    public override ImagineModule InitModule(string data) => new VoidImagineModule();
}

public sealed class VoidRealAttribute : RealAttribute;
