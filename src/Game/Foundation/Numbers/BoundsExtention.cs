/*
 * Picks two opposite corners of a box's X-Y outline, at the depth of its centre.
 */
using System.Numerics;
using Engine;

namespace Game.Foundation;

public static class BoundsExtention
{
    public static Vector3 GetUpperLeft(this Bounds box) => new(box.Min.X, box.Max.Y, box.Center.Z);
    public static Vector3 GetBottomRight(this Bounds box) => new(box.Max.X, box.Min.Y, box.Center.Z);
}
