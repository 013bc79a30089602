namespace GameCore;

/// <summary>The shape of a matched chain.</summary>
public enum ChainType
{
    Horizontal = 0,
    Vertical = 1,
    TType = 2,
    Rainbow = 3,
}
