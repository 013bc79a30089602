using System;

namespace GameCore.Modules;

/// <summary>A wall stands on a side of its cell, and nothing is swapped across it. The falls know it by themselves.</summary>
[Serializable]
public sealed class WallImagineModule : ImagineModule, ISwapBlocker
{
    public override AttributeType Type => AttributeType.Wall;

    public bool SwapBlocked(ImagineCell cell1, ImagineCell cell2) => StandsBetween(Type, cell1, cell2);

    /// <summary>Whether an element of the kind, on either cell, lies on the side that the two share.</summary>
    public static bool StandsBetween(AttributeType type, ImagineCell cell1, ImagineCell cell2) => Faces(type, cell1, cell2) || Faces(type, cell2, cell1);

    static bool Faces(AttributeType type, ImagineCell cell, ImagineCell other) =>
        cell.attribute_group.HasAttribute(element => element.type == type
            && element.SpecialDirection == (other.coordinates - cell.coordinates).ToDirection);
}
