using System;

namespace GameCore.Modules;

/// <summary>Chains have no rule but their settings.</summary>
[Serializable]
public sealed class ChainImagineModule : ImagineModule
{
    public override AttributeType Type => AttributeType.Chain;
}
