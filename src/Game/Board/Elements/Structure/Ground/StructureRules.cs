using System;

namespace GameCore.Modules;

// Kinds that shape the board by their settings alone. Levels store their modules by these names.

[Serializable]
public sealed class VoidImagineModule : ImagineModule
{
    public override AttributeType Type => AttributeType.Void;
}

[Serializable]
public sealed class PhysicalVoidImagineModule : ImagineModule
{
    public override AttributeType Type => AttributeType.PhysicalVoid;
}

[Serializable]
public sealed class BushesImagineModule : ImagineModule
{
    public override AttributeType Type => AttributeType.Bushes;
}
