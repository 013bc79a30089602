using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace GlobalExtentions.Math;

partial class Extentions
{
    /// <summary>The nearest point inside the rectangle.</summary>
    public static Vector2 Clamp(this Rect rect, Vector2 point) => Clamp(rect.Min, rect.Max, point);

    /// <inheritdoc cref="Clamp(Rect, Vector2)"/>
    public static Vector2 Clamp(this Bounds rect, Vector2 point) =>
        Clamp(new Vector2(rect.Min.X, rect.Min.Y), new Vector2(rect.Max.X, rect.Max.Y), point);

    /// <summary>Grows the rectangle about its centre; a negative amount shrinks it.</summary>
    public static Rect Expand(this Rect rect, Vector2 amount) => new(rect.Min - amount / 2, rect.Size + amount);

    /// <summary>Spreads overlapping items apart inside the safe rectangle. The position of each is that of its centre.</summary>
    public static void RecalculateRectPositions(int terCount, Rect safeRect, List<Rect> rects)
    {
        for (; terCount > 0; terCount--)
        {
            for (var i = 0; i < rects.Count; i++)
                rects[i] = new Rect(safeRect.Expand(-rects[i].Size).Clamp(rects[i].Min), rects[i].Size);
            for (var a = 0; a < rects.Count; a++)
                for (var b = 0; b < rects.Count; b++)
                    if (a != b)
                        PushApart(safeRect, rects, a, b);
        }
    }

    static void PushApart(Rect safe, List<Rect> rects, int a, int b)
    {
        var (first, second) = (rects[a].Center, rects[b].Center);
        var reach = (rects[a].Width + rects[b].Width) / 2;
        if (Vector2.Distance(first, second) >= reach)
            return;

        for (var axis = 0; axis < 2; axis++)
        {
            var middle = (first[axis] + second[axis]) / 2;
            var toEdge = Abs(middle - safe.Center[axis]) / (safe.Size[axis] / 2);
            var inwards = middle <= safe.Center[axis] ? 1 : -1;

            // Near the edge the inner item gives way, near the middle the outer one.
            var overlap = inwards * (reach - Abs(second[axis] - first[axis])) * Slant(first, second, axis);
            var (inner, outer) = (overlap * toEdge, -overlap * (1 - toEdge));
            var firstIsInner = Abs(first[axis] - safe.Center[axis]) <= Abs(second[axis] - safe.Center[axis]);
            first[axis] += firstIsInner ? inner : outer;
            second[axis] += firstIsInner ? outer : inner;
        }
        rects[a] = new Rect(first - rects[a].Size / 2, rects[a].Size);
        rects[b] = new Rect(second - rects[b].Size / 2, rects[b].Size);
    }

    /// <summary>How much of the way between two points runs along the axis, 0 to 1.</summary>
    static float Slant(Vector2 from, Vector2 to, int axis) =>
        from == to ? 0 : Abs(to[axis] - from[axis]) / Vector2.Distance(from, to);

    static Vector2 Clamp(Vector2 min, Vector2 max, Vector2 point) =>
        new(new Range(min.X, max.X).Clamp(point.X), new Range(min.Y, max.Y).Clamp(point.Y));
}
