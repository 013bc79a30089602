using System.Linq;
using Engine;
using GameCore.Modules;

namespace GameCore;

/// <summary>The view of a large object, in its middle. As it is, it stands unseen on one of the other cells, and passes the player's hand on.</summary>
public class LargeRealAttribute : RealAttribute
{
    public Footprint Footprint { get; set; }

    /// <summary>Spreads over the footprint, from its anchor.</summary>
    public virtual void Cover(RealCell anchor) => Transform.LocalPosition = Footprint.Middle * SizeOf(anchor);

    protected static float SizeOf(RealCell cell) => cell.CellSpriter.Sprite.Area.Width;

    public sealed override Tween? BlockDrag() => (World.Find<RealTable>()[Footprint.Anchor].GetAttribute(Type) as LargeRealAttribute)?.Refuse();

    /// <summary>The player tried to move one of its cells.</summary>
    protected virtual Tween? Refuse() => null;

    public void DestroyParts(RealTable table)
    {
        foreach (var point in Footprint.Points.Where(point => point != Footprint.Anchor))
            table[point].GetAttribute(Type)?.Destroy();
    }
}
