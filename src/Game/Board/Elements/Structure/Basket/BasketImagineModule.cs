using System;

namespace GameCore.Modules;

/// <summary>A swap is allowed when it makes a line through a basket. What a line is, the rules of the gems say.</summary>
[Serializable]
public sealed class BasketImagineModule : ImagineModule, ISwapAllower
{
    public override AttributeType Type => AttributeType.Basket;

    public bool SwapAllowed(ImagineCell cell1, ImagineCell cell2) => Matches(cell1) || Matches(cell2);

    bool Matches(ImagineCell cell) => cell.attribute_group.HasOpenAttribute(Type) && table.PureColorSModule.HasAnyChain(cell.coordinates);
}
