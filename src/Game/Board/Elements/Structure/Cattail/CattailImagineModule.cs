using System;

namespace GameCore.Modules;

/// <summary>Cattails have no rule but their settings.</summary>
[Serializable]
public sealed class CattailImagineModule : ImagineModule
{
    public override AttributeType Type => AttributeType.Cattail;
}
