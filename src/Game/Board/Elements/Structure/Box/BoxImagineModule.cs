using System;

namespace GameCore.Modules;

/// <summary>Boxes have no rule but their settings.</summary>
[Serializable]
public sealed class BoxImagineModule : ImagineModule
{
    public override AttributeType Type => AttributeType.Box;
}
