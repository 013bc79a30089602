using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>A grid whose last line, if it isn't full, is aligned by itself.</summary>
public class GridLayoutGroupCenter : GridLayoutGroup
{
    protected override Vector2 StartOfLastLine(int columns, int rows, int cells) => StartAxis == Axis.Horizontal ? StartOf(cells, rows) : StartOf(columns, cells);
}
