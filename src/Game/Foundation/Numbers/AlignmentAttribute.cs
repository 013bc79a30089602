using System.Numerics;
using Engine;

namespace Game.Foundation;

/// <summary>The vector is an alignment: -1 for left or bottom, 0 for the middle, 1 for right or top.</summary>
public sealed class AlignmentAttribute(int pixelWidth = 1, int pixelHeight = 1) : FieldNoteAttribute
{
    public int PixelWidth { get; } = pixelWidth;
    public int PixelHeight { get; } = pixelHeight;

    /// <summary>Where the middle of the target lies inside the parent.</summary>
    public static Vector2 RecalculateAlignment(Rect target, Rect parent, Vector2 alignment) => parent.Center + alignment * (parent.Size - target.Size) / 2;

    /// <summary>The same inside the canvas that shows the target.</summary>
    public static Vector3 RecalculateAlignment(Rectangle target, Vector2 alignment) =>
        new(RecalculateAlignment(target.LocalRect, Canvas.Above(target.SceneObject).Rectangle.LocalRect, alignment), 0);

    /// <summary>The alignment of a place that is given from the middle of the rectangle.</summary>
    public static Vector2 GetAliginment(Vector2 position, Rect rect) => position / (rect.Size / 2);
}
